/*
 * Runs the vendor login screen against fake servers, first signing in and then leaving from the
 * same screen. It checks which servers are asked, what becomes of the state of both portals, and
 * what is left in the session storage.
 */
import { TestBed } from '@angular/core/testing';
import { AppExit } from '../../../core/app-exit/app-exit.service';
import { ConfigService } from '../../../core/portals/config.service';
import { openScreen, provideScreens } from '../../../receipt/forms/testing/screen-fixture';
import { P2ConfigService } from '../../../receipt/core/state/p2-config.service';
import { p2Session } from '../../../receipt/core/state/storage-keys';
import { YeltConfigService } from '../../../receipt/core/vendor-servers/yelt-config.service';
import { YeltGenericLoginComponent } from './yelt-generic-login.component';

it('signs in on the vendor servers, but nobody for the dashboard, and out there, too', async () => {
  const servers = provideScreens([{ path: 'yelt/ui/login', component: YeltGenericLoginComponent }]);
  Object.assign(servers.answers, {
    'a.form': {
      type: 'login',
      fields: [
        { id: 'go', type: 'button', label: 'Go', action: '{"redirectType":"gtw","uiName":"p2-dashboard"}' },
        { id: 'btnBack', type: 'button', label: 'Leave', onClick: 'logout' },
      ],
    },
    admin: { client_id: 'C', access_token: 'T', extras: { users: [{ firstName: 'Anil', roleAbbr: 'DPTU' }] } },
    'pvx.public.menu': [],
  });
  const [own, receipt] = [TestBed.inject(YeltConfigService), TestBed.inject(P2ConfigService)];
  // Stubbed because leaving ends in a restart of the app, which the test only counts.
  const restart = vi.spyOn(TestBed.inject(AppExit), 'restart').mockReturnValue();
  TestBed.inject(ConfigService).isYELT.set(true);
  // Whoever was signed in before has lost his session to this one.
  own.isLoggedIn.set(true);
  // Left by an earlier session: the sign-in has to remove this mark, and the logout has to clear
  // whatever else is still stored.
  p2Session.set('vendorInFlag', 'true');
  p2Session.set('o_data_6', 'before');
  p2Session.set('o_data_7', 'digest');

  const { press, router, settled } = await openScreen('/yelt/ui/login?data=a.form');
  await press('GO');
  // The dashboard is reached only after the token request has been answered, hence the wait.
  await vi.waitFor(() => expect(router.url).toBe('/p2-dashboard'));
  expect(servers.sent.map(({ path }) => path)).toContain('/yelt-gws/oauth2/api/auth/token/admin');
  // The role is the roleAbbr of the user in the answer, while isLoggedIn, set to true above, has
  // fallen back to false.
  expect([own.currentRole(), own.isLoggedIn(), p2Session.has('vendorInFlag')]).toEqual(['DPTU', false, false]);
  expect([receipt.currentRole(), receipt.isLoggedIn()]).toEqual(['', false]);

  await router.navigateByUrl('/yelt/ui/login?data=a.form');
  await settled();
  await press('LEAVE');
  expect(servers.sent.at(-1)!.path).toBe('/yelt-oauth2/api/auth/logout/pvx');
  // Spreading the storage copies its stored keys into a plain object, so an empty one proves that
  // no key has outlived the logout.
  expect([restart.mock.calls.length, { ...sessionStorage }]).toEqual([1, {}]);
});
