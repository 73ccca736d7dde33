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

/** What vendors see of the receipt portal inside their own: forms, payments, and what everybody may read. */
const FOR_VENDORS = /^\/(ui|p2-(payment|aboutUs|contact|faq|helpDesk|static|tables))/;
/** Read past the portals' own store, which the landing page would have to load. */
const isMarked = (key: string) => sessionStorage.getItem(key) === 'true';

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
  if (isReceipt || isScreenOf(vendorRoutes, path)) {
    const hasVendor = isMarked('vendorInFlag');
    // His session stays in its own portal, where it is seen and can be ended.
    if (isReceipt && hasVendor && !FOR_VENDORS.test(path)) location.replaceState('/yelt-dashboard');
    portals.isYELT.set(!isReceipt || hasVendor);
    portals.isPavex2.set(true);
    return undefined;
  }
  if (!isMarked('goesOnElsewhere')) removeSessionCopy();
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
