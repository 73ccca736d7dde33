import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, TestRequest, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable } from 'rxjs';
import { Config } from '../employee-configuration/config';
import { provideTestEnvironment } from '../environment/testing/test-environment';
import { LostAnswer } from '../request/lost-answer';
import { sha512Hex } from '../security/csecurity.service';
import { User } from '../employee-session/user';
import { INBOXNOTIFICATION, ResponseBody } from './envelope';
import { ErrorService } from './error.service';
import { ReqResControllerService } from './req-res-controller.service';

const TOO_LONG = "Sorry, it's taking longer than usual!";

describe('the request controller', () => {
  let controller: ReqResControllerService;
  let server: HttpTestingController;

  beforeEach(() => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), provideTranslateService(), provideTestEnvironment()],
    });
    controller = TestBed.inject(ReqResControllerService);
    server = TestBed.inject(HttpTestingController);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    server.verify();
  });

  /** What a caller hears, in order. */
  function listen(request: Observable<unknown>): unknown[] {
    const heard: unknown[] = [];
    request.subscribe({
      next: (value) => heard.push(value),
      error: (text) => heard.push({ failed: text }),
      complete: () => heard.push('done'),
    });
    return heard;
  }

  const next = () => server.expectOne(() => true);
  const bytes = (text: string) => Uint8Array.from(new TextEncoder().encode(text)).buffer;
  const answer = (request: TestRequest, resp: Partial<ResponseBody>) =>
    request.flush(bytes(JSON.stringify({ resp: { status: 'S', ...resp } })));
  const breakOff = (request: TestRequest) => request.error(new ProgressEvent('error'));

  describe('without a usable reply', () => {
    it('sends a lookup three times in all', () => {
      const lost = listen(controller.getLov({ id: 'x', req: {} }));
      for (let time = 0; time < 3; time++) breakOff(next());
      expect(lost).toEqual([{ failed: 'Something Went Wrong' }]);

      const recovered = listen(controller.getLov({ id: 'x', req: {} }));
      breakOff(next());
      breakOff(next());
      answer(next(), { data: [{ cnt: '3' }] });
      expect(recovered).toEqual([[{ cnt: '3' }], 'done']);
    });

    it('sends a refused lookup and any other request once', () => {
      const refused = listen(controller.getLov({ id: 'x', req: {} }));
      answer(next(), { status: 'F', errDesc: 'E1: No rows' });
      expect(refused).toEqual([{ failed: 'No rows' }]);

      listen(controller.inboxSearchTour({}));
      breakOff(next());
    });

    it.each<[string, (request: TestRequest) => void, string]>([
      ['503', (request) => request.flush(null, { status: 503, statusText: '' }), 'Service Unavailable'],
      [
        'a status without a text',
        (request) => request.flush(null, { status: 401, statusText: '' }),
        'Something Went Wrong',
      ],
      ['a page in place of JSON', (request) => request.flush(bytes('<html>')), 'Something Went Wrong'],
      ['JSON that is no envelope', (request) => request.flush(bytes('[]')), 'Something Went Wrong'],
    ])('names the failure: %s', (_, respond, text) => {
      const heard = listen(controller.inboxSearchTour({}));
      respond(next());
      expect(heard).toEqual([{ failed: text }]);
    });

    it('says that a reply took too long', () => {
      vi.useFakeTimers();
      const heard = listen(controller.inboxSearchTour({}));
      next();
      vi.advanceTimersByTime(60000);
      expect(heard).toEqual([{ failed: TOO_LONG }]);
    });
  });

  it.each<[string, (request: TestRequest) => void, unknown]>([
    ['a refusal', (request) => answer(request, { status: 'F', errDesc: 'E1: No leave left' }), 'E1: No leave left'],
    ['an address that is gone', (request) => request.flush(null, { status: 404, statusText: '' }), 'Not Found'],
    ['a broken connection', breakOff, new LostAnswer('Something Went Wrong')],
    [
      'a gateway without patience',
      (request) => request.flush(null, { status: 504, statusText: '' }),
      new LostAnswer('Gateway Timeout'),
    ],
    ['half an answer', (request) => request.flush(bytes('{"resp":')), new LostAnswer('Something Went Wrong')],
    ['no envelope', (request) => request.flush(bytes('{}')), new LostAnswer('Something Went Wrong')],
  ])('tells the refusal of a submission from a lost answer: %s', (_, respond, failed) => {
    const heard = listen(controller.applyLeave({ req: {} }));
    respond(next());
    expect(heard).toEqual([{ failed }]);
  });

  it('ends abandoned requests without a value, but no sign-out and no application PDF', () => {
    const lookup = listen(controller.getLov({ id: 'x', req: {} }));
    const abandoned = next();
    const signOut = listen(controller.logout({}));
    const signOutRequest = next();
    const pdf = listen(controller.downloadFromUrl('/a.pdf'));
    const pdfRequest = next();

    controller._demoReqCall.next();

    expect(lookup).toEqual(['done']);
    expect(abandoned.cancelled).toBe(true);
    answer(signOutRequest, {});
    expect(signOut).toEqual([true, 'done']);
    pdfRequest.flush(bytes('%PDF'));
    expect(pdf).toEqual([expect.objectContaining({ status: 200 }), 'done']);
  });

  it('lets the late end of a session touch no other', () => {
    const user = TestBed.inject(User);
    for (const isLate of [true, false]) {
      user.parseJSONObject({ client_id: 'c1' }, '20');
      listen(controller.logout({}));
      if (isLate) user.parseJSONObject({ client_id: 'c2' }, '20');
      answer(next(), { status: 'F', errCode: 511, errDesc: 'E1: Expired' });
      expect(TestBed.inject(ErrorService).isDeciding).toBe(!isLate);
    }
  });

  it.each<[string, (controller: ReqResControllerService) => Observable<unknown>, string]>([
    ['a stored file', (to) => to.fileDownload({}), 'E7: Not yours'],
    ['an application PDF', (to) => to.downloadFromUrl('/a.pdf'), 'E7: Not yours'],
    ['a report PDF', (to) => to.postReport({}, '5', 'report'), 'Not yours'],
  ])('takes a refusal for a refusal, not for %s', (_, ask, text) => {
    const heard = listen(ask(controller));
    answer(next(), { status: 'F', errDesc: 'E7: Not yours' });
    expect(heard).toEqual([{ failed: text }]);
  });

  describe('sign-in', () => {
    const signIn = (typeId: string, uId = '9000000001') => controller.userLogin({ uId, typeId, key: 'k' });
    const data = {
      access_token: 'token',
      client_id: 'c1',
      extras: { users: [{ uId: 'ID1' }], profile: { name: 'A. Roy', mobileNo: '9000000001' } },
    };

    it('takes the session, the token as its digest only', () => {
      const heard = listen(signIn('10'));
      answer(next(), { data });
      expect(heard).toEqual([true, 'done']);
      const user = TestBed.inject(User);
      expect(user.getSessionData()?.getAccessToken()).toBe(sha512Hex('token'));
      expect([user.getUserType(), user.getProfile()?.getName(), user.getUserIds().length]).toEqual(['10', 'A. Roy', 1]);
    });

    it.each([
      ['20', 'Pensioner'],
      ['30', 'Public'],
    ])('gives type %s a profile of its own', (typeId, name) => {
      listen(signIn(typeId, '9000000009'));
      answer(next(), { data });
      const user = TestBed.inject(User);
      expect(user.getProfile()?.record).toEqual({ mobileNo: '9000000009', name });
      expect(user.getUserIds()).toEqual([]);
    });

    it('refuses a profile with another mobile number and ends its session on the server', () => {
      const heard = listen(signIn('10', '9000000002'));
      answer(next(), { data });
      expect(heard).toEqual([{ failed: "Mobile number in the user profile doesn't match." }]);
      const signOut = next();
      expect(signOut.request.url).toContain('/auth/ws/auth/logout/');
      expect(signOut.request.headers.get('App-Access-Token')).toBe('');
      expect(TestBed.inject(User).getSessionData()).toBeUndefined();
    });

    it('hands on the whole message when the phone has to be bound first', () => {
      const heard = listen(signIn('10'));
      answer(next(), { status: 'DEVICE_AUTH_REQUIRED', errDesc: 'E2: Code sent' });
      expect(heard).toEqual(['E2: Code sent', 'done']);
      expect(TestBed.inject(User).getUserType()).toBe('');
    });
  });

  it.each<[body: object, yields: unknown]>([
    [
      { highSecurityMob: '9', highSecurityPass: '' },
      { status: 'S', msg: '', data: ['row'], highPassFlag: true },
    ],
    [{ highSecurityMob: '9', highSecurityPass: 'digest' }, ['row']],
    [{}, ['row']],
  ])('marks a report that needs the high-security password: %j', (body, yields) => {
    const heard = listen(controller.postReport(body, '5', 'search'));
    answer(next(), { data: ['row'] });
    expect(heard).toEqual([yields, 'done']);
  });

  it('keeps the modules with the role that asked for them', () => {
    const user = TestBed.inject(User);
    const roles = [{ roleId: '1' }, { roleId: '2' }];
    user.parseJSONObject({ client_id: 'c1', extras: { users: [{ uId: 'ID1', roles }] } }, '10');
    user.setCurrentUserId('ID1');
    user.setCurrentRoleId('1');
    listen(controller.getModules({ userId: 'ID1', roleId: '1' }));
    const request = next();
    expect(JSON.parse(request.request.body as string)).toEqual({
      userId: 'ID1',
      roleId: '1',
      clientId: 'c1',
      type: '10',
    });

    user.setCurrentRoleId('2');
    answer(request, { data: { Leave: [{ id: 'a', text: 'A' }] }, extras: { employee_no: 42 } });
    expect(user.getModules()).toEqual([]);
    user.setCurrentRoleId('1');
    expect(user.getModules().map(({ moduleName }) => moduleName)).toEqual(['Leave']);
    expect(user.getCurrentRole()?.getExtras()?.getEmpNo()).toBe('42');
  });

  describe('reads the rest of an answer around', () => {
    const asked = { userId: 'ID1', roleId: '1' };
    const role = { roleId: '1', roleAbbr: 'HHOA' };
    const id = (odd: unknown) => ({ uId: 'ID1', tag: odd, type: odd, isLocked: odd, roles: [odd, role] });
    const user = () => TestBed.inject(User);
    const config = () => TestBed.inject(Config);
    const idsAndRoles = () =>
      user()
        .getUserIds()
        .map((known) => [known.getUId(), known.getRoles().length]);

    const cases: [
      name: string,
      ask: () => Observable<unknown>,
      data: (odd: unknown) => unknown,
      read: (answer: unknown) => unknown,
      expected: unknown,
    ][] = [
      [
        'the configuration',
        () => controller.getConfiguration({}),
        (odd) => ({
          config: [odd, { key: 'otpTimeout', val: odd }, { key: 'mpinLength', val: 6 }],
          securityQuestions: [odd, { q_id: odd, q_desc: odd }, { q_id: 1, q_desc: 'School' }],
          announcements: [odd, { gen: 'g', seq: 1, title: 'Holiday', text: odd }],
        }),
        () => [
          config().getMpinLen(),
          config().getSecurityQuestion('1')?.question,
          config()
            .getAnnouncements()
            .map(({ title, text }) => [title, typeof text]),
        ],
        [6, 'School', [['Holiday', 'string']]],
      ],
      [
        'notices',
        () => controller.getPavexConfiguration({}),
        (odd) => ({ pavex: { notices: [odd, { noticeTitle: 'Notice', noticeDesc: odd }] } }),
        () => config().getAnnouncements().at(-1)?.title,
        'Notice',
      ],
      [
        'a sign-in',
        () => controller.userLogin({ uId: '9', typeId: '10', key: 'k' }),
        (odd) => ({ access_token: 't', client_id: odd, extras: { users: [odd, id(odd)], profile: odd } }),
        idsAndRoles,
        [['ID1', 1]],
      ],
      [
        'linked IDs',
        () => controller.linkUserProfile({ mode: 'ADD' }),
        (odd) => ({ users: [odd, id(odd)], profile: { name: odd, mobileNo: '9' } }),
        () => [idsAndRoles(), user().getProfile()?.getMobileNo()],
        [[['ID1', 1]], '9'],
      ],
      [
        'modules',
        () => controller.getModules(asked),
        (odd) => ({ Odd: odd, '0': odd, Leave: [odd, { id: 1, text: 'Apply', type: odd, icon: odd }] }),
        () =>
          user()
            .getModules()
            .map(({ moduleName, menus }) => [moduleName, menus.length]),
        [
          ['Odd', 0],
          ['Leave', 1],
        ],
      ],
      [
        'inbox types',
        () => controller.getNotification({ id: INBOXNOTIFICATION.INBOXTYPE }),
        (odd) => [odd, { key: 'ALL', val: 'All' }],
        (types) => types,
        [{ key: 'ALL', val: 'All' }],
      ],
      [
        'the inbox, where each row keeps its place',
        () => controller.getNotification({ id: INBOXNOTIFICATION.INBOX }),
        (odd) => [odd, { request_id: 5, emp_name: odd, request_source_type: odd }],
        (items) => (items as { requestId: string }[]).map(({ requestId }) => requestId),
        ['N/A', '5'],
      ],
    ];

    it.each(cases)('%s', (_, ask, data, read, expected) => {
      user().parseJSONObject({ extras: { users: [id('')] } }, '10');
      user().setCurrentUserId('ID1');
      user().setCurrentRoleId('1');
      for (const odd of [null, true, [], [null], {}]) {
        const heard = listen(ask());
        answer(next(), { data: data(odd), extras: odd, msg: odd as string });
        expect(heard.at(-1), JSON.stringify(odd)).toBe('done');
        expect(read(heard[0]), JSON.stringify(odd)).toEqual(expected);
      }
    });
  });

  it.each(['ADD', 'UPDATE', 'DELETE'] as const)('keeps the known IDs when %s is answered without data', (mode) => {
    const user = TestBed.inject(User);
    user.parseJSONObject({ extras: { users: [{ uId: 'ID1' }], profile: { name: 'A. Roy' } } }, '10');
    for (const data of [undefined, null, {}, { users: null }, { profile: { name: 'A. Roy' } }]) {
      const heard = listen(controller.linkUserProfile({ mode }));
      answer(next(), { data });
      expect(heard).toEqual([true, 'done']);
      expect([user.getUserIds().length, user.getProfile()?.getName()]).toEqual([1, 'A. Roy']);
    }
  });

  it('shows no error of its own', () => {
    const heard = listen(controller.getNotification({ id: INBOXNOTIFICATION.INBOX }));
    answer(next(), { data: 'none' });
    expect(heard).toEqual([{ failed: 'Something Went Wrong' }]);
  });

  it('tells which inbox entries can be acted on', () => {
    const config = [
      { key: 'inboxActionType', val: 'LEAVEAPP,LOAN' },
      { key: 'inboxActionLeaveType', val: 'Earned,Casual' },
    ];
    TestBed.inject(Config).parseJSONObject({ config });
    const heard = listen(controller.getNotification({ id: INBOXNOTIFICATION.INBOX }));
    const request = next();
    expect(request.request.url).toContain('/app/ws/lov/r/p/inbox/');
    expect(JSON.parse(request.request.body as string).req).toEqual({});
    answer(request, {
      data: [
        { request_source_type: 'LOAN', request_id: 0, due_in_days: 0 },
        { request_source_type: 'LEAVEAPP', request_subject: 'EARNED leave' },
        { request_source_type: 'LEAVEAPP', request_subject: 'Study leave' },
        { request_source_type: 'LEAVEAPP', request_subject: null },
        { request_source_type: 'TOUR' },
      ],
    });
    const items = heard[0] as { isActionable: boolean }[];
    expect(items.map(({ isActionable }) => isActionable)).toEqual([true, true, false, false, false]);
    expect(items[0]).toMatchObject({ requestId: 'N/A', dueInDays: '0' });
  });
});
