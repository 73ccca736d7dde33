import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { Limit, MaxLimitDirective, MinLimitDirective } from '../../../core/inputs/limit.directives';
import { NumberOnlyDirective } from '../../../core/inputs/number-only.directive';
import { OnlyNumberDirective } from '../../../core/inputs/number.directives';
import { ApplicationField } from './application-field';

/** An amount or a count, kept as it was typed. Limits pass themselves. */
@Component({
  selector: 'app-number-field',
  imports: [
    FieldModule,
    HideCursorDirective,
    MaxLimitDirective,
    MinLimitDirective,
    NumberOnlyDirective,
    OnlyNumberDirective,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <input
        matInput
        hideCursor
        validateNumberOnly
        [attr.inputmode]="digits() === undefined ? 'decimal' : 'numeric'"
        [numberOnly]="digits() === undefined ? '' : 'number'"
        [length]="digits()"
        [validateMaxLimit]="max()"
        [validateMinLimit]="min()"
        [formControl]="control()"
        (blur)="left.emit()"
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
  /** Only digits are taken, and at most so many; without it, numbers with decimals too. */
  readonly digits = input<number>();
  readonly max = input<Limit>();
  readonly min = input<Limit>();
  /** What the field says beyond a limit, and when it holds no number. */
  readonly maxError = input('');
  readonly minError = input('');
  readonly numberError = input('ERROR_LOAN_AMOUNT_REQUIRED');
  readonly hint = input<string>();
  /** Shows the most that is taken, as a hint and behind the message. */
  readonly tellsMax = input(false, { transform: booleanAttribute });

  readonly left = output();

  protected override ownErrors() {
    return { numberOnly: this.numberError(), maxLimit: this.maxError(), minLimit: this.minError() };
  }
}
