/*
 * Finds the authorities for an application and opens the dialog in which one is chosen. `choose`
 * covers the ordinary forward: it takes a known list or fetches one, then hands it to
 * `openForwardDialog`. The latter can also be called directly, with departments in place of a
 * list. Both end in the choice, or in undefined.
 */
import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { DialogOpener } from '../../../core/dialogs/dialog-opener.service';
import { ApplicationMessages } from '../../application/application-messages.service';
import { ApplicationSession } from '../../application/application-session';
import { ForwardTypeMapping } from '../leave-codes';
import { LeaveService } from '../leave.service';
import { LeaveForwardChoice, LeaveForwardingAuthority } from '../records/employee';
import { ForwardLeaveComponent, ForwardLeaveData } from './forward-leave.component';

/** How the screens of the leave family ask where an application goes next. */
@Injectable()
export class ForwardLeave {
  private readonly session = inject(ApplicationSession);
  private readonly leave = inject(LeaveService);
  private readonly messages = inject(ApplicationMessages);
  private readonly opener = inject(DialogOpener);
  private readonly dates = inject(UtilityService);
  private readonly translate = inject(TranslateService);

  /** Null after a failure. */
  fetchForwardAuthList(employeeId: string): Promise<LeaveForwardingAuthority[] | null> {
    // The request carries today as its first day, not the first day of the leave.
    const request = this.session.request({
      employee: { intEmployeeId: employeeId },
      fromDate: this.dates.parseDate(new Date()),
    });
    return this.session.ask(this.leave.getLeaveForwardingAuthorities(request, ForwardTypeMapping.FORWARD));
  }

  /** Asks for the authorities, unless they are known, and lets the user choose. */
  async choose(employeeId: string, known?: LeaveForwardingAuthority[]): Promise<LeaveForwardChoice | undefined> {
    // An empty list counts as unknown: with [] the server is asked, with two authorities it is
    // not.
    const fwdAuthList = known?.length ? known : await this.fetchForwardAuthList(employeeId);
    if (fwdAuthList?.length) return this.openForwardDialog({ fwdAuthList });
    // Reached after a failure (null) as well as after an empty answer. Callers get undefined here
    // just as they do after a dialog closed without a choice; the toast tells the user the
    // difference.
    this.messages.toast('FORWARDING_AUTHORITIES_NOT_FOUND_ERROR_MSG');
    return undefined;
  }

  /**
   * The type leaves out the session, which is added here after the caller's data and so takes
   * precedence.
   */
  openForwardDialog(data: Omit<ForwardLeaveData, 'session'>): Promise<LeaveForwardChoice | undefined> {
    const dialog = this.opener.open<ForwardLeaveComponent, LeaveForwardChoice>(
      ForwardLeaveComponent,
      { ...data, session: this.session } satisfies ForwardLeaveData,
      { locked: true },
      { ariaLabel: this.translate.instant('FORWARDING_TITLE') as string },
    );
    // `afterClosed()` emits once, with undefined when the dialog was closed without a result, so
    // the promise settles in both cases.
    return firstValueFrom(dialog.afterClosed());
  }
}
