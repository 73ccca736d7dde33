/*
 * Serves the receipt search, its row actions and the form that corrects a receipt. A search
 * filters the current receipts, cuts the list and gives each row the actions that its status
 * allows. Those actions lead back here by service name: cancelling adds the GRN to the shared
 * state, and the search that follows no longer finds the receipt. A saved correction takes effect
 * in the same way, since currentReceipts merges it in on the next call.
 */
import { Refusal, success } from '../../endpoint';
import { Fault } from '../portal-endpoint';
import type { PortalState } from '../state';
import { AMOUNT, block, encoded, found, grouped, HIDDEN, rowAction } from './answers';
import { described } from './definition';
import { placeAndDays } from './criteria';
import { DEPARTMENT, OFFICES_OF_DEPARTMENT } from './offices';
import {
  CORRECTION,
  currentReceipts,
  departmentOf,
  matches,
  officeOf,
  RECEIPT_RECORD,
  Receipt,
  receiptFile,
  STATUSES,
  turned,
} from './receipts';
import { RECORD_SERVICE } from './receipt-record';
import type { Values } from './records';
import type { ServedForm } from './served-form';

/**
 * These names appear both in the row actions and as keys of the handlers below, so an action and
 * its handler can't drift apart.
 */
const SEARCH = 'pvx.receipt.search.svc';
const CANCEL = 'pvx.receipt.cancel';
const RETRY = 'pvx.receipt.retry';

/** Longer lists are cut. */
const MOST = 1000;

/**
 * The payload that fills the correction form; its member names have to match the ids of that
 * form's fields. The day is turned from "2025-05-14" to "14/05/2025" on the way.
 */
const corrected = ({ grnNo, payerName, paidAmt, paidOn, deptId, officeId }: Receipt) => ({
  grnNo,
  payerName,
  paidAmt,
  paidOn: turned(paidOn),
  deptId,
  officeId,
});

/** What may be done follows from the status. */
const ACTIONS: Readonly<Record<Receipt['status'], (receipt: Receipt) => string>> = {
  // Each rowAction is a text of its own, so the cell becomes a JSON list of texts and its reader
  // has to parse twice: first the list, then each action. The cancel action carries one more level
  // of escaping than its neighbours.
  P: (receipt) => {
    const { grnNo } = receipt;
    return JSON.stringify([
      rowAction({
        icon: 'edit',
        kind: 'ui',
        target: RECEIPT_RECORD,
        then: RECORD_SERVICE,
        payload: { grnNo },
        tooltip: 'Edit the record',
      }),
      rowAction({
        icon: 'build',
        kind: 'uiOnload',
        target: CORRECTION,
        payload: corrected(receipt),
        tooltip: 'Correct',
      }),
      // Some services escape the quotes once more.
      rowAction({
        icon: 'cancel',
        kind: 'service',
        target: CANCEL,
        then: SEARCH,
        payload: { grnNo },
        question: `Cancel the receipt of ${receipt.payerName}?`,
        tooltip: 'Cancel',
      }).replaceAll('"', '\\"'),
      receiptFile(grnNo),
      rowAction({
        icon: 'language',
        kind: 'link',
        target: 'https://departments.example/receipts',
        tooltip: "The department's site",
      }),
    ]);
  },
  // Leads to another screen; "na" stands for a button that is not there.
  W: ({ grnNo }) =>
    JSON.stringify([
      'na',
      rowAction({
        icon: 'replay',
        kind: 'service',
        target: RETRY,
        payload: { grnNo },
        question: 'Ask the bank again?',
        tooltip: 'Ask the bank again',
      }),
    ]),
  // A single action may come without a list.
  R: ({ grnNo }) => receiptFile(grnNo),
};

/**
 * Departments with offices have receipts: Excise (1 office), Finance (6), Health (3), Land (6), Public Works (3) and
 * Registration (3). An office and a month find 12 or 13, Finance alone more than the 1000 that are shown, Agriculture
 * none.
 */
