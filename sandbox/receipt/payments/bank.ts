/*
 * Plays the way of a payment from the department to the bank and back. The first page posts its
 * fields on to the target by itself. The bank then finds the registered payment by encdata, takes
 * the outcome from the request or from the shared state, or else offers buttons that post one to
 * the same address. Booking changes the status of the shared payment, and back() returns the
 * payer. Irregularities are noted in the shared faults list and not thrown.
 */
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { Call, Endpoint } from '../../endpoint';
import { BankOutcome, RegisteredPayment } from './registered';

const BANK = '/PAVEX/sandbox-bank';
const OUTCOMES: readonly BankOutcome[] = ['paid', 'refused', 'pending', 'silent', 'tampered', 'no answer'];
/**
 * A tampered payment is booked like a paid one, as only the way back is falsified. 'silent' and
 * 'no answer' have no status, because the bank returns before it books them.
 */
const STATUS = { paid: 'S', refused: 'F', pending: 'P', tampered: 'S' } as const;

const digest = (text: string) => createHash('sha256').update(text).digest('hex');
/**
 * A quotation mark becomes &#34;, so a value stays within its attribute as long as that is written
 * in double quotes.
 */
export const escaped = (text: string) => text.replace(/[&<>"]/g, (mark) => `&#${mark.charCodeAt(0)};`);
// As large as the app's own, for fingers.
const LOOK = '<style>a, button { display: inline-block; min-width: 44px; min-height: 44px; line-height: 44px }</style>';
export const page = (title: string, body: string) =>
  `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width"><title>${title}</title>${LOOK}<h1>${title}</h1>${body}</html>`;

/** The department's page that hands payers on, and a bank that books what it is told. */
export function bankPages(endpoint: Endpoint): void {
  endpoint<Record<string, string>>('/PAVEX/P2ExtPost.do', ({ body, reply }) => {
    // The two TARGET members steer the form and are not passed on. What remains becomes hidden
    // inputs.
    const { TARGET_URL = '', TARGET_METHOD = '', ...fields } = body ?? {};
    const inputs = Object.entries(fields).map(
      ([name, value]) => `<input type="hidden" name="${escaped(name)}" value="${escaped(value)}">`,
    );
    reply.type('text/html; charset=utf-8');
    return page(
      'One moment',
      `<form method="${escaped(TARGET_METHOD)}" action="${escaped(TARGET_URL)}">${inputs.join('')}</form><script>document.forms[0].submit()</script>`,
    );
  });

  endpoint<Record<string, string>>(BANK, async (call) => {
    const { payments, faults } = call.state.portals;
    // Where both name a field, the body wins over the query.
    const fields: Record<string, string | undefined> = { ...call.query, ...call.body };
    const found = payments.registered.find(({ paymentId }) => paymentId === fields['encdata']);
    // A pressed button goes before the preset outcome. With neither, the page with the buttons is
    // shown.
    const outcome = (fields['outcome'] as BankOutcome | undefined) ?? payments.outcome;
    call.reply.type('text/html; charset=utf-8');
    if (!found) return page('Bank', '<p>We do not know this payment.</p>');
    if (fields['merchant'] && fields['merchant'] !== 'PAVEX "&" <1>') faults.push('bank: the merchant has changed');
    if (!outcome) return page('Bank', choices(found));
    // Waits until the other side closes the connection, so the payer's browser gets no page as
    // long as it holds on.
    if (outcome === 'no answer') await once(call.reply.raw, 'close');
    if (outcome === 'silent' || outcome === 'no answer') return page('Bank', '<p>Please wait.</p>');
    // Must come before the status is written, or a first booking would look like a second. Refused
    // and pending payments may be tried again, as only S bars the way.
    if (found.status === 'S') {
      faults.push(`bank: payment ${found.paymentId} was booked twice`);
      return page('Bank', '<p>This payment has been made.</p>');
    }
    found.status = STATUS[outcome];
    return back(call, found, outcome);
  });
}

function choices({ paymentId, payment }: RegisteredPayment): string {
  const buttons = OUTCOMES.map((outcome) => `<button name="outcome" value="${outcome}">${outcome}</button>`);
  return `<p>Payment ${paymentId} of ₹${payment.totalAmount}</p><form method="post" action="${BANK}"><input type="hidden" name="encdata" value="${paymentId}">${buttons.join(' ')}</form>`;
}

/** To the page that the payer has come from. A phone asks by itself. */
function back({ reply }: Call<unknown>, { paymentId, uuid, payment }: RegisteredPayment, outcome: BankOutcome) {
  if (payment.appCategory === 'M') return page('Bank', '<p>You can close this window.</p>');
  // For 'tampered', both the id and data2 are made from '1'. They agree with each other, but the
  // id is not that of the payment to which the uuid belongs.
  const named = outcome === 'tampered' ? '1' : paymentId;
  const query = new URLSearchParams({ paymentId: named, uuid, data1: digest(uuid), data2: digest(named) });
  reply.redirect(`/#/p2-paymentresult?${query}`);
  return reply;
}
