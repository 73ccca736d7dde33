/*
 * Runs the request table against a sender that records its calls and answers with whatever
 * observable `answer` holds. The frame, the reply tests, the dialogs and the error service are not
 * replaced, so the cases check the whole way from an endpoint's reply to the value or text a
 * caller sees. The sender reads `answer` when a request is subscribed to, which lets a test
 * prepare a request first and change the answer afterwards. `outcome` relies on answers that
 * arrive synchronously.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { EMPTY, NEVER, Observable, of, throwError } from 'rxjs';
import settings from '../../../../../public/settings.json';
import { ENVIRONMENT, environmentFrom } from '../../../core/environment/environment';
import { TransportFailure } from '../../../core/request/exchange';
import type { Settings } from '../../../core/settings/settings';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { p2Session } from '../state/storage-keys';
import { P2NetworkService } from './p2-network.service';
import { P2ReqResControllerService } from './p2-reqres.controller.service';

/**
 * Without an argument `data` is undefined, which `toEqual` treats like an absent field.
 */
const S = (data?: unknown) => ({ resp: { status: 'S', data } });
const F = (data?: unknown, errDesc?: unknown) => ({ resp: { status: 'F', data, errDesc } });
const bean = { showGrnDtlsBeanList: [1] };
/**
 * The bank redirection must decode this back to a record with `bank`.
 */
const packet = btoa('{"bank":"x"}');
/**
 * The two texts differ in their capitals alone, and the cases pin down which request fails with
 * which.
 */
const SWW = 'Something Went Wrong';
const sww = 'Something went wrong';

type Requests = P2ReqResControllerService;
/**
 * Title, request, the reply as the server sends it, and the outcome it must have.
 */
type Case = [string, (requests: Requests) => Observable<unknown>, unknown, { value: unknown } | { failure: unknown }];

