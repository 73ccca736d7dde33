/*
 * Serves two search forms for refunds, both put together by one helper that sets the number field
 * first and the buttons last. The first form looks its number up in a fixed table, whose entries
 * stand for different shapes of reply: a result table, a message nested as text, a table with
 * extra members, or a refusal. The second takes the number as it comes and works in two rounds, as
 * a request without the password's digest is answered with a flag that asks for it. Neither search
 * reads or changes the portal's state.
 */
import { sha512 } from '../../digest';
import { Refusal, success } from '../../endpoint';
import { AMOUNT, block, found } from './answers';
import { Definition, described, Field } from './definition';
import { HIGH_SECURITY } from './form-checks';
import { REFUND_ACCOUNT } from './refund-account';
import { REFUND_CLAIM } from './refund-claim';
import type { ServedForm } from './served-form';

const SEARCH = 'pvx.refund.search.svc';
const ORDERS = 'pvx.refund.orders.svc';
const PASSWORD = 'Welcome1';

const refund = (refundNo: string) =>
  block({ disp: 'TABLE', header: 'Refund', columns: ['Refund', AMOUNT, 'Paid back on'] }, [
    [refundNo, '1250.50', '14/05/2025'],
  ]);

/** A reply within the reply, as some older services send it. "0" is their success. */
const message = (status: string, msg: string) => success(JSON.stringify({ resp: { status, msg } }));

/** What a refund's number leads to. Any other is answered with 509. */
const ANSWERS: Readonly<Record<string, () => unknown>> = {
  // Keys have eight characters, as the form's `minlength` and `maxlength` are both 8; a longer or
  // shorter one could not be typed there.
  RF000001: () => found([refund('RF000001')]),
  RF000100: () => message('0', 'The refund is on its way to your bank.'),
  RF000101: () => message('1', 'Your bank has sent the refund back.'),
  RF000202: () =>
    found([refund('RF000202')], {
      jobId: 4711,
      expectedOn: '02/01/2026 10:00',
      createdOn: '01/01/2026 18:30',
      msg: 'This refund is old: we are looking for it and will have it tomorrow.',
    }),
  // Throws when the search calls it. Were the entries plain values and not functions, this refusal
  // would go off while the module loads.
  RF000508: () => {
    throw new Refusal('You may not see refunds.', 508);
  },
};

/**
 * `action` has to be a key of `searches` below. The fields in `more` bring their own `seq`: 20
 * falls between the number (10) and Search (90), while 92 and 93 come after Reset (91).
 */
const form = (id: string, header: string, action: string, more: readonly Field[]): Definition => ({
  id,
  header,
  type: 'search',
  fields: [
    {
      id: 'refundNo',
      type: 'text',
      label: 'Refund',
      seq: '10',
      mandatory: 'Y',
      defaults: { minlength: '8', maxlength: '8', hint: 'Such as RF000001', 'text-case': 'UPPERCASE' },
    },
    ...more,
    { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
  ],
});

/** The second form wants the high-security password "Welcome1" before it shows any refund. */
export const REFUND_SEARCH: ServedForm = {
  definitions: [
    {
      ...form('pvx.refund.search', 'Refund Status', SEARCH, [
        { id: 'captcha', type: 'captcha', label: 'Captcha', seq: '20', mandatory: 'Y' },
        { id: 'btnClaim', type: 'button', label: 'Claim a refund', seq: '92', action: `ui@${REFUND_CLAIM}` },
        { id: 'btnAccount', type: 'button', label: 'Change the account', seq: '93', action: `ui@${REFUND_ACCOUNT}` },
      ]),
      colDesc: described({ allowFormResubmission: 'N' }),
    },
    form('pvx.refund.orders', 'Refund Orders', ORDERS, [
      // Drawn, and then as a password, only after it was asked for.
      { id: HIGH_SECURITY, type: 'empty', label: 'High-security password', seq: '20', mandatory: 'Y' },
    ]),
  ],
  searches: {
    [SEARCH]: ({ refundNo }) => {
      const answer = ANSWERS[String(refundNo)];
      if (!answer) throw new Refusal('ERR[0]:There is no such refund.', 509);
      return answer();
    },
    [ORDERS]: ({ refundNo, [HIGH_SECURITY]: digest }) => {
      const order = refund(String(refundNo));
      if (!digest) return found([order], { highPassFlag: 'Y', msg: 'Please enter your high-security password.' });
      // The field brings a digest and not the password, so the expected side is hashed as well and
      // the two texts must be equal.
      if (digest !== sha512(PASSWORD)) throw new Refusal('The high-security password is not right.');
      return found([order]);
    },
  },
};
