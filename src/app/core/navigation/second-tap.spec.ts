/*
 * Plays double taps with made-up mouse events and counts the clicks that reach the screen's own
 * listener. The code under test listens on the window in the capture phase, so a click that it
 * swallows never gets that far. What changes between the two taps, their distance and their pause
 * decide whether the second one counts.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { ignoreSecondTaps } from './second-tap';

describe('the second tap of a double tap', () => {
  const pressed = vi.fn();
  let router: Router;
  let screen: HTMLElement;

  beforeEach(async () => {
    // Nothing of the case before.
    await wait(350);
    pressed.mockClear();
    screen = document.body.appendChild(document.createElement('main'));
    screen.addEventListener('click', pressed);
    TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
    router = TestBed.inject(Router);
    // These listeners stay on the window after the case. The 350 ms above outlast the pause of
    // 300, so that those of earlier cases don't take a new first tap for a second one.
    TestBed.runInInjectionContext(ignoreSecondTaps);
  });
  afterEach(() => screen.remove());

  // A detail of 1 marks a pointer's press; click() gives 0. As clientY is fixed, the distance
  // between two taps is the difference in clientX.
  function tap(target: Element, clientX: number, types = ['pointerdown', 'mousedown', 'click']): void {
    const at = { clientX, clientY: 200, detail: 1, bubbles: true, cancelable: true };
    for (const type of types) target.dispatchEvent(new MouseEvent(type, at));
  }

  function draw(within: Element, name: string, className = ''): Element {
    return within.appendChild(Object.assign(document.createElement(name), { className }));
  }
  // Each call draws a pane of its own, so two calls give two different layers.
  const inLayer = () => draw(draw(screen, 'div', 'cdk-overlay-pane'), 'button');
  const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

  /** What the second tap meets, given the button of the first. */
  const MEETS = {
    itself: (first: Element) => first,
    neighbour: (first: Element) => draw(first.parentElement!, 'button'),
    // The random path makes it a new navigation, and the same button stays: only the change of
    // screen can tell the taps apart.
    screen: (first: Element) => router.navigateByUrl(`/${Math.random()}`).then(() => first),
    // No navigation here: the first button's removal is the only sign of a new step.
    step: (first: Element) => (first.remove(), draw(screen, 'button')),
    layer: inLayer,
    backdrop: () => draw(screen, 'div', 'cdk-overlay-backdrop'),
  };

  // The last number counts both taps: 1 means that the second was swallowed. Moves of 8 and 20
  // stay within the reach of 30 pixels, 44 doesn't.
  it.each<[string, { meets: keyof typeof MEETS; isInLayer?: boolean; pause?: number; moves?: number }, number]>([
    ['counts on the same button', { meets: 'itself' }, 2],
    ['counts on its neighbour', { meets: 'neighbour', moves: 20 }, 2],
    ['counts within the same dialog', { meets: 'neighbour', isInLayer: true }, 2],
    ['does nothing on the next screen', { meets: 'screen', moves: 8 }, 1],
    ['counts there in another place', { meets: 'screen', moves: 44 }, 2],
    ['counts there after a moment', { meets: 'screen', pause: 350 }, 2],
    ['does nothing on the next step', { meets: 'step' }, 1],
    ['does nothing on a sheet', { meets: 'layer' }, 1],
    ['does nothing on its backdrop', { meets: 'backdrop' }, 1],
    ['does nothing on the dialog that follows a sheet', { meets: 'layer', isInLayer: true }, 1],
  ])('%s', async (_, { meets, isInLayer, pause, moves = 0 }, presses) => {
    const first = isInLayer ? inLayer() : draw(screen, 'button');
    tap(first, 100);
    const second = await MEETS[meets](first);
    if (pause) await wait(pause);
    tap(second, 100 + moves);
    expect(pressed).toHaveBeenCalledTimes(presses);
    // A key, or a screen reader.
    screen.click();
    expect(pressed).toHaveBeenCalledTimes(presses + 1);
  });

  it('is known on a busy phone, where both touches come before the first click', () => {
    const at = { clientX: 100, clientY: 200, detail: 1, bubbles: true };
    // Made before the touches, since an event's time is that of its making. Made later, it would
    // come after the second touch, and the pause would be negative.
    const firstClick = new MouseEvent('click', at);
    const first = draw(screen, 'button');
    tap(first, 100, ['pointerdown', 'pointerdown']);
    first.dispatchEvent(firstClick);
    tap(inLayer(), 100, ['mousedown', 'click']);
    expect(pressed).toHaveBeenCalledOnce();
  });

  it('does not put off the tap that is meant', async () => {
    tap(draw(screen, 'button'), 100);
    const entry = inLayer();
    // The entry is tapped about 160 and 320 ms after the first button. The earlier tap is
    // swallowed and doesn't become the new first one, so the later is past the 300 ms and counts.
    // Clearing in each round leaves only that last tap to be judged.
    for (const pause of [160, 160]) {
      await wait(pause);
      pressed.mockClear();
      tap(entry, 100);
    }
    expect(pressed).toHaveBeenCalledOnce();
  });
});
