/*
 * Shows the mobile number screen with its party fixed to `public`, so that codes are requested for
 * `UserType.GUEST`.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MobileNumberComponent } from './mobile-number.component';

@Component({
  selector: 'app-guest',
  imports: [MobileNumberComponent],
  template: '<app-mobile-number party="public" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GuestComponent {}
