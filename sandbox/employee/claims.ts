import { Application } from './applications';
import { demand } from './employee-endpoint';
import { AUTHORITIES, Filing, file } from './filing';
import { GatewayCall } from './gateway';
import { employeeByInternalId } from './people';

type Row = Record<string, unknown>;

/** What loans and travel claims are numbered with. */
const PREFIXES: Record<string, string> = {
  LOANFEST: 'LN',
  LOANPFAP: 'LN',
  TOURAPPLI: 'TO',
  TRANSAPPLI: 'TR',
  LTCAPPLI: 'TC',
};

/** Beside the request id they have a number for people and a key for the server: no one may stand for another. */
export function numbersOf({ kind, requestId }: Pick<Application, 'kind' | 'requestId'>) {
  return { requestId, applicationNo: `${PREFIXES[kind] ?? ''}${requestId}`, key: 700000 + Number(requestId) };
}

/** Under what an application's documents are kept: the request id of leave, the number of all others. */
export function documentNumberOf(application: Application): string {
  return numbersOf(application).applicationNo;
}

/** The fields that the submissions of all kinds have in common. */
export interface ClaimRecord extends Row {
  intEmployeeId: string;
  actionType: string;
  requestType: string;
  requestId: string | null;
  essFlag?: string;
  forwardingAuthId?: string;
  appAuthorityRoleAbbr?: string;
}

/** Files a claim, or changes one that waits at the caller's desk, and moves it on. */
export function fileClaim<Data extends ClaimRecord>(
  call: GatewayCall<Data>,
  { subject, keyField, essFlag = true }: { subject: string; keyField: keyof Data & string; essFlag?: boolean },
): Application {
  const { data, headers, state } = call;
  const { requestId, requestType, actionType } = data;
  demand(!essFlag || data.essFlag === (headers['app-rid'] === 'ULVO' ? 'Y' : 'N'), `essFlag ${String(data.essFlag)}`);
  const key = requestId ? numbersOf({ kind: requestType, requestId }).key : '';
  demand((data[keyField] ?? '') === key, `${keyField} ${String(data[keyField])} of ${String(requestId)}`);
  return file(call, {
    requestId: requestId ?? '',
    kind: requestType,
    subject,
    applicant: employeeByInternalId(state, data.intEmployeeId),
    status: actionType,
    next: nextOf(data),
    record: data,
  });
}

function nextOf({ actionType, forwardingAuthId, appAuthorityRoleAbbr }: ClaimRecord): Filing['next'] {
  const next: Record<string, Filing['next']> = {
    E: 'waits',
    F: { authorityId: forwardingAuthId ?? '', roleAbbr: appAuthorityRoleAbbr ?? '' },
    A: 'ends',
    R: 'ends',
  };
  demand(next[actionType], `actionType ${actionType}`);
  return next[actionType];
}

/** The rows that a submission leaves: those marked "D" are gone, and each has a key of its own, `after` a number. */
export function storedRows(
  rows: readonly Row[],
  { id, flag, after = 0 }: { id: string; flag?: string; after?: number },
): Row[] {
  let last = Math.max(after, ...rows.map((row) => Number(row[id] || 0)));
  return rows.filter((row) => !flag || row[flag] !== 'D').map((row) => ({ ...row, [id]: row[id] || ++last }));
}

/** Whom a claim can be sent to by the caller. */
export function claimAuthorities({ headers }: Pick<GatewayCall<unknown>, 'headers'>): Row[] {
  return AUTHORITIES.filter(({ roleAbbr }) => roleAbbr !== headers['app-rid']).map((authority) => ({
    forwardingAuthId: authority.id,
    forwardingAuthName: authority.name,
    appAuthorityRole: authority.post,
    appAuthorityRoleId: authority.id,
    appAuthorityRoleAbbr: authority.roleAbbr,
    appAuthorityPost: authority.post,
    appAuthorityDepartment: 'Finance',
    appAuthorityOfficeName: authority.office,
  }));
}
