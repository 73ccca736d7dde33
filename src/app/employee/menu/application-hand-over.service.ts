import { Injectable, OnDestroy, inject } from '@angular/core';
import { InboxItem, NOT_AVAILABLE } from '../../core/employee-requests/inbox-item';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { User } from '../../core/employee-session/user';

/** The application that an inbox item stands for, as its screen finds it. */
export interface TakeActionData {
  requestId: string;
  empId: string;
  /** The kind of request, as in the inbox. */
  type: string;
}

/** Hands an inbox item to its application screen. Comes before the screen's route. */
@Injectable({ providedIn: 'root' })
export class ApplicationHandOver {
  private readonly sharedData = inject(SharedDataService);
  private readonly user = inject(User);

  give({ requestId, intEmpId, requestSourceType, requestType }: InboxItem): void {
    const data: TakeActionData = { requestId, empId: intEmpId, type: requestSourceType };
    const pageTitle = this.user.isApplicant() ? 'ULVO' : 'HARNEL';
    this.sharedData.update({ data, pageTitle, subTitle: requestType });
  }
}

/**
 * What an application screen was opened with. Each screen provides its own, which lives and ends with it:
 * `providers: [OpenedApplication]`.
 */
@Injectable()
export class OpenedApplication implements OnDestroy {
  private readonly sharedData = inject(SharedDataService);
  private readonly data = this.sharedData.current.data;

  /** None where the app's header says the same. */
  readonly heading = this.headingBeside(this.sharedData.current.pageTitle);
  /** The application to load; none when the screen starts a new one. Ids that the server didn't send are empty. */
  readonly taken = takenFrom(this.data);

  private headingBeside(title: string | undefined): string {
    const { subTitle = '' } = this.sharedData.current;
    return subTitle === title ? '' : subTitle;
  }

  /** The next application opened from a menu must be a new one. What was handed on meanwhile is not ours to empty. */
  ngOnDestroy(): void {
    if (this.sharedData.current.data === this.data) this.sharedData.update({ data: '' });
  }
}

function takenFrom(data: unknown): TakeActionData | undefined {
  const { requestId, empId, type } = (data || {}) as Partial<Record<keyof TakeActionData, unknown>>;
  const known = (value: unknown) => (value && value !== NOT_AVAILABLE ? String(value) : '');
  return known(requestId) ? { requestId: known(requestId), empId: known(empId), type: known(type) } : undefined;
}
