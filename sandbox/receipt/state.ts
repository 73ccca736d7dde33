import { PortalConfiguration, seedConfiguration } from './configuration-values';
import { SavedRecord, UploadedDocument } from './forms/records';
import { Member, seedMembers } from './members';
import { PaymentState, seedPayments } from './payments/registered';
import { PortalSession } from './people';
import { Requisition, seedRequisitions } from '../stamp-vendor/requisitions';
import { seedVendors, Vendor } from '../stamp-vendor/vendors';

/** What the servers of the receipt and vendor portals remember. */
export interface PortalState {
  configuration: PortalConfiguration;
  /** Markup that everybody has to read once. */
  notices: string[];
  /** The receipt, vendor and token servers share them. */
  sessions: PortalSession[];
  /** Who signs in with a mobile number. */
  members: Member[];
  vendors: Vendor[];
  /** Of all vendors, oldest first. */
  requisitions: Requisition[];
  /** The picture shown last; its answer serves once. */
  captcha?: { id: string; answer: string };
  /** Has proved himself by a code, until another one is sent. */
  confirmedNumber?: string;
  /** What was saved through forms, oldest first. */
  records: SavedRecord[];
  /** Their GRNs. */
  cancelledReceipts: string[];
  /** What was uploaded through forms. */
  documents: UploadedDocument[];
  payments: PaymentState;
  /** The recovery heads that were answered last, as they were sent, and the ids of those that were saved. */
  shownHeads: { readonly hoa_id: string }[];
  savedHeads: string[];
  /** Requests that no real server would take: there must be none. */
  faults: string[];
}

export function seedPortals(): PortalState {
  return {
    configuration: seedConfiguration(),
    notices: ['<p>The portal is closed on Sunday night.</p><p>রবিবার রাতে পোর্টাল বন্ধ থাকবে।</p>'],
    sessions: [],
    members: seedMembers(),
    vendors: seedVendors(),
    requisitions: seedRequisitions(),
    records: [],
    cancelledReceipts: [],
    documents: [],
    payments: seedPayments(),
    shownHeads: [],
    savedHeads: [],
    faults: [],
  };
}
