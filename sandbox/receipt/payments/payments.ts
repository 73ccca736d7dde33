/*
 * Sets up what the payment screens call: prepared payments, modes, banks and a past payment are
 * answered here, while choices, registration, results and the bank's pages are added by their own
 * modules on the same endpoint. Handlers signal failure by throwing a Refusal, which the portal
 * wrapper turns into an answer with status F.
 */
import { Endpoint, Refusal, success } from '../../endpoint';
import { RECEIPT, portalEndpoint } from '../portal-endpoint';
import { bankPages, escaped, page } from './bank';
import { choiceEndpoints } from './choices';
import { BANKS, MODES } from './modes';
import { PAST, PAST_ID, packetOf } from './past';
import { preparedAs } from './prepared';
import { registrationEndpoints } from './registration';
import { resultEndpoints } from './results';

export function paymentEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  portal([RECEIPT], '/api/q/r/i/ipstr', { method: 'GET' }, () => ({ ip: '192.0.2.7' }));
  portal<{ uuid: string }>([RECEIPT], '/api/json/rt/p/gtw.pavex.ext.pymt.dtls', {}, ({ req, state }) => {
    const packet = preparedAs(req.uuid, state.portals);
    if (!packet) throw new Refusal('There is nothing to pay.');
    return success(packet);
  });

  portal([RECEIPT], '/api/json/pvx.payment.paymentmodes', {}, () => success(MODES));
  portal<{ paymentMode: string }>([RECEIPT], '/api/json/pvx.payment.bank', {}, ({ req }) =>
    success((BANKS[req.paymentMode] ?? []).map((bank_name) => ({ bank_name }))),
  );
  // The session headers must be present, but empty ones still yield no session. The optional
  // chaining below turns that case into a refusal instead of a crash.
  portal<{ paymentId: string }>([RECEIPT], '/api/json/pvx.repay.fetch.payment.details', { auth: true }, (call) => {
    // A wrong number and another person's payment get the same answer, so the caller can't tell
    // which it was.
    if (call.session?.user.mobileNo !== PAST.paymentDtls[0]?.dMobileNo || call.req.paymentId !== PAST_ID) {
      throw new Refusal('There is no such payment.');
    }
    return success(packetOf(PAST));
  });
  endpoint('/PAVEX/stampPay.do', ({ query, reply }) => {
    reply.type('text/html');
    return page('Stamps', `<p>Requisition ${escaped(JSON.stringify(query))}</p>`);
  });

  choiceEndpoints(endpoint);
  registrationEndpoints(endpoint);
  resultEndpoints(endpoint);
  bankPages(endpoint);
}
