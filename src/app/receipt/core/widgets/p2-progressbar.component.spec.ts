/*
 * Checks when the loading layer may appear: not while a pointer is down, but once there it
 * outlasts the next press. The count of running requests is a signal of the test's own, and
 * presses are sent to the document, where the component listens.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2ProgressbarComponent } from './p2-progressbar.component';

it('covers the screen after a press that is under way, and stays under the next', async () => {
  const loadingCount = signal(0);
  TestBed.configureTestingModule({ providers: [{ provide: P2DialogsService, useValue: { loadingCount } }] });
  const fixture = TestBed.createComponent(P2ProgressbarComponent);
  const layer = async () => {
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).querySelector('p2-busy-layer');
  };
  const tell = (type: string) => document.dispatchEvent(new Event(type));

  tell('pointerdown');
  loadingCount.set(1);
  expect(await layer()).toBeNull();
  tell('pointerup');
  // The release takes effect after a short delay, so the layer is polled for instead of expected
  // at once.
  await vi.waitFor(async () => expect(await layer()).toBeTruthy());
  tell('pointerdown');
  expect(await layer()).toBeTruthy();
  loadingCount.set(0);
  expect(await layer()).toBeNull();
});
