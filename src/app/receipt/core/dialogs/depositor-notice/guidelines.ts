/*
 * Builds the guidelines for payers as one string of markup: a numbered list for online payments,
 * one for payments at the counter, and a closing line with the help desk's address. The fixed
 * wording carries its own tags, while the values from the environment go through asText before
 * they are put in.
 */
import { Environment } from '../../../../core/environment/environment';
import { asText } from '../markup';

/**
 * Only what the wording needs, so a caller can pass a small object instead of a whole environment.
 */
type Orders = Pick<Environment, 'challanOrder' | 'refundOrder' | 'helpDeskEmail'>;

/** Markup, as dialogs take it. */
export function guidelinesFor({ challanOrder, refundOrder, helpDeskEmail }: Orders): string {
  // Each point is markup already. A value added to one has to go through asText here, because
  // numbered inserts the points as they are. The line breaks inside them collapse to spaces when
  // drawn.
  const online = [
    `If the amount has been deducted from your bank account but no paid challan has been generated, open the
      <b>GRN Status</b> link of the Pavex Portal to get the status of the transaction.`,
    'The paid challan can also be downloaded from that screen.',
    `If the transaction has failed but the amount has been deducted, it will be refunded to the same bank account within
      7 to 14 working days. Please check the status through the <b>GRN Status</b> link.`,
    `If you do not have the GRN, find it through the <b>Challan Search</b> link by other details: BRN, identification
      number, name of the trade, applicant or company, and bank, amount or date of the challan.`,
    `Once a paid challan has been generated, it cannot be modified in Pavex. Modifications are made according to
      Government Order ${asText(challanOrder)} of the Finance Department.`,
    `Pavex cannot refund a double or excess payment by itself. Please apply for the refund to the department, directorate
      or office concerned under its refund law. The procedure of drawal is laid down in Government Order
      ${asText(refundOrder)} of the Finance Department.`,
  ];
  const offline = [
    `The paid challan can be obtained from the <b>GRN Status</b> or <b>Challan Reprint</b> link two to three working days
      after the payment at the bank.`,
  ];
  return `
    <h2>For payments made in online mode (debit card, credit card, internet banking, UPI, wallet)</h2>
    ${numbered(online)}
    <h2>For payments made in offline mode (over the counter)</h2>
    ${numbered(offline)}
    <p><b>For any assistance or clarification, please write to ${asText(helpDeskEmail)}.</b></p>`;
}

function numbered(points: readonly string[]): string {
  // Joined with nothing between, as an array put straight into a template string would show
  // commas: "a" and "b" give <ol><li>a</li><li>b</li></ol>.
  return `<ol>${points.map((point) => `<li>${point}</li>`).join('')}</ol>`;
}
