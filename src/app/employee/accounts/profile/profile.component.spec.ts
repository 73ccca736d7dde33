import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { AppSettings } from '../../../core/employee-configuration/app-settings';
import { User } from '../../../core/employee-session/user';
import { Raw } from '../../../core/request/answer';
import { BackKey } from '../../shell/back-key.service';
import { LinkDialogs } from '../link-dialogs/link-dialogs.service';
import { ProfileComponent } from './profile.component';

const roles = (roleId: string) => [{ roleId, roleDesc: roleId }];

describe('the list of user IDs', () => {
  let fixture: ComponentFixture<ProfileComponent>;
  const cards = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('app-user-id-card')];
  const text = (card: Element, part: string) => card.querySelector(part)!.textContent;
  const labels = () => cards().map((card) => `${text(card, 'strong')}: ${text(card, '.kind')}`);

  async function show(users: Raw[]): Promise<ProfileComponent> {
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        provideTranslateService(),
        { provide: AppSettings, useValue: { isDismissed: () => true } },
        { provide: BackKey, useValue: {} },
        { provide: LinkDialogs, useValue: {} },
        { provide: ReqResControllerService, useValue: {} },
      ],
    });
    TestBed.inject(User).parseJSONObject({ extras: { users } }, '10');
    fixture = TestBed.createComponent(ProfileComponent);
    await fixture.whenStable();
    return fixture.componentInstance;
  }

  it('labels an ID by its first role, and one without roles by its type', async () => {
    await show([
      { uId: 'A', type: '110', roles: roles('ULVO') },
      { uId: 'B', type: '100', roles: roles('21') },
      { uId: 'C', type: '100' },
      { uId: 'D', type: '110' },
    ]);
    expect(labels()).toEqual([
      'A: ULVO_RADIO USER_ID',
      'B: NON_ULVO_RADIO USER_ID',
      'C: ULVO_RADIO USER_ID',
      'D: NON_ULVO_RADIO USER_ID',
    ]);
  });

  it('keeps an ID in sight whose office is renamed under the filter', async () => {
    const users = [
      { uId: 'A', tag: 'Treasury' },
      { uId: 'B', tag: 'treasury' },
      { uId: 'C', tag: 'Pensions' },
    ];
    const list = await show(users);
    list['setOfficeFilter']('Treasury');
    TestBed.inject(User).parseUserProfile({ users: users.map((user) => ({ ...user, tag: 'Pensions' })) });
    await fixture.whenStable();
    expect(labels()).toEqual(['A: NON_ULVO_RADIO USER_ID', 'B: NON_ULVO_RADIO USER_ID']);

    list['setOfficeFilter']('All');
    await fixture.whenStable();
    expect(cards()).toHaveLength(3);
  });
});
