import { ChangeDetectionStrategy, Component, ElementRef, inject, input } from '@angular/core';

/** Where a tip's text stands: near its button, or on what it speaks of. */
export type TipPlace = 'near' | 'over';

/** One text of the first-use overlay, and the ring around what it speaks of. */
@Component({
  selector: 'app-overlay-tip',
  template: `<ng-content />`,
  styleUrl: './overlay-tip.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverlayTipComponent {
  /** The `data-help` of the element to mark. Without it, the text stands alone. */
  readonly at = input<string>();
  readonly place = input<TipPlace>('near');
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  target(): Element | null {
    return this.at() ? document.querySelector(`[data-help="${this.at()}"]`) : null;
  }
}
