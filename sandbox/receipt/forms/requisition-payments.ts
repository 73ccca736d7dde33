import { Refusal, success } from '../../endpoint';
import { paymentPageOf, Requisition, requisitionsOf, statusOf } from '../../stamp-vendor/requisitions';
import { AMOUNT, block, found, rowAction } from './answers';
import type { ServedForm } from './served-form';

const FORM = 'pvx.stamp.requisition.make.payment.screen';
const PAY = 'yelt.stamp.requisition.pay';

/** Leads to the payment, for which each portal has its own pages. Tables show its icon, lists its name. */
export const payAction = ({ id }: Requisition, icon = 'payment') =>
  rowAction({ icon, kind: 'service', target: PAY, payload: { requestId: id }, tooltip: 'Pay' });

/** What the vendor who is signed in has yet to pay. */
export const REQUISITION_PAYMENTS: ServedForm = {
  definitions: [
    {
      id: FORM,
      header: 'Pay for Stamps',
      type: 'search',
      onload: `${FORM}.svc`,
      fields: [{ id: 'source', type: 'hidden', label: 'Source', seq: '1', mandatory: 'N' }],
    },
  ],
  searches: {
    [`${FORM}.svc`]: (_, state, session) => {
      const unpaid = requisitionsOf(session, state).filter((own) => statusOf(own, state) !== 'S');
      const rows = unpaid.map((own) => [own.id, String(own.amount), payAction(own, 'pay')]);
      const columns = ['Requisition', AMOUNT, 'Action'];
      return found([rows.length ? block({ disp: 'LIST', columns }, rows) : { disp: 'LIST', results: [] }]);
    },
  },
  rowServices: {
    [PAY]: ({ requestId }, state, session) => {
      const wanted = requisitionsOf(session, state).find(({ id }) => id === requestId);
      if (!wanted) throw new Refusal('There is no such requisition.');
      if (statusOf(wanted, state) === 'S') throw new Refusal('This requisition has been paid.');
      // After a failed payment this is another one.
      wanted.outcome = 'P';
      return success({ redirectUrl: paymentPageOf(wanted) });
    },
  },
};
