import { Account, LinkableId, seedAccounts, seedLinkableIds, Session } from './employee/accounts';
import { Application, seedApplications } from './employee/applications';
import { EmployeeConfigurationState, seedConfiguration } from './employee/configuration-values';
import { ReportJob, SentCode, StoredDocument, TextMessage } from './employee/records';
import { PortalState, seedPortals } from './receipt/state';

/** Everything that the servers remember. Areas add their own part here and its start value to `seed`. */
export interface SandboxState {
  accounts: Account[];
  linkableIds: LinkableId[];
  sessions: Session[];
  /** The newest code of each number. */
  codes: Record<string, SentCode>;
  textMessages: TextMessage[];
  /** Each code and captcha differs from the last. People get the same ones always, which the README tells. */
  freshCodes: boolean;
  configuration: EmployeeConfigurationState;
  applications: Application[];
  portals: PortalState;
  documents: StoredDocument[];
  /** Of travel concessions, by the key of their journey. */
  passengers: Record<string, Record<string, unknown>[]>;
  reportJobs: ReportJob[];
  /** Numbers of the leaves that a joining report covers. */
  joinedLeaves: string[];
}

export function seed(): SandboxState {
  return {
    accounts: seedAccounts(),
    linkableIds: seedLinkableIds(),
    sessions: [],
    codes: {},
    textMessages: [],
    freshCodes: false,
    configuration: seedConfiguration(),
    applications: seedApplications(),
    portals: seedPortals(),
    documents: [],
    passengers: {},
    reportJobs: [],
    joinedLeaves: [],
  };
}
