/*
 * Shows vendors their own requisitions with a status and buttons in each row, and cancels one on
 * request. The search runs when the form opens and writes the buttons into the last cell; a button
 * then sends the requisition's id back as `requestId` to a row service. Both handlers start from
 * `requisitionsOf` for the session, so an id that is not in that list is refused.
 */
import { Refusal, success } from '../../endpoint';
import { Requisition, requisitionsOf, statusOf } from '../../stamp-vendor/requisitions';
import { AMOUNT, block, found, rowAction } from './answers';
import { payAction } from './requisition-payments';
import type { ServedForm } from './served-form';

const FORM = 'pvx.stamp.revised.history.screen';
const SEARCH = `${FORM}.svc`;
const CANCEL = 'yelt.stamp.requisition.cancel';

/**
 * Keyed by the type of `outcome`, so a new outcome does not compile until it has a text here.
 */
const STATUS: Readonly<Record<Requisition['outcome'], string>> = { P: 'Unpaid', S: 'Paid', F: 'Payment failed' };

const cancelAction = ({ id }: Requisition) =>
  rowAction({
    icon: 'cancel',
    kind: 'service',
    target: CANCEL,
    then: SEARCH,
    payload: { requestId: id },
    question: `Cancel the requisition ${id}?`,
    tooltip: 'Cancel',
  });
const RULES = rowAction({
  icon: 'language',
  kind: 'link',
  target: 'https://guides.example/stamps.pdf',
  tooltip: 'Rules for stamps',
});

/** All that a vendor has asked for, the latest first. It can be cancelled until it is paid, and its button stays. */
export const REQUISITION_HISTORY: ServedForm = {
  forVendors: true,
  definitions: [
    {
      id: FORM,
      header: 'Requisition History',
      type: 'search',
      onload: SEARCH,
      fields: [{ id: 'source', type: 'hidden', label: 'Source', seq: '1', mandatory: 'N' }],
    },
  ],
  searches: {
    [SEARCH]: (_, state, session) => {
      // The latest comes first only if `requisitionsOf` gives the oldest first. `reverse()` turns
      // the array itself round, so it must not be given one whose order matters elsewhere.
      const own = requisitionsOf(session, state).reverse();
      if (!own.length) throw new Refusal('ERR[0]:You have not asked for stamps yet.', 509);
      const rows = own.map((requisition) => {
        const status = statusOf(requisition, state);
        // An unpaid or failed requisition gets three buttons (pay, cancel, rules), a paid one the
        // last two.
        const actions = [...(status === 'S' ? [] : [payAction(requisition)]), cancelAction(requisition), RULES];
        return [requisition.id, String(requisition.amount), STATUS[status], JSON.stringify(actions)];
      });
      return found([block({ disp: 'TABLE-RESPONSIVE', columns: ['Requisition', AMOUNT, 'Status', 'Action'] }, rows)]);
    },
  },
  rowServices: {
    [CANCEL]: ({ requestId }, state, session) => {
      const wanted = requisitionsOf(session, state).find(({ id }) => id === requestId);
      if (!wanted) throw new Refusal('There is no such requisition.');
      // The cancel button is drawn on paid rows too, so this check is what keeps a paid
      // requisition from being cancelled.
      if (statusOf(wanted, state) === 'S') throw new Refusal('This requisition has been paid.');
      wanted.isCancelled = true;
      return success({ msg: `The requisition ${wanted.id} has been cancelled.` });
    },
  },
};
