import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { Config } from '../employee-configuration/config';
import { SourceDevice } from '../employee-configuration/source-device';
import { TEST_ORIGIN, provideTestEnvironment } from '../environment/testing/test-environment';
import { TransportFailure } from '../request/exchange';
import { User } from '../employee-session/user';
import { ServiceType } from './endpoints';
import { NetworkService } from './network.service';

const TAIL = { id: '10', src: 'android', reqId: 'serial/7', reqInitTime: '1700000000000' };
const OWN_PDF = `${TEST_ORIGIN}/reports/one.pdf?q={"id":1}`;
const FOREIGN_PDF = 'https://elsewhere.test/one.pdf';

const NO_CACHE = {
  'Cache-Control': 'no-cache, no-store, must-revalidate, post-check=0, pre-check=0',
  Pragma: 'no-cache',
  Expires: '0',
};
const AUTHENTICATION = {
  'App-Client-id': 'client-1',
  'App-UID': 'ID1',
  'App-RID': 'HHOA',
  'App-UType': '10',
  'App-Access-Token': 'digest-1',
};
const SIGNED_OUT = Object.fromEntries(Object.keys(AUTHENTICATION).map((name) => [name, '']));
const WEB = { 'App-Version': 'android|1.3.6', ...NO_CACHE, Lang: 'en' };
const WEB_JSON = { ...WEB, 'Content-Type': 'application/json' };
const PHONE = { 'App-Version': 'android|2.0.1', ...NO_CACHE };
const PHONE_POST = { ...PHONE, Accept: 'application/json', 'Content-Type': 'application/json' };

function signIn(): void {
  const user = TestBed.inject(User);
  const users = [{ uId: 'ID1', roles: [{ roleId: '7', roleAbbr: 'HHOA' }] }];
  user.parseJSONObject({ access_token: 'digest-1', client_id: 'client-1', extras: { users } }, '10');
  user.setCurrentUserId('ID1');
  user.setCurrentRoleId('7');
}

