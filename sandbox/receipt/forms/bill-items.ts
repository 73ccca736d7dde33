/*
 * Serves the entry of a bill: a parent form, the child form for each of its items, the services
 * that fill them in and the check made on saving. Opening the form fetches the drawing officer; a
 * change of quantity, rate or discount sends the item to the pricing service, which answers with
 * tax and amount. On saving, every item is worked out again by the same function and compared with
 * what it carries. Pricing and checking therefore have to stay in step, or items that were priced
 * here would be refused. No state is kept between calls.
 */
import { Refusal, success } from '../../endpoint';
import type { Definition } from './definition';
import type { ServedForm } from './served-form';
import { Values } from './records';

/**
 * The parent form, exported because the record form takes over its fields other than those of type
 * 'button'; a field added here turns up there too. Submit starts read-only, and the rule of
 * `isChecked` ties it to the answer 'Y'. The settings of the accordion refer to the child form by
 * plain strings: `childFormId` is the id of that form, while the title, the totals,
 * `uniqueFields`, `immutableFields` and `disabledButton` name its fields, so renaming a field
 * there means changing it here. The order on the screen follows `seq`, not the place in the list.
 */
export const BILL: Definition = {
  id: 'pvx.bill.items',
  header: 'Bill Entry',
  type: 'parent',
  onload: 'pvx.bill.onload',
  fields: [
    { id: 'ddoCode', type: 'text', label: 'DDO code', seq: '10', mandatory: 'Y', readonly: 'Y' },
    { id: 'ddoName', type: 'text', label: 'Drawing officer', seq: '20', mandatory: 'N', readonly: 'Y' },
    {
      id: 'billNo',
      type: 'text',
      label: 'Bill number',
      seq: '30',
      mandatory: 'Y',
      defaults: { maxlength: '20', 'text-case': 'UPPERCASE', hint: 'As on the paper bill' },
    },
    { id: 'billDate', type: 'date', label: 'Bill date', seq: '40', mandatory: 'Y' },
    { id: 'supplier', type: 'text', label: 'Supplier', seq: '50', mandatory: 'Y', maxLen: '80' },
    {
      id: 'headId',
      type: 'select',
      label: 'Head of account',
      seq: '60',
      mandatory: 'Y',
      options: [
        { key: '2052-13', val: '2052-13 Office expenses' },
        { key: '2052-19', val: '2052-19 Maintenance' },
        { key: '2052-50', val: '2052-50 Other charges' },
      ],
    },
    {
      id: 'isPaid',
      type: 'toggle',
      label: 'Was it paid in advance?',
      seq: '64',
      mandatory: 'N',
      defaults: {
        'group-data-toggle': {
          true: { formValue: 'Y', label: 'Paid in advance' },
          false: { formValue: 'N', label: 'Not paid yet' },
        },
      },
    },
    {
      // Nobody submits a bill that he has not looked at.
      id: 'isChecked',
      type: 'radio',
      label: 'Does it agree with the paper bill?',
      seq: '66',
      mandatory: 'N',
      defaults: {
        'group-data-radio': [
          { key: 'Y', label: 'It agrees' },
          { key: 'N', label: 'It differs' },
        ],
      },
      validations: { 'non-editable': [{ field_id: 'btnSubmit', condition: '!=', value: 'Y' }] },
    },
    {
      id: 'items',
      type: 'accordion-fixed-len',
      label: 'Items',
      seq: '70',
      defaults: {
        expansionPanelSettings: [
          {
            childFormId: 'pvx.bill.item',
            title: { type: 'formField', fieldId: [{ Article: 'itemId' }, { Amount: 'amount' }] },
            tooltip: 'An item of the bill',
            description: 'As invoiced',
            descriptionAllignment: 'right',
            addButtonTooltip: 'Add an item',
            removeButtonTooltip: 'Remove this item',
            disabledButton: { key: 'itemId', val: '0' },
            totalFieldVisible: 'true',
            totalFieldId: ['taxAmt', 'amount'],
            totalFieldLabel: ['Tax', 'Total'],
            uniqueFields: ['itemId'],
            strictChecking: 'true',
            immutableFields: ['orderNo'],
            dependencyReset: 'Y',
          },
        ],
      },
    },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '100' },
    { id: 'btnSubmit', type: 'button', label: 'Submit', seq: '90', readonly: 'Y', action: 'pvx.bill.save' },
  ],
};

/**
 * One row of the accordion. Quantity, rate and discount all call the same pricing service, since
 * each of them changes the result; tax and amount are read-only because that service fills them
 * in. Article '0' is the default and stands for no choice: the parent's `disabledButton` names it,
 * and the check on saving refuses it.
 */
