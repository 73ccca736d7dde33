import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { DateAdapter } from '@angular/material/core';
import { P2ConfigService } from '../state/p2-config.service';
import { APP_DATE_FORMATS, P2_DATE_SETTINGS } from './date-settings';
import { P2SanitizedInputDirective } from './p2-sanitized-input.directive';

@Component({
  imports: [P2SanitizedInputDirective, ReactiveFormsModule],
  template: `
    <input sanitized [formControl]="filtered" />
    <input [sanitized]="false" [formControl]="free" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class HostComponent {
  readonly filtered = new FormControl('');
  readonly free = new FormControl('');
}

describe('sanitized inputs', () => {
  it.each([
    [undefined, "A & B (Pvt), C/o D. O'Neil-x: a_b@c", "A & B (Pvt), C/o D. O'Neil-x: a_b@c"],
    [undefined, 'a#b$c%\td', 'abcd'],
    [btoa('[0-9]'), 'a#1', 'a#'],
    [btoa('['), 'a#1', 'a1'],
  ])('with the pattern %s turn "%s" into "%s"', (sanitizationregex, typed, cleaned) => {
    TestBed.inject(P2ConfigService).commonConfig.set({ config: [{ sanitizationregex }] });
    const host = TestBed.createComponent(HostComponent);
    host.detectChanges();
    for (const field of host.nativeElement.querySelectorAll('input')) {
      field.value = typed;
      field.dispatchEvent(new Event('input', { bubbles: true }));
    }
    expect(host.componentInstance.filtered.value).toBe(cleaned);
    expect(host.componentInstance.free.value).toBe(typed);
  });
});

it('dates are written and read day first', () => {
  TestBed.configureTestingModule({ providers: P2_DATE_SETTINGS });
  const dates = TestBed.inject<DateAdapter<Date>>(DateAdapter);
  const { display, parse } = APP_DATE_FORMATS;
  const day = new Date(2024, 2, 5);
  expect(dates.format(day, display.dateInput)).toBe('05/03/2024');
  expect(dates.format(day, display.monthYearLabel)).toBe('Mar 2024');
  expect(dates.parse('31/12/2023', parse.dateInput)).toEqual(new Date(2023, 11, 31));
});
