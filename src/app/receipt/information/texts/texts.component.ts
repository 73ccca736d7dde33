/*
 * Draws the texts that the server holds for the current request, in the places that the blocks
 * give them. The request feeds the rows, and rows and blocks together feed the placed texts, so a
 * change of either input redraws them. After a redraw the host may scroll into view on a narrow
 * window.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
} from '@angular/core';
import { ServerTextComponent } from '../../../core/markup/server-text.component';
import { text } from '../../../core/request/answer';
import { ContentRequest, contentOf } from '../content';
import { TextBlock } from '../pages';
import { placeTexts } from './place-texts';

/** Narrower, the text stands below what it was chosen by. */
const WIDE = 1039;

@Component({
  selector: 'app-texts',
  imports: [ServerTextComponent],
  template: `
    @for (placed of texts(); track $index) {
      @if (placed.between) {
        <p>{{ placed.between }}</p>
      } @else {
        <app-server-text [class.strong]="placed.isStrong" [text]="placed.text" />
      }
    }
  `,
  styles: `
    :host {
      scroll-margin-top: 76px;
      color: var(--mat-sys-on-surface-variant);
    }

    app-server-text + app-server-text {
      margin-top: 12px;
    }

    p {
      margin-block: 12px;
      text-align: center;
    }

    .strong {
      margin-block: 12px;
      color: var(--mat-sys-primary);
      font-weight: 600;
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextsComponent {
  readonly request = input.required<ContentRequest>();
  readonly blocks = input.required<readonly TextBlock[]>();

  /**
   * Takes the signal itself, not its value, so the rows can follow later requests.
   */
  private readonly rows = contentOf(this.request);
  protected readonly texts = computed(() =>
    placeTexts(
      this.blocks(),
      this.rows().map((row) => text(row['entry_value'])),
    ),
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let isChosen = false;
    afterRenderEffect(() => {
      // An empty answer neither scrolls nor counts as the first one. With no texts, then two, then
      // three, only the three scroll.
      if (!this.texts().length) return;
      // The width is read at this moment and isn't tracked, so resizing the window alone never
      // scrolls.
      if (isChosen && innerWidth < WIDE) host.scrollIntoView({ behavior: 'smooth' });
      isChosen = true;
    });
  }
}
