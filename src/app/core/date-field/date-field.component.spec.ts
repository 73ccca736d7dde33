/*
 * Opens the calendar of a required, empty date field and checks when the field's control becomes
 * touched, with the browser's calendar and not a phone's picker.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl, Validators } from '@angular/forms';
import { MatDatepicker } from '@angular/material/datepicker';
import { By } from '@angular/platform-browser';
import { Config } from '../employee-configuration/config';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { DateFieldComponent } from './date-field.component';

it('misses a date only once its calendar has closed', async () => {
  // The field asks for the language while it is created, to choose the calendar's locale.
  TestBed.configureTestingModule({
    providers: [new FakeBridge('browser').provider, { provide: Config, useValue: { getLang: () => 'eng' } }],
  });
  const fixture = TestBed.createComponent(DateFieldComponent);
  const control = new FormControl<Date | null>(null, Validators.required);
  fixture.componentRef.setInput('control', control);
  fixture.componentRef.setInput('label', 'From');
  await fixture.whenStable();

  const input = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  input.click();
  // An open calendar takes the focus from the input. Were that blur counted, the field would be
  // touched before the user could choose.
  input.dispatchEvent(new Event('blur'));
  expect(control.touched).toBe(false);

  (fixture.debugElement.query(By.directive(MatDatepicker)).componentInstance as MatDatepicker<Date>).close();
  // The control need not be touched at once when the calendar closes, so this waits for it.
  await vi.waitFor(() => expect(control.touched).toBe(true));
});
