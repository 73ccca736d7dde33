import type { PortalState } from '../receipt/state';
import type { VendorUser } from './vendors';

export const PROFILE = 'yelt.vendor.profile.screen';

/** The document that a vendor has saved last, or that of his registration. */
export function licenceOf({ intVendorId }: VendorUser, { records, documents }: PortalState) {
  const saved = records.findLast(({ form, values }) => form === PROFILE && values['intVendorId'] === intVendorId);
  const document = documents.find(({ reference }) => reference === saved?.values['licenceDoc']);
  return document
    ? { docId: document.reference, fileName: document.files[0]!.name ?? 'licence' }
    : { docId: `LIC-${intVendorId}`, fileName: `Licence ${intVendorId}.pdf` };
}
