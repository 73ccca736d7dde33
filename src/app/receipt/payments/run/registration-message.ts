/*
 * Builds the markup that `PaymentRun` shows in a dialog after registration: the payment id, then
 * one list item for each GRN in the order given. Both pass through `asText` before they are set
 * between the tags.
 */
import { asText } from '../../core/dialogs/markup';
import { Registration } from './payment-object';

/** What the payer should note down, as markup for the dialog. */
export function registrationMessage({ paymentId, grns }: Registration): string {
  return [
    'Please note the following details for future reference:<br><br>',
    `<b>PAVEX Payment ID: </b>${asText(paymentId)}<br><br>`,
    '<b>Government Reference Number (GRN) for individual payments within transaction:</b>',
    `<ol>${grns.map((grn) => `<li>${asText(grn)}</li>`).join('')}</ol><br>`,
    'You can dismiss this dialog and review these details before paying. Registered users will also find these details in their transaction history upon login.',
  ].join('');
}
