/*
 * Renders one amount twice, in figures behind the rupee sign and in words through a pipe, both
 * from the same input, so the two can't drift apart. It keeps no state and doesn't round: what the
 * caller passes is what stands in the figures. A surrounding component can recolour the text by
 * setting --total-color; otherwise the theme's colour applies.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { P2NumberToWordsPipe } from '../../../core/pipes/p2-number-to-words.pipe';

/** An amount in figures and, as on a cheque, in words. */
@Component({
  selector: 'app-rupee-total',
  imports: [P2NumberToWordsPipe, TitleCasePipe],
  template: `
    <p class="total">
      <span>{{ label() }}</span> <span>₹{{ amount() }}</span>
    </p>
    <p class="words">Rupees {{ amount() | numberToWords | titlecase }} only</p>
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 16px;
      border-radius: 12px;
      background: var(--mat-sys-secondary-container);
      color: var(--total-color, var(--mat-sys-on-secondary-container));
    }

    p {
      margin: 0;
    }

    .total {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      justify-content: space-between;
      font: var(--mat-sys-title-medium);
      font-size: min(1rem, 7vw);
      overflow-wrap: anywhere;
    }

    .words {
      font: var(--mat-sys-body-medium);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RupeeTotalComponent {
  readonly amount = input.required<number | string>();
  readonly label = input('TOTAL');
}