describe('an employee request', () => {
  beforeEach(() => vi.spyOn(console, 'error').mockImplementation(() => undefined));
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  describe('from a web view', () => {
    let server: HttpTestingController;

    beforeEach(() => {
      TestBed.configureTestingModule({
        providers: [provideHttpClient(), provideHttpClientTesting(), provideTestEnvironment()],
      });
      server = TestBed.inject(HttpTestingController);
    });

    function send(endpoint: ServiceType, body: unknown = {}) {
      const outcome = vi.fn();
      TestBed.inject(NetworkService).sendRequest(endpoint, body, TAIL).subscribe({ next: outcome, error: outcome });
      const sent = server.expectOne(() => true);
      const headers = Object.fromEntries(
        sent.request.headers.keys().map((name) => [name, sent.request.headers.get(name)]),
      );
      return { sent, headers, outcome };
    }

    it.each<[ServiceType, body: unknown, address: string, headers: object]>([
      ['GENERATE_OTP', {}, 'POST /mobile/app/act/ws/otp/gen/10/android/serial%2F7/1700000000000', WEB_JSON],
      [
        'GET_LOV',
        {},
        'POST /mobile/app/ws/lov/r/p/10/android/serial%2F7/1700000000000',
        { ...WEB_JSON, ...AUTHENTICATION },
      ],
      [
        'SAVE_TOUR',
        {},
        'POST /mobile/app/ws/gateway/r/p/saveTourApplication/android/serial%2F7/1700000000000',
        { ...WEB_JSON, ...AUTHENTICATION },
      ],
      ['GET_PAVEX_CONFIGURATION', {}, 'POST /pavexappsvc/svc/rest/config/fetchConfig.html', WEB_JSON],
      [
        'UPLOAD_FILE',
        new FormData(),
        'POST /mobile/app/doc/ws/file/upld/10/android/serial%2F7/1700000000000',
        { ...WEB, ...AUTHENTICATION },
      ],
      [
        'GENERATE_REPORT',
        { url: OWN_PDF },
        `GET ${OWN_PDF.slice(TEST_ORIGIN.length)}`,
        { ...WEB_JSON, ...AUTHENTICATION },
      ],
      ['GENERATE_REPORT', { url: FOREIGN_PDF }, `GET ${FOREIGN_PDF}`, WEB_JSON],
    ])('%s has the address and the headers of its kind', (endpoint, body, address, expected) => {
      signIn();
      const { sent, headers } = send(endpoint, body);
      const { method, url } = sent.request;
      expect(`${method} ${url.replace(TEST_ORIGIN, '')}`).toBe(address);
      expect(headers).toEqual(expected);
    });

    it('sends no id to another address', () => {
      const heard = vi.fn();
      TestBed.inject(NetworkService)
        .sendRequest('GET_LOV', {}, { ...TAIL, id: '..' })
        .subscribe({ error: heard });
      expect(heard).toHaveBeenCalled();
      server.expectNone(() => true);
    });

    it('follows the language and names nobody once signed out', () => {
      signIn();
      TestBed.inject(User).clearInstance();
      TestBed.inject(Config).setLang('ben');
      expect(send('PERFORM_LOGOUT').headers).toEqual({ ...WEB_JSON, ...SIGNED_OUT, Lang: 'bn' });
    });

    it.each<[ServiceType, number]>([
      ['GET_LOV', 30000],
      ['APPLY_LEAVE', 120000],
    ])('%s times out after %s ms once 30 s are configured', (endpoint, time) => {
      vi.useFakeTimers();
      TestBed.inject(Config).parseJSONObject({ config: [{ key: 'requestTimeout', val: '30' }] });
      const { sent, outcome } = send(endpoint);
      vi.advanceTimersByTime(time - 1);
      expect(outcome).not.toHaveBeenCalled();
      vi.advanceTimersByTime(1);
      expect(outcome).toHaveBeenCalledExactlyOnceWith(new TransportFailure('timeout'));
      expect(sent.cancelled).toBe(true);
    });

    it('yields the whole reply of a document, file name included', () => {
      const { sent, outcome } = send('DOWNLOAD_FILE');
      sent.flush(new Uint8Array([37, 80]).buffer, { headers: { 'Content-Disposition': 'attachment; filename=a.pdf' } });
      const reply = outcome.mock.lastCall![0];
      expect([reply.status, [...reply.bytes], reply.headers.get('content-disposition')]).toEqual([
        200,
        [37, 80],
        'attachment; filename=a.pdf',
      ]);
    });
  });

  describe('from a phone', () => {
    let phone: FakeBridge;

    beforeEach(() => {
      phone = new FakeBridge('Android', {
        'Http.send': () => ({ status: 200, headers: {}, body: btoa('{"resp":{}}') }),
      });
      TestBed.configureTestingModule({ providers: [provideHttpClient(), provideTestEnvironment(), phone.provider] });
      TestBed.inject(SourceDevice).parseJSONObject(phone.device);
      TestBed.inject(SourceDevice).takeDeviceInfo('{"appVersion": "2.0.1", "mac": "m", "ip": "i"}');
    });

    function send(endpoint: ServiceType, body: unknown = {}, hideKeyboard?: boolean) {
      phone.calls.length = 0;
      const outcome = vi.fn();
      const request = TestBed.inject(NetworkService).sendRequest(endpoint, body, TAIL, hideKeyboard);
      request.subscribe({ next: outcome, error: outcome });
      return outcome;
    }

    it.each<[ServiceType, body: unknown, headers: object, timeout: number | undefined]>([
      ['PERFORM_LOGIN', {}, PHONE_POST, 60000],
      ['GET_LOV', {}, { ...PHONE_POST, ...AUTHENTICATION }, 60000],
      ['FETCH_FOWRADING_LIST', {}, { ...PHONE_POST, ...AUTHENTICATION }, 60000],
      ['DOWNLOAD_FILE', {}, { ...PHONE_POST, ...AUTHENTICATION }, 120000],
      ['REPORT_FIELDS', undefined, { ...PHONE, Accept: 'application/json, application/pdf', ...AUTHENTICATION }, 60000],
      ['GENERATE_REPORT', { url: OWN_PDF }, { Accept: 'application/pdf', ...AUTHENTICATION }, undefined],
    ])('%s brings its headers along', (endpoint, body, headers, timeout) => {
      signIn();
      send(endpoint, body);
      expect(phone.calls.map(([operation]) => operation)).toEqual(['Keyboard.hide', 'Http.send']);
      expect(phone.argumentsOf('Http.send')).toEqual([[expect.objectContaining({ headers, timeout })]]);
    });

    it('leaves it to a form to name its type', async () => {
      const form = new FormData();
      form.append('req', '{}');
      send('UPLOAD_FILE', form);
      await vi.waitFor(() => expect(phone.argumentsOf('Http.send')).toHaveLength(1));
      const [{ headers, body }] = phone.argumentsOf('Http.send')[0]!;
      expect([headers['Content-Type'], body]).toEqual([undefined, [{ name: 'req', text: '{}' }]]);
    });

    it('reads names of headers in any case, and their values in any script', async () => {
      const headers = { 'Content-Disposition': 'attachment; filename="লাইসেন্স.pdf"' };
      phone.answers['Http.send'] = () => ({ status: 200, headers, body: btoa('%PDF') });
      const outcome = send('DOWNLOAD_FILE');
      await vi.waitFor(() => expect(outcome).toHaveBeenCalled());
      expect(outcome.mock.lastCall![0].headers.get('content-disposition')).toContain('লাইসেন্স.pdf');
    });

    it('leaves the keyboard open for a lookup', () => {
      send('GET_LOV', {}, false);
      expect(phone.argumentsOf('Keyboard.hide')).toEqual([]);
    });

    it.each([
      ['a time-out', { status: 0, timedOut: true }, new TransportFailure('timeout')],
      ['an error status', { status: 503, body: btoa('a') }, new TransportFailure('status', 503, new Uint8Array([97]))],
      ['an answered error', 404, new TransportFailure('status', 404, new Uint8Array([97]))],
    ])('fails with %s as in a web view', async (_, failure, expected) => {
      phone.answers['Http.send'] = () => {
        if (typeof failure === 'number') return { status: failure, headers: {}, body: btoa('a') };
        throw failure;
      };
      const outcome = send('DOWNLOAD_FILE');
      await vi.waitFor(() => expect(outcome).toHaveBeenCalledExactlyOnceWith(expected));
    });
  });
});
