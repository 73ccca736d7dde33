/*
 * Serves the form for a vendor's new outlet. On opening, a service fills in the owner's name from
 * the session; the deed is uploaded as base64 text in JSON, one file at most because `multi` is
 * not set; and saving keeps a record in the series "OUT". The vendor ID travels in a hidden field
 * and is what the owner service compares.
 */
import { success } from '../../endpoint';
import { vendorOf } from '../../stamp-vendor/vendors';
import { DISTRICTS } from './districts';
import type { ServedForm } from './served-form';

/** Opened by a menu, so that nobody hands its definition over. */
export const VENDOR_RECORD: ServedForm = {
  forVendors: true,
  definitions: [
    {
      id: 'yelt.vendor.record',
      header: 'New Outlet',
      type: 'upsert',
      onload: 'yelt.outlet.owner',
      fields: [
        { id: 'owner', type: 'text', label: 'Owner', seq: '10', mandatory: 'Y', readonly: 'E' },
        { id: 'outlet', type: 'text', label: 'Name of the outlet', seq: '20', mandatory: 'Y', maxLen: '80' },
        { id: 'district', type: 'select', label: 'District', seq: '30', mandatory: 'Y', options: DISTRICTS },
        {
          id: 'deed',
          type: 'file',
          label: 'Deed of the shop',
          seq: '40',
          mandatory: 'Y',
          action: 'upload@api/file/upld/b64/json/yelt.outlet.deed',
          defaults: {
            fileInputFieldSettings: {
              accept: 'application/pdf',
              uploadButtonTooltip: 'Upload the deed',
              multipartFromData: 'false',
              maxSize: '2',
            },
          },
        },
        { id: 'intVendorId', type: 'hidden', label: '', seq: '50', defaults: { value: '@intVendorId' } },
        { id: 'btnSave', type: 'button', label: 'Save', seq: '900', action: 'yelt.outlet.save' },
        { id: 'btnBack', type: 'button', label: 'Back', seq: '910', onClick: 'back' },
      ],
    },
  ],
  services: {
    'yelt.outlet.owner': ({ intVendorId }, _state, session) => {
      const vendor = vendorOf(session);
      const isOwn = vendor?.intVendorId === intVendorId;
      // An ID that isn't the session's own gets a success with no rows, so the form still opens
      // and the owner stays empty. The profile's service throws in the same case.
      return success(isOwn ? [{ owner: `${vendor?.firstName} ${vendor?.lastName}` }] : []);
    },
  },
  saves: {
    'yelt.outlet.save': {
      series: 'OUT',
      told: (number) => `The outlet ${number} has been added.`,
      // Hands on an empty object, so a following service learns nothing from this record, not even
      // the outlet's name.
      handsOn: () => ({}),
    },
  },
};