export const RECEIPT_SEARCH: ServedForm = {
  definitions: [
    {
      id: 'pvx.receipt.search',
      header: 'Search Receipts',
      type: 'search',
      colDesc: described({
        noOfCols: '5',
        query: { grn: 'GRN', 'Amount ₹': 'Amount (₹)', payer_name: 'Paid by', paid_on: 'Paid on', dept: 'Department' },
        tooltip: { paid_on: 'The day on which the bank took the money' },
        wrapColsMappingObj: { grn: 'nowrap', paid_on: 'nowrap' },
        actionColumnAlignment: 'center',
      }),
      // Too narrow for the amounts.
      css: JSON.stringify({ table: { width: '100%', 'col-width': ['22%', '6%', '30%', '60px'] } }),
      fields: [
        ...placeAndDays({ mandatory: 'N' }),
        {
          id: 'status',
          type: 'select',
          label: 'Status',
          seq: '50',
          mandatory: 'N',
          options: Object.entries(STATUSES).map(([key, val]) => ({ key, val })),
        },
        {
          id: 'amtFrom',
          type: 'number',
          label: 'Amount from (₹)',
          seq: '60',
          mandatory: 'N',
          defaults: { maxlength: '6' },
        },
        { id: 'amtTo', type: 'number', label: 'Amount to (₹)', seq: '70', mandatory: 'N' },
        { id: 'payerName', type: 'text', label: 'Paid by', seq: '80', mandatory: 'N', maxLen: '80' },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: SEARCH },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
      ],
    },
    {
      id: CORRECTION,
      header: 'Correct a Receipt',
      type: 'eform',
      fields: [
        { id: 'grnNo', type: 'text', label: 'GRN', seq: '10', mandatory: 'Y', readonly: 'Y' },
        { id: 'payerName', type: 'text', label: 'Paid by', seq: '20', mandatory: 'Y', maxLen: '80' },
        { id: 'paidAmt', type: 'number', label: 'Amount (₹)', seq: '30', mandatory: 'Y', readonly: 'Y' },
        { id: 'paidOn', type: 'date', label: 'Paid on', seq: '40', mandatory: 'N' },
        { ...DEPARTMENT, seq: '50', mandatory: 'N', dependOn: 'officeId' },
        {
          id: 'officeId',
          type: 'select',
          label: 'Office',
          seq: '60',
          mandatory: 'N',
          options: OFFICES_OF_DEPARTMENT,
        },
        { id: 'reason', type: 'textarea', label: 'Reason', seq: '70', mandatory: 'N' },
        { id: 'btnSubmit', type: 'button', label: 'Submit', seq: '90', action: 'pvx.receipt.correct.save' },
        { id: 'btnBack', type: 'button', label: 'Back', seq: '91', onClick: 'back' },
      ],
    },
  ],
  searches: {
    // The criteria arrive under the ids of the search fields, which are the names that matches
    // reads. Renaming a field there without changing matches would silently switch its filter off.
    [SEARCH]: (criteria, state) => {
      // Everything is filtered before the list is cut, because the footer needs the full count.
      const matching = currentReceipts(state).filter((receipt) => matches(receipt, criteria));
      // Without a match there is no block at all, so neither an empty table nor a footer of "0 of
      // 0 receipts" is sent.
      if (!matching.length) return found([]);
      // With 1,200 matches the first 1000 are shown and the footer reads "1000 of 1200 receipts".
      // RECEIPTS runs from the oldest day on and filtering keeps that order, so it is the newest
      // that are left out.
      const shown = matching.slice(0, MOST);
      // Cells belong to columns by position alone: nine names, nine cells. A column that is added
      // or moved needs the same change in both lists. The receipt_id column gets HIDDEN in place
      // of a value.
      return found([
        block(
          {
            disp: 'TABLE',
            footer: `${shown.length} of ${matching.length} receipts`,
            columns: ['grn', AMOUNT, 'payer_name', 'paid_on', 'dept', 'Office', 'Head', 'receipt_id', 'Action'],
          },
          shown.map((receipt) => [
            receipt.grnNo,
            grouped(receipt.paidAmt),
            encoded(receipt.payerName),
            turned(receipt.paidOn),
            departmentOf(receipt),
            officeOf(receipt),
            receipt.headCode,
            HIDDEN,
            ACTIONS[receipt.status](receipt),
          ]),
        ),
      ]);
    },
  },
  rowServices: {
    [CANCEL]: (payload, state) => {
      // This has to come before receiptIn. A cancelled receipt is gone from currentReceipts, so
      // receiptIn would answer a second click with a Fault instead of this text.
      if (state.cancelledReceipts.includes(String(payload['grnNo']))) {
        throw new Refusal('This receipt has been cancelled already.');
      }
      // Throws for a GRN without a receipt, so that nothing unknown gets into the list of
      // cancelled ones.
      const { grnNo } = receiptIn(payload, state);
      // This is the whole cancellation: RECEIPTS stays as it is, and currentReceipts leaves out
      // the GRNs listed here.
      state.cancelledReceipts.push(grnNo);
      return success({ msg: `The receipt ${grnNo} has been cancelled.` });
    },
    [RETRY]: (payload, state) => {
      // Called for its check alone; the receipt isn't needed. Nothing in the state changes, so the
      // row keeps its status "W" and can be retried again.
      receiptIn(payload, state);
      return success({ redirectUrl: 'https://pavex.example/#/ui?id=pvx.grn.status' });
    },
  },
  saves: {
    'pvx.receipt.correct.save': {
      series: 'COR',
      // Here the number of the saved correction is told, not the GRN.
      told: (number) => `The receipt has been corrected (${number}).`,
    },
  },
};

/**
 * Finds the receipt that a row action is about. Both callers' actions send a payload of grnNo and
 * nothing else, so a second member, as in { grnNo, status }, is a Fault just like an unknown GRN.
 * A Fault stands for a request that no row could have built, a Refusal for one that a user can run
 * into.
 */
function receiptIn(payload: Values, state: PortalState): Receipt {
  const receipt = currentReceipts(state).find(({ grnNo }) => grnNo === payload['grnNo']);
  if (!receipt || Object.keys(payload).length > 1) throw new Fault(`no row sends ${JSON.stringify(payload)}`);
  return receipt;
}
