/*
 * Checks where each menu entry or module leads, and what the shared record holds at that very
 * moment. The fakes for navigation and the receipt portal note their name, their arguments and a
 * copy of the record in one list, so a hand-over published after its navigation would show up as a
 * wrong record. Each test starts from an earlier hand-over, which shows what an opening replaces
 * and what it leaves alone.
 */
import { TestBed } from '@angular/core/testing';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService, SharedDataWrapper } from '../../core/navigation/shared-data.service';
import { PortalEntry } from '../../core/portals/portal-entry.service';
import { ModuleMenuEntry, parseModules } from '../../core/employee-session/module';
import { MenuOpener, MenuPlace } from './menu-opener.service';

const form = { id: 'submitLeave', text: 'Apply for Leave', type: 'extform' };
const report = { id: '71', text: 'Pay slip', type: 'report' };
const search = { id: '72', text: 'Bill status', type: 'search' };
/**
 * JavaScript enumerates the key '0' before 'My Leave', although it is written second, so these two
 * names fit only if parseModules returns the directly opened module last.
 */
const [group, single] = parseModules({ 'My Leave': [report, form], '0': [form] });

/** An application that was handed over from the inbox and never taken. */
const untouched: SharedDataWrapper = { pageTitle: 'My Leave', subTitle: 'Earlier', data: { requestId: '5' } };

describe('MenuOpener', () => {
  /** Moves and leavings of the employee portal, each with the record that the next screen would find. */
  let moves: unknown[][];
  let opener: MenuOpener;
  let shared: SharedDataService;

  beforeEach(() => {
    moves = [];
    // The record is read when a move happens, not when the fake is made, so shared may be assigned
    // later. The copy keeps later updates out of moves already noted.
    const noted =
      (name: string) =>
      (...to: unknown[]) =>
        moves.push([name, ...to, { ...shared.current }]);
    TestBed.configureTestingModule({
      providers: [
        { provide: CustomRouteService, useValue: { push: noted('push'), reset: noted('reset') } },
        { provide: PortalEntry, useValue: { openReceiptPortal: noted('receipt portal') } },
      ],
    });
    opener = TestBed.inject(MenuOpener);
    shared = TestBed.inject(SharedDataService);
    shared.sendData({ ...untouched });
  });

  // A report replaces data as a whole, so the earlier requestId goes, while the earlier subTitle
  // stays.
  const asReport = (report_id: string, pageTitle: string) => ({ ...untouched, pageTitle, data: { report_id } });
  const newForm = { ...untouched, subTitle: 'Apply for Leave', data: '' };

  it.each<[MenuPlace, ModuleMenuEntry, unknown[]]>([
    ['drawer', report, ['push', '/reports', asReport('71', 'Module')]],
    ['tile', search, ['push', '/reports', asReport('72', 'Module')]],
    ['featureList', search, ['push', '/reports', asReport('72', 'My Leave')]],
    ['drawer', form, ['push', '/leave', newForm]],
    ['featureList', form, ['push', '/leave', newForm]],
    ['tile', { ...form, id: 'HTC-LTC-TC' }, ['push', '/travel-concession', newForm]],
    ['tile', { ...form, id: 'pavexMakePayment' }, ['receipt portal', untouched]],
  ])('from the %s opens %o', (from, entry, move) => {
    opener.openMenuEntry(entry, from);
    expect(moves).toEqual([move]);
  });

  // Types are compared exactly, so 'Report' is not 'report'; an unknown form must return before
  // the record is touched.
  it.each([
    ['an unknown form', { ...form, id: 'submitPension' }],
    ['a type in another case', { ...report, type: 'Report' }],
    ['no type', { id: '71', text: 'Pay slip' }],
  ])('opens and hands over nothing for %s', (_, entry) => {
    opener.openMenuEntry(entry, 'tile');
    expect(moves).toEqual([]);
    expect(shared.current).toEqual(untouched);
  });

  it('lists a module, and opens a single entry directly', () => {
    const listed = { ...untouched, respData: group!.menus };
    opener.openModule(group!, 'tile');
    opener.openModule(group!, 'drawer');
    opener.openModule(single!, 'drawer');
    // The drawer resets where the tile pushes. The last move still carries the group's menus,
    // because opening a single entry updates the title and leaves respData as it was.
    expect(moves).toEqual([
      ['push', '/module-features', listed],
      ['reset', '/module-features', '/dashboard', listed],
      ['push', '/leave', { ...newForm, pageTitle: single!.moduleName, respData: group!.menus }],
    ]);
  });
});
