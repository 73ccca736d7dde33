/*
 * Serves challans and receipts as small PDF files to signed-in users. A shared helper registers
 * each path and sends the file, while a function for each kind reads the query and gives the
 * file's name and text, or throws.
 */
import { Endpoint, Refusal } from '../endpoint';
import { smallPdf } from '../small-pdf';
import { currentReceipts, RECEIPT_FILE } from './forms/receipts';
import { CHALLAN_PATH } from './menu';
import { Fault, PortalCall, portalEndpoint, RECEIPT, VENDOR } from './portal-endpoint';

export function downloadEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  const file = (
    roots: readonly string[],
    path: string,
    named: (call: PortalCall<unknown>) => [name: string, text: string],
  ) =>
    portal(roots, `/${path}`, { method: 'GET', auth: true }, (call) => {
      // Runs before the headers are set, so a refusal isn't sent as a PDF attachment.
      const [name, text] = named(call);
      call.reply.header('content-disposition', `attachment; filename="${name}.pdf"`).type('application/pdf');
      return smallPdf(text);
    });

  file([RECEIPT, VENDOR], CHALLAN_PATH, ({ query: { q = '' }, state }) => {
    // The query reads 'grn,paymentId,mobile'.
    const [grn = '', paymentId, mobile] = q.split(',');
    // The menu offers one to look at.
    if (!q || q === 'sample') return ['challan', 'Challan of the sandbox'];
    const paid = state.portals.payments.registered.find((known) => known.paymentId === paymentId);
    // The lists run parallel: the GRN at index 1 belongs to paymentDtls[1].
    const detail = paid?.payment.paymentDtls[paid.grns.indexOf(grn)];
    if (!paid?.status || paid.status === 'F' || detail?.['dMobileNo'] !== mobile) {
      throw new Refusal('There is no such challan.');
    }
    return [`challan-${grn}`, `Challan ${grn}, ${String(detail['deptDesc'])}, Rs. ${String(detail['totalAmount'])}`];
  });
  file([RECEIPT], RECEIPT_FILE, ({ query: { q }, state }) => {
    // A missing q is a Fault, unlike an unknown receipt, which is a Refusal.
    if (!q) throw new Fault('it does not say which file');
    if (!currentReceipts(state.portals).some(({ grnNo }) => grnNo === q))
      throw new Refusal('There is no such receipt.');
    return [`receipt-${q}`, `Receipt ${q}`];
  });
}
