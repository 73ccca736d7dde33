import { Config } from '../configuration/config';

/** One row of the server's inbox answer. */
export type InboxRow = Record<string, string | number | null | undefined>;

export interface InboxItem {
  activityTime: string;
  dueInDays?: string | number | null;
  empName: string;
  fromUser: string;
  intEmpId: string;
  requestId: string;
  requestSourceType: string;
  requestSubject: string;
  requestType: string;
  sent: string;
  seq?: string | number | null;
  isActionable: boolean;
}

export const NOT_AVAILABLE = 'N/A';

export function parseNotifications(rows: readonly InboxRow[], config: Config): InboxItem[] {
  const text = (value: InboxRow[string]) => (value ? String(value) : NOT_AVAILABLE);
  return rows.map((row) => ({
    activityTime: text(row['activity_time']),
    dueInDays: row['due_in_days'],
    empName: text(row['emp_name']),
    fromUser: text(row['from_user']),
    intEmpId: text(row['int_emp_id']),
    requestId: text(row['request_id']),
    requestSourceType: text(row['request_source_type']),
    requestSubject: text(row['request_subject']),
    requestType: text(row['request_type']),
    sent: text(row['sent']),
    seq: row['seq'],
    isActionable: isActionable(row, config),
  }));
}

function isActionable(row: InboxRow, config: Config): boolean {
  const kind = String(row['request_source_type'] ?? '');
  if (!config.inboxActionHasType(kind)) return false;
  if (kind !== 'LEAVEAPP') return true;
  const subject = String(row['request_subject'] ?? '').toLowerCase();
  return subject !== '' && config.getInboxActionLeaveType().some((type) => subject.includes(type.toLowerCase()));
}
