/*
 * Types dates into the real birth date field and checks what reaches the form control: first which
 * notations give a date and which leave null, then which error the limits raise. Both tables go
 * through `type`, which hands back the control after the last key.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl, Validators } from '@angular/forms';
import { provideTestEnvironment } from '../../../../core/environment/testing/test-environment';
import { BirthDateComponent } from './birth-date.component';

/**
 * Months count from 0: this is 5 March 1990, so the rows also prove that the day is read before
 * the month.
 */
const day = new Date(1990, 2, 5);

/** Key by key: what a finished date is made of must survive being typed. */
async function type(text: string): Promise<FormControl<Date | null>> {
  TestBed.configureTestingModule({ providers: [provideTestEnvironment()] });
  const control = new FormControl<Date | null>(null, Validators.required);
  const fixture = TestBed.createComponent(BirthDateComponent);
  fixture.componentRef.setInput('control', control);
  await fixture.whenStable();
  const field = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  for (const key of text) {
    // The parser gets to see every unfinished text on the way, such as '05/03/1'.
    field.value += key;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  return control;
}

it.each<[typed: string, value: Date | null]>([
  ['05/03/1990', day],
  ['5/3/1990', day],
  ['05-03-1990', day],
  ['05.03.1990', day],
  [' 05 / 03 - 1990 ', day],
  ['5 3 1990 ', day],
  ['০৫/০৩/১৯৯০', day],
  // What is still being typed is no year of old times, nor one of this century.
  ['05/03/199', null],
  ['05/03/90', null],
  ['1990', null],
  ['05031990', null],
  ['20011012', null],
  ['31/02/1990', null],
])('a birthday typed as "%s"', async (typed, value) => {
  const control = await type(typed);
  expect([control.value, control.valid]).toEqual([value, value !== null]);
});

it.each([
  ['31/12/1899', 'matDatepickerMin'],
  ['01/01/1900', undefined],
  ['01/01/2999', 'matDatepickerMax'],
])('of a day like %s the error is %s', async (typed, error) => {
  const { errors } = await type(typed);
  // A date out of range is still a value, so `required` keeps quiet and the limit's error is the
  // first key.
  expect(Object.keys(errors ?? {})[0]).toBe(error);
});
