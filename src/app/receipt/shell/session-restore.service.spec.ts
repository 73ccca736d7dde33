import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2ConfigService } from '../core/state/p2-config.service';
import { p2Session } from '../core/state/storage-keys';
import { SessionRestore } from './session-restore.service';

it.each([
  ['S', true],
  ['F', false],
])('after a reload a session is open or not once the server has answered "%s"', async (answer, isOpen) => {
  sessionStorage.clear();
  p2Session.set('o_data_6', 'client');
  p2Session.set('o_data_7', 'digest');
  p2Session.set('loginInFlag', 'true');
  p2Session.set('u_data', { roles: [null!, { roleAbbr: 'PUBL' }] });
  const check = new Subject<'S'>();
  TestBed.configureTestingModule({
    providers: [{ provide: P2ReqResControllerService, useValue: { verifyAuthDetailsFromSession: () => check } }],
  });
  const { isLoggedIn, isSessionChecked, roles } = TestBed.inject(P2ConfigService);
  const checked = TestBed.inject(SessionRestore).loadSessionData();
  expect(isSessionChecked()).toBe(false);

  if (isOpen) check.next('S');
  if (isOpen) check.complete();
  else check.error('F');
  await checked;
  expect([isSessionChecked(), isLoggedIn(), roles().length]).toEqual([true, isOpen, Number(isOpen)]);
  sessionStorage.clear();
});
