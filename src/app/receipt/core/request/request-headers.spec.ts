import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import settings from '../../../../../public/settings.json';
import { NetworkService } from '../../../core/employee-requests/network.service';
import { ENVIRONMENT, environmentFrom } from '../../../core/environment/environment';
import { portalInterceptor } from '../../../core/request/portal-interceptor';
import { sha512Hex } from '../../../core/security/csecurity.service';
import type { Settings } from '../../../core/settings/settings';
import { NativeBridge, NativeRequest } from '../../../native/contract';
import { NATIVE_BRIDGE } from '../../../native/native.service';
import { YELTNetworkService } from '../vendor-servers/yelt-network.service';
import { p2Local, p2Session } from '../state/storage-keys';
import { P2NetworkService } from './p2-network.service';
import { PortalSender } from './portal-sender';

const SITE = 'https://pay.example';
const REPORTS = 'https://reports.example';
const params = { id: '10', src: 'pvx', reqId: '1', reqInitTime: '2' };
const noCache = {
  'Cache-Control': 'no-cache, no-store, must-revalidate, post-check=0, pre-check=0',
  Pragma: 'no-cache',
  Expires: '0',
};
const code = { 'Api-L2-Id': '', 'Api-L2-Token': '', 'Api-HS-Id': '', 'Api-HS-Token': 'T1null' };
const user = { 'Api-Client-Id': 'client', 'Api-Access-Token': 'digest', 'Api-URole': 'PUBL' };
const body = { req: { name: 'অ' }, src: {} };
const integrity = { 'Api-Integrity-Token': sha512Hex('{"req":{"name":"অ"},"src":{}}') };
const json = { 'Content-Type': 'application/json' };
const web = { ...noCache, ...json, Lang: 'en', 'Api-Ref-Id': 'pvx', 'Api-NR-Token': sha512Hex('tab'), ...integrity };
const without = (left: string) => Object.fromEntries(Object.entries(web).filter(([name]) => name !== left));
const device = {
  ...noCache,
  ...json,
  ...code,
  ...integrity,
  Accept: 'application/json, */*',
  'Api-Ref-Id': 'mpvx',
  Origin: SITE,
  Referer: `${SITE}/`,
};
const employee = {
  ...{ ...noCache, ...json, 'App-Version': 'android|1.3.6', 'App-Client-id': '', 'App-UID': '', 'App-RID': '' },
  ...{ 'App-UType': '', 'App-Access-Token': '' },
};

describe('the headers of a request', () => {
  let onDevice: Record<string, string> | undefined;

  function start(isDevice: boolean): void {
    const bridge: NativeBridge = {
      device: { platform: 'Android', version: '14', uuid: 'u', serial: 's', manufacturer: 'm', model: 'o' },
      exec: (_, action, [first]) => {
        if (action === 'send') onDevice = (first as NativeRequest).headers;
      },
    };
    TestBed.configureTestingModule({
      providers: [
        {
          provide: ENVIRONMENT,
          useValue: environmentFrom({ ...settings, isMobileApp: false, reportSite: REPORTS } as Settings, SITE),
        },
        { provide: NATIVE_BRIDGE, useValue: isDevice ? bridge : undefined },
        provideHttpClient(withInterceptors([portalInterceptor])),
        provideHttpClientTesting(),
        provideTranslateService(),
      ],
    });
  }

  function headersOnWeb(): Record<string, string> {
    const [{ request }] = TestBed.inject(HttpTestingController).match(() => true);
    return Object.fromEntries(request.headers.keys().map((name) => [name, request.headers.getAll(name)!.join()]));
  }

  beforeEach(() => {
    onDevice = undefined;
    sessionStorage.clear();
    p2Local.set('unique-tab-id', 'tab');
    p2Session.set('o_data_4', 'T1');
  });
  afterEach(() => {
    sessionStorage.clear();
    localStorage.clear();
  });

  const portals: Record<'receipt' | 'vendor', Type<PortalSender>> = {
    receipt: P2NetworkService,
    vendor: YELTNetworkService,
  };

  it.each(['receipt', 'vendor'] as const)('are those of the %s portal, in a browser and on a phone', (portal) => {
    const send = () => TestBed.inject(portals[portal]).sendRequest('FETCH_STATES', body, params).subscribe();
    start(false);
    send();
    expect(headersOnWeb()).toEqual(web);
    for (const [key, value] of [
      ['o_data_6', 'client'],
      ['o_data_7', 'digest'],
      ['o_data_8', 'PUBL'],
    ] as const) {
      p2Session.set(key, value);
    }
    send();
    expect(headersOnWeb()).toEqual({ ...web, ...code, ...user });

    TestBed.resetTestingModule();
    start(true);
    send();
    expect(onDevice).toEqual({ ...device, ...user });
    p2Session.remove('o_data_6');
    send();
    expect(onDevice).toEqual(device);
  });

  it('are those of the employee portal, in a browser and on a phone', () => {
    const send = () => TestBed.inject(NetworkService).sendRequest('GET_TRAVEL_TYPE', body, params).subscribe();
    start(false);
    send();
    expect(headersOnWeb()).toEqual({ ...employee, Lang: 'en' });
    TestBed.resetTestingModule();
    start(true);
    send();
    expect(onDevice).toEqual({ ...employee, 'App-Version': 'iOS|1.3.6', Accept: 'application/json' });
  });

  it("tell the department's report server of the session, and a foreign one nothing", () => {
    start(false);
    Object.entries({ o_data_6: 'client', o_data_7: 'digest', o_data_8: 'PUBL' }).forEach((key) =>
      sessionStorage.setItem(...key),
    );
    const fetchFrom = (id: string) =>
      TestBed.inject(P2NetworkService)
        .sendRequest('DOWNLOAD_FILE_TYPE1', body, { ...params, id })
        .subscribe();
    fetchFrom(`${REPORTS}/x`);
    expect(headersOnWeb()).toEqual({ ...web, ...code, ...user });
    fetchFrom('https://files.example/x');
    expect(headersOnWeb()).toEqual(without('Api-NR-Token'));
  });

  it('leave the content type of a form to the browser', () => {
    start(false);
    TestBed.inject(P2NetworkService).sendRequest('YELT_UPLOAD_FILE', new FormData(), params).subscribe();
    expect(headersOnWeb()).toEqual({ ...without('Content-Type'), 'Api-Integrity-Token': sha512Hex('{}') });
  });
});
