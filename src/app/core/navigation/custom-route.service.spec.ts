/*
 * Runs moves of the employee history through a real router and checks them against one table. Each
 * case writes a history as paths with spaces between, bottom first, makes its move and waits for
 * the router to settle. Then the history, the address, the screen drawn and the slides sent to the
 * phone must agree. The bridge and the open layers are fakes that record what they are told.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter, withRouterConfig } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { OpenLayers } from '../dialogs/open-layers.service';
import { CustomRouteService } from './custom-route.service';

type Move = (history: CustomRouteService) => void;

const push =
  (path: string, replace?: boolean): Move =>
  (history) =>
    history.push(path, replace);
const reset =
  (path: string, anchor?: string): Move =>
  (history) =>
    history.reset(path, anchor);
const pop: Move = (history) => history.pop();

/**
 * It reads its path just once, at creation. A history that followed only after the screen was
 * drawn would leave the old path here and fail the case.
 */
@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Screen {
  /** As screens do, when they are created. */
  readonly path = inject(CustomRouteService).getCurrentRouteUrl();
}

const SCREENS = ['landing', 'login', 'otp', 'profile', 'dashboard', 'leave', 'faq', 'ulvo', 'a', 'b'];

describe('the employee history', () => {
  const layers = { closeDialogs: vi.fn() };
  // Fails as a lost connection does. The resolver rejects before the router sends ResolveEnd, so
  // the history never follows such a move.
  const lost = () => Promise.reject(new TypeError('Failed to fetch'));

  // One slide is listed for each navigation that a move asks for: 'none' is one without a slide,
  // and an empty rest means that the router isn't asked at all. Resetting '/landing /a /b /a' to
  // '/a' finds index 1, keeps '/landing' below and puts '/a' on it. Of two quick pushes both start
  // from '/landing', as neither has been followed yet, so '/login' lies there once although two
  // slides were sent.
  it.each<[before: string, name: string, move: Move, after: string, ...slides: ('left' | 'right' | 'none')[]]>([
    ['', 'push', push('/landing', true), '/landing', 'left'],
    ['/landing', 'push', push('/login'), '/landing /login', 'left'],
    ['/landing', 'push twice', (to) => [0, 1].forEach(() => to.push('/login')), '/landing /login', 'left', 'left'],
    ['/landing /otp', 'replace', push('/profile', true), '/landing /profile', 'left'],
    ['/landing /login', 'pop', pop, '/landing', 'right'],
    ['/landing', 'pop', pop, '/landing'],
    ['/landing /dashboard /leave', 'reset', reset('/landing'), '/landing', 'none'],
    ['/landing /a /b /a', 'reset to the first', reset('/a'), '/landing /a', 'none'],
    ['/landing /dashboard', 'reset to none', reset('/login'), '/landing /dashboard'],
    ['/landing /login /otp', 'reset above', reset('/dashboard', '/landing'), '/landing /dashboard', 'none'],
    ['/landing /leave', 'reset above none', reset('/faq', '/dashboard'), '/faq', 'none'],
    ['/ulvo', 'reset to landing', (history) => history.resetToLanding(), '/landing', 'none'],
    ['/landing', 'push past a guard', push('/guarded'), '/landing /login', 'left'],
    ['/landing', 'push to what is lost', push('/lost'), '/landing', 'left'],
    ['/landing /login', 'replace by what is lost', push('/lost', true), '/landing /login', 'left'],
    ['/landing /lost /login', 'pop to what is lost', pop, '/landing /lost /login', 'right'],
  ])('%j, %s', async (before, _, move, after, ...slides) => {
    // The fake layers are shared by the cases, so their calls must not add up.
    vi.clearAllMocks();
    const phone = new FakeBridge('Android');
    // The service doesn't wait for its navigations. Without resolveNavigationPromiseOnError, the
    // lost screens would end in unhandled rejections.
    TestBed.configureTestingModule({
      providers: [
        phone.provider,
        { provide: OpenLayers, useValue: layers },
        provideRouter(
          [
            { path: 'lost', component: Screen, resolve: { code: lost } },
            { path: 'guarded', component: Screen, canActivate: [() => inject(Router).parseUrl('/login')] },
            ...SCREENS.map((path) => ({ path, component: Screen })),
          ],
          withRouterConfig({ resolveNavigationPromiseOnError: true }),
        ),
      ],
    });
    const history = TestBed.inject(CustomRouteService);
    // An empty text splits into one empty entry, which the filter drops; the harness then starts
    // without a navigation.
    const entries = before.split(' ').filter(Boolean);
    // Must come before the harness opens the last entry: that navigation carries no entries below,
    // so it leaves the history as it is set here.
    history.startWith(...entries);
    const harness = await RouterTestingHarness.create(entries.at(-1));

    move(history);
    await harness.fixture.whenStable();

    const shown = after.split(' ').at(-1);
    expect(history['customRouteHistory'].join(' ')).toBe(after);
    expect(TestBed.inject(Router).url).toBe(shown);
    expect(harness.routeDebugElement?.componentInstance).toMatchObject({ path: shown });
    // Layers close with each navigation asked for, also with one that slides nothing or fails
    // later.
    expect(layers.closeDialogs).toHaveBeenCalledTimes(slides.length);
    expect(phone.argumentsOf('Page.slide').map(([{ direction }]) => direction)).toEqual(
      slides.filter((slide) => slide !== 'none'),
    );
  });
});
