import { Raw, filled, record, text } from '../request/answer';
import { Config } from '../employee-configuration/config';

export interface InboxItem {
  activityTime: string;
  dueInDays: string;
  empName: string;
  fromUser: string;
  intEmpId: string;
  requestId: string;
  requestSourceType: string;
  requestSubject: string;
  requestType: string;
  sent: string;
  seq: string;
  isActionable: boolean;
}

export const NOT_AVAILABLE = 'N/A';

/** Keeps the place of a row that can't be read: the pager asks for the next page by counting. */
export function parseNotifications(page: readonly unknown[], config: Config): InboxItem[] {
  const shown = (value: unknown) => filled(value) || NOT_AVAILABLE;
  return page.map(record).map((row) => ({
    activityTime: shown(row['activity_time']),
    dueInDays: text(row['due_in_days']),
    empName: shown(row['emp_name']),
    fromUser: shown(row['from_user']),
    intEmpId: shown(row['int_emp_id']),
    requestId: shown(row['request_id']),
    requestSourceType: shown(row['request_source_type']),
    requestSubject: shown(row['request_subject']),
    requestType: shown(row['request_type']),
    sent: shown(row['sent']),
    seq: text(row['seq']),
    isActionable: isActionable(row, config),
  }));
}

function isActionable(row: Raw, config: Config): boolean {
  const kind = text(row['request_source_type']);
  if (!config.inboxActionHasType(kind)) return false;
  if (kind !== 'LEAVEAPP') return true;
  const subject = text(row['request_subject']).toLowerCase();
  return subject !== '' && config.getInboxActionLeaveType().some((type) => subject.includes(type.toLowerCase()));
}
