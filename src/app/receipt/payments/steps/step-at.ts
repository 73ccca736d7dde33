import { PaymentState } from '../run/transitions';

/** Which step shows a payment: those in which it is made up come first, then the choice of a mode, then the rest. */
export function stepAt(state: PaymentState, filling: number, fillingSteps: number): number {
  if (state === 'filling') return filling;
  return state === 'choosing' ? fillingSteps : fillingSteps + 1;
}
