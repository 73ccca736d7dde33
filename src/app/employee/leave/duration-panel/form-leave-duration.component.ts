import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { controlState } from '../../../core/inputs/control-state';
import { LeavePanel } from '../leave-panel';
import { LeaveState } from '../leave-state';

@Component({
  selector: 'app-form-leave-duration',
  template: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormLeaveDurationComponent implements LeavePanel {
  protected readonly state = inject(LeaveState);
  protected readonly form = this.state.form.controls.duration;

  readonly isInvalid = controlState(
    () => this.form,
    () => this.form.invalid,
  );
}
