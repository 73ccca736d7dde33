import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { ignoreSecondTaps } from './second-tap';

describe('the second tap of a double tap', () => {
  const pressed = vi.fn();
  let router: Router;

  beforeEach(() => {
    document.body.addEventListener('click', pressed);
    TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
    router = TestBed.inject(Router);
    TestBed.runInInjectionContext(ignoreSecondTaps);
  });
  afterEach(() => document.body.removeEventListener('click', pressed));

  function tap(clientX: number): void {
    const at = { clientX, clientY: 200, detail: 1, bubbles: true, cancelable: true };
    for (const type of ['pointerdown', 'mousedown', 'click']) document.body.dispatchEvent(new MouseEvent(type, at));
  }

  it.each([
    ['counts on the same screen', { leads: false, pause: 0, moves: 0 }, 2],
    ['does nothing on the next one', { leads: true, pause: 0, moves: 8 }, 1],
    ['counts there in another place', { leads: true, pause: 0, moves: 44 }, 2],
    ['counts there after a moment', { leads: true, pause: 350, moves: 0 }, 2],
  ])('%s', async (_, { leads, pause, moves }, presses) => {
    // Nothing of the case before.
    await new Promise((resolve) => setTimeout(resolve, 350));
    pressed.mockClear();
    tap(100);
    if (leads) await router.navigateByUrl(`/${Math.random()}`);
    if (pause) await new Promise((resolve) => setTimeout(resolve, pause));
    tap(100 + moves);
    expect(pressed).toHaveBeenCalledTimes(presses);
    // A key, or a screen reader.
    document.body.click();
    expect(pressed).toHaveBeenCalledTimes(presses + 1);
  });
});
