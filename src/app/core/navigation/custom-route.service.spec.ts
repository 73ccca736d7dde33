import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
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

describe('the employee history', () => {
  const router = { navigateByUrl: vi.fn(async () => true) };
  const layers = { closeDialogs: vi.fn() };

  it.each<[before: string, name: string, move: Move, after: string, slide?: 'left' | 'right']>([
    ['', 'push', push('/landing', true), '/landing', 'left'],
    ['/landing', 'push', push('/login'), '/landing /login', 'left'],
    ['/landing', 'push twice', (history) => [0, 1].forEach(() => history.push('/login')), '/landing /login', 'left'],
    ['/landing /otp', 'replace', push('/profile', true), '/landing /profile', 'left'],
    ['/landing /login', 'pop', pop, '/landing', 'right'],
    ['/landing', 'pop', pop, '/landing'],
    ['/landing /dashboard /leave', 'reset', reset('/landing'), '/landing'],
    ['/landing /a /b /a', 'reset to the first', reset('/a'), '/landing /a'],
    ['/landing /dashboard', 'reset to none', reset('/login'), '/landing /dashboard'],
    ['/landing /login /otp', 'reset above', reset('/dashboard', '/landing'), '/landing /dashboard'],
    ['/landing /leave', 'reset above none', reset('/faq', '/dashboard'), '/faq'],
    ['/ulvo', 'reset to landing', (history) => history.resetToLanding(), '/landing'],
  ])('%j, %s', (before, name, move, after, slide) => {
    vi.clearAllMocks();
    const phone = new FakeBridge('Android');
    TestBed.configureTestingModule({
      providers: [phone.provider, { provide: Router, useValue: router }, { provide: OpenLayers, useValue: layers }],
    });
    const history = TestBed.inject(CustomRouteService);
    history.startWith(...before.split(' ').filter(Boolean));

    move(history);

    const moves = before === after ? 0 : name === 'push twice' ? 2 : 1;
    const shown = after.split(' ').at(-1);
    expect(router.navigateByUrl.mock.calls).toEqual(Array(moves).fill([shown, { replaceUrl: true }]));
    expect(layers.closeDialogs).toHaveBeenCalledTimes(moves);
    expect(phone.argumentsOf('Page.slide').map(([{ direction }]) => direction)).toEqual(
      Array(moves).fill(slide).filter(Boolean),
    );
    expect(entriesOf(history)).toBe(after);
  });
});

function entriesOf(history: CustomRouteService): string {
  const entries = [history.getCurrentRouteUrl()];
  while (history.getPreviousRouteUrl()) {
    history.pop();
    entries.unshift(history.getCurrentRouteUrl());
  }
  return entries.join(' ');
}
