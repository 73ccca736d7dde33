/*
 * Registers the employee side of the sandbox by handing one endpoint registrar to each group of
 * paths in turn, from configuration and lookups to leave, loans, travel and reports. Groups such
 * as configuration and documents only register their handlers at this point. Those handlers run
 * later, when a call arrives, and get the state from that call, so this function keeps nothing
 * itself.
 */
import { Endpoint } from '../endpoint';
import { accountUpkeepEndpoints } from './account-upkeep';
import { applicationPdfEndpoint } from './application-pdf';
import { configurationEndpoints } from './configuration';
import { documentEndpoints } from './documents';
import { joiningReportEndpoints } from './leave/joining-report';
import { leaveEndpoints } from './leave/leave-applications';
import { stationLeaveEndpoints } from './leave/station-leave';
import { loanEndpoints } from './loan/loan';
import { lookupEndpoints } from './lookups';
import { moduleEndpoints } from './modules';
import { pageEndpoints } from './pages';
import { reportEndpoints } from './reports/report-endpoints';
import { signInEndpoints } from './sign-in';
import { concessionEndpoints } from './travel/concession';
import { tourEndpoints } from './travel/tour';
import { transferEndpoints } from './travel/transfer';
import { travelEndpoints } from './travel/travel';

export function employeeArea(endpoint: Endpoint): void {
  // A new group of paths takes effect only once its function is called in this list; importing it
  // is not enough.
  configurationEndpoints(endpoint);
  lookupEndpoints(endpoint);
  moduleEndpoints(endpoint);
  signInEndpoints(endpoint);
  accountUpkeepEndpoints(endpoint);
  pageEndpoints(endpoint);
  documentEndpoints(endpoint);
  applicationPdfEndpoint(endpoint);
  leaveEndpoints(endpoint);
  stationLeaveEndpoints(endpoint);
  joiningReportEndpoints(endpoint);
  loanEndpoints(endpoint);
  travelEndpoints(endpoint);
  tourEndpoints(endpoint);
  concessionEndpoints(endpoint);
  transferEndpoints(endpoint);
  reportEndpoints(endpoint);
}
