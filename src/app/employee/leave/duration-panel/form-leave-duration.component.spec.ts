/*
 * Drives the duration panel as a user would, by clicking date fields and typing counts, with a
 * fake bridge answering for the date picker. LeaveState and its form are real, so the tests see
 * the rules, the form and the rendered fields work together. The leave is casual with a balance of
 * 8 unless a test changes that, and the clock stands at 6 January 2025, 15:30. Each test builds
 * its own state, bridge and component.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Config } from '../../../core/employee-configuration/config';
import { FakeBridge } from '../../../native/testing/fake-bridge';
import { ApplicationSession } from '../../application/application-session';
import { LeaveLookups } from '../leave-lookups.service';
import { LeaveState } from '../leave-state';
import { FormLeaveDurationComponent } from './form-leave-duration.component';

const january = (day: number) => new Date(2025, 0, day);

describe('the duration of a leave', () => {
  let fixture: ComponentFixture<FormLeaveDurationComponent>;
  let state: LeaveState;
  let bridge: FakeBridge;
  const fromDateChanged = vi.fn();

  beforeEach(async () => {
    // Only Date is faked. Timers stay real, so that waiting for the fixture to become stable can
    // still end.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 0, 6, 15, 30) });
    // The mock is created once for all tests, so its calls have to be forgotten before each for
    // the counts to hold.
    fromDateChanged.mockClear();
    bridge = new FakeBridge('Android');
    TestBed.configureTestingModule({
      providers: [
        LeaveState,
        bridge.provider,
        provideTranslateService(),
        { provide: Config, useValue: { getLang: () => 'eng' } },
        { provide: ApplicationSession, useValue: { actor: {} } },
        { provide: LeaveLookups, useValue: { fromDateChanged } },
      ],
    });
    state = TestBed.inject(LeaveState);
    // CL opens the count of holidays and ends the leave with the year.
    state.typeDependents.set({ abbreviation: 'CL' });
    state.form.controls.details.patchValue({ availBal: 8 });
    fixture = TestBed.createComponent(FormLeaveDurationComponent);
    await fixture.whenStable();
  });

  afterEach(() => vi.useRealTimers());

  // Looked up on each call, because beforeEach replaces the state.
  const form = () => state.form.controls.duration;
  const element = () => fixture.nativeElement as HTMLElement;
  // No translations are loaded, so the fields show their keys and a part of a key finds them. The
  // first match wins.
  const fieldOf = (label: string) =>
    [...element().querySelectorAll('mat-form-field')].find(({ textContent }) => textContent.includes(label))!;

  /** Nothing for the picker's "Clear". */
  async function pick(label: string, day?: Date) {
    // The answer has to be in place before the click, which is what asks for it.
    bridge.answers['DatePicker.show'] = () => day?.getTime() ?? null;
    fieldOf(label).querySelector('input')!.click();
    await fixture.whenStable();
    // The options of the latest call show which limits the picker was given.
    return bridge.argumentsOf('DatePicker.show').at(-1)![0];
  }

  async function typeHolidays(count: string) {
    const input = fieldOf('HOLIDAY_LIST').querySelector('input')!;
    input.value = count;
    // Setting the value alone tells Angular nothing: the input event passes it to the control, and
    // blur marks the control as touched, without which Material shows no error.
    input.dispatchEvent(new Event('input'));
    input.dispatchEvent(new Event('blur'));
    await fixture.whenStable();
    return [...element().querySelectorAll('mat-error')].map(({ textContent }) => textContent);
  }

  it('is picked within what the leave allows', async () => {
    expect(form().controls.toDate.disabled).toBe(true);
    // Without a date to start from, the picker opens at the present time.
    expect(await pick('LEAVE_FROM', january(10))).toMatchObject({ date: new Date(2025, 0, 6, 15, 30).getTime() });
    // The last day can't precede the first, and a casual leave without a limit of days may run to
    // 31 December.
    expect(await pick('LEAVE_TO', january(12))).toMatchObject({
      date: january(10).getTime(),
      minDate: january(10).getTime(),
      maxDate: new Date(2025, 11, 31).getTime() + 1000,
    });
    expect(await pick('PREFIX_FROM', january(8))).toMatchObject({ maxDate: january(9).getTime() + 1000 });
    expect(await pick('SUFFIX_TO', january(14))).toMatchObject({
      date: january(13).getTime(),
      minDate: january(13).getTime(),
    });

    // With a suffix up to the 14th, work begins again on the 15th.
    expect(element().textContent).toContain('15/01/2025');
    expect(fromDateChanged).toHaveBeenCalledOnce();
    expect(fixture.componentInstance.isInvalid()).toBe(false);

    // The suffix would now begin on the 16th, but its last day is still the 14th. Clearing that
    // date resolves the conflict.
    await pick('LEAVE_TO', january(15));
    expect(form().controls.suffixToDate.invalid).toBe(true);
    await pick('SUFFIX_TO');
    expect(fixture.componentInstance.isInvalid()).toBe(false);
  });

  it('is asked for anew when its first day is cleared, and with it the days away from the station', async () => {
    await pick('LEAVE_FROM', january(10));
    await pick('LEAVE_TO', january(12));
    // Filled in after the picks, since each change of a date empties them.
    state.form.controls.reason.patchValue({ lsFromDate: january(9), lsToDate: january(12) });
    await pick('LEAVE_FROM');
    expect(form().getRawValue()).toMatchObject({ fromDate: null, toDate: null, duration: 0, remBal: 8 });
    expect(state.form.controls.reason.getRawValue()).toMatchObject({ lsFromDate: null, lsToDate: null });
    // The one call comes from the first pick; clearing the day isn't reported.
    expect(fromDateChanged).toHaveBeenCalledOnce();
    expect(fixture.componentInstance.isInvalid()).toBe(true);
  });

  it('is shorter by the holidays inside it', async () => {
    await pick('LEAVE_FROM', january(10));
    await pick('LEAVE_TO', january(12));
    expect(await typeHolidays('2')).toEqual([]);
    // Three days less two holidays are 1, and 8 - 1 leaves 7.
    expect(form().getRawValue()).toMatchObject({ duration: 1, remBal: 7 });
    expect(await typeHolidays('3')).toEqual(['ERROR_HOLIDAY_MAX_LIMIT_REQUIRED']);
    expect(await typeHolidays('')).toEqual(['ERROR_HOLIDAY_MAX_REQUIRED']);
    expect(await typeHolidays('-1.5')).toEqual(['ERROR_HOLIDAY_MIN_LIMIT_REQUIRED', 'ERROR_HOLIDAY_MAX_REQUIRED']);
    // None of the refused counts reached the duration, which still has the result of the 2.
    expect(form().getRawValue()).toMatchObject({ duration: 1 });
  });

  it('is only read by an authority', async () => {
    // The duration is set along with the dates because patching the form doesn't run the rules,
    // and the panel is invalid at 0.
    form().patchValue({ fromDate: january(10), toDate: january(10), duration: 1 });
    state.mode.set('F');
    await fixture.whenStable();
    expect(element().querySelectorAll('input, mat-select')).toHaveLength(0);
    expect(element().textContent).toContain('10/01/');
    expect(fixture.componentInstance.isInvalid()).toBe(false);
  });
});
