/*
 * Binds the concession type and, for LTC, its sub-type straight to the controls of the
 * ConcessionForm handed in. A chosen type goes to the form first, which clears what hung on the
 * old one, and is then emitted to the parent. A chosen sub-type goes to the form alone.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { ChoiceFieldComponent, ChoiceOption } from '../../application/fields/choice-field.component';
import { ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { ConcessionForm } from './concession-form';

/** Which concession it is. The types go by these names in every language. */
@Component({
  selector: 'app-application-type',
  imports: [ChoiceFieldComponent, ReadonlyFieldsComponent],
  template: `
    @let controls = form().controls.applicationType.controls;
    @if (number()) {
      <app-readonly-fields [fields]="[{ label: 'APPLICATION_NUMBER', value: number() }]" />
    }
    <app-choice-field [control]="controls.appType" label="APPL_TYPE" [options]="types" (chosen)="typeChosen()" />
    @if (form().isLTC()) {
      <app-choice-field
        [control]="controls.appSubType"
        label="APPL_SUB_TYPE"
        [options]="subTypes"
        (chosen)="form().subTypeChosen()"
      />
    }
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApplicationTypeComponent {
  readonly form = input.required<ConcessionForm>();
  /** The application's; empty for a new one. */
  readonly number = input.required<string>();
  readonly typeEv = output<string>();

  protected readonly types: readonly ChoiceOption[] = ['LTC', 'HTC', 'TC'].map((type) => ({ value: type, name: type }));
  protected readonly subTypes: readonly ChoiceOption[] = [
    { value: 'O', name: 'Outside India' },
    { value: 'I', name: 'Inside India' },
  ];

  protected typeChosen(): void {
    // Before the event, so that a listener to typeEv already finds the old sub-type and block
    // cleared.
    this.form().typeChosen();
    // The raw value holds the type even while its control is disabled, where the group's plain
    // value can leave it out.
    this.typeEv.emit(this.form().controls.applicationType.getRawValue().appType);
  }
}
