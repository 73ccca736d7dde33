import { Location } from '@angular/common';
import { Injector, inject } from '@angular/core';
import { LanguageChoice } from './employee/language-choice/language-choice.service';
import { isScreenOf } from './core/navigation/screen-address';
import { CustomRouteService } from './core/navigation/custom-route.service';
import { URLMapping } from './core/navigation/url-mapping';
import { ConfigService } from './core/portals/config.service';
import { employeeRoutes } from './employee.routes';
import { receiptRoutes } from './receipt.routes';
import { removeSessionCopy } from './receipt/core/state/session-copy-removal';
import { vendorRoutes } from './stamp-vendor.routes';

const { LANDING, ABOUT, CONTACT, POLICY, TERMS, FAQ } = URLMapping;
const INFORMATION_PAGES: readonly string[] = [ABOUT, CONTACT, POLICY, TERMS, FAQ];

/** Forms and payments of the receipt portal, which vendors use inside their own. */
const SHARED = /^\/(ui|p2-payment)/;
/** Read past the portals' own store, which the landing page would have to load. */
const hasVendor = () => sessionStorage.getItem('vendorInFlag') === 'true';

/**
 * Takes the address that the app was opened with, before the router does. It chooses the shell this once; later the
 * portal flags alone do. Screens that need a session or a hand-over begin at the start address instead.
 */
export function takeStartAddress(): Promise<void> | undefined {
  const location = inject(Location);
  const portals = inject(ConfigService);
  const history = inject(CustomRouteService);

  // Old links and the bank's return addresses have the path behind a "#".
  // Further slashes, as browsers read them, would make another site of it.
  const behindHash = /#\/[\s/\\]*(.*)/.exec(location.path(true))?.[1];
  if (behindHash !== undefined) location.replaceState('/' + behindHash);
  const address = location.path();

  const path = '/' + (address.split(/[?#]/)[0] ?? '').split('/').filter(Boolean).join('/');
  const isReceipt = isScreenOf(receiptRoutes, path);
  const isVendor = isReceipt ? SHARED.test(path) && hasVendor() : isScreenOf(vendorRoutes, path);
  if (isVendor || isReceipt) {
    portals.isYELT.set(isVendor);
    portals.isPavex2.set(true);
    return undefined;
  }
  removeSessionCopy();
  if (INFORMATION_PAGES.includes(path)) {
    history.startWith(LANDING, path);
    inject(LanguageChoice).restore().subscribe();
  } else if (isScreenOf(employeeRoutes, path)) {
    location.replaceState('/');
  }
  return leaveOtherPortals(inject(Injector));
}

/** The next person finds nothing there. What tells the servers is loaded only when somebody was signed in. */
async function leaveOtherPortals(injector: Injector): Promise<void> {
  try {
    if (sessionStorage.getItem('o_data_7')) {
      (await import('./receipt/core/session/left-session')).endLeftSession(injector);
    }
  } catch (failure) {
    console.error(failure);
  } finally {
    sessionStorage.clear();
  }
}
