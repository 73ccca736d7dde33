/*
 * Checks the way from raw menu rows to nested menu items, and how the keyed session store copes
 * with values it can't read or write. Rows are set on `allModules`, gathered under a parent by
 * `constructModulesJSON` and turned into menu items by `constructMenuItemJSON`. The store cases
 * work on the real `sessionStorage`, which is emptied after each of them.
 */
import { TestBed } from '@angular/core/testing';
import { P2ModuleRow } from './menu-tree';
import { P2ConfigService } from './p2-config.service';
import { p2Session } from './storage-keys';

const row = (s_menu_text: string, s_menu_parent: string, s_data: string): P2ModuleRow => ({
  s_menu_text,
  s_menu_parent,
  s_data,
});
/**
 * Backticks stand where JSON has double quotes. The route is empty because a click is meant to
 * call a service.
 */
const download = '[{`icon`:`get_app`,`route`:``,`type`:`downloadServiceCall`,`service`:`api/x`,`payLoad`:{`a`:1}}]';

describe('the menu', () => {
  it('keeps every row that can be read', () => {
    const config = TestBed.inject(P2ConfigService);
    config.allModules.set([
      row('Payments', 'Dashboard', '[{`icon`:`payment`,`route`:`/p2-payment`}]'),
      row('চালান', 'Payments', '[{``icon``:``print``,``route``:``/ui``}]'),
      row('Download', 'Dashboard', download),
      row('Nested download', 'Payments', download),
      row('Broken', 'Dashboard', '[{`icon`'),
      row('Without entry', 'Dashboard', '[]'),
    ]);
    // The two unreadable rows drop out without taking their neighbours along, and doubled
    // backticks read like single ones. The same download row keeps `type`, `service` and `payLoad`
    // at the top level but loses them as a child.
    expect(config.constructMenuItemJSON(config.constructModulesJSON('Dashboard'))).toEqual([
      {
        displayName: 'Payments',
        iconName: 'payment',
        route: '/p2-payment',
        children: [
          { displayName: 'চালান', iconName: 'print', route: '/ui', children: [] },
          { displayName: 'Nested download', iconName: 'get_app', route: '', children: [] },
        ],
      },
      {
        displayName: 'Download',
        iconName: 'get_app',
        route: '',
        type: 'downloadServiceCall',
        service: 'api/x',
        payLoad: { a: 1 },
        children: [],
      },
    ]);
    // No row names `0` as its parent.
    expect(config.constructModulesJSON('0')).toEqual([]);
  });
});

describe('a stored value', () => {
  afterEach(() => sessionStorage.clear());

  it('comes back as it was, and counts as absent when it is broken', () => {
    p2Session.set('u_data', { userFirstName: 'রমা' });
    expect(p2Session.get('u_data')).toEqual({ userFirstName: 'রমা' });
    // Written past the store, so not in the form that `set` gives this key. `has` tells only that
    // the key is there; whoever needs the value must look at what `get` returns.
    sessionStorage.setItem('u_data', 'null');
    expect(p2Session.get('u_data')).toBeUndefined();
    expect(p2Session.has('u_data')).toBe(true);
  });

  it('breaks no caller when the storage is full', () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    expect(() => p2Session.set('prevUrl', 'x')).not.toThrow();
    vi.restoreAllMocks();
  });
});
