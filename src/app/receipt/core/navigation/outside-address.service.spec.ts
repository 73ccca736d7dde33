/*
 * Checks that whole web addresses and paths on the site open a window, and that other input brings
 * one toast instead.
 */
import { TestBed } from '@angular/core/testing';
import { TEST_ORIGIN, provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { OutsideAddress } from './outside-address.service';

it.each([
  ['https://guides.example/a.pdf', 'https://guides.example/a.pdf'],
  [' /api/file/a.pdf?b=c', `${TEST_ORIGIN}/api/file/a.pdf?b=c`],
  ['//elsewhere.example', undefined],
  ['javascript:alert(1)', undefined],
  ['data:text/html,a', undefined],
  ['', undefined],
])('"%s" opens %s', (address, opened) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  // Nothing restores window.open between rows, so calls from earlier ones could still be on the
  // spy and spoil the comparison.
  open.mockClear();
  const showToast = vi.fn();
  const dialogs = { provide: P2DialogsService, useValue: { showToast } };
  TestBed.configureTestingModule({ providers: [provideTestEnvironment(), dialogs] });
  TestBed.inject(OutsideAddress).open(address);
  expect(open.mock.calls.map(([url]) => url)).toEqual(opened ? [opened] : []);
  expect(showToast).toHaveBeenCalledTimes(opened ? 0 : 1);
});
