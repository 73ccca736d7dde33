import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { of } from 'rxjs';
import { ConfigService } from '../../../core/portals/config.service';
import { YELTReqResControllerService } from '../vendor-servers/yelt-reqres.controller.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../request/p2-reqres.controller.service';
import { P2AuthService } from './p2-auth.service';

it.each([
  ['receipt', '/pavex'],
  ['vendor', '/yelt-login'],
])('signing out of the %s portal is told to its own servers, and ends at %s', async (portal, home) => {
  const told: string[] = [];
  const servers = (name: string) => ({ authLogout: () => (told.push(name), of(true)) });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: P2DialogsService, useValue: { showToast: () => undefined } },
      { provide: P2ReqResControllerService, useValue: servers('receipt') },
      { provide: YELTReqResControllerService, useValue: servers('vendor') },
    ],
  });
  TestBed.inject(ConfigService).isYELT.set(portal === 'vendor');
  const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  await TestBed.inject(P2AuthService).logout();
  expect(told).toEqual([portal]);
  expect(navigate).toHaveBeenCalledWith(home);
});
