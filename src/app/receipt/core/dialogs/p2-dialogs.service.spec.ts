/*
 * Opens real Material dialogs through P2DialogsService and reads them back from the document. Each
 * test opens a dialog, waits a turn for it to be drawn, then looks at its labels or presses a
 * button and compares what the promise resolves to. The helpers search the whole document rather
 * than a fixture, so dialogs must not outlive their test.
 */
import { TestBed } from '@angular/core/testing';
import { MatDialog } from '@angular/material/dialog';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { Answer, P2DialogsService } from './p2-dialogs.service';

describe('the dialogs of the receipt portal', () => {
  let dialogs: P2DialogsService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideRouter([]), provideTranslateService(), provideTestEnvironment()],
    });
    dialogs = TestBed.inject(P2DialogsService);
  });
  afterEach(() => TestBed.inject(MatDialog).closeAll());

  const settle = () => new Promise((resolve) => setTimeout(resolve));
  const container = () => document.querySelector('mat-dialog-container:last-of-type')!;
  const buttons = () => [...document.querySelectorAll<HTMLButtonElement>('mat-dialog-container button')];
  // A button with an aria-label goes by that, any other by its trimmed text. The order is that of
  // the document, and press relies on it to find the button by index.
  const labels = () => buttons().map((button) => button.ariaLabel ?? button.textContent?.trim());

  async function press(label: string): Promise<void> {
    buttons()[labels().indexOf(label)]!.click();
    await settle();
  }

  type Opening = (dialogs: P2DialogsService) => Answer | Promise<void>;

  // Each row has a name, the call, the labels expected in order, and the answer by button. Buttons
  // left out of the last record are expected to be there but aren't pressed, such as NO and OK of
  // the open confirmation.
  it.each<[string, Opening, string[], Record<string, true | undefined>]>([
    ['alert', (d) => d.alert('t', 'm', 'Ok'), ['Close', 'Ok'], { Close: true, Ok: true }],
    ['list', (d) => d.alertList('t', [], 'Ok'), ['Close', 'Ok'], { Close: undefined, Ok: undefined }],
    ['confirmation', (d) => d.confirm('t', 'm', 'ok', 'no'), ['NO', 'OK'], { NO: undefined, OK: true }],
    [
      'open confirmation',
      (d) => d.confirm('t', 'm', 'ok', 'no', { locked: false }),
      ['Close', 'NO', 'OK'],
      { Close: undefined },
    ],
    ['status question', (d) => d.infoConfirm('t', 's', 'm', 'ok', 'no'), ['NO', 'OK'], { NO: undefined, OK: true }],
    ['status', (d) => d.infoalert('t', 's', 'm', 'Ok'), ['Ok'], { Ok: true }],
    ['status without a way out', (d) => d.infoalert('t', 's', 'm', 'Ok', { showAction: false }), [], {}],
    ['sheet', (d) => d.onboardDialog('h', 'b', 'Go on'), ['Go on'], { 'Go on': true }],
  ])('%s: its buttons and what they answer', async (_, open, expected, answers) => {
    for (const [button, answer] of Object.entries(answers)) {
      // Pressing a button closes the dialog, so each answer needs an opening of its own.
      const answered = open(dialogs);
      await settle();
      expect(labels()).toEqual(expected);
      await press(button);
      expect(await answered).toBe(answer);
    }
    // Rows without answers skip the loop, so this opening is what checks them: the status without
    // a way out must show no button at all.
    void open(dialogs);
    await settle();
    expect(labels()).toEqual(expected);
  });

  it('a question without a title is called by its text', async () => {
    // With title and status both empty, the name falls back to the message stripped of its markup.
    void dialogs.infoConfirm('', '', '<p>Send the <b>claim</b>?</p>', 'ok', 'no');
    await settle();
    expect(container().ariaLabel).toBe('Send the claim?');
  });

  it('shows markup without what could act', async () => {
    void dialogs.infoalert('ERROR', '', '<b>Late</b><img src="x" onerror="alert(1)">', 'OK', { flag: false });
    await settle();
    expect(container().querySelector('h2')!.textContent).toContain('Error');
    expect(container().querySelector('b')!.textContent).toBe('Late');
    // The picture itself has to stay. If it were dropped, querySelector would give null and this
    // line would throw.
    expect(container().querySelector('img')!.hasAttribute('onerror')).toBe(false);
  });

  it('tells the second button from a dismissal where it matters', async () => {
    const cancelled = vi.fn();
    const dismissed = dialogs.infoConfirm('t', 's', 'm', 'ok', 'no', { cancelled });
    // No wait is needed before this: infoConfirm opens its dialog before its first await. Closing
    // from outside gives no result, whereas the second button gives false, and only false calls
    // cancelled. The promise resolves to undefined in both cases, so the callback is what tells
    // them apart.
    TestBed.inject(MatDialog).closeAll();
    expect(await dismissed).toBeUndefined();
    expect(cancelled).not.toHaveBeenCalled();

    const pressed = dialogs.infoConfirm('t', 's', 'm', 'ok', 'no', { cancelled });
    await settle();
    await press('NO');
    expect(await pressed).toBeUndefined();
    expect(cancelled).toHaveBeenCalledOnce();
  });

  it('replaces open dialogs, except where two belong together', async () => {
    const first = dialogs.alert('first', 'm', 'OK');
    const closed = vi.fn();
    void first.then(closed);
    // infoConfirm doesn't ask to be alone, so the first alert stays open beneath it. The third
    // dialog does ask, which closes the first without an answer.
    void dialogs.infoConfirm('second', 's', 'm', 'ok', 'no');
    await settle();
    expect(closed).not.toHaveBeenCalled();
    void dialogs.alert('third', 'm', 'OK');
    expect(await first).toBeUndefined();
  });
});
