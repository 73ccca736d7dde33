/*
 * Shows the advance part of a tour claim in one of two ways, depending on who has it open. An
 * applicant edits the request and its amount; anyone else reads these and edits the approved
 * amount. Both amounts appear only while the request flag is 'Y'. The controls belong to the form
 * passed in, so what is entered here is at once part of the claim.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { controlState } from '../../../core/inputs/control-state';
import { ApplicationSession } from '../../application/application-session';
import { ChoiceFieldComponent, YES_NO } from '../../application/fields/choice-field.component';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { TourForm } from './tour-form';

/** The advance: the applicant asks for it, an authority says how much is approved. */
@Component({
  selector: 'app-advance-details',
  imports: [ChoiceFieldComponent, NumberFieldComponent, ReadonlyFieldsComponent],
  template: `
    @let controls = form().controls;
    @if (session.isApplicant) {
      <app-choice-field
        [control]="controls.advancedReqFlag"
        label="ADVANCE_REQUIRED"
        required="ERROR_SELECT_REASON_REQUIRED"
        [options]="yesNo"
      />
      @if (isAsked()) {
        <app-number-field [control]="controls.advanceAmt" label="ADVANCE_AMOUNT_REQUIRED" [digits]="8" />
      }
    } @else {
      <app-readonly-fields [fields]="fields()" />
      @if (isAsked()) {
        <app-number-field
          [control]="controls.approveAdvancedAmt"
          label="APPROVED_AMOUNT"
          [digits]="8"
          [max]="value().advanceAmt"
          maxError="ERROR_ADV_AMOUNT_LIMT_REQUIRED"
        />
      }
    }
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdvanceDetailsComponent {
  private readonly translate = inject(TranslateService);
  protected readonly session = inject(ApplicationSession);
  protected readonly yesNo = YES_NO;

  readonly form = input.required<TourForm['controls']['advance']>();

  /**
   * Gives the limit of the approved amount: with 500 asked for, more than 500 is an error. It is
   * read raw because the asked amount is disabled for an authority, and a group's plain value
   * leaves out disabled controls while others are enabled.
   */
  protected readonly value = controlState(this.form, () => this.form().getRawValue());
  /**
   * An empty flag, as in a new claim, counts as not asked, just like a no.
   */
  protected readonly isAsked = controlState(this.form, () => this.form().controls.advancedReqFlag.value === 'Y');
  /**
   * The amount gets a row only if an advance was asked for, so a refusal shows a single row and
   * not a blank amount.
   */
  protected readonly fields = controlState(this.form, (): ReadonlyField[] => {
    const { advanceAmt } = this.form().getRawValue();
    return [
      { label: 'ADVANCE_REQ', value: this.translate.instant(this.isAsked() ? 'YES_BTN' : 'NO_BTN') as string },
      ...(this.isAsked() ? [{ label: 'ADVANCE_AMOUNT_REQUIRED', value: advanceAmt }] : []),
    ];
  });
}
