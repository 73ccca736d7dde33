import { Endpoint } from '../endpoint';
import { accountUpkeepEndpoints } from './account-upkeep';
import { configurationEndpoints } from './configuration';
import { lookupEndpoints } from './lookups';
import { moduleEndpoints } from './modules';
import { pageEndpoints } from './pages';
import { signInEndpoints } from './sign-in';

export function employeeArea(endpoint: Endpoint): void {
  configurationEndpoints(endpoint);
  lookupEndpoints(endpoint);
  moduleEndpoints(endpoint);
  signInEndpoints(endpoint);
  accountUpkeepEndpoints(endpoint);
  pageEndpoints(endpoint);
}
