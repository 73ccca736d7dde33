/*
 * Shows and edits the reason for a leave, the stay away from the station and the purpose
 * documents. The form and the check items belong to LeaveState; the signals here derive the date
 * fields, the read-only values and the validity from them. The constructor ties the controls to
 * whether the application is editable and whether the employee leaves the station. A change of the
 * first station date can clear the second.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { ApplicationSession } from '../../application/application-session';
import { DocumentRow } from '../../application/documents/document-row';
import { DocumentRowsComponent } from '../../application/documents/document-rows.component';
import { ContactFieldComponent } from '../../application/fields/contact-field.component';
import { CountedTextComponent } from '../../application/fields/counted-text.component';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { RadioFieldComponent } from '../../application/fields/radio-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { NotLoadedComponent } from '../../application/not-loaded/not-loaded.component';
import { LeaveDocuments } from '../documents/leave-documents.service';
import { LeaveLookups } from '../leave-lookups.service';
import { LeavePanel } from '../leave-panel';
import { LeaveState, withItem } from '../leave-state';
import { LeaveCheckItem } from '../records/choices';
import { SatisfiedBoxComponent } from '../satisfied-box/satisfied-box.component';

/** Why the leave is taken, where the employee can be reached meanwhile, and the documents that prove it. */
@Component({
  selector: 'app-form-uploads-reason',
  imports: [
    ContactFieldComponent,
    CountedTextComponent,
    DateFieldsComponent,
    DocumentRowsComponent,
    NotLoadedComponent,
    RadioFieldComponent,
    ReadonlyFieldsComponent,
    SatisfiedBoxComponent,
  ],
  templateUrl: './form-uploads-reason.component.html',
  styleUrl: '../leave-panel.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormUploadsReasonComponent implements LeavePanel {
  protected readonly state = inject(LeaveState);
  protected readonly documents = inject(LeaveDocuments);
  protected readonly lookups = inject(LeaveLookups);
  protected readonly form = this.state.form.controls.reason.controls;

  private readonly dates = inject(UtilityService);
  private readonly translate = inject(TranslateService);
  private readonly group = this.state.form.controls.reason;
  /**
   * getRawValue includes disabled controls, which the group's value leaves out. The read-only list
   * needs them, since its controls are disabled whenever the application isn't editable.
   */
  private readonly value = controlState(
    () => this.group,
    () => this.group.getRawValue(),
  );
  /**
   * Anything but "Y", an unanswered question included, counts as staying.
   */
  protected readonly leavesStation = computed(() => this.value().leaveStation === 'Y');
  /**
   * Belongs to the duration group of the same form, and closes the range of both station dates.
   */
  private readonly joinDate = controlState(
    () => this.state.form.controls.duration.controls.joinDate,
    () => this.state.form.controls.duration.controls.joinDate.value,
  );
  /**
   * The second field starts where the first one was set. With a minimum of 10 January, a first
   * date of the 12th and a join date of the 15th, the first field spans the 10th to the 15th and
   * the second the 12th to the 15th.
   */
  protected readonly stationDates = computed((): DateFieldSettings[] => {
    const [first, fromDate, max] = [this.state.minLsFromDate(), this.value().lsFromDate, this.joinDate()];
    return [
      {
        control: this.form.lsFromDate,
        label: 'FROM_DATE_FORMAT',
        required: 'ERROR_FROM_DATE_REQUIRED',
        start: first,
        min: first,
        max,
        // Only the first field needs a handler: moving it can leave the second date outside its
        // range.
        changed: () => this.onLsFromDateChange(),
      },
      {
        control: this.form.lsToDate,
        label: 'TO_DATE_FORMAT',
        required: 'ERROR_TO_DATE_REQUIRED',
        start: fromDate,
        min: fromDate,
        max,
      },
    ];
  });
  /**
   * The station rows are added only when the employee leaves the station, so dates left over from
   * an earlier "Y" don't show. Labels are handed on as keys, while the yes or no is a value and
   * has to be translated here.
   */
  protected readonly given = computed((): ReadonlyField[] => {
    const { reason, leaveStation, lsFromDate, lsToDate, lsAddress, lsContact } = this.value();
    const station: ReadonlyField[] = [
      { label: 'FROM_DATE_FORMAT', value: this.dates.parseDate(lsFromDate) },
      { label: 'TO_DATE_FORMAT', value: this.dates.parseDate(lsToDate) },
      { label: 'COMMUNICATION_ADDRESS', value: lsAddress },
      { label: 'CONTACT_NO_TITLE', value: lsContact },
    ];
    return [
      { label: 'REASON_TITLE', value: reason },
      {
        label: 'STATION_DETAILS',
        value: this.translate.instant(leaveStation === 'Y' ? 'YES_BTN' : 'NO_BTN') as string,
      },
      ...(this.leavesStation() ? station : []),
    ];
  });
  /**
   * Disabled controls don't count towards the validity of a group: station fields that are
   * switched off can't block the form, however empty they are.
   */
  private readonly isFormInvalid = controlState(
    () => this.group,
    () => this.group.invalid,
  );
  /** Whoever may only read can't mend the documents: a decision doesn't wait for them. */
  readonly isInvalid = computed(
    () =>
      this.isFormInvalid() ||
      (this.state.isEditable() && (this.documents.isInvalid() || this.lookups.isOpen('purposeDocs'))),
  );

  constructor() {
    const { isDevice } = inject(ApplicationSession);
    const { reason, leaveStation, lsFromDate, lsToDate, lsAddress, lsContact } = this.form;
    const { isEditable } = this.state;
    [reason, leaveStation].forEach((control) => enabledWhile(control, isEditable));
    // Answering the station question with anything but "Y" disables these fields, and with that
    // takes them out of validation.
    [lsFromDate, lsAddress, lsContact].forEach((control) =>
      enabledWhile(control, () => isEditable() && this.leavesStation()),
    );
    // The second date waits for the first, from which it gets its minimum; on a device it is open
    // at once.
    enabledWhile(lsToDate, () => isEditable() && this.leavesStation() && (isDevice || !!this.value().lsFromDate));
  }

  /**
   * Touches the document rows only; the controls of the form are not marked here.
   */
  markFormDirty(): void {
    this.documents.touchAll();
  }

  /**
   * A document row points to its check item by reference. Undefined when the list has no item with
   * that id.
   */
  protected itemOf({ reference }: DocumentRow): LeaveCheckItem | undefined {
    return this.state.leavePurposeDocs().find(({ id }) => id === reference);
  }

  /**
   * Patches the authority's tick alone; value, the applicant's own, is not part of the change.
   */
  protected onSatisfied(satisfiedVal: boolean, id: string): void {
    this.state.leavePurposeDocs.update((docs) => withItem(docs, id, { satisfiedVal }));
  }

  /**
   * Clears the second date when the first is emptied or moved past it. With a second date of the
   * 12th, moving the first to the 13th clears it, while the 12th itself keeps it as a single day.
   */
  private onLsFromDateChange(): void {
    const { lsFromDate, lsToDate } = this.form;
    if (!lsFromDate.value || (lsToDate.value && lsToDate.value < lsFromDate.value)) lsToDate.setValue(null);
  }
}
