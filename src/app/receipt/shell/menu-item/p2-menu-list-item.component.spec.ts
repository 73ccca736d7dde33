/*
 * Draws a menu entry with the real EntryOpener and OutsideAddress behind it and records what
 * reaches the outer edges: the router, window.open, the download service, the toast and the shell.
 * All of them write to one list, so the tests can compare both the calls and their order.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { routes } from '../../../app.routes';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2NavService } from '../../core/navigation/p2-nav.service';
import { FILE_TRANSFER } from '../../core/portal-services';
import { P2MenuItem } from '../../core/state/menu-tree';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { PortalShell } from '../portal-shell';
import { P2MenuListItemComponent } from './p2-menu-list-item.component';

describe('an entry of the side menu', () => {
  // The recorders close over this array, so draw empties it in place rather than replacing it.
  const done: unknown[][] = [];
  // Builds a recorder: noting('download') called with 1 and 's' adds ['download', 1, 's'], and
  // noting('close') called with nothing adds ['close'].
  const noting =
    (name: string) =>
    (...args: unknown[]) =>
      void done.push([name, ...args]);

  function draw(item: Partial<P2MenuItem>, isMobileApp = false) {
    done.length = 0;
    TestBed.configureTestingModule({
      providers: [
        provideRouter(routes),
        provideTestEnvironment({ isMobileApp }),
        { provide: P2NavService, useValue: { currentUrl: () => '/ui?id=here' } },
        { provide: PortalShell, useValue: { closeSideNav: noting('close') } },
        { provide: FILE_TRANSFER, useValue: { downloadFile: noting('download') } },
        { provide: P2DialogsService, useValue: { showToast: noting('toast') } },
      ],
    });
    // Just the address is recorded, so the expectations do not depend on the other arguments of
    // window.open.
    vi.spyOn(window, 'open').mockImplementation((address) => (noting('window')(address), null));
    // Nothing is really navigated. The title travels in the state's data, which is why it stands
    // third in the expected record.
    vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockImplementation((address, extras) => {
      noting('screen')(address, extras?.state?.['data']);
      return Promise.resolve(true);
    });
    const fixture = TestBed.createComponent(P2MenuListItemComponent);
    // The defaults make a complete entry without children, so a case names just the fields it is
    // about.
    fixture.componentRef.setInput('item', { displayName: 'X', iconName: '', route: '', children: [], ...item });
    fixture.detectChanges();
    return {
      // Queried afresh on each call, so buttons that appear or vanish after a click are counted.
      buttons: () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')],
      detectChanges: () => fixture.detectChanges(),
    };
  }

  // The outer spaces are deliberate input, as the component has to recognise the name after
  // trimming it.
  const KYS = ' Know your Service / Head of Account ';

  // An empty expectation, as for the type 'parent', also shows that the menu stays open when
  // nothing was opened. The route row keeps ' Pay ' with its spaces, because trimming serves the
  // comparison and not the title.
  it.each<[string, Partial<P2MenuItem>, unknown[][]]>([
    ['a route', { displayName: ' Pay ', route: '/p2-payment' }, [['screen', '/p2-payment', ' Pay '], ['close']]],
    ['a download', { type: 'downloadServiceCall', service: 's', payLoad: 1 }, [['download', 1, 's'], ['close']]],
    ['another type', { type: 'parent', service: 's', payLoad: 1 }, []],
    [
      'the service search',
      { displayName: KYS, route: '/other' },
      [['screen', '/ui?id=pvx.hoa.dtls.search', 'Know Your Service/HoA'], ['close']],
    ],
    [
      'the guidelines',
      { displayName: 'User Guidelines', route: 'https://g.example/' },
      [['window', 'https://g.example/']],
    ],
    [
      'the old portal',
      { displayName: 'Go to PAVEX 1.0', link: 'https://o.example/' },
      [['window', 'https://o.example/']],
    ],
    [
      'code as an address',
      { displayName: 'User Guidelines', route: 'javascript:alert(1)' },
      [['toast', expect.any(String)]],
    ],
  ])('opens %s', (_, item, expected) => {
    draw(item).buttons()[0].click();
    expect(done).toEqual(expected);
  });

  // The faked current address is /ui?id=here, so the second row matches after a slash has been put
  // in front.
  it.each([
    ['/ui?id=here', true],
    ['ui?id=here', true],
    ['/ui?id=there', false],
  ])('that leads to "%s" is marked as the present one: %s', (route, isMarked) => {
    expect(draw({ route }).buttons()[0].classList.contains('active')).toBe(isMarked);
  });

  it('has a richer service search for who is signed in', () => {
    // The sign-in follows the drawing on purpose: the choice between the two searches is made at
    // the click.
    const [button] = draw({ displayName: KYS }).buttons();
    TestBed.inject(P2ConfigService).isLoggedIn.set(true);
    button.click();
    expect(done[0][1]).toBe('/ui?id=pvx.hoa.dtls.search.registered');
  });

  it('shows and hides what lies below it, and opens nothing itself', () => {
    const child = { displayName: 'Child', iconName: '', route: '/c', children: [] };
    const { buttons, detectChanges } = draw({ route: '/parent', children: [child] });
    // The first click leaves the parent and its child, two buttons, and the second the parent
    // alone.
    for (const count of [2, 1]) {
      buttons()[0].click();
      detectChanges();
      expect(buttons()).toHaveLength(count);
    }
    expect(done).toEqual([]);
  });

  // The first two names are hidden everywhere, the third because the phone app flag is set in its
  // row.
  it.each([
    ['My Transaction', false],
    [' Search & Download Challan', false],
    ['Go to PAVEX 1.0', true],
  ])('is not drawn for "%s"', (displayName, isMobileApp) => {
    expect(draw({ displayName }, isMobileApp).buttons()).toEqual([]);
  });
});
