/*
 * Shows the details of a tour as fields to fill in for the applicant and as plain text for
 * everyone else. Both views draw on the same group of controls, which the parent owns and passes
 * in. The text view is recalculated from the group's values, so it follows when a stored claim is
 * filled in after the component was made.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { controlState } from '../../../core/inputs/control-state';
import { ApplicationSession } from '../../application/application-session';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { TextFieldComponent } from '../../application/fields/text-field.component';
import { TourForm } from './tour-form';

/** Where the tour starts, what it is for and how long it takes. */
@Component({
  selector: 'app-tour-details',
  imports: [NumberFieldComponent, ReadonlyFieldsComponent, TextFieldComponent],
  template: `
    @if (session.isApplicant) {
      @let controls = form().controls;
      <app-text-field [control]="controls.headquarter" label="TOUR_HEADQUARTER" />
      <app-text-field [control]="controls.residentialAddress" label="TOUR_RESIDENTIAL_ADDRESS" />
      <app-text-field [control]="controls.stayPurpose" label="PURPOSE_OF_TOUR" />
      <app-number-field counts [control]="controls.stayDuration" label="DURATION_OF_TOUR" [digits]="4" />
    } @else {
      <app-readonly-fields [fields]="fields()" />
    }
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TourDetailsComponent {
  protected readonly session = inject(ApplicationSession);
  readonly form = input.required<TourForm['controls']['details']>();

  /**
   * The labels repeat those of the editable fields, so that both views name a value alike. The
   * order is the same too.
   */
  protected readonly fields = controlState(this.form, (): ReadonlyField[] => {
    // Raw values are read whether or not a control is enabled; the tour screen enables these for
    // the applicant alone.
    const { headquarter, residentialAddress, stayPurpose, stayDuration } = this.form().getRawValue();
    return [
      { label: 'TOUR_HEADQUARTER', value: headquarter },
      { label: 'TOUR_RESIDENTIAL_ADDRESS', value: residentialAddress },
      { label: 'PURPOSE_OF_TOUR', value: stayPurpose },
      { label: 'DURATION_OF_TOUR', value: stayDuration },
    ];
  });
}
