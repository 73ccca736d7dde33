/*
 * Draws a tile as one button with a picture, a heading and a note, and reports a press through
 * `pressed`. A disabled tile still receives clicks, so the template itself holds them back before
 * anything is emitted. `picture` wins where both pictures are given; with neither, the tile starts
 * with its text.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { mdiArrowRight } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { P2ImgComponent } from '../asset-image/p2-img.component';

/** What a signed-in user can do, on a dashboard. Pressed as a whole. */
@Component({
  selector: 'p2-module-tile',
  imports: [IconComponent, P2ImgComponent],
  template: `
    <!-- The browser takes the focus from disabled buttons, and the dialog that a press opens could not give it back. -->
    <button type="button" class="card" [attr.aria-disabled]="disabled() || null" (click)="disabled() || pressed.emit()">
      @if (picture(); as picture) {
        <p2-img [assetId]="picture" />
      } @else if (ownPicture(); as picture) {
        <img [src]="picture" alt="" width="48" height="48" />
      }
      <span class="text">
        <strong>{{ heading() }}</strong>
        @if (description()) {
          <span class="note">{{ description() }}</span>
        }
      </span>
      <app-icon [path]="arrow" />
    </button>
  `,
  styleUrl: './module-tile.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ModuleTileComponent {
  /** An asset of the servers. */
  readonly picture = input<string>();
  /** The address of one that comes with the app. */
  readonly ownPicture = input<string>();
  readonly heading = input.required<string>();
  /**
   * Left empty, the note isn't drawn at all.
   */
  readonly description = input('');
  /**
   * Reaches the button as `aria-disabled` only. False becomes null there, which removes the
   * attribute instead of writing "false".
   */
  readonly disabled = input(false);
  readonly pressed = output();

  protected readonly arrow = mdiArrowRight;
}
