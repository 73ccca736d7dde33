import type { SandboxState } from '../state';
import { Application, Employee, KINDS, callersDesk, desk } from './applications';
import { demand } from './employee-endpoint';
import { GatewayCall } from './gateway';

/** Whom an application can be sent to, and the desk at which it then waits. */
export interface Authority {
  id: string;
  name: string;
  post: string;
  office: string;
  roleAbbr: string;
  desk: string;
}

const authority = (
  id: string,
  name: string,
  post: string,
  office: string,
  uId: string,
  roleAbbr: string,
): Authority => ({
  id,
  name,
  post,
  office,
  roleAbbr,
  desk: desk(uId, roleAbbr),
});

export const AUTHORITIES: readonly Authority[] = [
  authority('901', 'Bimal Sen', 'Deputy Secretary', 'Finance Office', 'HO100', 'HHOA'),
  authority('902', 'Gita Mondal', 'Additional Secretary', 'Secretariat', 'SEC800', 'HAAA'),
  authority('903', 'Chandana Roy', 'Director', 'Directorate', 'DIR100', 'HDAA'),
];

export interface Filing {
  /** Empty for an application that the server doesn't know yet. */
  requestId: string;
  kind: string;
  subject: string;
  applicant: Employee;
  status: string;
  /** "waits" keeps it at the desk it came from. */
  next: 'waits' | 'ends' | { authorityId: string; roleAbbr: string };
  record: Record<string, unknown>;
}

/** Files an application, or changes one that waits at the caller's desk, and moves it on. */
export function file(call: Pick<GatewayCall<unknown>, 'state' | 'headers'>, filing: Filing): Application {
  const { requestId, next, ...fields } = filing;
  const at = callersDesk(call);
  const known = requestId ? applicationOf(call.state, requestId) : undefined;
  demand(!known || known.holder === at, `${at} doesn't hold ${requestId}`);
  const application: Application = Object.assign(known ?? { requestId: nextNumber(call.state) }, fields, {
    kindText: KINDS[filing.kind] ?? filing.kind,
    holder: holderAfter(next, at),
    sentBy: filing.applicant.name,
    sent: new Date().toLocaleDateString('en-GB'),
  });
  // The newest on top, wherever it waits.
  call.state.applications = [application, ...call.state.applications.filter((one) => one !== application)];
  return application;
}

export function applicationOf(state: SandboxState, requestId: string): Application {
  const application = state.applications.find((one) => one.requestId === String(requestId));
  demand(application, `no application ${requestId}`);
  return application;
}

/** The applicant reads what was filed, and so does whoever holds it. */
export function openedApplication(call: Pick<GatewayCall<unknown>, 'state' | 'headers'>, requestId: string) {
  const application = applicationOf(call.state, requestId);
  const account = call.state.accounts.flatMap(({ users }) => users).find(({ uId }) => uId === call.headers['app-uid']);
  const isOwn = application.applicant.employeeNo === account?.extras.employee_no;
  demand(isOwn || application.holder === callersDesk(call), `${callersDesk(call)} may not read ${requestId}`);
  return application;
}

function holderAfter(next: Filing['next'], at: string): string {
  if (next === 'waits') return at;
  if (next === 'ends') return '';
  const chosen = AUTHORITIES.find(({ id }) => id === next.authorityId);
  demand(chosen && chosen.roleAbbr === next.roleAbbr, `no authority ${JSON.stringify(next)}`);
  return chosen.desk;
}

function nextNumber(state: SandboxState): string {
  return String(Math.max(5000, ...state.applications.map(({ requestId }) => Number(requestId))) + 1);
}
