/*
 * Checks in which order the flow of an application saves, uploads, asks, sends and reports. Fakes
 * for the sheet, the session and the messages, and the functions in the settings, write each step
 * into one log, and a scenario is compared with that whole log, so an additional or misplaced step
 * fails as well. run() builds a flow from defaults and the scenario's changes, lets the fake sheet
 * choose the action, and returns the log. The last test looks instead at the buttons that the
 * sheet was given.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MatBottomSheet } from '@angular/material/bottom-sheet';
import { firstValueFrom, of, throwError } from 'rxjs';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { LostAnswer } from '../../core/request/lost-answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { ActionFlow, FlowSettings, UploadSettings } from './action-flow';
import { ActionSheetButton } from './action-sheet/forms-action-sheet.component';
import { ApplicationMessages } from './application-messages.service';
import { ApplicationSession } from './application-session';
import { SheetAction, SheetEntry } from './submissions';

/**
 * The order counts: the sheet answers with a position from 1 on, as 0 is its close button. An
 * approval needs no valid form, unlike the other two.
 */
const SHEET: SheetEntry[] = [
  { action: 'save', name: 'SAVE_DRAFT_BTN', needsValidForm: true },
  { action: 'saveAndForward', name: 'SAVE_FORWARD_BTN', needsValidForm: true },
  { action: 'approve', name: 'APPROVE_BTN' },
];

/**
 * What a scenario leaves out comes from the defaults in run(). Its uploads are merged one by one,
 * and their send is always the one of run(), which counts the files.
 */
interface Scenario extends Partial<Omit<FlowSettings<string>, 'uploads'>> {
  action?: SheetAction;
  uploads?: Partial<UploadSettings>;
  /** Of two files. */
  failed?: number;
  confirmed?: boolean;
}

