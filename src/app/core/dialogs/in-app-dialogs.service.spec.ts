/*
 * Follows three dialogs through the real service and the page's DOM: a report is opened first,
 * then an alert and a question are requested while it is still unread.
 */
import { TestBed } from '@angular/core/testing';
import { provideTestEnvironment } from '../environment/testing/test-environment';
import { InAppDialogs } from './in-app-dialogs.service';

/** Dialogs draw slowly on a busy machine. */
const PATIENT = { timeout: 10_000 };

describe('dialogs of the app', () => {
  const shown = () => [...document.querySelectorAll('mat-dialog-container h2')].map((title) => title.textContent);
  // Clicks the first button in the page's order, which in the question is Cancel.
  const press = () => document.querySelector<HTMLElement>('mat-dialog-container button')!.click();

  it('let the outcome of an action be read before anything else is shown', async () => {
    TestBed.configureTestingModule({ providers: [provideTestEnvironment()] });
    const dialogs = TestBed.inject(InAppDialogs);
    const read = dialogs.info({ title: 'Forwarded', statusTxt: '', message: '', close: 'OK', flag: true }, true);
    await expect.poll(shown, PATIENT).toEqual(['Forwarded']);
    const alerted = dialogs.alert({ title: 'Network Error', message: '', okTxt: 'OK' });
    const asked = dialogs.confirm({ title: 'Again?', message: '', okTxt: 'Yes', cancelTxt: 'No' }, false);
    // One turn of the event loop lets a dialog that failed to wait show itself.
    await new Promise((resolve) => setTimeout(resolve));
    expect(shown()).toEqual(['Forwarded']);

    press();
    expect(await read).toBe(true);
    // The alert opens first, but the question opens alone and closes it, so `alerted` settles
    // without a press.
    await expect.poll(shown, PATIENT).toEqual(['Again?']);
    press();
    await alerted;
    expect(await asked).toBe(false);
  });
});
