import { Raw, texts } from '../../../core/request/answer';
import { ChoiceColumn } from './row-choice.component';

/** A dialog in which one row of a list is chosen. */
export interface ChoiceDialog<Row extends object> {
  columns: readonly ChoiceColumn<Row>[];
  closeName: 'CANCEL_BTN' | 'CLOSE_BTN';
  /** Only the dialog's own buttons close it. */
  locked?: true;
  /** What a toast says when nothing was chosen; without it the dialog then closes. */
  required?: string;
  /** The toast, of the group `DIALOG`, in place of a dialog without rows. */
  none?: string;
}

const FORWARDING_AUTHORITY = {
  forwardingAuthId: 'forwardingAuthId',
  forwardingAuthName: 'forwardingAuthName',
  appAuthorityPost: 'appAuthorityPost',
  appAuthorityRoleAbbr: 'appAuthorityRoleAbbr',
} as const;
/** A row of `appAuthList`. */
export type ForwardingAuthority = Record<keyof typeof FORWARDING_AUTHORITY, string>;
export const toForwardingAuthority = (raw: Raw): ForwardingAuthority => texts(raw, FORWARDING_AUTHORITY);

export interface LoanForwardingAuthority {
  loanForwardingAuthId: string;
  loanForwardingAuthName: string;
  loanSanctioningAuthorityPost: string;
  loanSanctioningAuthorityRoleAbbr: string;
}

export interface TransferOrder {
  orderNum: string;
  orderDate: string;
  intOrderId: string;
}

export interface BlockYear {
  int_ta_da_block_year_id: unknown;
  bl_from_date: string;
  bl_to_date: string;
}

const authorities = <Row extends object>(name: keyof Row & string, post: keyof Row & string): ChoiceColumn<Row>[] => [
  { title: 'FORWARDING_TITLE', field: name },
  { title: 'DESIGNAION_FORM', field: post },
];
const AUTHORITIES = authorities<ForwardingAuthority>('forwardingAuthName', 'appAuthorityPost');
const ASKS_FOR_AUTHORITY = {
  closeName: 'CANCEL_BTN',
  locked: true,
  required: 'SELECT_FORWARDING_AUTHORITY',
  none: 'FORWARDING_AUTHORITIES_NOT_FOUND_ERROR_MSG',
} as const;

export const LOAN_AUTHORITIES: ChoiceDialog<LoanForwardingAuthority> = {
  columns: authorities('loanForwardingAuthName', 'loanSanctioningAuthorityPost'),
  closeName: 'CLOSE_BTN',
};
export const TOUR_AUTHORITIES: ChoiceDialog<ForwardingAuthority> = { columns: AUTHORITIES, closeName: 'CLOSE_BTN' };
/** Transfer and travel concession. */
export const CLAIM_AUTHORITIES: ChoiceDialog<ForwardingAuthority> = { columns: AUTHORITIES, ...ASKS_FOR_AUTHORITY };

export const TRANSFER_ORDERS: ChoiceDialog<TransferOrder> = {
  columns: [
    { title: 'ORDER_NO', field: 'orderNum' },
    { title: 'ORDER_DATE', field: 'orderDate' },
  ],
  closeName: 'CANCEL_BTN',
  locked: true,
  required: 'SELECT_TRANSFER_SYSTEM_DATA',
  none: 'TRANSFER_SYSTEM_DATA_NOT_FOUND_ERROR_MSG',
};
export const BLOCK_YEARS: ChoiceDialog<BlockYear> = {
  columns: [
    { title: 'FROM_DATE_FORMAT', field: 'bl_from_date' },
    { title: 'TO_DATE_FORMAT', field: 'bl_to_date' },
  ],
  closeName: 'CANCEL_BTN',
  locked: true,
};
