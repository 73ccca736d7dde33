/*
 * Takes payments in and sends the payer on to the bank. The app first registers a payment, which
 * is checked as a whole and stored with an empty status, and then asks for the way to the bank
 * with the paymentId it got. Both steps, and the result endpoints later, share the registered list
 * in the state. A broken rule in the request is a Fault, which the portal wrapper records, while a
 * payment that is unknown or already made is a plain Refusal.
 */
import { createHash, randomUUID } from 'node:crypto';
import { Endpoint, Refusal } from '../../endpoint';
import { Fault, PortalCall, RECEIPT, portalEndpoint } from '../portal-endpoint';
import { isOffered } from './departments';
import { COUNTER_MODE, isBankOf } from './modes';
import { PAST } from './past';
import { PaymentObject, RegisteredPayment } from './registered';

/**
 * Applies to internal payments; prepared ones from other portals may have more details.
 */
const MOST_PAYMENTS = 6;
const sha256 = (text: string) => createHash('sha256').update(text).digest('hex');
/**
 * Drops the fraction and turns anything that isn't a number into 0: '1250.75' counts as 1250, a
 * missing amount as 0. Each amount is cut before it is added.
 */
const whole = (amount: unknown) => Math.trunc(Number(amount)) || 0;

interface GrnRequest {
  req: PaymentObject;
  src: Record<string, string>;
}

/** Registers payments, and says how the payer gets to the bank. */
export function registrationEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  // Unwrapped, because the body is itself the object with pavexPaymentObj, without the usual req
  // around it.
  portal<{ pavexPaymentObj: string }>([RECEIPT], '/api/json/rt/p/gtw.grn.gen', { unwrapped: true }, (call) => {
    const text = Buffer.from(call.req.pavexPaymentObj, 'base64').toString('utf8');
    // The digest is taken over the decoded text, not over the base64. It is checked before
    // parsing, so altered text is refused before JSON.parse sees it.
    if (call.headers['cs'] !== sha256(text)) throw new Fault('cs is not the digest of what was sent');
    const { req: payment, src } = JSON.parse(text) as GrnRequest;
    const fault = faultIn(payment, src);
    if (fault) throw new Fault(fault);
    const { registered } = call.state.portals.payments;
    // The first payment is 7000001. Numbers stay unique only as long as entries are appended and
    // not removed.
    const paymentId = String(7000001 + registered.length);
    // One per detail and in the same order: payment 7000001 has 1970000011 for its first detail.
    // resultOf pairs them by position.
    const grns = payment.paymentDtls.map((_, at) => `19${paymentId}${at + 1}`);
    registered.push({
      paymentId,
      uuid: randomUUID(),
      payment,
      grns,
      status: '',
      externalUuid: payment.paymentDtls[0]?.['preparedAs'] as string | undefined,
    });
    return {
      status: 'S',
      res: { paymentId, paymentIdTime: '25/12/2026 10:15:00', grnDetails: grns.map((grn) => ({ grn })) },
    };
  });

  portal<{ paymentId: string }>([RECEIPT], '/api/json/rt/p/gtw.pavex.to.bank', {}, (call) => {
    const found = paymentOf(call, call.req.paymentId);
    // Only a successful payment is closed. After a failure or while pending, the payer may go to
    // the bank again.
    if (found.status === 'S') throw new Refusal('This payment has been made.');
    // At the counter there is no bank page: the payment becomes pending and its result is returned
    // at once. The mode of the first detail decides for the whole payment.
    if (found.payment.paymentDtls[0]?.['dPaymentMode'] === COUNTER_MODE) {
      found.status = 'P';
      return { resp: { status: 'S', data: resultOf(found) } };
    }
    // The answer names the form's fields as well as their values. The merchant value contains
    // quotes, an ampersand and angle brackets, so a form built from it must escape them.
    const resp = {
      bankUrl: '/PAVEX/sandbox-bank',
      httpMethod: 'POST',
      encDataParam: 'encdata',
      encDataParamValue: found.paymentId,
      merchantCodeParam: 'merchant',
      merchantCodeParamValue: 'PAVEX "&" <1>',
      cs: sha256(found.paymentId),
    };
    // The bank's details travel inside the base64 text; the outer resp only says that the call
    // succeeded.
    return { pavexPaymentObj: Buffer.from(JSON.stringify({ resp })).toString('base64'), resp: { status: 'S' } };
  });
}

