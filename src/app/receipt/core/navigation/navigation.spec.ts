import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { TEST_ORIGIN, provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { ConfigService } from '../../../core/portals/config.service';
import { routes } from '../../../app.routes';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { FILE_TRANSFER } from '../portal-services';
import { EntryOpener } from './entry-opener.service';
import { OutsideAddress } from './outside-address.service';

const dialogs = { showToast: vi.fn(), errorDialog: vi.fn() };
const navigateByUrl = vi.fn();

beforeEach(() => {
  // The spies are shared by the whole file. Without this, calls from earlier rows would add to the
  // exact counts expected below.
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideTestEnvironment(),
      { provide: P2DialogsService, useValue: dialogs },
      { provide: Router, useValue: { navigateByUrl, config: routes } },
      { provide: FILE_TRANSFER, useValue: {} },
    ],
  });
});

it.each([
  ['https://guides.example/a.pdf', 'https://guides.example/a.pdf'],
  [' /PAVEX/guides.pdf', `${TEST_ORIGIN}/PAVEX/guides.pdf`],
  ['//guides.example/a.pdf', undefined],
  ['javascript:alert(1)', undefined],
  [undefined, undefined],
])('the outside address %s opens %s', (address, opened) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  TestBed.inject(OutsideAddress).open(address);
  // Compares only the address, not the window name or features. A refused address must leave the
  // list empty.
  expect(open.mock.calls.map(([target]) => target)).toEqual(opened ? [opened] : []);
  expect(dialogs.showToast).toHaveBeenCalledTimes(opened ? 0 : 1);
});

it.each([
  ['/ui?id=pvx.grn.status', false, true],
  ['p2-tables/table1', false, true],
  ['/p2-payment/no-such-step', false, false],
  ['/landing', false, false],
  ['/yelt-dashboard', false, false],
  ['/yelt-dashboard', true, true],
])('an entry that leads to %s (vendors: %s) opens a screen: %s', (route, isYELT, opens) => {
  // Vendor screens count as the app's own only while this is true, so '/yelt-dashboard' ends in
  // the error dialog with false and opens with true.
  TestBed.inject(ConfigService).isYELT.set(isYELT);
  TestBed.inject(EntryOpener).openEntry({ route }, 'Entry');
  expect(navigateByUrl).toHaveBeenCalledTimes(opens ? 1 : 0);
  expect(dialogs.errorDialog).toHaveBeenCalledTimes(opens ? 0 : 1);
});
