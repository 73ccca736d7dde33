import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { Countdown } from '../../../core/countdown/countdown.service';
import { AccountActions } from '../account-actions.service';
import { TypedCodeComponent } from './typed-code.component';

it('a code stays in its field while it is checked, whatever is pressed', async () => {
  const busy = signal(true);
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AccountActions, useValue: { busy } },
      { provide: Countdown, useValue: { timeLeft: signal(0) } },
    ],
  });
  const fixture = TestBed.createComponent(TypedCodeComponent);
  const control = new FormControl('', { nonNullable: true });
  control.setValue('123456');
  fixture.componentRef.setInput('field', 'code');
  fixture.componentRef.setInput('control', control);
  const resend = vi.fn();
  fixture.componentInstance.resend.subscribe(resend);
  await fixture.whenStable();

  const press = () => (fixture.nativeElement as HTMLElement).querySelector('button')!.click();
  press();
  expect([control.value, resend.mock.calls.length]).toEqual(['123456', 0]);
  busy.set(false);
  press();
  expect([control.value, resend.mock.calls.length]).toEqual(['', 1]);
});
