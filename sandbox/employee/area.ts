import { Endpoint } from '../endpoint';
import { configurationEndpoints } from './configuration';
import { lookupEndpoints } from './lookups';
import { moduleEndpoints } from './modules';
import { signInEndpoints } from './sign-in';

export function employeeArea(endpoint: Endpoint): void {
  configurationEndpoints(endpoint);
  lookupEndpoints(endpoint);
  moduleEndpoints(endpoint);
  signInEndpoints(endpoint);
}
