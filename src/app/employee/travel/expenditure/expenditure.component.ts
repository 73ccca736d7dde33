/*
 * Shows the fields of an expenditure form that its parent creates and owns, and derives what the
 * template reads from that form's current state.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { controlState } from '../../../core/inputs/control-state';
import { ChoiceFieldComponent, YES_NO } from '../../application/fields/choice-field.component';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { RadioFieldComponent } from '../../application/fields/radio-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { TextFieldComponent } from '../../application/fields/text-field.component';
import { RowCardsComponent } from '../../application/rows/row-cards.component';
import { Expenditure } from './expenditure';

/** Whether an advance is wanted, what for, how much, and how much of it is approved. */
@Component({
  selector: 'app-expenditure',
  imports: [
    ChoiceFieldComponent,
    NumberFieldComponent,
    RadioFieldComponent,
    ReadonlyFieldsComponent,
    RowCardsComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './expenditure.component.html',
  styles: `
    :host {
      display: contents;
    }

    h2 {
      margin: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExpenditureComponent {
  protected readonly yesNo = YES_NO;

  /**
   * Required, so it can't be read while the component is being constructed. The two fields below
   * therefore read it inside functions, which also follow a form that is exchanged later.
   */
  readonly form = input.required<Expenditure>();

  /**
   * Raw values keep the amounts that are disabled while no advance is asked for, which `value`
   * would leave out.
   */
  protected readonly value = controlState(this.form, () => this.form().getRawValue());
  /**
   * Read-only, since the form works out the total from its rows.
   */
  protected readonly total = controlState(this.form, (): ReadonlyField[] => [
    { label: 'TOTAL_PROPOSED_EXPD', value: this.form().controls.totExp.value },
  ]);
}
