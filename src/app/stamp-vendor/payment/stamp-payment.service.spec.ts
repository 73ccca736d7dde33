/*
 * Follows a stamp payment from the opened page to the message the vendor gets, with fake timers, a
 * fake phone and answers given by hand. While the page is open the service asks the vendor servers
 * again and again, and the tests decide when each request is answered and with what. They also
 * cover the cases in which nothing may be asked at all.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Subject } from 'rxjs';
import { TEST_ORIGIN, provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { ConfigService } from '../../core/portals/config.service';
import { TransportFailure } from '../../core/request/exchange';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { p2Session } from '../../receipt/core/state/storage-keys';
import { YELTNetworkService } from '../../receipt/core/vendor-servers/yelt-network.service';
import { StampPayment } from './stamp-payment.service';

const PAGE = '/p2-payment/external?uuid=u';
/**
 * The page's route stands behind the # of a separate web app, so the whole address differs from
 * the app's own routes.
 */
const ADDRESS = `${TEST_ORIGIN}/PAVEX/v2/#${PAGE}`;
const PAYMENT = { requestId: 'R1' };
/**
 * A lost connection says nothing about the payment, so it must not count as a refusal.
 */
const LOST = new TransportFailure('timeout');

let asked: unknown[];
let answers: Subject<unknown>[];
let phone: FakeBridge;
const infoalert = vi.fn();
const navigateByUrl = vi.fn();
const open = vi.fn();

/**
 * The message is the third argument of the alert; marks() reads the fifth, which tells success
 * from failure.
 */
