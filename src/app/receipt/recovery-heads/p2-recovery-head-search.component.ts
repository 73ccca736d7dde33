/*
 * Shows one answer of the search as a table, offers the reports and saving, and opens a row's
 * stored record for editing. The answer comes in through found, and columns and texts are derived
 * from it. Reports and saving are handed to the shared P2RecoveryHeadService. Editing goes past
 * it: the row's packed action text is cut up, and the record in it goes to the form screen through
 * the router.
 */
import { ChangeDetectionStrategy, Component, ElementRef, computed, inject, input } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { MatCheckbox } from '@angular/material/checkbox';
import { Router } from '@angular/router';
import { mdiPencil } from '@mdi/js';
import { IconComponent } from '../../core/icon/icon.component';
import { text } from '../../core/request/answer';
import { RowTableComponent, TableColumn, TableTexts } from '../../form-engine/data-table/row-table/row-table.component';
import { showTable } from '../../form-engine/data-table/row-table/show-table';
import { ACTION, TableRow } from '../../form-engine/data-table/table-row';
import { openStoredRecord } from '../forms/record/requested-record';
import { FoundHeads, HeadButton, P2RecoveryHeadService } from './p2-recovery-head.service';

const COLUMNS: readonly TableColumn[] = [
  { name: 'sl_no', heading: 'Sl No.' },
  { name: 'hoa', heading: 'Recovery HOA', isWhole: true, isSticky: true },
  { name: 'department', heading: 'Department' },
  { name: 'description', heading: 'HOA Description' },
  { name: 'year', heading: 'Applicable Year' },
  { name: 'flag', heading: 'KAVO Active Status' },
  { name: 'on', heading: 'Added On' },
  { name: ACTION, heading: 'Action', isAction: true },
];
/**
 * A refused answer has no rows, so this column stands only above the text that nothing was found.
 */
const REFUSED: readonly TableColumn[] = [{ name: 'status', heading: 'Status', isFixed: true }];

const NOTHING = 'No Data Found';

const RECORD_FORM = 'pvx.recHead.config.screen';
const RECORD_SERVICE = 'pvx.recHead.details.svc';

/** The heads that a search has found, and what can be done with them. */
@Component({
  selector: 'app-p2-recovery-head-search',
  imports: [IconComponent, MatButtonModule, MatCheckbox, RowTableComponent],
  templateUrl: './p2-recovery-head-search.component.html',
  styleUrl: './p2-recovery-head-search.component.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RecoveryHeadSearchComponent {
  protected readonly heads = inject(P2RecoveryHeadService);
  private readonly router = inject(Router);

  readonly found = input.required<FoundHeads>();

  protected readonly editIcon = mdiPencil;
  protected readonly columns = computed(() => (this.found().isRefused ? REFUSED : COLUMNS));
  protected readonly texts = computed<TableTexts>(() => ({
    filter: 'Search',
    pages: 'Select page of recovery heads',
    // A refused answer never had rows to filter, so it keeps the plain text whatever is sought.
    none: (sought) => (sought && !this.found().isRefused ? `No data matching for the Search "${sought}"` : NOTHING),
  }));
  /**
   * Each name has to be the one under which press reports to the service, since isBusy looks it
   * up: 'pdf' here and in the call.
   */
  protected readonly buttons: readonly { name: HeadButton; label: string; press: () => Promise<void> }[] = [
    { name: 'pdf', label: 'Generate Pdf', press: () => this.heads.downloadRecoveryHeadReport('pdf') },
    { name: 'excel', label: 'Generate Excel', press: () => this.heads.downloadRecoveryHeadReport('excel') },
    { name: 'save', label: 'Save', press: () => this.heads.saveRecoveryHeadDtls() },
  ];

  constructor() {
    // Has to stay in the constructor, as inject works only while the component is being created.
    showTable(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
  }

  /** What the service that has the record wants to know: JSON with two backquotes for each quote. */
  protected recordOf({ raw }: TableRow): string {
    // The record is the fifth part between the # signs: of a#b#c#d#{} it takes {}. With fewer
    // parts the result is empty, and a # within the record would cut it short.
    return (text(raw[ACTION]).split('#')[4] ?? '').replaceAll('``', '"');
  }

  protected navigateUpsertPage(row: TableRow): void {
    const data = [RECORD_FORM, RECORD_SERVICE, this.recordOf(row), 'NA', 'Configure HOA 0'].join('#');
    void openStoredRecord(this.router, RECORD_FORM, data);
  }
}
