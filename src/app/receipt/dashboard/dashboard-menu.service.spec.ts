/*
 * Checks that the dashboard's rows appear together, in their final order, although two menus
 * supply them. The menu for signed-in users answers at once, while the public one is held back by
 * a subject; until that one has come or failed, the list must stay empty.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2ConfigService } from '../core/state/p2-config.service';
import { PublicMenu } from '../core/session/public-menu.service';
import { PortalShell } from '../shell/portal-shell';
import { DashboardMenu } from './dashboard-menu.service';

const row = (s_menu_text: string) => ({ s_menu_text, s_menu_parent: 'Dashboard', s_data: '[{`icon`:`i`}]' });

it.each([
  ['comes', { status: 'S', data: [row('Payments')] }, ['Payments', 'My Profile']],
  ['is lost', undefined, ['My Profile']],
])('no tile stands where it would have to move once the public menu %s', async (_, answer, expected) => {
  sessionStorage.clear();
  // Has to be stored before DashboardMenu is created, which reads the role in its field
  // initializers.
  sessionStorage.setItem('o_data_8', 'PUBL');
  const publicMenu = new Subject<unknown>();
  TestBed.configureTestingModule({
    providers: [
      DashboardMenu,
      { provide: P2DialogsService, useValue: {} },
      { provide: PortalShell, useValue: { navItems: signal([]) } },
      {
        provide: P2ReqResControllerService,
        useValue: { getLoggedInMenu: () => of({ data: [row('My Profile')] }), getPublicMenu: () => publicMenu },
      },
    ],
  });
  const { allModules } = TestBed.inject(P2ConfigService);
  const names = () => allModules().map(({ s_menu_text }) => s_menu_text);
  TestBed.inject(DashboardMenu);
  const loading = TestBed.inject(PublicMenu).loadPublicMenu();
  // Lets the effects run that would join the rows too early.
  TestBed.tick();
  expect(names()).toEqual([]);

  // Completing without a value stands for a lost answer.
  if (answer) publicMenu.next(answer);
  publicMenu.complete();
  await loading;
  TestBed.tick();
  // Public rows come first, the added ones behind them.
  expect(names()).toEqual(expected);
});
