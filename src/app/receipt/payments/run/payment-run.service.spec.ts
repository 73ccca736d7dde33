import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { P2StorageService } from '../../core/request/p2-storage.service';
import { BankWindow } from './bank-window.service';
import { P2PaymentService } from './p2-payment.service';
import { PaymentDraft } from './payment-draft';
import { PaymentRun } from './payment-run.service';

const CHOICE = { dPaymentMode: '1', dPaymentModeDesc: 'Online', bank: 'A' };
const PAYMENT = {
  userId: 'NA',
  paymentDtls: [{ totalAmount: '5', dMobileNo: '9000000001' }],
  grnCategory: 'INTERNAL',
  appCategory: 'M',
  portalCode: '0',
  totalAmount: '5',
};
const WAY = {
  type: 'goToBank',
  respData: {
    resp: { bankUrl: 'https://bank.example', httpMethod: 'post', encDataParam: 'e', merchantCodeParam: 'm' },
  },
};

/**
 * Made anew before each test, so that no answer or question reaches the next one.
 */
let run: PaymentRun;
let grn: Subject<unknown>;
let way: Subject<unknown>;
let polls: Subject<unknown>[];
/**
 * Hides the browser's own window in this module, which is why the last test dispatches its event
 * on globalThis.
 */
const window = { open: vi.fn<(form: unknown, refused: () => void) => boolean>(), close: vi.fn() };
const generateGrn = vi.fn();
const clear = vi.fn();
/**
 * Holds the mode of each result page, or the plain address where the run navigates by one.
 */
const shown: string[] = [];

/**
 * Leaves the run with its first question asked, if the window opens. The order matters: a Subject
 * keeps no value for late subscribers, so the registration is answered only after confirm and
 * choose have asked for it, and the way to the bank only after that. Advancing by 0 ms lets
 * pending promises settle before and after the payer presses.
 */
async function toBank() {
  run.confirm();
  run.choose(CHOICE);
  grn.next({ res: { paymentId: 7, grnDetails: [{ grn: 'G1' }] } });
  way.next(WAY);
  await vi.advanceTimersByTimeAsync(0);
  run.pay();
  await vi.advanceTimersByTimeAsync(0);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Must come before generateGrn is told what to return, or it would hand out the last test's
  // Subject.
  [grn, way, polls] = [new Subject(), new Subject(), []];
  shown.length = 0;
  generateGrn.mockReturnValue(grn);
  window.open.mockReturnValue(true);
  const requests = {
    generateGrn,
    fetchBankRedirectionDetails: () => way,
    // Every question gets a Subject of its own, so polls[1] can still answer after polls[2] has.
    mPavexPaymentResultPolling: () => {
      polls.push(new Subject());
      return polls.at(-1);
    },
  };
  TestBed.configureTestingModule({
    providers: [
      PaymentRun,
      provideTestEnvironment({ isMobileApp: true }),
      provideTranslateService(),
      { provide: P2ReqResControllerService, useValue: requests },
      { provide: P2StorageService, useValue: { write: async () => undefined } },
      { provide: BankWindow, useValue: window },
      { provide: PaymentDraft, useValue: { payment: () => PAYMENT, ip: () => '192.0.2.1', clear } },
    ],
  });
  // Confirms at once, as no dialog is there to be pressed.
  vi.spyOn(TestBed.inject(P2DialogsService), 'infoalert').mockResolvedValue(true);
  const router = TestBed.inject(Router);
  // Nothing really navigates. The push returns the new length, which is at least 1, so the promise
  // resolves to true as for a navigation that succeeded.
  vi.spyOn(router, 'navigate').mockImplementation(
    async (_, extras) => !!shown.push(String(extras?.queryParams?.['mode'])),
  );
  vi.spyOn(router, 'navigateByUrl').mockImplementation(async (url) => !!shown.push(String(url)));
  run = TestBed.inject(PaymentRun);
});

afterEach(() => vi.useRealTimers());

it('one payment is registered once, with all that was chosen, and whatever is pressed keeps its id', async () => {
  // Choosing and paying before the confirmation must register nothing.
  run.choose(CHOICE);
  run.pay();
  expect(generateGrn).not.toHaveBeenCalled();
  await toBank();
  run.choose({ ...CHOICE, bank: 'B' });
  run.confirm();
  run.pay();
  expect(generateGrn).toHaveBeenCalledTimes(1);
  const [{ pavexPaymentObj }] = generateGrn.mock.calls[0]!;
  // The payment travels as JSON in base64. The choice is written into each detail, and the
  // source's id is the mobile number of the first detail.
  const { req, src } = JSON.parse(atob(pavexPaymentObj));
  expect(req.paymentDtls).toEqual([{ totalAmount: '5', dMobileNo: '9000000001', ...CHOICE }]);
  expect(src).toMatchObject({ srcId: '9000000001', ip: '192.0.2.1' });
  // The bank's window opens again; the questions go on as they were.
  expect([window.open.mock.calls.length, polls.length]).toEqual([2, 1]);
});

it('a lost question ends nothing; the first final answer does, and later ones are dropped', async () => {
  await toBank();
  // Questions go out at 0, 5 and 10 seconds without waiting for earlier answers, so three are open
  // now.
  await vi.advanceTimersByTimeAsync(10_000);
  polls[0]!.error('Request timed out.');
  polls[1]!.next('P');
  expect(run.state()).toBe('atBank');
  polls[2]!.next({ showGrnDtlsBeanList: [] });
  // Comes after the final answer and must not replace it in P2PaymentService. The count of 3 after
  // another 20 seconds shows that the questions have stopped too.
  polls[1]!.next({ other: true });
  await vi.advanceTimersByTimeAsync(20_000);
  expect([shown, polls.length]).toEqual([['mobile-app-process-completion'], 3]);
  expect(TestBed.inject(P2PaymentService).mPavexPollingResponse).toEqual({ showGrnDtlsBeanList: [] });
  expect(window.close).toHaveBeenCalled();
});

