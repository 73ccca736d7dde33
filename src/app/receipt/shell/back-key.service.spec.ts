/*
 * Runs the real back key service against stubbed neighbours, each of which reports to the one
 * mock, outcome. A table row gives the address, the circumstances and the expected reports in
 * order, so a row also proves that nothing else happened. Time is faked, which lets the rows hit
 * the exit limit to the millisecond.
 */
import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { OpenLayers } from '../../core/dialogs/open-layers.service';
import { ConfigService } from '../../core/portals/config.service';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2NavService } from '../core/navigation/p2-nav.service';
import { PortalBackKey } from './back-key.service';
import { PortalExit } from './portal-exit.service';

/**
 * Base64 may hold +, / and =, and a bare + in a query is read as a space, hence the URI encoding.
 */
const encoded = (formId: string) => encodeURIComponent(btoa(JSON.stringify(formId)));

describe('the back key', () => {
  const outcome = vi.fn();

  const nothing: Partial<OpenLayers> = {};

  // The numbers in presses are waits in milliseconds before each press, so [0, 7999] presses at
  // once and again 7999 later.
  function pressAt(
    url: string,
    { isYelt = false, isOpen = false, layers = nothing, presses = [0], ownSteps = 0 } = {},
  ): void {
    vi.useFakeTimers({ now: 1_750_000_000_000 });
    outcome.mockClear();
    // Without a question mark the split has no second part, and URLSearchParams of undefined is
    // empty, as for a plain /ui/login.
    const parseUrl = (address: string) => ({
      queryParams: Object.fromEntries(new URLSearchParams(address.split('?')[1])),
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { url, parseUrl, navigateByUrl: outcome } },
        { provide: Location, useValue: { back: () => outcome('a step back') } },
        { provide: P2NavService, useValue: { isOpen: () => isOpen, closeNav: () => outcome('menu closed') } },
        { provide: P2DialogsService, useValue: { showToast: () => outcome('warned') } },
        { provide: PortalExit, useValue: { goToMkavo: () => outcome('left') } },
      ],
    });
    Object.assign(TestBed.inject(OpenLayers), layers);
    TestBed.inject(ConfigService).isYELT.set(isYelt);
    let left = ownSteps;
    // The wrapper is needed because askFirst injects a DestroyRef. With ownSteps 1 the first press
    // finds 1 > 0 and is consumed, the second finds 0 > 0 and falls through to a step back.
    TestBed.runInInjectionContext(() => TestBed.inject(PortalBackKey).askFirst(() => left-- > 0));
    for (const wait of presses) {
      vi.advanceTimersByTime(wait);
      TestBed.inject(PortalBackKey).press();
    }
  }

  afterEach(() => vi.useRealTimers());

  const dialog = { topDialog: () => ({ close: () => outcome('dialog closed') }) };
  const sheet = { sheet: { dismiss: () => outcome('sheet closed') } };

  // Rows with two open layers or two presses check precedence and timing: 7999 is below the limit
  // and leaves, 8000 is not and warns again.
  it.each<[string, Parameters<typeof pressAt>[1], string[]]>([
    ['/p2-payment', { layers: { ...dialog, ...sheet } }, ['dialog closed']],
    ['/p2-payment', { layers: sheet }, ['sheet closed']],
    ['/pavex', { isOpen: true }, ['menu closed']],
    ['/pavex', { presses: [0, 7999] }, ['warned', 'left']],
    ['/pavex', { presses: [0, 8000] }, ['warned', 'warned']],
    ['/ui/login', {}, ['/pavex']],
    [`/ui/login?data=${encoded('pvx.department.login')}`, {}, ['/pavex']],
    [`/ui/login?data=${encoded('pvx.other')}`, {}, ['a step back']],
    ['/p2-payment', {}, ['a step back']],
    ['/p2-register', { ownSteps: 1, presses: [0, 0] }, ['a step back']],
    ['/yelt-login', { isYelt: true }, ['left']],
    ['/yelt-dashboard', { isYelt: true }, ['a step back']],
  ])('at %s, %o', (url, circumstances, expected) => {
    pressAt(url, circumstances);
    expect(outcome.mock.calls.flat()).toEqual(expected);
  });
});
