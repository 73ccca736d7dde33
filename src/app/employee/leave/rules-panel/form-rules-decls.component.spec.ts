/*
 * Runs the panel of leave rules and declarations against a real LeaveState, with plain objects in
 * place of the session and the lookups. open() fills the state before it creates the component;
 * the tests then click boxes or change signals, wait for the fixture to settle, and read validity
 * and alerts back.
 */
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ApplicationSession } from '../../application/application-session';
import { LeaveLookups } from '../leave-lookups.service';
import { LeaveState } from '../leave-state';
import { FormRulesDeclsComponent } from './form-rules-decls.component';

const RULES = ['51', '52'].map((id) => ({ id, desc: `Rule ${id}`, value: false }));
const DECLARATIONS = [
  { id: '41', desc: 'I return', value: false, satisfiedVal: false, required: true },
  { id: '42', desc: 'I can be called', value: false, satisfiedVal: false, required: false },
];
/**
 * For role 21 just the first note counts as written by others: the second carries its own role,
 * and the third names no creator.
 */
const NOTES = [
  { noteId: '1', notes: 'By the section', noteCreater: 'Section', noteCreatorId: '55' },
  { noteId: '2', notes: 'By this role', noteCreatorId: '21' },
  { noteId: '3', notes: 'By nobody', noteCreatorId: '' },
];

describe('the rules and declarations of a leave', () => {
  let fixture: ComponentFixture<FormRulesDeclsComponent>;
  let state: LeaveState;
  // The name of the one lookup that counts as both open and failed; retry clears it, as if the
  // list had then arrived.
  const unknown = signal('');
  const isUnknown = (lookup: string) => lookup === unknown();
  const lookups = { isOpen: isUnknown, hasFailed: isUnknown, retry: () => unknown.set('') };
  const element = () => fixture.nativeElement as HTMLElement;
  const alerts = () => [...element().querySelectorAll('[role=alert]')].map((alert) => alert.textContent);
  const panel = () => fixture.componentInstance;

  async function open(mode: string, isApplicant: boolean) {
    const session = { isApplicant, actor: { roleId: isApplicant ? '0' : '21', roleAbbr: 'HHOA' } };
    TestBed.configureTestingModule({
      providers: [
        LeaveState,
        provideTranslateService(),
        { provide: ApplicationSession, useValue: session },
        { provide: LeaveLookups, useValue: lookups },
      ],
    });
    state = TestBed.inject(LeaveState);
    state.mode.set(mode);
    state.leaveRules.set(RULES);
    state.leaveDeclarations.set(DECLARATIONS);
    state.leaveNotes.set(NOTES);
    fixture = TestBed.createComponent(FormRulesDeclsComponent);
    await fixture.whenStable();
  }

  // The click goes to the native input inside the box whose label contains the text.
  async function tick(text: string) {
    const box = [...element().querySelectorAll('mat-checkbox')].find((one) => one.textContent.includes(text))!;
    box.querySelector('input')!.click();
    await fixture.whenStable();
  }

  it('want a rule and every mandatory declaration, and say so when it matters', async () => {
    await open('E', true);
    expect(element().textContent).toContain('ERROR_ATLEAST_ONE_REQUIRED');
    expect(element().textContent).not.toContain('Satisfied');
    // The panel is already invalid here, yet no alert shows until something is touched or marked
    // dirty.
    expect([alerts(), element().querySelector('textarea')]).toEqual([[], null]);

    panel().markFormDirty();
    await fixture.whenStable();
    expect(alerts()).toEqual(['ERROR_LEAVE_RULE_REQUIRED', 'ERROR_DECLARATION_REQUIRED']);

    // One rule is enough, and declaration 42 may stay unticked since it is not required.
    await tick('Rule 52');
    await tick('I return');
    expect([panel().isInvalid(), alerts()]).toEqual([false, []]);
    await tick('Rule 52');
    expect([panel().isInvalid(), alerts()]).toEqual([true, ['ERROR_LEAVE_RULE_REQUIRED']]);
  });

  it('want no rule where there is none, but hold the form back while they are not known', async () => {
    await open('F', false);
    // Declaration 41 is required and unticked, but the panel is valid all the same: declarations
    // count in isInvalid only while the state is editable.
    state.leaveRules.set([]);
    expect(panel().isInvalid()).toBe(false);
    unknown.set('declarations');
    await fixture.whenStable();
    expect([panel().isInvalid(), alerts()]).toEqual([true, ['NOT_LOADED']]);
    element().querySelector('button')!.click();
    expect(panel().isInvalid()).toBe(false);
  });

  it('show an authority what others wrote, and what it must vouch for to approve', async () => {
    await open('F', false);
    expect([...element().querySelectorAll('blockquote')].map((note) => note.textContent)).toEqual(['By the section']);
    expect(element().querySelector('textarea')).not.toBeNull();
    expect(alerts()).toEqual([]);

    // Neither declaration is vouched for, yet one alert appears, because 42 is not required.
    state.asksSatisfied.set(true);
    await fixture.whenStable();
    expect(alerts()).toEqual(['ERROR_APPROVE_REQUIRED']);
  });
});