const ITEM: Definition = {
  id: 'pvx.bill.item',
  header: 'Item',
  type: 'eform',
  fields: [
    { id: 'orderNo', type: 'text', label: 'Order number', seq: '5', mandatory: 'N', maxLen: '20' },
    {
      id: 'itemId',
      type: 'select',
      label: 'Article',
      seq: '10',
      mandatory: 'Y',
      dependOn: 'quantity,rate,discount',
      options: [
        { key: '0', val: 'None' },
        { key: '1', val: 'Stationery' },
        { key: '2', val: 'Furniture' },
        { key: '3', val: 'Computers' },
        { key: '4', val: 'আলমারি' },
      ],
      defaults: { value: '0' },
    },
    {
      // A text, so that letters come through.
      id: 'quantity',
      type: 'text',
      label: 'Quantity',
      seq: '20',
      mandatory: 'Y',
      onChange: 'pvx.bill.amount',
      defaults: { minlength: '1', maxlength: '6' },
    },
    {
      id: 'rate',
      type: 'number',
      label: 'Rate (₹)',
      seq: '30',
      mandatory: 'Y',
      onChange: 'pvx.bill.amount',
      validations: { 'reset-field': [{ field_id: 'discount', condition: '<' }] },
    },
    { id: 'discount', type: 'number', label: 'Discount (₹)', seq: '35', mandatory: 'N', onChange: 'pvx.bill.amount' },
    {
      id: 'state',
      type: 'radio',
      label: 'Delivered',
      seq: '37',
      mandatory: 'N',
      defaults: {
        'group-data-radio': [
          { key: 'A', label: 'In full' },
          { key: 'P', label: 'In part' },
        ],
      },
    },
    { id: 'taxAmt', type: 'text', label: 'Tax (₹)', seq: '40', mandatory: 'N', readonly: 'Y' },
    { id: 'amount', type: 'text', label: 'Amount (₹)', seq: '50', mandatory: 'Y', readonly: 'Y' },
  ],
};

/** 18 % of tax on quantity × rate, less the discount on each piece; "NA" for letters. */
function amountsOf({ quantity, rate, discount }: Values) {
  // For 3 pieces at 100 with a discount of 10 each, net is 3 × (100 − 10) = 270. A discount that
  // is null or undefined counts as 0; without that, an undefined one would turn the whole result
  // into NaN. Letters in any of the three make net NaN, which the next step relies on.
  const net = Number(quantity) * (Number(rate) - Number(discount ?? 0));
  // Two decimals in every case, because the result is later compared as text.
  const text = (amount: number) => (Number.isNaN(amount) ? 'NA' : amount.toFixed(2));
  // A net of 270 gives a tax of 48.60 and an amount of 318.60. Both start from the unrounded net,
  // so rounding the tax does not carry over into the amount.
  return { taxAmt: text(net * 0.18), amount: text(net * 1.18) };
}

/**
 * Gives the first fault of an item as the end of a sentence, or undefined if there is none; the
 * caller puts the item's position in front.
 */
function faultyItem(item: Values): string | undefined {
  if (item['itemId'] === '0') return 'choose an article, or remove the item.';
  // Worked out anew from quantity, rate and discount; the amount that came with the item serves
  // only for the comparison below.
  const { amount } = amountsOf(item);
  // Has to come before the comparison: pricing writes 'NA' into the item for letters, so both
  // sides would be 'NA' and the item would pass as correct.
  if (amount === 'NA') return 'the quantity is not a number.';
  // Compares texts, so the form of the number matters: '318.60' agrees with the example above,
  // '318.6' does not.
  return amount === item['amount'] ? undefined : 'the amount is not quantity × rate and tax.';
}

/** A rate below 1 is refused. Nobody gets a discount on a single piece. */
function priced(item: Values) {
  // A rate of the number 0 counts as filled in and goes on, so that it meets the refusal below
  // instead of being taken for an empty field.
  if (!item['quantity'] || (!item['rate'] && item['rate'] !== 0)) return success();
  // Thrown before anything is worked out, so a refused rate yields no amounts. A rate of letters
  // is not caught here, as NaN < 1 is false; it ends up as 'NA'.
  if (Number(item['rate']) < 1) throw new Refusal('ERR[0]:The rate must be 1 rupee at least.');
  // Compared as text, since quantity is a text field.
  const isSingle = item['quantity'] === '1';
  // Prices a copy, so the item itself keeps its discount. One piece at 500 with a discount of 50
  // is priced on 500: tax 90.00 and amount 590.00, not 531.00.
  const amounts = amountsOf(isSingle ? { ...item, discount: 0 } : item);
  // The first part holds the new field values, the second says which field to lock. For a single
  // piece the discount is overwritten along with the amounts: if the old one stayed in the item,
  // the check on saving would subtract it and find a different amount.
  return success([
    [isSingle ? { ...amounts, discount: '' } : amounts],
    { disableFieldIds: isSingle ? 'discount' : ' ' },
  ]);
}

/**
 * Parent and child form are served together, since the parent refers to the other by its id. The
 * names of the services are those in `onload` and `onChange`, the name of the save is the action
 * of the Submit button.
 */
export const BILL_ITEMS: ServedForm = {
  definitions: [BILL, ITEM],
  services: {
    'pvx.bill.onload': () => success([{ ddoCode: 'KOLA001', ddoName: 'Treasury Officer, Central Treasury' }]),
    // Without data until both are there.
    'pvx.bill.amount': priced,
  },
  saves: {
    'pvx.bill.save': {
      series: 'BIL',
      told: (number) => `The bill has been entered under the number ${number}.`,
      // A text refuses the bill, undefined lets it through. `child` holds the items and has to be
      // an array; the cast does not check that.
      refusal: ({ child }) => {
        // Keeps one entry per item, undefined for those without a fault, so that positions still
        // match those of the items.
        const faults = (child as Values[]).map(faultyItem);
        // The first entry that holds a text. Without one, which includes a bill with no items,
        // this is -1 and nothing is refused.
        const at = faults.findIndex(Boolean);
        // Counts from 1 for the reader: a fault at index 1 is reported as "Item 2".
        return at < 0 ? undefined : `Item ${at + 1}: ${faults[at]}`;
      },
    },
  },
};
