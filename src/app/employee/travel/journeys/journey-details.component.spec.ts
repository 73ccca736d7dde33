/*
 * Drives the journeys panel through its rendered fields as on a phone, with the native picker and
 * the messages replaced by mocks. Each test sets values on the shared form rows, clicks a field
 * through the helper and then looks at two things: the limits the picker was offered and what
 * became of its answer in the form. Rows and component are made anew for each test, while the
 * mocks live as long as the suite. After a change to the rows or inputs the tests wait for the
 * fixture to settle, because the limits reach the fields by way of rendering.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { NativePicker, Pick } from '../../../core/date-field/native-picker.service';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { NativeService } from '../../../native/native.service';
import { ApplicationMessages } from '../../application/application-messages.service';
import { JourneyDetailsComponent } from './journey-details.component';
import { CONCESSION_JOURNEYS, Journeys } from './journeys';

const COUNTRIES = [
  { value: '7', name: 'Nepal' },
  { value: '8', name: 'Bhutan' },
];
/**
 * Months count from zero, so day(10) is midnight on 10 January 2027.
 */
const day = (date: number) => new Date(2027, 0, date);

describe('the journeys of a travel concession on a phone', () => {
  let fixture: ComponentFixture<JourneyDetailsComponent>;
  let journeys: Journeys;
  const picker = vi.fn();
  const messages = { alert: vi.fn(), toast: vi.fn() };

  beforeEach(async () => {
    // The mocks are shared by the tests, so calls left from an earlier one would spoil the exact
    // lists of calls compared below.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideTestEnvironment(),
        { provide: NativeService, useValue: { isDevice: true, call: async () => undefined } },
        { provide: NativePicker, useValue: { pick: picker } },
        { provide: ApplicationMessages, useValue: messages },
      ],
    });
    // The constructor adds a first row, which is why the tests can use at(0) straight away.
    journeys = TestBed.runInInjectionContext(() => new Journeys(CONCESSION_JOURNEYS));
    fixture = TestBed.createComponent(JourneyDetailsComponent);
    fixture.componentRef.setInput('journeys', journeys);
    await fixture.whenStable();
  });

  // Clicks the field with this label in the card at this position and lets the picker answer with
  // the given date, or null for no choice. What comes back is the argument of the latest picker
  // call, so it is undefined if none was ever made.
  async function pick(row: number, label: string, answer: Date | null = null) {
    picker.mockResolvedValue(answer);
    const card = (fixture.nativeElement as HTMLElement).querySelectorAll('section')[row]!;
    const field = [...card.querySelectorAll('mat-form-field')].find((one) => one.textContent.includes(label))!;
    field.querySelector('input')!.click();
    await fixture.whenStable();
    return picker.mock.lastCall?.[0] as Pick | undefined;
  }

  it('have times that need their date, keep the order, and are offered accordingly', async () => {
    const { controls } = journeys.at(0);
    // Neither date is set yet, so the field asks for one and the picker stays closed.
    await pick(0, 'TO_TIME_FORMAT');
    expect([picker.mock.calls, messages.alert.mock.calls]).toEqual([[], [['ERROR_TITLE', 'DATE_ERR']]]);

    controls.journeySourceDate.setValue(day(10));
    controls.journeyDestDate.setValue(day(10));
    await pick(0, 'FROM_TIME_FORMAT', new Date(2027, 0, 10, 9, 30));
    // Both dates are 10 January, so the departure at 9:30 becomes the earliest arrival offered.
    const offered = await pick(0, 'TO_TIME_FORMAT', new Date(2027, 0, 10, 11, 0));
    expect(offered?.min).toEqual(new Date(2027, 0, 10, 9, 30));
    // A departure at 11:01 would lie after the arrival at 11:00. It is refused with a toast and
    // 9:30 AM stays.
    await pick(0, 'FROM_TIME_FORMAT', new Date(2027, 0, 10, 11, 1));
    expect([controls.departureTime.value, controls.arrivalTime.value]).toEqual(['9:30 AM', '11:00 AM']);
    expect(messages.toast.mock.calls).toEqual([['DEPARTURE_TIME_LIMIT_ERROR_MSG']]);

    // With the arrival a day later the departure time no longer limits it, so the offer starts at
    // midnight. The picker's null answer then empties the time.
    controls.journeyDestDate.setValue(day(11));
    await fixture.whenStable();
    expect((await pick(0, 'TO_TIME_FORMAT'))?.min).toEqual(day(11));
    expect(controls.arrivalTime.value).toBeNull();
  });

  it('start a picker at the time that stands, else at the present one', async () => {
    // Only Date is faked, since waiting for the fixture may depend on real timers. The day comes
    // from the field and the time from this clock: 10 January at 15:30.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 1, 15, 30) });
    const { controls } = journeys.at(0);
    controls.journeySourceDate.setValue(day(10));
    await fixture.whenStable();
    expect((await pick(0, 'FROM_TIME_FORMAT', new Date(2027, 0, 10, 9, 5)))?.start).toEqual(
      new Date(2027, 0, 10, 15, 30),
    );
    expect((await pick(0, 'FROM_TIME_FORMAT'))?.start).toEqual(new Date(2027, 0, 10, 9, 5));
    vi.useRealTimers();
  });

  it('go on from times that were typed in a browser', async () => {
    const { controls } = journeys.at(0);
    controls.journeySourceDate.setValue(day(10));
    controls.journeyDestDate.setValue(day(10));
    controls.departureTime.setValue('9 am');
    await fixture.whenStable();
    expect((await pick(0, 'TO_TIME_FORMAT', new Date(2027, 0, 10, 18, 0)))?.min).toEqual(new Date(2027, 0, 10, 9, 0));
    expect(controls.arrivalTime.value).toBe('6:00 PM');

    // What is stored stands; what is typed has to be a time.
    const errors = () =>
      [...(fixture.nativeElement as HTMLElement).querySelectorAll('mat-error')].map((one) => one.textContent);
    // Set by code, the control is not dirty, so the text passes as a stored one. It gives no
    // moment to compare with, so an arrival at 8:00 AM is accepted as well.
    controls.departureTime.setValue('noon');
    controls.departureTime.markAsTouched();
    await pick(0, 'TO_TIME_FORMAT', new Date(2027, 0, 10, 8, 0));
    expect([controls.arrivalTime.value, errors()]).toEqual(['8:00 AM', []]);
    // Has to come before the new value: setting a value runs the validators, marking as dirty does
    // not.
    controls.departureTime.markAsDirty();
    controls.departureTime.setValue('midday');
    await fixture.whenStable();
    expect(errors()).toEqual(['ERROR_TIME']);
  });

  it('begin after the one before has ended, of those that are left', async () => {
    // Leaves rows arriving on 5 and 7 January and an empty third one, which may begin on the 7th.
    // Once the second is deleted, the empty row follows the first and may begin on the 5th.
    [4, 6].forEach((date, index) => {
      journeys.at(index).patchValue({ id: `${index}`, journeySourceDate: day(date), journeyDestDate: day(date + 1) });
      journeys.add();
    });
    await fixture.whenStable();
    expect((await pick(2, 'DEPARTURE_DATE'))?.min).toEqual(day(7));
    journeys.delete(journeys.at(1));
    await fixture.whenStable();
    expect((await pick(1, 'DEPARTURE_DATE'))?.min).toEqual(day(5));
  });

  it('lead to typed places or to countries', async () => {
    journeys.at(0).patchValue({ journeySource: 'Northtown' });
    fixture.componentRef.setInput('places', COUNTRIES);
    // The place controls are not nullable, so a reset gives an empty text and not null.
    journeys.emptyPlaces();
    await fixture.whenStable();
    expect(journeys.at(0).controls.journeySource.value).toBe('');
    expect((fixture.nativeElement as HTMLElement).querySelectorAll('mat-select')).toHaveLength(3);
  });
});
