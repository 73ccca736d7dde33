/*
 * Checks which method and address the receipt and vendor portals send for an operation key. A stub
 * takes the place of HttpExchange, records the exchange it is given and answers with an empty
 * object. Both senders work on the public settings with a made-up site as origin, which is cut off
 * before the comparison. One table belongs to each portal, and a last one lists ids and bodies
 * that must end in a TransportFailure before an exchange is recorded.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import settings from '../../../../../public/settings.json';
import { ENVIRONMENT, environmentFrom } from '../../../core/environment/environment';
import { Exchange, HttpExchange, TransportFailure } from '../../../core/request/exchange';
import type { Settings } from '../../../core/settings/settings';
import { YELTNetworkService } from '../vendor-servers/yelt-network.service';
import { P2ServiceType } from './endpoints';
import { P2NetworkService } from './p2-network.service';
import { PortalSender, SendingOptions } from './portal-sender';

const SITE = 'https://pay.example';

describe('addresses of', () => {
  // The exchange last handed to the stub. Undefined means that the sender stopped before it got
  // that far.
  let sent: Exchange | undefined;

  beforeEach(() => {
    sent = undefined;
    // Stands for both `send` and `sendForJson`, so the address is seen whichever of the two a row
    // leads to.
    const send = (exchange: Exchange) => {
      sent = exchange;
      return of({});
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ENVIRONMENT, useValue: environmentFrom(settings as Settings, SITE) },
        provideTranslateService(),
        { provide: HttpExchange, useValue: { send, sendForJson: send } },
      ],
    });
  });

  // Sends one request and returns its failure if there was one, else method and address as one
  // text. Where there is neither, as for LOG_DATA, whose row is null, it returns undefined. The
  // result is read right after subscribing, so this relies on the sender working synchronously.
  function addressed(
    sender: PortalSender,
    key: P2ServiceType,
    id = '10',
    body: unknown = {},
    options?: SendingOptions,
  ): unknown {
    let failure: unknown;
    const params = { id, src: 'mpvx', reqId: '7_CR_0.19.0_5', reqInitTime: '99' };
    sender.sendRequest(key, body, params, options).subscribe({ error: (error) => (failure = error) });
    return failure ?? (sent && `${sent.method} ${sent.url.replace(SITE, '')}`);
  }

  // Has to agree with `params` in `addressed`: source, request id and time, in that order.
  const TAIL = '/mpvx/7_CR_0.19.0_5/99';
  // Just `asset_id` is expected in the address. Its "&" must arrive as %26, or "b" would become a
  // parameter of its own.
  const asset = { query: { asset_id: 'a&b', other: 'x' } };
  // After key and expected address come id, body and options, in the order of the last parameters
  // of `addressed`, as the tests spread them into it.
  type Case = [P2ServiceType, string | undefined, string?, unknown?, SendingOptions?];

  it.each<Case>([
    ['GET_PAVEX_CONFIGURATION', `POST /PAVEX/v2/svc/api/json/pvx.config${TAIL}`],
    ['GENERATE_CAPTCHA', `GET /PAVEX/v2/svc/api/captcha/gen/g${TAIL}`],
    ['AUTH_LOGOUT', `POST /PAVEX/v2/svc/oauth2/api/auth/logout/pvx${TAIL}`],
    ['GET_GENERIC_SERVICE', `POST /PAVEX/v2/svc/api/json/a%3Fb%23c${TAIL}`, 'api/json/a?b#c'],
    ['FETCH_GET_LOV', `POST /PAVEX/v2/svc/api/json/pvx.state${TAIL}`, 'pvx.state'],
    ['FETCH_MASTER_FIELDS', `GET /PAVEX/v2/svc/api/ui/g/a%2F..%2Fb${TAIL}`, '10', { req: 'a/../b' }],
    ['DOWNLOAD_FILE_URL', `GET /PAVEX/v2/svc/api/file/1${TAIL}`, '10', { url: 'api/file/1' }],
    ['DOWNLOAD_FILE_URL', `GET /PAVEX/v2/svc/api/file${TAIL}?q=a%2Cb`, '10', { url: 'api/file', req: { q: 'a,b' } }],
    [
      'LOAD_ASSET',
      'GET /PAVEX/v2/svc/api/json/g/pvx.get.avatar/mpvx/0.19.0/1000000000000?asset_id=a%26b',
      '10',
      null,
      asset,
    ],
    ['YELT_SET_PW', 'POST /YELT/YELT/reset/pwd.do'],
    ['YELT_POLLING_SERVICE', 'POST /PAVEX/ws/rest/pollStampStatus.do'],
    ['DOWNLOAD_FILE_TYPE1', 'POST https://files.example/x?y=1', 'https://files.example/x?y=1'],
    ['LOG_DATA', undefined],
  ])('the receipt portal: %s', (key, expected, ...call) => {
    expect(addressed(TestBed.inject(P2NetworkService), key, ...call)).toBe(expected);
  });

  // A key may lead elsewhere than in the receipt portal: AUTH_LOGOUT moves to /yelt-oauth2, and
  // GET_PAVEX_CONFIGURATION asks for yelt.config instead of pvx.config.
  it.each<Case>([
    ['GET_PAVEX_CONFIGURATION', `POST /yelt-gws/api/json/yelt.config${TAIL}`],
    [
      'LOAD_ASSET',
      'GET /yelt-gws/api/json/g/yelt.get.avatar/mpvx/0.19.0/1000000000000?asset_id=a%26b',
      '',
      null,
      asset,
    ],
    ['YELT_VALIDATE_MOB', `POST /yelt-gws/api/json/rt/p/gtw.yelt.updated.mob.validation${TAIL}`],
    ['GENERIC_OTP_VALIDATE', `POST /yelt-gws/api/json/yelt.otp.validate${TAIL}`],
    ['GET_CAROUSEL_ITEMS', `POST /api/json/pvx.carousel${TAIL}`],
    ['GET_PUBLIC_MENU', `POST /api/json/pvx.public.menu${TAIL}`],
    ['CHECK_SESSION_AUTH_DETAILS', `POST /api/json/pvx.auth.check${TAIL}`],
    ['INJECT_VALUES_INTO_SESSION', `POST /yelt-oauth2/api/auth/info/in/12345${TAIL}`],
    ['AUTH_LOGOUT', `POST /yelt-oauth2/api/auth/logout/pvx${TAIL}`],
    ['YELT_OTP_BASED_AUTH', `POST /yelt-oauth2/api/auth/token/admin${TAIL}`],
    ['YELT_PW_BASED_AUTH', `POST /yelt-oauth2/api/auth/token/yelt${TAIL}`],
    ['YELT_GET_AUTH_DATA', `POST /yelt-gws/oauth2/api/auth/user/yelt${TAIL}`],
    ['SAVE_RECOVERY_HEAD', 'POST /PAVEX/ws/rest/saveRecoveryHead.do'],
  ])('the vendor portal: %s', (key, expected, ...call) => {
    expect(addressed(TestBed.inject(YELTNetworkService), key, ...call)).toBe(expected);
  });

  it.each<[P2ServiceType, string, unknown?]>([
    ['GET_GENERIC_SERVICE', 'api/json/../../x'],
    ['FETCH_MASTER_FIELDS', '10', { req: '..' }],
    ['DOWNLOAD_FILE_TYPE1', 'javascript:alert(1)'],
  ])('%s: sends nothing to %s', (key, id, body) => {
    expect(addressed(TestBed.inject(P2NetworkService), key, id, body)).toBeInstanceOf(TransportFailure);
    // `addressed` prefers the failure to the exchange, so this has to be checked separately.
    expect(sent).toBeUndefined();
  });
});
