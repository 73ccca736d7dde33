/*
 * Serves the form with which a vendor orders stamps: a parent form holds an accordion, and each of
 * its panels is a child form for one denomination. While a panel is filled in, the list service
 * gives the denominations of the chosen category and the amount service works out the price. On
 * saving, `refusal` works out each amount again with the same function, `follows` adds the
 * requisition to the portals' state, and `told` reads the new number from there. The message is
 * therefore right only when `follows` has run before `told`.
 */
import { success } from '../../endpoint';
import { addRequisition } from '../../stamp-vendor/requisitions';
import type { VendorUser } from '../../stamp-vendor/vendors';
import type { Definition, Option } from './definition';
import type { Values } from './records';
import type { ServedForm } from './served-form';

const FORM = 'pvx.stamp.requisition.parent.screen';
const SAVE = 'pvx.stamp.requisition.save';
const AMOUNT = 'pvx.stamp.requisition.amount';

/** The face values of each category, in rupees: one is searched by typing, one has no choice. */
const FACE_VALUES: Readonly<Record<string, readonly number[]>> = {
  NJ: [20, 50, 100, 500, 1000, 5000],
  CF: [10, 50, 100],
  RV: [5],
};

/**
 * The key joins category and value, so 500 under NJ becomes "NJ500", shown as "₹500". `amountOf`
 * cuts off two characters to get the value back, so a category's code must have exactly two. An
 * unknown or missing category gives an empty list.
 */
const denominationsOf = (category: string): Option[] =>
  (FACE_VALUES[category] ?? []).map((value) => ({ key: `${category}${value}`, val: `₹${value}` }));

/**
 * The accordion ties this form to `STAMPS`: `childFormId` must be its id, and the title and total
 * name its fields `denominationId` and `amount`. Renaming one of them there means renaming it
 * here.
 */
const REQUISITION: Definition = {
  id: FORM,
  header: 'Stamp Requisition',
  type: 'parent',
  fields: [
    {
      id: 'intVendorId',
      type: 'text',
      label: 'Vendor ID',
      seq: '10',
      mandatory: 'Y',
      readonly: 'Y',
      defaults: { value: '@intVendorId' },
    },
    {
      id: 'treasuryId',
      type: 'select',
      label: 'Collect from',
      seq: '20',
      mandatory: 'Y',
      options: [
        { key: 'KOL', val: 'Kolkata Collectorate' },
        { key: 'HOW', val: 'Howrah Treasury' },
        { key: 'HUG', val: 'হুগলি ট্রেজারি' },
      ],
    },
    { id: 'remarks', type: 'textarea', label: 'Remarks', seq: '30', mandatory: 'N' },
    {
      id: 'stamps',
      type: 'accordion-fixed-len',
      label: 'Stamps',
      seq: '40',
      defaults: {
        expansionPanelSettings: [
          {
            childFormId: 'pvx.stamp.requisition.child',
            title: { type: 'formField', fieldId: [{ Denomination: 'denominationId' }, { Amount: 'amount' }] },
            tooltip: 'Stamps of one denomination',
            addButtonTooltip: 'Add a denomination',
            removeButtonTooltip: 'Remove this denomination',
            totalFieldVisible: 'true',
            totalFieldId: ['amount'],
            totalFieldLabel: ['Total'],
          },
        ],
      },
    },
    { id: 'btnSave', type: 'button', label: 'Save', seq: '50', action: SAVE },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '60' },
    { id: 'btnBack', type: 'button', label: 'Back', seq: '70', onClick: 'back' },
    { id: 'refresh', type: 'refreshBtn', label: 'Refresh', seq: '80' },
  ],
};

/**
 * Category, denomination and quantity all call the amount service on a change, as a change to one
 * can make the shown amount stale. The list of denominations is asked for with the chosen
 * `categoryId` under the name `category`, which is what the list service reads.
 */
const STAMPS: Definition = {
  id: 'pvx.stamp.requisition.child',
  header: 'Stamps',
  type: 'eform',
  fields: [
    {
      id: 'categoryId',
      type: 'select',
      label: 'Category',
      seq: '10',
      mandatory: 'Y',
      dependOn: 'denominationId',
      onChange: AMOUNT,
      options: [
        { key: 'NJ', val: 'Non-judicial' },
        { key: 'CF', val: 'Court fee' },
        { key: 'RV', val: 'Revenue' },
      ],
    },
    {
      id: 'denominationId',
      type: 'select',
      label: 'Denomination',
      seq: '20',
      mandatory: 'Y',
      onChange: AMOUNT,
      options: { lov: { id: 'pvx.stamp.denominations', req: { category: 'x:categoryId' } } },
    },
    {
      id: 'quantity',
      type: 'tel',
      label: 'Quantity',
      seq: '30',
      mandatory: 'Y',
      onChange: AMOUNT,
      defaults: { minlength: '1', maxlength: '5' },
    },
    { id: 'amount', type: 'text', label: 'Amount (₹)', seq: '40', mandatory: 'Y', readonly: 'Y' },
  ],
};

/** Grouped as people read it. Nothing as long as something is missing. */
function amountOf({ denominationId, quantity }: Values): string {
  // "NJ5000" with a quantity of "20" gives 5000 * 20 = 100000, written "1,00,000" in the Indian
  // grouping. A missing denomination counts as 0 and a missing quantity makes NaN; both are falsy
  // and end as an empty text.
  const amount = Number(String(denominationId ?? '').slice(2)) * Number(quantity);
  return amount ? amount.toLocaleString('en-IN') : '';
}

/** A vendor asks for stamps, denomination by denomination. */
export const STAMP_REQUISITION: ServedForm = {
  forVendors: true,
  definitions: [REQUISITION, STAMPS],
  lists: { 'pvx.stamp.denominations': ({ category }) => denominationsOf(category) },
  services: { [AMOUNT]: (values) => success([{ amount: amountOf(values) }]) },
  saves: {
    [SAVE]: {
      refusal: ({ intVendorId, child }, { session }) => {
        // The vendor ID comes from a readonly field, but it is still a value in the request, so it
        // is held against the vendor of the session.
        if ((session?.user as VendorUser | undefined)?.intVendorId !== intVendorId) return 'This is another vendor.';
        const isRight = (stamps: Values) => amountOf(stamps) === stamps['amount'];
        // Amounts are compared as grouped text: for 1500 the child must bring "1,500", and "1500"
        // would be refused. A change to the format in `amountOf` changes both the filled-in value
        // and this check.
        return (child as Values[]).every(isRight) ? undefined : 'The amounts are not those of the stamps.';
      },
      // `void` drops whatever `addRequisition` returns, as `follows` gives nothing back. The user
      // is read without a check, so `refusal` has to come first.
      follows: ({ totalAmt }, { state, session }) =>
        void addRequisition(state.portals, session!.user as VendorUser, Number(totalAmt)),
      // This save has no `series`, so the number passed in is ignored and that of the last
      // requisition is told, the one that `follows` has just added.
      told: (_, __, { state }) => `Your requisition has the number ${state.portals.requisitions.at(-1)!.id}.`,
    },
  },
};
