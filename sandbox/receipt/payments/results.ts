/*
 * Reports how a payment stands, always by finding the registered one and shaping it with resultOf.
 * Polling needs the payer's mobile number as well and holds back details until the bank has
 * decided. The final response also stores what the app made of the return and may add the way back
 * to the department.
 */
import { Endpoint, Refusal, success } from '../../endpoint';
import { RECEIPT, portalEndpoint } from '../portal-endpoint';
import { returnToDepartment } from './prepared';
import { paymentOf, resultOf } from './registration';

/** Tells what has become of payments: to the page that comes back from the bank, and to phones that ask. */
export function resultEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal<{ paymentId: string; mobNo: string }>([RECEIPT], '/api/json/gtw.pavex.pollrespmkavo', {}, (call) => {
    const found = paymentOf(call, call.req.paymentId);
    if (found.payment.paymentDtls[0]?.['dMobileNo'] !== call.req.mobNo) throw new Refusal('There is no such payment.');
    // An untouched payment and a pending one both answer P, so the phone goes on asking.
    return found.status === 'S' || found.status === 'F' ? success(resultOf(found)) : { resp: { status: 'P' } };
  });

  portal<{ uuid: string; data1: string }>([RECEIPT], '/api/json/rt/p/gtw.pavex.finalresponse', {}, (call) => {
    const found = paymentOf(call, call.req.uuid);
    found.verdict = call.req.data1;
    const { requisitions } = call.state.portals;
    // Vendors' requisitions have an externalUuid as well, so that alone doesn't tell where a
    // payment came from.
    const isVendors = requisitions.some(({ uuid }) => uuid === found.externalUuid);
    // Needs a prepared payment, no vendor and success; otherwise the spread below adds nothing.
    const back = found.externalUuid && !isVendors && found.status === 'S';
    return success({
      ...resultOf(found),
      ...(back && { pavexToDeptBean: returnToDepartment(found.paymentId, `http://${call.headers.host}`) }),
    });
  });

  portal<{ paymentId: string }>([RECEIPT], '/api/json/rt/p/gtw.pavex.testbank.finalresponse', {}, (call) =>
    success(resultOf(paymentOf(call, call.req.paymentId))),
  );
}