describe('the flow of an application', () => {
  let log: string[];
  let offered: ActionSheetButton[];

  async function run({ action = 'save', failed = 0, confirmed = true, uploads, ...settings }: Scenario) {
    log = [];
    // A test module can't be configured again once something was injected from it, so each run
    // starts with a new one.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        provideTestEnvironment(),
        {
          provide: MatBottomSheet,
          useValue: {
            // Closes at once with the chosen entry and keeps the buttons for the last test.
            open: (_sheet: unknown, { data }: { data: { buttonList: ActionSheetButton[] } }) => {
              offered = data.buttonList;
              // For approve this is 2 + 1 = 3. An action that isn't in SHEET would give 0 and so
              // close the sheet.
              const position = SHEET.findIndex((entry) => entry.action === action) + 1;
              return { afterDismissed: () => of(position), dismiss: () => undefined };
            },
          },
        },
        {
          provide: ApplicationSession,
          useValue: {
            act: (work: () => Promise<void>) => work(),
            ask: firstValueFrom,
            leave: () => log.push('leave'),
            isFormClosed: signal(false),
          },
        },
        {
          provide: ApplicationMessages,
          useValue: {
            confirm: async () => confirmed,
            // A lost answer may still have reached the server, so it must be told apart from a
            // refusal, which is logged with its own text.
            tellFailure: async (failure: unknown) =>
              log.push(failure instanceof LostAnswer ? 'may be sent' : (failure as string)),
            alert: async (_title: string, _message: string, values: { successCount: number }) =>
              log.push(`${values.successCount} uploaded`),
            // Turns INFO_SAVE_STATUSTXT into SAVE, and a failed INFO_ERROR_STATUSTXT into error
            // ERROR. The undefined result counts as unread for the type, while push returns a
            // length above 0, which lets the flow leave.
            showResponseAlert: async ({ status, failed }: { status: string; failed?: boolean }) =>
              log.push((failed ? 'error ' : '') + status.replace(/INFO_|_STATUSTXT/g, '')),
          },
        },
      ],
    });
    // Files wait until the first upload takes them. A new application that is forwarded uploads
    // after its save and again before the forward; the second time finds 0 files and adds nothing
    // to the log.
    let waiting = 2;
    // ActionFlow injects its services while it is constructed, which works only within an
    // injection context.
    const flow = TestBed.runInInjectionContext(
      () =>
        new ActionFlow<string>({
          sheet: SHEET,
          // Approve is hidden with this default, yet its scenarios work, since the fake sheet
          // chooses by position without regard to what is hidden.
          offered: () => ['save', 'saveAndForward'],
          loaders: 'plain',
          choose: async () => {
            log.push('choose');
            return 'HHOA';
          },
          send: (submission, choice) => {
            // Without a choice this logs just save or approve; with one, forward to HHOA.
            log.push([submission, choice].filter(Boolean).join(' to '));
            return of('77');
          },
          // Empty means new, so the flow saves before it uploads, under the number 77 that send
          // yields.
          storedNumber: () => '',
          ...settings,
          uploads: {
            beforeForward: 'send',
            failedAfterSave: 'INFO_SAVE_STATUSTXT',
            ...uploads,
            send: async (number) => {
              const sent = waiting;
              waiting = 0;
              if (sent) log.push(`upload for ${number}`);
              // With one of two files failed, the flow reports 2 - 1 = 1 uploaded. When nothing
              // was sent, failed is 0 as well.
              return { sent, failed: sent && failed };
            },
          },
        }),
    );
    await flow.proceed();
    return log;
  }

  const stored = { storedNumber: () => '5' };
  const list = { beforeForward: 'list' } as const;

  // A scenario that brings its own send or choose also replaces the logging in it, which is why a
  // refused save shows the refusal alone. Stored applications upload under 5, new ones under 77.
  // When a file fails, the alert says SAVE only if this same action has just saved; a stored
  // application gets ERROR.
  it.each<[situation: string, scenario: Scenario, steps: string[]]>([
    ['a new draft', {}, ['save', 'upload for 77', '2 uploaded', 'SAVE']],
    ['a new draft, told at once', { uploads: { besideResult: true } }, ['save', 'upload for 77', 'SAVE', '2 uploaded']],
    ['a new draft that loses a file', { failed: 1 }, ['save', 'upload for 77', '1 uploaded', 'SAVE']],
    ['a stored draft', stored, ['upload for 5', '2 uploaded', 'save', 'SAVE']],
    ['a save that is refused', { send: () => throwError(() => 'No leave left') }, ['No leave left']],
    ['a save whose answer is lost', { send: () => throwError(() => new LostAnswer('Too long')) }, ['may be sent']],
    [
      'a save whose answer breaks the screen',
      { send: () => throwError(() => new TypeError()) },
      [SOMETHING_WENT_WRONG],
    ],
    [
      'a new application, forwarded',
      { action: 'saveAndForward' },
      ['save', 'upload for 77', '2 uploaded', 'choose', 'forward to HHOA', 'FORWARD', 'leave'],
    ],
    [
      'a new application that loses a file',
      { action: 'saveAndForward', failed: 1 },
      ['save', 'upload for 77', '1 uploaded', 'error SAVE'],
    ],
    [
      'the same where nothing more is said',
      { action: 'saveAndForward', failed: 1, uploads: { failedAfterSave: 'none' } },
      ['save', 'upload for 77', '1 uploaded'],
    ],
    [
      'a stored application, forwarded',
      { action: 'saveAndForward', ...stored },
      ['choose', 'upload for 5', '2 uploaded', 'forward to HHOA', 'FORWARD', 'leave'],
    ],
    [
      'a stored application that loses a file',
      { action: 'saveAndForward', failed: 2, ...stored },
      ['choose', 'upload for 5', '0 uploaded', 'error ERROR'],
    ],
    [
      'a stored application whose files go first',
      { action: 'saveAndForward', uploads: list, ...stored },
      ['upload for 5', '2 uploaded', 'choose', 'forward to HHOA', 'FORWARD', 'leave'],
    ],
    ['a forward to nobody', { action: 'saveAndForward', choose: async () => undefined, ...stored }, []],
    ['an approval', { action: 'approve', ...stored }, ['approve', 'APPROVE', 'leave']],
    ['an approval thought better of', { action: 'approve', confirmed: false }, []],
    ['an approval that lacks something', { action: 'approve', mayDecide: () => false }, []],
  ])('%s', async (_situation, scenario, steps) => {
    expect(await run(scenario)).toEqual(steps);
  });

  it('offers what the situation allows, and only closing and approving with an invalid form', async () => {
    // The sheet still answers with save, but the flow drops an entry that needs a valid form, so
    // nothing is sent.
    await run({ isFormValid: () => false, offered: () => ['save', 'approve'] });
    // Hidden and disabled are independent: saveAndForward is both, save is shown but inactive, and
    // approve stays active despite the invalid form.
    expect(offered.map(({ id, hidden, disabled }) => [id, hidden, disabled])).toEqual([
      [0, false, false],
      [1, false, true],
      [2, true, true],
      [3, false, false],
    ]);
  });
});
