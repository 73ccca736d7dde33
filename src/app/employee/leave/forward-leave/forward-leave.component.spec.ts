/*
 * Drives the dialog through its rendered rows and buttons, with the server and the dialog
 * reference replaced by stubs. `open` builds the component from the given data, `press` and
 * `choose` act on it, and each waits until the fixture is stable. Lookups of authorities answer
 * through subjects that a test fires itself, so an answer can be made to arrive late.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable, Subject, of } from 'rxjs';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { ApplicationSession } from '../../application/application-session';
import { LeaveService } from '../leave.service';
import { ForwardLeaveComponent, ForwardLeaveData } from './forward-leave.component';

/**
 * The role is what comes back as `activityDone`, so the two rows differ in it.
 */
const AUTHORITIES = ['HHOA', 'HAAA'].map((role) => ({
  fwdAuthId: `id-${role}`,
  fwdAuthName: `name-${role}`,
  sancAuthRoleAbbr: role,
}));

describe('the choice of the next authority', () => {
  const close = vi.fn();
  const showToast = vi.fn();
  // One subject for each lookup, in the order of asking: `answers[0]` belongs to the first level
  // chosen.
  let answers: Subject<unknown>[];
  let fixture: ComponentFixture<ForwardLeaveComponent>;

  // The two mocks are shared by the tests, so their recorded calls are cleared before the
  // component is built.
  async function open(data: Partial<ForwardLeaveData>) {
    vi.clearAllMocks();
    answers = [];
    const session = {
      actor: { roleAbbr: 'HHOA' },
      // Passing the source through unchanged lets the component's own `switchMap` subscribe to the
      // subject directly.
      load: (source: Observable<unknown>) => source,
      request: (record: unknown) => record,
    } as unknown as ApplicationSession;
    const lookup = () => {
      answers.push(new Subject());
      return answers.at(-1)!;
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: MAT_DIALOG_DATA, useValue: { session, ...data } },
        { provide: MatDialogRef, useValue: { close } },
        { provide: DialogsService, useValue: { showToast } },
        {
          provide: LeaveService,
          useValue: {
            getLeaveKavoDeptLvl: () => of([{ optionName: 'Field', optionValue: '81' }]),
            getLeaveForwardingAuthorities: lookup,
          },
        },
      ],
    });
    fixture = TestBed.createComponent(ForwardLeaveComponent);
    await fixture.whenStable();
  }

  const element = () => fixture.nativeElement as HTMLElement;
  const names = () => [...element().querySelectorAll('tbody tr')].map((row) => row.textContent.trim());

  // Clicks the first button or table row that contains the text; without a match the test fails
  // here.
  async function press(text: string) {
    [...element().querySelectorAll<HTMLElement>('button, tbody tr')].find((e) => e.textContent.includes(text))!.click();
    await fixture.whenStable();
  }

  // Calls the protected handlers by name, in place of picking an option in a select.
  async function choose(what: 'onKavoDeptChange' | 'onDeptLvlChange', id: string) {
    (fixture.componentInstance as unknown as Record<typeof what, (id: string) => void>)[what](id);
    await fixture.whenStable();
  }

  it('asks for a row, and gives back the authority with its role', async () => {
    await open({ fwdAuthList: AUTHORITIES as ForwardLeaveData['fwdAuthList'] });
    await press('SUBMIT_BTN');
    expect([showToast.mock.calls, close.mock.calls]).toEqual([[['SELECT_FORWARDING_AUTHORITY']], []]);

    // The second click replaces the first, so the role HAAA is given back and not HHOA.
    await press('name-HHOA');
    await press('name-HAAA');
    await press('SUBMIT_BTN');
    expect(close).toHaveBeenCalledWith({ fwdAuthId: 'id-HAAA', activityDone: 'HAAA' });
  });

  it('forgets the choice with its department, and takes no late answer for it', async () => {
    await open({ kavoDepts: [{ optionName: 'Finance', optionValue: '71' }] });
    await choose('onKavoDeptChange', '71');
    await choose('onDeptLvlChange', '81');
    expect(element().textContent).not.toContain('NOT_FOUND');
    answers[0]!.next(AUTHORITIES);
    await fixture.whenStable();
    expect(names()).toHaveLength(2);
    await press('name-HHOA');

    // Level 82 sends the second lookup, which is still open when the department changes. That
    // change passes on an empty level, so the answer fired next finds no subscriber and the table
    // stays empty.
    await choose('onDeptLvlChange', '82');
    await choose('onKavoDeptChange', '72');
    answers[1]!.next(AUTHORITIES);
    await fixture.whenStable();
    expect(names()).toEqual([]);
    await press('SUBMIT_BTN');
    expect(close).not.toHaveBeenCalled();
  });

  // The inner arrays are argument lists: the test runs once with an empty list and once with null,
  // and both must end in the same message.
  it.each([[[]], [null]])('says that nobody was found after the answer %o', async (answer) => {
    await open({ kavoDepts: [] });
    await choose('onDeptLvlChange', '82');
    answers[0]!.next(answer);
    await fixture.whenStable();
    expect(element().textContent).toContain('FORWARDING_AUTHORITIES_NOT_FOUND');
    expect(showToast).toHaveBeenCalledWith('DIALOG.FORWARDING_AUTHORITIES_NOT_FOUND_ERROR_MSG');
  });
});
