/*
 * Counts the payments made under each head of account within a period and shows the most used
 * heads first. The form and its search are tied together by SEARCH, which is both the action on
 * loading and that of the button. The search narrows the current receipts by date, department and
 * office, groups them by the codes of HEADS and answers with two tables, the second of which leads
 * on to other screens.
 */
import { Refusal } from '../../endpoint';
import { AMOUNT, block, found, rowAction } from './answers';
import { HEADS } from './heads';
import { DEPARTMENT } from './offices';
import { currentReceipts } from './receipts';
import type { ServedForm } from './served-form';

const SEARCH = 'pvx.frequently.usedhoa.svc';
/**
 * Applied after sorting, so the least used heads are the ones dropped.
 */
const MOST = 20;

/**
 * Searches when it opens, too, and shows what it found inside the form. The months count back from the end of 2025.
 * Departments without receipts find nothing: Agriculture, the forests and Transport.
 */
export const FREQUENT_HEADS: ServedForm = {
  definitions: [
    {
      id: 'pvx.frequently.usedhoascreen',
      header: 'Frequently Used Head of Accounts',
      type: 'search',
      onload: SEARCH,
      fields: [
        // Only links name an office.
        { id: 'officeId', type: 'hidden', label: 'Office', seq: '5', mandatory: 'N' },
        { ...DEPARTMENT, seq: '10', mandatory: 'N' },
        {
          id: 'period',
          type: 'select',
          label: 'Period',
          seq: '20',
          mandatory: 'Y',
          options: [
            { key: '1', val: 'Last month' },
            { key: '3', val: 'Last three months' },
            { key: '12', val: 'Last year' },
          ],
          defaults: { value: '3' },
        },
        { id: 'results', type: 'src_screen', label: '', seq: '30' },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: SEARCH },
      ],
    },
  ],
  searches: {
    [SEARCH]: ({ deptId, officeId, period }, state) => {
      // Months count from 0 in Date.UTC: period 1 gives month 11, so 2025-12-01; 3 gives
      // 2025-10-01; 12 gives 2025-01-01. The result is compared with `paidOn` as text, which works
      // only while both are written year first.
      const first = new Date(Date.UTC(2025, 12 - Number(period), 1)).toISOString().slice(0, 10);
      const receipts = currentReceipts(state).filter(
        (receipt) =>
          receipt.paidOn >= first &&
          (!deptId || receipt.deptId === deptId) &&
          (!officeId || receipt.officeId === officeId),
      );
      if (!receipts.length) throw new Refusal('ERR[0]:No head of account was used.', 509);
      // Goes through HEADS, so a receipt with a code that is not listed there is not counted.
      // Heads with equal counts keep the order of HEADS, as the sort is stable.
      const used = HEADS.map(({ code, name }) => {
        const own = receipts.filter(({ headCode }) => headCode === code);
        return { code, name, count: own.length, sum: own.reduce((sum, { paidAmt }) => sum + Number(paidAmt), 0) };
      })
        .filter(({ count }) => count)
        .sort((one, other) => other.count - one.count)
        .slice(0, MOST);
      // Both actions share one cell, as a JSON list.
      const others = [
        rowAction({ icon: 'search', kind: 'route', target: 'pvx.hoa.dtls.search', tooltip: 'All heads of account' }),
        rowAction({ icon: 'receipt', kind: 'route', target: 'pvx.receipt.search', tooltip: 'Receipts' }),
      ];
      return found([
        block(
          { disp: 'TABLE', columns: ['Head', 'Name', 'Payments', AMOUNT] },
          used.map(({ code, name, count, sum }) => [code, name, String(count), sum.toFixed(2)]),
        ),
        // Buttons alone: a table without a heading row.
        block({ disp: 'TABLE', header: 'Not among them?', columns: ['Action'] }, [[JSON.stringify(others)]]),
      ]);
    },
  },
};
