import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../request/p2-reqres.controller.service';
import { P2ConfigService } from '../state/p2-config.service';
import { PublicMenu } from './public-menu.service';

const PUBLIC_MENU = { u_modules: 'W10=', pvxPublicNavMenu: 'W10=' };

describe('the public menu', () => {
  const getPublicMenu = vi.fn();
  const infoalert = vi.fn();

  beforeEach(() => {
    sessionStorage.clear();
    vi.resetAllMocks();
    getPublicMenu.mockReturnValue(of({ status: 'P' }));
    TestBed.configureTestingModule({
      providers: [
        { provide: P2ReqResControllerService, useValue: { getPublicMenu } },
        { provide: P2DialogsService, useValue: { infoalert } },
      ],
    });
  });

  it.each<[string, Record<string, string>, boolean]>([
    ['nobody is signed in', {}, true],
    ['a role has no menu', { o_data_8: 'DPTU' }, true],
    ['a public user has just signed in', { o_data_8: 'PUBL', u_modules: 'W10=' }, true],
    ['a public user has seen the dashboard', { ...PUBLIC_MENU, o_data_8: 'PUBL', loginInFlag: 'true' }, false],
    ['an official is signed in', { ...PUBLIC_MENU, o_data_8: 'DPTU' }, false],
    ['an official lacks the public entries', { o_data_8: 'DPTU', u_modules: 'W10=' }, true],
  ])('when %s', async (_, session, isFetched) => {
    Object.assign(sessionStorage, session);
    await TestBed.inject(PublicMenu).loadPublicMenu();
    expect(getPublicMenu).toHaveBeenCalledTimes(Number(isFetched));
  });

  it('lists the dashboard first, and is there again after a reload', async () => {
    const row = (s_menu_text: string, s_menu_parent: string) => ({
      s_menu_text,
      s_menu_parent,
      s_data: '[{`icon`:`i`,`route`:`/r`}]',
    });
    getPublicMenu.mockReturnValue(of({ status: 'S', data: [row('Help', '0'), row('Pay', 'Dashboard')] }));
    await TestBed.inject(PublicMenu).loadPublicMenu();

    const { defaultMenuItems } = TestBed.inject(P2ConfigService);
    const names = () => defaultMenuItems().map(({ displayName }) => displayName);
    expect(names()).toEqual(['Pay', 'Help']);
    defaultMenuItems.set([]);
    TestBed.inject(PublicMenu).restore();
    expect(names()).toEqual(['Pay', 'Help']);
  });

  it('joins that of an official who has signed in meanwhile', async () => {
    const own = { o_data_8: 'DPTU', u_modules: 'W10=', allModule: '[]' };
    getPublicMenu.mockImplementation(() => {
      Object.assign(sessionStorage, own);
      return of({ status: 'S', data: [{ s_menu_text: 'Help', s_menu_parent: '0', s_data: '[{`icon`:`i`}]' }] });
    });
    await TestBed.inject(PublicMenu).loadPublicMenu();
    const { defaultMenuItems, allModules } = TestBed.inject(P2ConfigService);
    expect(defaultMenuItems().map(({ displayName }) => displayName)).toEqual(['Help']);
    expect(allModules()).toEqual([]);
    expect({ ...sessionStorage }).toMatchObject(own);
  });

  it('reports a refusal, but not a bad network', async () => {
    getPublicMenu.mockReturnValueOnce(throwError(() => 'Request timed out.'));
    await TestBed.inject(PublicMenu).loadPublicMenu();
    expect(infoalert).not.toHaveBeenCalled();

    getPublicMenu.mockReturnValueOnce(of({ status: 'F', errDesc: 'Closed' }));
    await TestBed.inject(PublicMenu).loadPublicMenu();
    expect(infoalert).toHaveBeenCalledWith('ERROR', '', 'Closed', 'Cancel', { flag: false });
  });
});
