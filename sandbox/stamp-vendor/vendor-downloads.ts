/*
 * Hands a vendor his own licence as a PDF drawn on the spot. The session gives the vendor,
 * `licenceOf` his current document, and the request must name that very one.
 */
import { Endpoint, Refusal } from '../endpoint';
import { Fault, portalEndpoint, VENDOR } from '../receipt/portal-endpoint';
import { smallPdf } from '../small-pdf';
import { licenceOf } from './licences';
import { vendorOf } from './vendors';

/**
 * In alphabetical order, since the keys of a request are sorted before they are compared.
 */
const MEMBERS = 'contentId,docId,fileName';

export function vendorDownloadEndpoints(endpoint: Endpoint): void {
  portalEndpoint(endpoint)<Readonly<Record<string, string>> | undefined>(
    [VENDOR],
    '/api/file/dwnld/p/yelt.ucm.file.downld',
    { auth: true },
    ({ method, req = {}, session, state, reply }) => {
      if (method !== 'POST' || Object.keys(req).sort().join() !== MEMBERS)
        throw new Fault('it does not say which file');
      const vendor = vendorOf(session);
      const own = vendor && licenceOf(vendor, state.portals);
      // A session without a vendor leaves `own` undefined, which differs from the `docId` sent, so
      // it is refused here too.
      if (own?.docId !== req['docId']) throw new Refusal('E404:There is no such document.');
      reply.header('content-disposition', `attachment; filename="${own?.fileName}"`).type('application/pdf');
      return smallPdf(`Licence ${own?.docId}`);
    },
  );
}
