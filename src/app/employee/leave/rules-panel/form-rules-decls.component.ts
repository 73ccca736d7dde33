import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { controlState } from '../../../core/inputs/control-state';
import { LeavePanel } from '../leave-panel';
import { LeaveState } from '../leave-state';

@Component({
  selector: 'app-form-rules-decls',
  template: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormRulesDeclsComponent implements LeavePanel {
  protected readonly state = inject(LeaveState);
  protected readonly form = this.state.form.controls.rules;

  readonly isInvalid = controlState(
    () => this.form,
    () => this.form.invalid,
  );

  markFormDirty(): void {
    return;
  }
}
