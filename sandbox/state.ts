import { Account, seedAccounts, Session } from './employee/accounts';
import { Application, seedApplications } from './employee/applications';
import { EmployeeConfigurationState, seedConfiguration } from './employee/configuration';

/** Everything that the servers remember. Areas add their own part here and its start value to `seed`. */
export interface SandboxState {
  accounts: Account[];
  sessions: Session[];
  configuration: EmployeeConfigurationState;
  applications: Application[];
}

export function seed(): SandboxState {
  return {
    accounts: seedAccounts(),
    sessions: [],
    configuration: seedConfiguration(),
    applications: seedApplications(),
  };
}