describe('requests of the portals', () => {
  let answer: Observable<unknown>;
  let sent: unknown[][];

  // Keeps the last notification: a request that completes without a value stays "nothing", and a
  // value followed by an error shows the error.
  function outcome(request: Observable<unknown>) {
    let result: unknown = 'nothing';
    request.subscribe({ next: (value) => (result = { value }), error: (failure) => (result = { failure }) });
    return result;
  }

  // Each test gets its own providers and an empty `sent`, so recorded calls and loader counts
  // don't carry over.
  beforeEach(() => {
    sent = [];
    // Reads `answer` at each call, so that what a test assigns later still takes effect.
    const sendRequest = (...call: unknown[]) => {
      sent.push(call);
      return answer;
    };
    // The environment comes from the application's `settings.json`; the source "mpvx" and the
    // mobile flag expected further down depend on it.
    TestBed.configureTestingModule({
      providers: [
        { provide: ENVIRONMENT, useValue: environmentFrom(settings as Settings) },
        provideTranslateService(),
        { provide: P2NetworkService, useValue: { sendRequest } },
      ],
    });
  });
  // One test stores `o_data_5`; left in place, it would let a later sign-in send where nothing is
  // expected.
  afterEach(() => sessionStorage.clear());

  // Each row feeds one reply through one request. Null entries, numbers where texts belong and
  // missing replies must end in a value or a readable text. A refusal isn't a failure everywhere:
  // with status "F", `loginAuthSubmit` yields the `resp`,
  // `authenticateDepartmentCredentialsPayment` yields false, and `authLogout` fails with false.
  it.each<Case>([
    ['a refusal is a value', (r) => r.loginAuthSubmit({}), F(), { value: F().resp }],
    ['no answer', (r) => r.loginAuthSubmit({}), null, { failure: SWW }],
    [
      'configuration with odd entries',
      (r) => r.getPavexConfiguration(),
      S({ config: [null, { latest_version: 2 }], announcements: [null, { category: null, notification: 'n' }, {}] }),
      {
        value: {
          config: [{ latest_version: '2' }],
          announcements: [{ category: '', notification: 'n' }],
          otpIdList: [],
          paymentGateways: [],
        },
      },
    ],
    ['refusal with odd texts', (r) => r.getPavexConfiguration(), F(null, { a: 1 }), { failure: SWW }],
    [
      'GRN refused by number',
      (r) => r.generateGrn({}, 'c'),
      { statusDesc: 7 },
      { failure: 'Error generating GRN>>> 7' },
    ],
    ['challan refused by number', (r) => r.getChallanFields({}), { status: 'F', statusDesc: 7 }, { failure: '7' }],
    [
      'packet of nothing',
      (r) => r.fetchBankRedirectionDetails({}),
      { pavexPaymentObj: btoa('null') },
      { failure: SWW },
    ],
    ['authorized by nobody', (r) => r.authenticateDepartmentCredentialsPayment({}), S([null]), { value: false }],
    ['a mere text', (r) => r.getUserIpAddress(), '10.0.0.1', { value: '10.0.0.1' }],
    ['configuration refused', (r) => r.getPavexConfiguration(), F(null, 'E1: No: way '), { failure: 'No: way' }],
    ['configuration refused silently', (r) => r.getPavexConfiguration(), F(), { failure: SWW }],
    ['refused list of values', (r) => r.getLov({ req: {}, id: 'x' }), F([], 'E:No'), { value: F([], 'E:No').resp }],
    ['output before resp', (r) => r.upsertGenericUi('x', {}), { ...S(), output: { a: 1 } }, { value: { a: 1 } }],
    ['whole search reply', (r) => r.getSnapShotGenFormSearch({}, 'x'), F(), { value: F() }],
    ['statistics without data', (r) => r.getLatestStats(), S(), { failure: sww }],
    ['no carousel notifications', (r) => r.fetchDynamicNotificationsForHomepageCarousel(), S([]), { failure: sww }],
    ['sub-services', (r) => r.getSubserviceList({}), { status: 'S', res: [1] }, { value: [1] }],
    ['no sub-services', (r) => r.getSubserviceList({}), F(), { failure: 'Error fetching subservice list' }],
    ['no user types at all', (r) => r.getDepositorUserTypeList({}), null, { failure: SWW }],
    ['GRN refused', (r) => r.generateGrn({}, 'c'), { statusDesc: 'bad' }, { failure: 'Error generating GRN>>> bad' }],
    ['GRN refused by code', (r) => r.generateGrn({}, 'c'), { statusDesc: 'E1: bad' }, { failure: 'bad' }],
    ['challan', (r) => r.getChallanFields({}), { status: 'S' }, { value: { status: 'S' } }],
    ...(
      [
        ['F', 'x ERROR::ERROR: no', ' no'],
        ['F', 'ERROR:: no ERROR:', ' no ERROR:'],
        ['F', 'ERROR:no', 'no'],
        ['F', 'E: no', 'E: no'],
        ['F', 'ERROR:', SWW],
        ['F', '', sww],
        ['P', 'no', sww],
      ] as const
    ).map(([status, statusDesc, failure]): Case => [
      `challan refused with "${statusDesc}"`,
      (r) => r.getChallanFields({}),
      { status, statusDesc },
      { failure },
    ]),
    ['pending payment', (r) => r.mPavexPaymentResultPolling({}), { resp: { status: 'P', data: bean } }, { value: 'P' }],
    ['paid', (r) => r.mPavexPaymentResultPolling({}), S(bean), { value: bean }],
    ['unclear', (r) => r.mPavexPaymentResultPolling({}), S({}), { failure: 'Error fetching payment details' }],
    [
      'to the bank',
      (r) => r.fetchBankRedirectionDetails({}),
      { pavexPaymentObj: packet, ...S(bean) },
      { value: { type: 'goToBank', respData: { bank: 'x' } } },
    ],
    [
      'bank has answered',
      (r) => r.fetchBankRedirectionDetails({}),
      S(bean),
      { value: { type: 'otcApiResponse', respData: bean } },
    ],
    ['broken packet', (r) => r.fetchBankRedirectionDetails({}), { pavexPaymentObj: '%' }, { failure: SWW }],
    ['authorized', (r) => r.authenticateDepartmentCredentialsPayment({}), S([{ isAuthorized: 'Y' }]), { value: true }],
    ['almost', (r) => r.authenticateDepartmentCredentialsPayment({}), S([{ isAuthorized: 'y' }]), { value: false }],
    ['not at all', (r) => r.authenticateDepartmentCredentialsPayment({}), F(), { value: false }],
    ['no message', (r) => r.fetchSpecialMessageForDepartment({}), S([{ message: '' }]), { failure: sww }],
    ['session', (r) => r.verifyAuthDetailsFromSession(), S(), { value: 'S' }],
    ['no session', (r) => r.verifyAuthDetailsFromSession(), F(), { failure: 'F' }],
    ['signed out', (r) => r.authLogout(), S(), { value: true }],
    ['not signed out', (r) => r.authLogout(), F(), { failure: false }],
  ])('%s', (_, request, reply, expected) => {
    // Wrapped in `of`, the reply arrives during `subscribe`, so `outcome` can return it at once.
    answer = of(reply);
    expect(outcome(request(TestBed.inject(P2ReqResControllerService)))).toEqual(expected);
  });

  it('put transport failures into words, unless the caller wants to read them', () => {
    const requests = TestBed.inject(P2ReqResControllerService);
    // Sets the answer before subscribing; the request passed in hasn't been sent yet.
    const failing = (request: Observable<unknown>, failure: TransportFailure) => {
      answer = throwError(() => failure);
      return outcome(request);
    };
    const refused = new TransportFailure('status', 500);
    expect(failing(requests.fetchStates(), new TransportFailure('timeout'))).toEqual({ failure: 'Request timed out.' });
    expect(failing(requests.fetchStates(), refused)).toEqual({ failure: 'Internal Server Error' });
    expect(failing(requests.fetchStates(), new TransportFailure('status', 401))).toEqual({ failure: SWW });
    expect(failing(requests.fetchStates(), new TransportFailure('unreadable', 200))).toEqual({ failure: SWW });
    // A 500 says nothing about the session, so the failure comes back whole, while the 401 below
    // becomes "F".
    expect(failing(requests.verifyAuthDetailsFromSession(), refused)).toEqual({ failure: refused });
    const barred = new TransportFailure('status', 401);
    expect(failing(requests.verifyAuthDetailsFromSession(), barred)).toEqual({ failure: 'F' });
    expect(failing(requests.saveGenericMasterDetails({}, 'x'), refused)).toEqual({ failure: refused });
  });

  it('lower their loader in every outcome', () => {
    const requests = TestBed.inject(P2ReqResControllerService);
    const { loadingCount } = TestBed.inject(P2DialogsService);
    const request = requests.getYeltMenus({});
    answer = NEVER;
    // The request exists already, yet the count stays 0 until somebody listens.
    expect(loadingCount()).toBe(0);
    const listening = request.subscribe();
    expect(loadingCount()).toBe(1);
    // Leaving before an answer must lower the loader too, as when a screen closes.
    listening.unsubscribe();
    // The loop assigns `answer` itself, so the same request meets a value, an empty completion and
    // a failure in turn. One missed decrement would leave the count above 0.
    for (answer of [of(S()), EMPTY, throwError(() => new TransportFailure('timeout'))]) outcome(request);
    expect(loadingCount()).toBe(0);
  });

  it('send what each endpoint expects', () => {
    answer = of(S());
    const requests = TestBed.inject(P2ReqResControllerService);
    // Kept in a variable because the search adds its mobile flag to this very record, which is
    // checked below.
    const search = { a: 1 };
    outcome(requests.getSnapShotGenFormSearch(search, 'api/json/x', false));
    outcome(requests.downloadFromUrl({ q: 1 }, 'api/file'));
    outcome(requests.validateOtp());
    outcome(requests.fetchRestrictedServices());
    // Without `o_data_5` this sends nothing, which is why six calls leave five entries in `sent`.
    outcome(requests.yeltOtpAuth('98'));
    p2Session.set('o_data_5', 'digest');
    outcome(requests.yeltOtpAuth('98'));
    expect(search).toEqual({ a: 1, genericFlagForMobileApp: 'Y' });
    const uInfo = 'gtw.yelt.auth.details';
    // Compares endpoint and body alone, since the parameters hold the current time.
    expect(sent.map(([key, body]) => [key, body])).toEqual([
      ['GET_GENERIC_SERVICE', { a: 1, genericFlagForMobileApp: 'Y' }],
      ['DOWNLOAD_FILE_URL', { req: { q: 1 }, src: {}, url: 'api/file' }],
      ['GENERIC_OTP_VALIDATE', { req: {}, src: {} }],
      ['GET_RESTRICTED_SERVICES_LIST', {}],
      ['YELT_OTP_BASED_AUTH', { req: { uId: '98', mob: '98', key: 'digest', typeId: '20', uInfo }, src: {}, uInfo }],
    ]);
    // With no engine id in local storage `reqId` falls back to "pavex2", and `id` is the path
    // given to the search instead of the default "10".
    expect(sent[0]![2]).toMatchObject({ id: 'api/json/x', src: 'mpvx', reqId: 'pavex2' });
  });
});