/**
 * Accepts either the paymentId or the uuid, since callers hold one or the other. It returns the
 * stored object itself, so a status set on it stays.
 */
export function paymentOf({ state }: Pick<PortalCall<unknown>, 'state'>, id: string): RegisteredPayment {
  const found = state.portals.payments.registered.find(({ paymentId, uuid }) => paymentId === id || uuid === id);
  if (!found) throw new Refusal('There is no such payment.');
  return found;
}

/** As every way to the result tells it. */
export function resultOf({ paymentId, payment, grns, status }: RegisteredPayment) {
  return {
    showGrnDtlsBeanList: payment.paymentDtls.map((detail, at) => ({
      paymentId,
      grn: grns[at],
      grnDate: '25/12/2026',
      bankStatus: status,
      paymentMode: detail['dPaymentMode'],
      totalAmount: detail['totalAmount'],
      deptCode: detail['deptCode'],
      depositorMobNo: detail['dMobileNo'],
      depositorName: detail['dDepositorName'],
      otcBankStatus: detail['dPaymentMode'] === COUNTER_MODE ? 'S' : '',
    })),
  };
}

/**
 * Yields the first rule broken, or undefined. The conditions are all evaluated while the list is
 * built, so each must also cope with input that an earlier one rejects, such as an empty
 * paymentDtls.
 */
function faultIn(payment: PaymentObject, src: Record<string, string>) {
  const { paymentDtls, totalAmount, grnCategory } = payment;
  // A missing grnCategory counts as external, too.
  const isExternal = grnCategory !== 'INTERNAL';
  // True for details typed in by the user. A repeated payment is exempt from the checks of the
  // offer, as its sub-services, such as 'Search Fee', aren't in SUB_SERVICES.
  const isEntered = !isExternal && payment.repay !== 'Y';
  const sum = (detail: Record<string, unknown>) =>
    [1, 2, 3, 4, 5, 6].reduce((total, at) => total + whole(detail[`amt${at}`]), 0);
  const wrong: [boolean, string][] = [
    [!paymentDtls.length, 'nothing is paid for'],
    [!isExternal && paymentDtls.length > MOST_PAYMENTS, 'too many payments'],
    [isEntered && new Set(paymentDtls.map(serviceKey)).size < paymentDtls.length, 'a service is paid for twice'],
    [isEntered && !paymentDtls.every(isOffered), 'a sub-service or head that was not offered'],
    [paymentDtls.some((detail) => sum(detail) !== whole(detail['totalAmount'])), 'a total is not that of its heads'],
    [
      paymentDtls.reduce((total, detail) => total + whole(detail['totalAmount']), 0) !== whole(totalAmount),
      'the total is not that of the payments',
    ],
    [paymentDtls.some((detail) => !isBankOf(detail['bank'], detail['dPaymentMode'])), 'a bank of another mode'],
    [!src['srcId'] || !src['ip'], 'it does not say who pays'],
    [payment.repay === 'Y' && unchanged(payment) !== unchanged(PAST), 'more than amounts and bank has changed'],
  ];
  return wrong.find(([is]) => is)?.[1];
}

/**
 * Department and service together, as in 031/12, make a service unique within a payment.
 */
const serviceKey = ({ deptCode, serviceCode }: Record<string, unknown>) => `${deptCode}/${serviceCode}`;

/** What stays as it is when a past payment is made again. */
function unchanged({ paymentDtls, ...payment }: PaymentObject): string {
  // Applied to the payment and to its details alike. What remains is compared as JSON of name and
  // value pairs, so an added, missing or reordered property also counts as a change.
  const mayChange = /^(amt\d|totalAmount|dPaymentMode|dPaymentModeDesc|bank|appCategory|repay)$/;
  const kept = (values: object) => Object.entries(values).filter(([name]) => !mayChange.test(name));
  return JSON.stringify([kept(payment), paymentDtls.map(kept)]);
}