const told = () => infoalert.mock.calls.map(([, , message]) => message as string);
const marks = () => infoalert.mock.calls.map(([, , , , mark]) => mark as unknown);
/**
 * The async form also lets promises settle between timers, which opening the page needs even at 0
 * seconds.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

function prepare(isMobileApp = true, platform: 'Android' | 'browser' = 'Android'): StampPayment {
  phone = new FakeBridge(platform);
  // Each request gets a Subject of its own, so a test can answer them in any order or leave some
  // open.
  const sendRequest = (endpoint: string, body: unknown) => {
    asked.push([endpoint, body]);
    answers.push(new Subject());
    return answers.at(-1);
  };
  TestBed.configureTestingModule({
    providers: [
      StampPayment,
      phone.provider,
      provideTestEnvironment({ isMobileApp }),
      { provide: YELTNetworkService, useValue: { sendRequest } },
      { provide: P2DialogsService, useValue: { infoalert } },
      { provide: Router, useValue: { url: '/yelt/ui', navigateByUrl } },
    ],
  });
  TestBed.inject(ConfigService).isYELT.set(true);
  return TestBed.inject(StampPayment);
}

beforeEach(() => {
  vi.useFakeTimers();
  // Resetting also drops the mocks' return values, so it has to come before the lines that set
  // them.
  vi.resetAllMocks();
  // A null from window.open is what a browser gives when it opens no window.
  vi.spyOn(window, 'open').mockImplementation(open.mockReturnValue(null));
  infoalert.mockResolvedValue(true);
  [asked, answers] = [[], []];
  p2Session.set('u_data', { intVendorId: 'V001' });
});

afterEach(() => {
  vi.useRealTimers();
  sessionStorage.clear();
});

it('only an answer ends the payment: then its page closes, and the vendor goes home', async () => {
  prepare().open(PAYMENT, PAGE);
  await pass(150);
  expect(phone.argumentsOf('Browser.open')).toEqual([[ADDRESS, 'over app']]);
  // Four requests have gone out after 150 seconds, each with the requisition and the vendor's
  // number from the session.
  expect(asked).toEqual(Array(4).fill(['YELT_POLLING_SERVICE', { requisitionId: 'R1', intVendorId: 'V001' }]));
  // None of these three ends the payment: P is pending, the second is a lost connection, and the F
  // of the third lies inside resp, not at the top.
  answers[0]!.next({ status: 'P' });
  answers[1]!.error(LOST);
  answers[2]!.next({ resp: { status: 'F' } });
  expect([told(), phone.argumentsOf('Browser.close')]).toEqual([[], []]);

  answers[3]!.next({ status: 'S' });
  // Another 100 seconds bring no fifth request, so the asking has stopped with the answer.
  await pass(100);
  expect(told()).toEqual([expect.stringMatching(/^Payment completed successfully/)]);
  expect(marks()).toEqual([{ flag: true }]);
  expect([asked.length, phone.argumentsOf('Browser.close').length]).toEqual([4, 1]);
  expect(navigateByUrl).toHaveBeenCalledExactlyOnceWith('/yelt-dashboard');
});

it.each([
  ['refused', 0, (answer: Subject<unknown>) => answer.next({ status: 'F' }), /^Payment failed/],
  ['pending', 300, (answer: Subject<unknown>) => answer.next({ status: 'P' }), /^Payment not completed/],
  ['unknown', 300, (answer: Subject<unknown>) => answer.error(LOST), /^Payment not completed/],
])('a payment that stays %s is given up after %i seconds', async (_, seconds, answer, message) => {
  prepare().open(PAYMENT, PAGE);
  await pass(seconds);
  // All but the newest request are answered first, and still nothing is told. At 0 seconds that
  // leaves none to answer, and the refusal below ends the payment at once.
  answers.slice(0, -1).forEach(answer);
  expect(told()).toEqual([]);
  // Past the 300 seconds, the next answer that is no success ends the payment, even if it is only
  // P or a failure.
  await pass(1);
  answer(answers.at(-1)!);
  expect(told()).toEqual([expect.stringMatching(message)]);
  expect(marks()).toEqual([{ flag: false }]);
});

it('who leaves the form, or begins another payment, hears no more of the first', async () => {
  const payment = prepare();
  payment.open(PAYMENT, PAGE);
  await pass(0);
  payment.open({ requestId: 'R2' }, PAGE);
  await pass(0);
  // A late success of the first payment is ignored, since the second has taken its place.
  answers[0]!.next({ status: 'S' });
  expect([asked.length, told()]).toEqual([2, []]);

  // Destroys the service as leaving the form does. After that an answer is not heard, and a third
  // payment opens no page.
  TestBed.resetTestingModule();
  answers[1]!.next({ status: 'S' });
  payment.open({ requestId: 'R3' }, PAGE);
  await pass(100);
  expect([asked.length, told(), phone.argumentsOf('Browser.close')]).toEqual([2, [], []]);
  expect(phone.argumentsOf('Browser.open')).toHaveLength(2);
});

it.each([
  ['in the web build', false, ['_self']],
  ['where the browser opens no window', true, ['_blank', '_self']],
])('%s the page takes the place of the app, and nothing is asked', async (_, isMobileApp, targets) => {
  prepare(isMobileApp, 'browser').open(PAYMENT, PAGE);
  await pass(100);
  // The web build goes straight to _self. The other case tries _blank first, gets null, and falls
  // back to _self.
  expect(open.mock.calls.map(([, target]) => target)).toEqual(targets);
  expect([open.mock.lastCall![0], asked]).toEqual([ADDRESS, []]);
});

it('a page that the phone refuses is told, and asks nothing', async () => {
  const payment = prepare();
  // The bridge throws a plain string here, not an Error, and the vendor must still get a message.
  phone.answers['Browser.open'] = () => {
    throw 'Nothing opens this address.';
  };
  payment.open(PAYMENT, PAGE);
  await pass(100);
  expect([told(), asked]).toEqual([[expect.stringMatching(/could not be opened/)], []]);
});

it('of other payment pages nothing is asked either', async () => {
  // This route starts with /p2-payment as well, but is not the external page: it opens, and no
  // request follows.
  prepare().open(PAYMENT, '/p2-payment/stamp?requestId=R1');
  await pass(100);
  expect([phone.argumentsOf('Browser.open').length, asked]).toEqual([1, []]);
});
