/*
 * Registers the endpoints of both portals by handing the same endpoint function to each group in
 * turn. The groups keep no results here; what they share passes through the sandbox's state.
 * Importing them already does work, since the assets and codes modules read their files on
 * loading, so a missing file fails before anything is registered.
 */
import { Endpoint } from '../endpoint';
import { assetEndpoints } from './assets';
import { codeEndpoints } from './codes';
import { configurationEndpoints } from './configuration';
import { downloadEndpoints } from './downloads';
import { formEndpoints } from './forms/forms';
import { grievanceEndpoints } from './grievances';
import { homeEndpoints } from './home';
import { memberEndpoints } from './member-sign-in';
import { menuEndpoints } from './menu';
import { neighbourEndpoints } from './neighbours';
import { pageEndpoints } from './pages';
import { paymentEndpoints } from './payments/payments';
import { profileEndpoints } from './profiles';
import { recoveryEndpoints } from './recovery';
import { recoveryHeadEndpoints } from './recovery-heads/recovery-heads';
import { registrationEndpoints } from './registration';
import { sessionEndpoints } from './sessions';
import { signInEndpoints } from './sign-in';
import { paymentPage } from '../vendor/payment-page';
import { requisitionEndpoints } from '../vendor/requisitions';
import { vendorDownloadEndpoints } from '../vendor/vendor-downloads';
import { vendorSignInEndpoints } from '../vendor/vendor-sign-in';

/** The receipt and vendor portals' servers. */
export function portalArea(endpoint: Endpoint): void {
  // The order of these calls doesn't decide which handler answers, as the longest matching path
  // wins. Two groups must not register the same full path, though, because Fastify throws on a
  // duplicate route.
  configurationEndpoints(endpoint);
  menuEndpoints(endpoint);
  assetEndpoints(endpoint);
  homeEndpoints(endpoint);
  pageEndpoints(endpoint);
  neighbourEndpoints(endpoint);
  grievanceEndpoints(endpoint);
  sessionEndpoints(endpoint);
  signInEndpoints(endpoint);
  memberEndpoints(endpoint);
  vendorSignInEndpoints(endpoint);
  requisitionEndpoints(endpoint);
  paymentPage(endpoint);
  profileEndpoints(endpoint);
  registrationEndpoints(endpoint);
  recoveryEndpoints(endpoint);
  // Serves the receipt and the vendor root alike, so it is registered once.
  codeEndpoints(endpoint);
  downloadEndpoints(endpoint);
  vendorDownloadEndpoints(endpoint);
  formEndpoints(endpoint);
  paymentEndpoints(endpoint);
  recoveryHeadEndpoints(endpoint);
}
