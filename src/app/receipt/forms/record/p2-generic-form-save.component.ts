/*
 * Shows one record in its form and offers the switch that opens a locked one for editing.
 * RECORD_SCREEN_PROVIDERS gives each screen its own RecordOpening and RecordSave, which also
 * answer for FormHolder and FormFlow, so whatever the screen injects shares one form and one save.
 * The opening brings the form, the save moves its editing state on, and the switch follows that
 * state.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { MatSlideToggle } from '@angular/material/slide-toggle';
import { FormFlow } from '../actions/form-flow';
import { FIELD_KINDS, PLAIN_KINDS } from '../../../form-engine/fields/field-kinds';
import { FORM_PROFILE, RECORD } from '../../../form-engine/form/form-profile';
import { FormFrameComponent } from '../form-screen/form-frame/form-frame.component';
import { FormHolder } from '../form-screen/form-holder';
import { RECORD_KINDS } from '../form-screen/kinds/record-kinds';
import { DESCRIBED_SCREEN } from '../form-screen/screen-providers';
import { RecordOpening } from './record-opening.service';
import { RecordSave } from './record-save.service';

/** What every record screen of the portals provides for itself. */
export const RECORD_SCREEN_PROVIDERS = [
  DESCRIBED_SCREEN,
  { provide: FORM_PROFILE, useValue: RECORD },
  { provide: FIELD_KINDS, useValue: { ...PLAIN_KINDS, ...RECORD_KINDS } },
  RecordOpening,
  { provide: FormHolder, useExisting: RecordOpening },
  RecordSave,
  { provide: FormFlow, useExisting: RecordSave },
];

/** One record of the servers, new or stored, in the form that they describe for it. */
@Component({
  selector: 'app-generic-master-save',
  imports: [FormFrameComponent, MatSlideToggle],
  templateUrl: './p2-generic-form-save.component.html',
  styleUrl: './p2-generic-form-save.component.scss',
  providers: RECORD_SCREEN_PROVIDERS,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericFormSaveComponent {
  private readonly opening = inject(RecordOpening);

  protected readonly editing = computed(() => this.opening.form()?.scope.editing());
  /**
   * No switch before the form has come, nor for 'open' and 'done'.
   */
  protected readonly hasSwitch = computed(() => this.editing() === 'closed' || this.editing() === 'partly');

  constructor() {
    this.opening.open();
  }

  protected turn(isOn: boolean): void {
    // A save through several services sets 'partly' back to 'closed', so the switch can be turned
    // on again.
    this.opening.form()?.scope.editing.set(isOn ? 'partly' : 'closed');
  }
}
