/*
 * Switches between a round opener and a card with the help desk's contacts, by means of a single
 * signal. A mouse opens the card on entering and closes it on leaving, while a tap or the keyboard
 * uses the click handlers. When the card appears, an effect moves the focus to its close button.
 */
import { ChangeDetectionStrategy, Component, ElementRef, effect, inject, signal, viewChild } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { mdiClose, mdiEmail, mdiHelpCircle, mdiPhone } from '@mdi/js';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { IconComponent } from '../../../core/icon/icon.component';

/** The help desk's number and address, one tap away. */
@Component({
  selector: 'p2-help-corner',
  imports: [IconComponent, MatIconButton],
  template: `
    @if (helpOverlayShown()) {
      <section aria-label="Help desk" (mouseleave)="helpOverlayShown.set(false)">
        <button #close matIconButton type="button" aria-label="Close" (click)="helpOverlayShown.set(false)">
          <app-icon [path]="icons.mdiClose" />
        </button>
        <a href="tel:{{ environment.helpDeskPhone }}">
          <app-icon [path]="icons.mdiPhone" /> {{ environment.helpDeskPhone }}
        </a>
        <a href="mailto:{{ environment.helpDeskEmail }}">
          <app-icon [path]="icons.mdiEmail" /> {{ environment.helpDeskEmail }}
        </a>
      </section>
    } @else {
      <!-- A finger enters and taps at once; only a mouse opens the card by coming near. -->
      <button
        class="opener"
        type="button"
        aria-label="Help desk"
        (click)="helpOverlayShown.set(true)"
        (pointerenter)="helpOverlayShown.set($event.pointerType === 'mouse')"
      >
        <app-icon [path]="icons.mdiHelpCircle" />
      </button>
    }
  `,
  styleUrl: './help-corner.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HelpCornerComponent {
  protected readonly environment = inject(ENVIRONMENT);
  protected readonly icons = { mdiClose, mdiEmail, mdiHelpCircle, mdiPhone };
  protected readonly helpOverlayShown = signal(false);

  /**
   * Undefined as long as the card is hidden. The button is also a Material component, so without
   * read the query would yield that component instead of its element.
   */
  private readonly close = viewChild('close', { read: ElementRef<HTMLElement> });

  /**
   * The effect runs again when the query's result changes, so it focuses on each opening and does
   * nothing on closing. Without preventScroll the browser could move the page to the button.
   */
  constructor() {
    // The opener that had the focus is gone.
    effect(() => this.close()?.nativeElement.focus({ preventScroll: true }));
  }
}