it('refusals are no verdict on the payment, also where the payer wants to cancel', async () => {
  await toBank();
  // Each turn refuses one question and waits for the next, so polls[3] is open when the loop ends.
  for (const turn of [0, 1, 2]) {
    polls[turn]!.error('E1:The service is busy.');
    await vi.advanceTimersByTimeAsync(5000);
  }
  // Asks at once, outside the five-second rhythm, which makes it polls[4]. Its refusal gives
  // "unknown" and leaves the run going, so polls[3] can still bring the result.
  const known = run.inquire();
  polls[4]!.error('E1:The service is busy.');
  expect([await known, shown]).toEqual(['unknown', []]);
  polls[3]!.next({ showGrnDtlsBeanList: [] });
  expect(shown).toEqual(['mobile-app-process-completion']);
});

it.each([
  ['pending', (poll: Subject<unknown>) => poll.next('P')],
  ['unknown', (poll: Subject<unknown>) => poll.error('Error fetching payment details')],
])('a payment that is still %s after five minutes is left open, with its id', async (_, answer) => {
  await toBank();
  await vi.advanceTimersByTimeAsync(300_000);
  // Answering all that was asked in the five minutes still shows nothing. The pending page comes
  // only with the answer that follows the next five seconds.
  polls.forEach(answer);
  expect(shown).toEqual([]);
  await vi.advanceTimersByTimeAsync(5000);
  answer(polls.at(-1)!);
  expect(shown).toEqual(['mobile-app-pending']);
  expect(TestBed.inject(P2PaymentService).unansweredPaymentId).toBe('7');
});

// In the last two cases the payment already has its id, yet without a usable way to the bank it
// ends as the others do.
it.each([
  ['a lost registration', () => grn.error('Request timed out.')],
  ['one without an id', () => grn.next({ res: {} })],
  ['no way to the bank', () => (grn.next({ res: { paymentId: 7 } }), way.error('Lost'))],
  [
    'a way that is no address',
    () => {
      grn.next({ res: { paymentId: 7 } });
      way.next({ ...WAY, respData: { resp: { ...WAY.respData.resp, bankUrl: 'javascript:alert(1)' } } });
    },
  ],
])('%s closes the payment and leads home', async (_, fail) => {
  run.confirm();
  run.choose(CHOICE);
  fail();
  await vi.advanceTimersByTimeAsync(0);
  expect([run.state(), shown]).toEqual(['closed', ['/pavex']]);
});

it('who cancels or leaves hears no more of it', async () => {
  await toBank();
  // The first cancel succeeds and clears the draft. An answer to the open question then shows
  // nothing, no further question follows in ten seconds, and a second cancel returns false.
  expect(run.cancel()).toBe(true);
  expect(clear).toHaveBeenCalled();
  polls[0]!.next({ showGrnDtlsBeanList: [] });
  await vi.advanceTimersByTimeAsync(10_000);
  expect([shown, polls.length, run.cancel()]).toEqual([[], 1, false]);
});

it('a window that the browser blocks is told, and asks nothing; an earlier one still counts', async () => {
  // Only the next opening fails; later ones return true again.
  window.open.mockReturnValueOnce(false);
  await toBank();
  expect([run.state(), polls.length]).toEqual(['ready', 0]);
  expect(TestBed.inject(P2DialogsService).infoalert).toHaveBeenLastCalledWith(
    'Error!',
    "The bank's page could not be opened.",
    expect.any(String),
    'OK',
    { flag: false },
  );
  run.pay();
  await vi.advanceTimersByTimeAsync(0);
  expect([run.state(), polls.length]).toEqual(['atBank', 1]);
  // The earlier window may still be in use, so this refusal changes neither the state nor the
  // questions.
  window.open.mockReturnValueOnce(false);
  run.pay();
  expect([run.state(), polls.length]).toEqual(['atBank', 1]);
});

it('a window that the phone refuses ends the questions, unless an earlier one was open', async () => {
  await toBank();
  // Calls the refusal callback handed to the window, as a phone reports its failure only after
  // open has returned true.
  window.open.mock.lastCall![1]();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([run.state(), polls.length]).toEqual(['ready', 1]);
  run.pay();
  run.pay();
  window.open.mock.lastCall![1]();
  await vi.advanceTimersByTimeAsync(5000);
  // One question from the first visit, one from paying again and one five seconds later. The
  // second press adds none, and its refusal stops nothing because the window before it was open.
  expect([run.state(), polls.length]).toEqual(['atBank', 3]);
});

it('a page that the browser has kept offers the same payment again', async () => {
  const submit = vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(() => undefined);
  // The run exists already, so it has to read this flag when it pays and not when it is built.
  Object.assign(TestBed.inject(ENVIRONMENT), { isMobileApp: false });
  await toBank();
  expect([run.state(), localStorage.getItem('s_data') !== null]).toEqual(['atBank', true]);
  // Browsers fire pageshow also when they bring back a kept page. The run then returns to "ready"
  // and drops s_data, and paying again submits a second form under the one registration.
  globalThis.dispatchEvent(new Event('pageshow'));
  expect([run.state(), localStorage.getItem('s_data')]).toEqual(['ready', null]);
  run.pay();
  expect([submit.mock.calls.length, generateGrn.mock.calls.length]).toEqual([2, 1]);
  // The second payment may have written to the storage again, which outlives the test.
  localStorage.clear();
});
