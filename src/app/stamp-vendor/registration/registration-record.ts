/*
 * Holds the fixed choices of vendor registration and flattens a filled form and three upload
 * answers into the one record that is sent for saving. DocumentKind ties the parts together: the
 * document list, the uploads kept by the registration screen and the arguments of the record
 * builder share its keys.
 */
import { Raw } from '../../core/request/answer';

export const VENDOR_TYPES = [
  { key: 'R', val: 'RURAL' },
  { key: 'U', val: 'URBAN' },
] as const;

/**
 * A further kind needs an entry in the list below and fields of its own in the record. The
 * compiler doesn't notice a kind that the list lacks.
 */
export type DocumentKind = 'PAN' | 'LIC' | 'PHOTO';

interface VendorDocument {
  readonly kind: DocumentKind;
  readonly name: string;
  readonly accept: string;
  readonly hint: string;
}

export const VENDOR_DOCUMENTS: readonly VendorDocument[] = [
  {
    kind: 'PAN',
    name: 'PAN',
    accept: 'application/pdf',
    hint: 'Supported format: .pdf. Maximum file size cannot exceed 2MB',
  },
  {
    kind: 'LIC',
    name: 'Vendor License',
    accept: 'application/pdf',
    hint: 'Supported format: .pdf. Maximum file size cannot exceed 2MB',
  },
  {
    kind: 'PHOTO',
    name: 'Vendor Photo',
    accept: 'image/jpeg',
    hint: 'Supported format: .jpg and .jpeg. Maximum file size cannot exceed 2MB',
  },
];

export interface VendorFields {
  name: string;
  treasury: string;
  vendorType: string;
  licenseNumber: string;
  pan: string;
  phone: string;
  address: string;
}

/** As the servers save it; the documents stand in it as their uploads were answered. */
export function registrationRecord(
  { name, treasury, vendorType, licenseNumber, pan, phone, address }: VendorFields,
  { PAN, LIC, PHOTO }: Readonly<Record<DocumentKind, Raw>>,
) {
  // The PAN document takes the plain keys, the other two a suffix: LIC['dID'] becomes dIDLicense.
  // A key that an answer lacks stays undefined here.
  return {
    mob: phone,
    vendorName: name,
    treasuryCd: treasury,
    vendorType,
    licenseNo: licenseNumber,
    pan,
    address,
    dID: PAN['dID'],
    dDocName: PAN['dDocName'],
    fileName: PAN['fileName'],
    fileType: PAN['fileType'],
    dDocNameLicense: LIC['dDocName'],
    dIDLicense: LIC['dID'],
    fileTypeLicense: LIC['fileType'],
    fileNameLicense: LIC['fileName'],
    dDocNamePhoto: PHOTO['dDocName'],
    dIDPhoto: PHOTO['dID'],
    fileTypePhoto: PHOTO['fileType'],
    fileNamePhoto: PHOTO['fileName'],
  };
}
