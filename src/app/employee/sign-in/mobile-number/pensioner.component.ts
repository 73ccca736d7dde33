/*
 * Shows the mobile number screen with its party fixed to `pensioner`, so that codes are requested
 * for `UserType.PENSIONER`.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MobileNumberComponent } from './mobile-number.component';

@Component({
  selector: 'app-pensioner',
  imports: [MobileNumberComponent],
  template: '<app-mobile-number party="pensioner" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PensionerComponent {}
