import { Endpoint } from '../endpoint';
import { assetEndpoints } from './assets';
import { codeEndpoints } from './codes';
import { configurationEndpoints } from './configuration';
import { downloadEndpoints } from './downloads';
import { formEndpoints } from './forms/forms';
import { homeEndpoints } from './home';
import { menuEndpoints } from './menu';
import { neighbourEndpoints } from './neighbours';
import { pageEndpoints } from './pages';
import { paymentEndpoints } from './payments/payments';
import { sessionEndpoints } from './sessions';
import { signInEndpoints } from './sign-in';

/** The receipt and vendor portals' servers. */
export function portalArea(endpoint: Endpoint): void {
  configurationEndpoints(endpoint);
  menuEndpoints(endpoint);
  assetEndpoints(endpoint);
  homeEndpoints(endpoint);
  pageEndpoints(endpoint);
  neighbourEndpoints(endpoint);
  sessionEndpoints(endpoint);
  signInEndpoints(endpoint);
  codeEndpoints(endpoint);
  downloadEndpoints(endpoint);
  formEndpoints(endpoint);
  paymentEndpoints(endpoint);
}
