import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { JoiningReportForm } from '../joining-report-form';

/** Who reports for duty. */
@Component({
  selector: 'app-joining-report-form1',
  imports: [ReadonlyFieldsComponent],
  template: `<app-readonly-fields keepsRoom [fields]="fields()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JoiningReportForm1Component {
  readonly joiningReportForm = input.required<JoiningReportForm>();

  protected readonly fields = computed((): ReadonlyField[] => {
    const { empNo, empFullName, postName, department } = this.joiningReportForm().employeeDetails;
    return [
      { label: 'EMPLOYEE_NUMBER', value: empNo },
      { label: 'EMPLOYEE_NAME', value: empFullName },
      { label: 'POST', value: postName },
      { label: 'DEPARTMENT', value: department },
    ];
  });
}
