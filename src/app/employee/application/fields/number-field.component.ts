import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountDirective } from '../../../core/inputs/amount/amount.directive';
import { FieldModule } from '../../../core/inputs/field.module';
import { Limit, MaxLimitDirective, MinLimitDirective } from '../../../core/inputs/limit.directives';
import { ApplicationField } from './application-field';

/** An amount or a count, kept as text. Limits pass themselves. */
@Component({
  selector: 'app-number-field',
  imports: [AmountDirective, FieldModule, MaxLimitDirective, MinLimitDirective, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <input
        matInput
        [attr.inputmode]="digits() === undefined ? 'decimal' : 'numeric'"
        [amount]="digits() === undefined ? 'paise' : 'rupees'"
        [digits]="digits()"
        [validateMaxLimit]="max()"
        [validateMinLimit]="min()"
        [formControl]="control()"
      />
      @if (tellsMax()) {
        <mat-hint>{{ 'MAX_LIM' | translate }}: {{ max() }}</mat-hint>
      } @else if (hint(); as hint) {
        <mat-hint>{{ hint | translate }}</mat-hint>
      }
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}{{ tellsMax() && message === maxError() ? ' ' + max() : '' }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NumberFieldComponent extends ApplicationField {
  /** Only whole numbers are taken, of at most so many digits; without it, others too. */
  readonly digits = input<number>();
  readonly max = input<Limit>();
  readonly min = input<Limit>();
  /** What the field says beyond a limit, and when it holds no number. */
  readonly maxError = input('');
  readonly minError = input('');
  readonly numberError = input('ERROR_LOAN_AMOUNT_REQUIRED');
  readonly hint = input<string>();
  /** It counts something else than rupees. */
  readonly counts = input(false, { transform: booleanAttribute });
  /** Shows the most that is taken, as a hint and behind the message. */
  readonly tellsMax = input(false, { transform: booleanAttribute });

  protected override ownErrors() {
    const [numberOnly, paise] = this.counts()
      ? ['ERROR_WHOLE_NUMBER', 'ERROR_WHOLE_NUMBER']
      : [this.numberError(), 'ERROR_WHOLE_RUPEES'];
    return { numberOnly, paise, maxLimit: this.maxError(), minLimit: this.minError() };
  }
}
