import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatButton, MatIconButton } from '@angular/material/button';
import { mdiDeleteOutline } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { JoinableLeaves } from '../joinable-leaves.service';
import { JoiningReportForm } from '../joining-report-form';
import { LeaveSummaryComponent } from '../leave-summary/leave-summary.component';

/** The leaves that the report covers, and the time from the first to the last. */
@Component({
  selector: 'app-joining-report-form2',
  imports: [IconComponent, LeaveSummaryComponent, MatButton, MatIconButton, ReadonlyFieldsComponent, TranslatePipe],
  templateUrl: './joining-report-form2.component.html',
  styleUrl: './joining-report-form2.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JoiningReportForm2Component {
  protected readonly joinable = inject(JoinableLeaves);
  readonly joiningReportForm = input.required<JoiningReportForm>();
  readonly isNewReport = input.required<boolean>();

  protected readonly deleteIcon = mdiDeleteOutline;
  protected readonly dates = computed((): ReadonlyField[] => {
    const { fromDate, toDate, prefixFromDate, suffixToDate, dateOfJoining } = this.joiningReportForm();
    return [
      { label: 'FROM_DATE_FORMAT', value: fromDate },
      { label: 'TO_DATE_FORMAT', value: toDate },
      { label: 'PREFIX_FROM_DATE_FORMAT', value: prefixFromDate },
      { label: 'SUFFIX_TO_DATE_FORMAT', value: suffixToDate },
      { label: 'JOINING_DATE_FORMAT', value: dateOfJoining },
    ];
  });
}
