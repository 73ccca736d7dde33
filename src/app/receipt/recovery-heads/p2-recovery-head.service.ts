/*
 * Searches recovery heads by the criteria of a form, keeps the latest answer with its ticks, saves
 * the ticked heads and fetches reports. Searching, saving and reports all run through press, which
 * keeps a button from running twice at once and turns a failure into a toast; different buttons
 * may overlap. A search fills its table first, then starts the selection anew, then publishes the
 * answer, so that whoever reads found meets rows and ticks that belong together.
 */
import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { startOfToday } from 'date-fns';
import { firstValueFrom } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { record, text } from '../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { tableRows } from '../../form-engine/data-table/table-row';
import { TableRows } from '../../form-engine/data-table/table-rows';
import { dateText } from '../../form-engine/form/form-dates';
import type { ListOption } from '../../form-engine/form/form-metadata';
import { INCOMPLETE } from '../../form-engine/form/problems';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { ChoiceList } from '../core/request/choice-list';
import { P2FileUploadDownloadService } from '../core/request/p2-file-upload-download.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { signedInUser } from '../core/state/storage-keys';
import { HeadSelection } from './head-selection';

const REPORT = '/PAVEX/ws/rest/printHeadList.do';
/** The role that the servers know for whoever saves heads. */
const ROLE = '10';

export type HeadButton = 'search' | 'pdf' | 'excel' | 'save';

/**
 * One answer as the page shows it. Every answered search makes a new one with its own table, even
 * if nothing was found; a refused one has an empty table.
 */
export interface FoundHeads {
  readonly table: TableRows;
  readonly isRefused: boolean;
}

/** The recovery heads of a visit to their page: what is searched for, what was found, and what is ticked of it. */
@Injectable()
export class P2RecoveryHeadService {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly files = inject(P2FileUploadDownloadService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly environment = inject(ENVIRONMENT);
  private readonly destroyRef = inject(DestroyRef);

  /**
   * The start date is required but begins empty, so a search needs at least that one entry. The
   * department and the type may stay open.
   */
  readonly recoveryHeadForm = new FormGroup({
    fromDate: new FormControl<Date | null>(null, Validators.required),
    toDate: new FormControl<Date | null>(startOfToday(), Validators.required),
    deptCd: new FormControl<ListOption | null>(null),
    hoaType: new FormControl<ListOption | null>(null),
  });
  readonly departments = new ChoiceList(this.requests.fetchDeptList());
  readonly headTypes = new ChoiceList(this.requests.fetchHoaTypeList());

  readonly selection = new HeadSelection(this.environment.selectHoaCheckboxCap);
  private readonly answer = signal<FoundHeads | undefined>(undefined);
  readonly found = this.answer.asReadonly();

  /**
   * A list and not a single name, since a report can still be under way when a search begins.
   */
  private readonly atWork = signal<readonly HeadButton[]>([]);

  constructor() {
    // Both only narrow the search: nobody needs to hear of them before they are wanted.
    for (const list of [this.departments, this.headTypes]) list.ask({ quietly: true });
  }

  isBusy(button: HeadButton): boolean {
    return this.atWork().includes(button);
  }

  async searchListOfHoa(): Promise<void> {
    if (this.recoveryHeadForm.invalid) {
      this.recoveryHeadForm.markAllAsTouched();
      return this.dialogs.showToast(INCOMPLETE);
    }
    await this.press('search', async () => {
      const { hoaType } = this.recoveryHeadForm.getRawValue();
      const body = { ...this.criteria(), hoaType: this.headTypes.keyOf(hoaType) };
      // Leaving the page completes the request without a value. The default then keeps
      // firstValueFrom from throwing, and the undefined ends the search without a toast.
      const request = this.requests.fetchHoaList(body).pipe(takeUntilDestroyed(this.destroyRef));
      const resp = await firstValueFrom(request, { defaultValue: undefined });
      if (!resp) return;
      const isRefused = resp.status !== 'S';
      const rows = isRefused ? [] : tableRows(resp.data);
      const table = new TableRows();
      await table.show(rows);
      // Ticks go by the row object. Without a new start, the rows chosen from the last answer
      // would still count towards the cap and be saved, though no longer shown.
      this.selection.start(rows);
      this.answer.set({ table, isRefused });
    });
  }

  /** For all natures of heads, whichever was searched for. */
  async downloadRecoveryHeadReport(button: 'pdf' | 'excel'): Promise<void> {
    const reportType = button === 'pdf' ? '1' : '2';
    const body = { ...this.criteria(), headNature: '', reportType };
    await this.press(button, () => this.files.downloadFileType1(body, this.environment.reportSite + REPORT));
  }

  async saveRecoveryHeadDtls(): Promise<void> {
    // Read once, before the request: exactly the rows that are sent are dropped afterwards, so a
    // head ticked meanwhile keeps its tick. Heads that only the server has ticked are not among
    // them.
    const rows = this.selection.rows();
    if (!rows.length) return this.dialogs.showToast('Please select one head of account to save first');
    const user = signedInUser();
    const body = {
      roleId: ROLE,
      userId: text(user?.['id']),
      phoneNo: text(user?.mobileNo),
      hoaDtls: rows.map(({ raw }) => ({ ...raw, checked_box: 'Y' })),
    };
    await this.press('save', async () => {
      const resp = record(await firstValueFrom(this.requests.saveRecoveryHead(body)));
      const isSaved = resp['sts'] === 'S';
      // Dropping them frees the cap for the next choice. After a refusal they stay ticked and can
      // be sent again.
      if (isSaved) this.selection.drop(rows);
      const [title, close, silent] = isSaved ? ['SUCCESS', 'OK', ''] : ['ERROR', 'Cancel', SOMETHING_WENT_WRONG];
      const message = text(record(resp['data'])['msg'], silent);
      // Waited for within press, so the button counts as busy until the dialog has been answered.
      await this.dialogs.infoalert(title, '', message, close, { flag: isSaved });
    });
  }

  private criteria() {
    const { fromDate, toDate, deptCd } = this.recoveryHeadForm.getRawValue();
    // An empty date comes out as null, a department that is not chosen as undefined.
    return {
      fromDate: fromDate && dateText(fromDate),
      toDate: toDate && dateText(toDate),
      deptCd: deptCd ? this.departments.keyOf(deptCd) : undefined,
    };
  }

  /** Once at a time; what was lost is told, and leaves everything as it stands. */
  private async press(button: HeadButton, work: () => Promise<void>): Promise<void> {
    if (this.isBusy(button)) return;
    // Noted before the work starts, with no wait in between, so a second click already finds the
    // button busy.
    this.atWork.update((buttons) => [...buttons, button]);
    try {
      await work();
    } catch (failure) {
      this.dialogs.showToast(text(failure));
    } finally {
      // Runs after success and failure alike: otherwise one lost request would leave the button
      // busy for good.
      this.atWork.update((buttons) => buttons.filter((other) => other !== button));
    }
  }
}
