/*
 * Opens dialogs through P2DialogsService and works them as a user would, then checks the promised
 * answer and what was stored, navigated to or removed. Dialogs are drawn in an overlay of the page
 * and not in a fixture, so the helpers search the document. A test starts the dialog without
 * awaiting its answer, waits for opened, acts, and only then awaits the answer, which would
 * otherwise never come.
 */
import { TestBed } from '@angular/core/testing';
import { MatDialog } from '@angular/material/dialog';
import { Router, provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { sha512Hex } from '../../../core/security/csecurity.service';
import { P2AdminPasswordDialogComponent } from '../../sign-in/secret-dialogs/p2-admin-password-dialog.component';
import { P2OtpDialogComponent } from '../../sign-in/secret-dialogs/p2-otp-dialog.component';
import { p2Session } from '../state/storage-keys';
import { P2DialogsService } from './p2-dialogs.service';

describe('dialogs that ask for more than a press', () => {
  let dialogs: P2DialogsService;

  beforeEach(() => {
    // The password cases read o_l_data from here and must not find what an earlier case left.
    sessionStorage.clear();
    TestBed.configureTestingModule({
      providers: [provideRouter([]), provideTranslateService(), provideTestEnvironment()],
    });
    dialogs = TestBed.inject(P2DialogsService);
  });
  afterEach(async () => {
    TestBed.inject(MatDialog).closeAll();
    // Closing takes a moment, and a heading still on the page would make the next test's opened
    // return too early.
    await vi.waitFor(() => expect(one('h2')).toBeNull());
  });

  // Gives null where nothing matches, despite the assertion: opened and the clean-up rely on that.
  const one = <Found extends Element = HTMLElement>(selector: string) =>
    document.querySelector<Found>(`mat-dialog-container ${selector}`)!;
  const buttons = () => [...document.querySelectorAll<HTMLButtonElement>('mat-dialog-container button')];
  // The aria-label goes first, as icon buttons have no text of their own. The match is exact, so
  // "ok" is looked for as "OK", the way it is drawn.
  const button = (text: string) => buttons().find((found) => (found.ariaLabel ?? found.textContent?.trim()) === text)!;
  const texts = (selector: string) =>
    [...document.querySelectorAll(`mat-dialog-container ${selector}`)].map((found) => found.textContent);
  const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

  async function opened(): Promise<void> {
    // Its file is loaded first.
    await vi.waitFor(() => expect(one('h2')).toBeTruthy(), 20_000);
    await settle();
  }

  // Setting value by script fires no event, so the form learns of the text only through the one
  // dispatched here.
  async function type(text: string): Promise<void> {
    const field = one<HTMLInputElement>('input');
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    await settle();
  }

  // It bubbles, so listeners further up hear it, but a scripted key doesn't press a focused button
  // as a real one would.
  const enter = (target: HTMLElement) =>
    target.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));

  it('a code: by Enter, too, but only a complete one', async () => {
    p2Session.set('o_data_2', 'Sent to 98xx');
    const answered = vi.fn();
    // A mock takes the answer so that the test can also check that none has come yet.
    void dialogs.secretDialog(P2OtpDialogComponent, 'ok', 'cancel').then(answered);
    await opened();
    expect(one('p2-otp').textContent).toContain('Sent to 98xx.');

    await type('12345');
    expect(button('OK').disabled).toBe(true);
    enter(one('input'));
    await settle();
    expect(answered).not.toHaveBeenCalled();

    await type('123456');
    expect(button('OK').disabled).toBe(false);
    // Enter on the cancel button must not count as confirming, even though the code is complete by
    // now.
    enter(button('CANCEL'));
    await settle();
    expect(answered).not.toHaveBeenCalled();
    enter(one('input'));
    await vi.waitFor(() => expect(answered).toHaveBeenCalledWith(true));
  });

  // Eight characters with a capital, a small letter, a digit and a special character are needed.
  // The refused ones lack, in turn, a special character, the length, a capital, a small letter and
  // a digit. A space counts as special, "é" doesn't.
  it.each([
    ['Abcdef12', false],
    ['Abcdef1 ', true],
    ['Abcde1#', false],
    ['abcdef1#', false],
    ['ABCDEF1#', false],
    ['Abcdefg#', false],
    ['Abcdef1é', false],
  ])('a high-security password like "%s" is taken: %s', async (password, taken) => {
    void dialogs.secretDialog(P2AdminPasswordDialogComponent, 'ok', 'cancel');
    await opened();
    await type(password);
    expect(button('OK').disabled).toBe(!taken);
    // The hash is stored while typing, before OK is pressed. Storage holds only texts, so a
    // refused password reads back as "null".
    expect(sessionStorage.getItem('o_l_data')).toBe(taken ? sha512Hex(password) : 'null');
  });

  it('a forgotten password leads to the form that sets one', async () => {
    // The router has no routes here, so a real navigation would fail.
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    const answer = dialogs.secretDialog(P2AdminPasswordDialogComponent, 'ok', 'cancel');
    await opened();
    button('Forgot High Security Password?').click();
    expect(await answer).toBeUndefined();
    const state = { data: { onloadParam: { mobile_flag: 'M' } } };
    expect(navigate).toHaveBeenCalledWith('/ui?id=pvx.l2password.set', { state });
  });

  it('files to keep', async () => {
    const files = ['a', 'b', 'c'].map((name) => ({ name }));
    const kept = dialogs.fileDialog(files, 'File Details', 'Ok');
    await opened();
    button('Delete b').click();
    await settle();
    expect(texts('li > span')).toEqual(['a', 'c']);
    button('OK').click();
    // The answer is the caller's own array, already without the removed file, and not a copy.
    expect(await kept).toBe(files);
    expect(files).toEqual([{ name: 'a' }, { name: 'c' }]);
  });

  it('a filled form that was looked through', async () => {
    // In turn: a label with a mapped header, an escape that is replaced only at its first place,
    // options that are joined, a masked value, a hidden entry and a label that is not shown.
    const entries: [label: string, val: unknown, type?: string][] = [
      ['amt', 500],
      ['Fee (\\u20B9, \\u20B9)', '5'],
      ['Heads', [{ val: '0030' }, { val: '0040' }]],
      ['PIN', 'abc', 'password'],
      ['internal', 'x'],
      ['Accordian', null],
    ];
    // Both child forms use these fields, but only the first has a record. The button is not drawn.
    const fields = [
      { id: 'd', label: 'Sheets', type: 'text' },
      { id: 's', label: 'Secret', type: 'password' },
      { id: 'b', label: 'Save', type: 'button' },
    ];
    const answer = dialogs.conFirmForm(
      entries.map(([label, val, type]) => ({ label, val, type })),
      {
        okTxt: 'Confirm',
        cancelTxt: 'Close',
        titlecaseFlag: false,
        queryMappingObj: { amt: 'Amount', internal: 'hidden_col' },
        childFormData: [{ d: 7 }],
        childFieldResponse: [{ fields }, { fields }],
      },
    );
    await opened();

    // The hidden entry and the accordion leave empty places. The second child form shows its label
    // without a value, yet its password is masked all the same, so the mask doesn't tell whether
    // there is one.
    expect(texts('dl > div').map((text) => text!.trim())).toEqual([
      'Amount500',
      'Fee (₹, \\u20B9)5',
      'Heads0030 , 0040',
      'PIN*************',
      '',
      '',
      'Sheets7',
      'Secret*************',
      'Sheets',
      'Secret*************',
    ]);
    // Confirming is possible only once the consent box is ticked.
    expect(button('CONFIRM').disabled).toBe(true);
    one('input[type=checkbox]').click();
    await settle();
    button('CONFIRM').click();
    expect(await answer).toBe(true);
  });

  it('details have nothing to confirm', async () => {
    // In a plain spread this undefined would overwrite a default list, and the component maps over
    // childFieldResponse without checking it.
    const entries = [{ label: 'payment id', val: '1' }, { label: null }];
    const answer = dialogs.conFirmForm(entries, { viewOnly: true, childFieldResponse: undefined });
    await opened();
    expect(texts('dt')).toEqual(['Payment Id', '']);
    // "Close" is the X. There is no cancel button, and OK works without a consent box.
    expect(buttons().map((found) => found.ariaLabel ?? found.textContent?.trim())).toEqual(['Close', 'OK']);
    button('OK').click();
    expect(await answer).toBe(true);
  });
});
