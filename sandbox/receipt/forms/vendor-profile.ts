/*
 * Serves a vendor's profile as a form that a service fills when it opens. The service takes the
 * vendor from the session, checks the requested ID against it, and joins the vendor's name and
 * licence document with fixed sample values. Two file fields made by one helper take the licence
 * and the proof of identity, and saving keeps the profile as a record with a number in the series
 * "VPR".
 */
import { Refusal, success } from '../../endpoint';
import { licenceOf, PROFILE } from '../../stamp-vendor/licences';
import { vendorOf } from '../../stamp-vendor/vendors';
import { Fault } from '../portal-endpoint';
import type { Field } from './definition';
import type { ServedForm } from './served-form';

/** Wrapped as the servers wrap long texts. */
const PICTURE = [
  'data:image/svg+xml;base64,PHN2ZyB4bWxucz0iaHR0cDovL3d3dy53My5vcmcvMjAwMC9zdmciIHZpZXdCb3g9IjAgMCA5NiA5NiI+PHJl',
  'Y3Qgd2lkdGg9Ijk2IiBoZWlnaHQ9Ijk2IiBmaWxsPSIjY2RkOGUzIi8+PGNpcmNsZSBjeD0iNDgiIGN5PSIzOCIgcj0iMTgiIGZpbGw9IiM0ZjY5',
  'ODMiLz48cGF0aCBkPSJNMTIgOTZhMzYgMzYgMCAwIDEgNzIgMHoiIGZpbGw9IiM0ZjY5ODMiLz48L3N2Zz4=',
].join('\r\n');

/**
 * The id serves twice, as the field's name and as the end of its upload service: "licenceDoc"
 * gives "yelt.licenceDoc". Ids must therefore differ, or two fields would share a service. The
 * settings ask for a single file below 2 MB, a PDF or an image, sent as a form part.
 */
const document = (id: string, label: string, seq: string, uploadButtonTooltip: string): Field => ({
  id,
  type: 'file',
  label,
  seq,
  mandatory: 'Y',
  action: `upload@api/file/upld/mp/yelt.${id}`,
  defaults: {
    fileInputFieldSettings: {
      accept: 'application/pdf,image/*',
      uploadButtonTooltip,
      multipartFromData: 'true',
      multi: 'false',
      maxSize: '2',
    },
  },
});

/** Filled by a service that wants to know whose profile it is. */
export const VENDOR_PROFILE: ServedForm = {
  forVendors: true,
  definitions: [
    {
      id: PROFILE,
      header: 'My Profile',
      type: 'eform',
      onload: 'yelt.vendor.profile.dtls',
      fields: [
        { id: 'profilePic', type: 'image', label: 'Picture', seq: '10', css: 'width: 96px; border-radius: 8px' },
        {
          id: 'intVendorId',
          type: 'text',
          label: 'Vendor ID',
          seq: '20',
          mandatory: 'Y',
          readonly: 'Y',
          defaults: { value: '@intVendorId' },
        },
        { id: 'vendorName', type: 'text', label: 'Name', seq: '30', mandatory: 'Y', maxLen: '80' },
        {
          id: 'shop',
          type: 'select',
          label: 'Shop',
          seq: '40',
          mandatory: 'Y',
          options: [
            { key: 'O', val: 'Own' },
            { key: 'R', val: 'Rented' },
          ],
          validations: { 'show-hide': [{ field_id: 'landlord', condition: '=', value: 'R' }] },
        },
        { id: 'landlord', type: 'text', label: 'Landlord', seq: '50', mandatory: 'Y', maxLen: '80' },
        { id: 'dID', type: 'hidden', label: '', seq: '60' },
        { id: 'fileName', type: 'hidden', label: '', seq: '61' },
        {
          id: 'licenceNo',
          type: 'text',
          label: 'Licence',
          seq: '70',
          mandatory: 'N',
          readonly: 'Y',
          defaults: { isFileDownloadEnable: 'Y' },
        },
        document('licenceDoc', 'Copy of the licence', '80', 'Upload the licence'),
        document('idProof', 'Proof of identity', '90', 'Upload the proof'),
        { id: 'btnSave', type: 'button', label: 'Save', seq: '900', action: 'yelt.vendor.profile.save' },
        { id: 'btnBack', type: 'button', label: 'Back', seq: '910', onClick: 'back' },
      ],
    },
  ],
  services: {
    'yelt.vendor.profile.dtls': ({ intVendorId }, state, session) => {
      const vendor = vendorOf(session);
      // Has to come before the next check, which reads the vendor's ID.
      if (!vendor) throw new Refusal('Only vendors have a profile.');
      // The form sends the ID that its own field was filled with, so a different one counts as a
      // malformed request, a `Fault`, and not as a refusal to the user.
      if (intVendorId !== vendor.intVendorId) throw new Fault(`asks for the profile of ${String(intVendorId)}`);
      const { docId, fileName } = licenceOf(vendor, state);
      // The keys are ids of the form's fields. "R" for the shop meets the condition that
      // `show-hide` sets for `landlord`, so a name is given for that too. The document's reference
      // goes both into the file field and into the hidden `dID`, with `fileName` beside it.
      // `idProof` is left out, so this mandatory field starts empty.
      return success([
        {
          profilePic: PICTURE,
          vendorName: `${vendor.firstName} ${vendor.lastName}`,
          shop: 'R',
          landlord: 'রমা দাস',
          licenceNo: `L/${intVendorId}/2026`,
          licenceDoc: docId,
          dID: docId,
          fileName,
        },
      ]);
    },
  },
  saves: { 'yelt.vendor.profile.save': { series: 'VPR', told: () => 'Your profile has been saved.' } },
};
