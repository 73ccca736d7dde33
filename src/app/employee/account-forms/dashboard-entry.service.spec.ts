import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { Raw } from '../../core/request/answer';
import { User } from '../../core/employee-session/user';
import { RoleEntry } from '../roles/role-entry.service';
import { AccountActions } from './account-actions.service';
import { DashboardEntry } from './dashboard-entry.service';

const role = (roleId: string) => ({ roleId, roleAbbr: roleId, roleDesc: roleId });
const id = (uId: string, ...roles: string[]) => ({ uId, roles: roles.map(role) });
const profile = { name: 'Anita' };

describe('the way on from an employee sign-in', () => {
  const routes = { push: vi.fn(), reset: vi.fn() };
  const enterRole = vi.fn(() => of(true as const));

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        AccountActions,
        DashboardEntry,
        { provide: CustomRouteService, useValue: routes },
        { provide: ReqResControllerService, useValue: {} },
        { provide: RoleEntry, useValue: { enterRole } },
      ],
    });
  });

  function signIn(extras: Raw): void {
    TestBed.inject(User).parseJSONObject({ extras }, '10');
    TestBed.inject(DashboardEntry).redirectAfterSignIn('9000000001');
  }

  it('enters the only role of the only ID', () => {
    signIn({ profile, users: [id('A', '1')] });
    expect(enterRole).toHaveBeenCalledExactlyOnceWith('A', '1');
    expect(routes.reset).toHaveBeenCalledExactlyOnceWith('/dashboard', '/landing');
  });

  it.each<[string, Raw, string]>([
    ['without an ID', { profile, users: [] }, '/profile'],
    ['with an ID without a role', { profile, users: [id('A')] }, '/profile'],
    ['with a locked ID', { profile, users: [{ ...id('A', '1'), isLocked: 'Y' }] }, '/profile'],
    ['with two roles', { profile, users: [id('A', '1', '2')] }, '/profile'],
    ['with two IDs', { profile, users: [id('A', '1'), id('B')] }, '/profile'],
    ['without a name', { profile: {}, users: [id('A', '1')] }, '/ulvo'],
    ['without a profile', { users: [id('A', '1')] }, '/ulvo'],
  ])('%s leads elsewhere', (_, extras, path) => {
    signIn(extras);
    expect(routes.push).toHaveBeenCalledExactlyOnceWith(path, true);
    expect(enterRole).not.toHaveBeenCalled();
  });

  it('hands the number on to the profile form', () => {
    signIn({});
    expect(TestBed.inject(SharedDataService).current.data).toEqual({ mobileNo: '9000000001' });
  });
});
