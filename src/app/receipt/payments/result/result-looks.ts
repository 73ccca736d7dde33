/*
 * Maps the payment status letters S, F and P to the icon, words and look that present them.
 */
import { mdiCheckCircle, mdiCloseCircle, mdiTimerSand } from '@mdi/js';

export const LOOKS: Readonly<Record<string, { icon: string; text: string; look: string }>> = {
  S: { icon: mdiCheckCircle, text: 'Payment successful!', look: 'good' },
  F: { icon: mdiCloseCircle, text: 'Payment failed.', look: 'bad' },
  P: { icon: mdiTimerSand, text: 'Payment pending.', look: 'open' },
};
