/*
 * Hands a fixed list of steps and the depositor notice to its template. It sends no requests and
 * keeps no state of its own, so changing what it says means changing `STEPS` or the template.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatTooltip } from '@angular/material/tooltip';
import { RouterLink } from '@angular/router';
import { DepositorNotice } from '../../core/dialogs/depositor-notice/depositor-notice.service';
import { P2EntranceDirective } from '../../core/widgets/entrance/p2-entrance.directive';

/**
 * Kept in the order in which a newcomer goes through them: register, select, pay.
 */
const STEPS = [
  {
    title: 'Register Yourself',
    text: 'Fill the registration form using your mobile number and Govt-issued ID card',
  },
  { title: 'Select All Your Payments', text: 'Choose all the services you want to pay against' },
  {
    title: 'Pay and Download Receipts',
    text: 'Pay via a range of options to complete the process and download challan instantly',
  },
];

/** Tells newcomers how paying works. */
@Component({
  selector: 'home-payment-steps',
  imports: [MatButton, MatTooltip, P2EntranceDirective, RouterLink],
  templateUrl: './p2-payment-steps.component.html',
  styleUrl: './p2-payment-steps.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2PaymentStepsComponent {
  protected readonly notice = inject(DepositorNotice);
  /**
   * A template reaches members of its class but not constants of the module, hence this field.
   */
  protected readonly steps = STEPS;
}
