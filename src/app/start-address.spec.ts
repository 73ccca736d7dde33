/*
 * Runs takeStartAddress once per row of a table and checks what it leaves behind: the portal
 * flags, the address for the router, the route history and both storages. A row gives the address
 * opened, the shell and address expected, and where needed the current route and whether a vendor
 * is signed in. Rows share the storages, so the test fills them first and empties them last.
 */
import { Location } from '@angular/common';
import { MOCK_PLATFORM_LOCATION_CONFIG } from '@angular/common/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { PersistentService } from './core/database/persistent.service';
import { ENVIRONMENT, Environment } from './core/environment/environment';
import { CustomRouteService } from './core/navigation/custom-route.service';
import { ConfigService } from './core/portals/config.service';
import { takeStartAddress } from './start-address';

describe('takeStartAddress', () => {
  // In the row that ends in a backslash and /login, the hash pattern swallows both separators and
  // leaves /login. That is an employee screen, so the address is set back to / and read as empty.
  it.each([
    // opened with, shell, address left to the router
    ['/', 'employee', ''],
    ['/#/', 'employee', ''],
    ['/dashboard', 'employee', ''],
    ['/#//login', 'employee', ''],
    ['/#/\\', 'employee', ''],
    ['/#/\\/login', 'employee', ''],
    ['/faq', 'employee', '/faq', '/faq'],
    ['/#/terms', 'employee', '/terms', '/terms'],
    ['/no-such-page', 'employee', '/no-such-page'],
    ['/pavex/makepayment/depositor', 'employee', '/pavex/makepayment/depositor'],
    ['/p2-login', 'receipt', '/p2-login'],
    ['/#/p2-login', 'receipt', '/p2-login'],
    ['/#/p2-paymentresult?grn=1&of=a/b', 'receipt', '/p2-paymentresult?grn=1&of=a/b'],
    ['/p2-tables/holidays/', 'receipt', '/p2-tables/holidays'],
    ['/ui/login?data=IngiCg%3D%3D', 'receipt', '/ui/login?data=IngiCg%3D%3D'],
    ['/set-vendor-pw?mob=9000000001&mode=FORGOT', 'vendor', '/set-vendor-pw?mob=9000000001&mode=FORGOT'],
    ['/yelt-login/set-vendor-pw', 'vendor', '/yelt-login/set-vendor-pw'],
    ['/yelt/ui/upsert', 'vendor', '/yelt/ui/upsert'],
    // Reloaded, or back from the bank, by a vendor who is signed in.
    ['/ui?id=a', 'vendor', '/ui?id=a', undefined, true],
    ['/#/p2-paymentresult?uuid=a', 'vendor', '/p2-paymentresult?uuid=a', undefined, true],
    ['/p2-faq', 'vendor', '/p2-faq', undefined, true],
    // His session is seen in his own portal only.
    ['/pavex', 'vendor', '/yelt-dashboard', undefined, true],
    ['/#/p2-profile', 'vendor', '/yelt-dashboard', undefined, true],
  ])('%s: %s shell at %s', async (opened, shell, left, current?: string, hasVendor = false) => {
    if (hasVendor) sessionStorage.setItem('vendorInFlag', 'true');
    // No row sets goesOnElsewhere, so the employee shell has to remove this copy.
    localStorage.setItem('s_data', 'of a payer who went to the bank');
    sessionStorage.setItem('o_data_3', 'the number of whoever was here');
    TestBed.configureTestingModule({
      providers: [
        { provide: MOCK_PLATFORM_LOCATION_CONFIG, useValue: { startUrl: 'https://app.example' + opened } },
        { provide: ENVIRONMENT, useValue: {} as Environment },
        { provide: PersistentService, useValue: { getLang: async () => '', getNotchPref: async () => undefined } },
        provideTranslateService(),
      ],
    });
    // The function calls inject and so needs an injection context. It returns undefined for the
    // receipt and vendor shells and a promise for the employee shell; await takes both.
    await TestBed.runInInjectionContext(takeStartAddress);

    const { isPavex2, isYELT } = TestBed.inject(ConfigService);
    expect(isPavex2() ? (isYELT() ? 'vendor' : 'receipt') : 'employee').toBe(shell);
    expect(TestBed.inject(Location).path(true)).toBe(left);
    const history = TestBed.inject(CustomRouteService);
    // Rows without a current route expect both to be undefined. Information pages start a history,
    // with /landing before them.
    expect([history.getPreviousRouteUrl(), history.getCurrentRouteUrl()]).toEqual([current && '/landing', current]);
    // The portal's own start decides whether he has come back.
    expect(localStorage.getItem('s_data') === null).toBe(shell === 'employee');
    // o_data_7 is absent here, so leaveOtherPortals clears the storage without loading what tells
    // the servers.
    expect(sessionStorage.length === 0).toBe(shell === 'employee');
    sessionStorage.clear();
    localStorage.clear();
  });
});
