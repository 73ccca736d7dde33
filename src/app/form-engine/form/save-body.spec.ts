/*
 * Checks the bodies built from a form's record: for saving, for a gateway, for a search and for
 * the next screen. The same values go through several builders, so the differences show in how
 * options, numbers, dates and secrets come out. Parent forms are tried with both kinds of
 * accordion.
 */
import { CHILD_STEP, FORM } from './form-profile';
import { FormScope } from './form-scope';
import { readForm } from './read-form';
import { FakeServices, RawFields, formAtWork, optionsOf } from '../testing/form-fixture';
import { gatewayBody, openValues, saveBody, searchBody } from './save-body';

/**
 * Its digests can be read: '123' under sha512 becomes 'sha512(123)'.
 */
const services = new FakeServices();
const FIELDS: RawFields = {
  long: { type: 'select', options: optionsOf('a', 'b', 'c', 'd', 'e', 'f') },
  several: { type: 'multi_select', options: optionsOf('a', 'b', 'c') },
  joined: {
    type: 'multi_select',
    options: optionsOf('a', 'b', 'c'),
    defaults: { 'multiSelect-Output-Type': 'comma-seperated' },
  },
  amount: { type: 'number' },
  day: { type: 'date', seq: 7 },
  pin: { type: 'password', defaults: { 'hash-type': 'sha512' } },
  word: { type: 'password' },
  old: { defaults: { 'hash-type': 'md5' } },
};
/**
 * Months count from 0, so this is the first of April, sent as '01/04/2025'.
 */
const day = new Date(2025, 3, 1);
const [a, , c] = optionsOf('a', 'b', 'c');
/**
 * Options are given by key, several of them with a backtick between. The form turns them into
 * whole rows, which is why a gateway gets `a` and `c` as objects.
 */
const VALUES = { long: 'b', several: 'a`c', joined: 'a`c', amount: 5, day, pin: '123', word: 'x', old: '' };

/** A parent form with an accordion, and its records. */
function parentWith(accordion: string, ...amounts: number[]) {
  const scope = new FormScope(
    readForm({
      type: 'parent',
      fields: [
        { id: 'amount', type: 'number' },
        { id: 'rows', type: accordion },
      ],
    }),
    FORM,
  );
  scope.apply([{ id: 'amount', value: 5 }]);
  const steps = amounts.map((amount, at) => {
    // The number has another id in each record, but `pin` is in all of them. This shows what
    // happens to shared ids when records are merged.
    const fields = { [`amount${at}`]: { type: 'number' }, pin: FIELDS['pin']! };
    return formAtWork(fields, CHILD_STEP, { [`amount${at}`]: amount, pin: '9' });
  });
  // There are two totals, so that a body with 0.3 proves that the last one is taken.
  return { scope, children: { steps: () => steps, totals: () => [{ sum: 1 }, { sum: 0.3 }] } };
}

describe('what is sent', () => {
  // Shared by several tests below, so none of them may change its record.
  const { scope } = formAtWork(FIELDS, FORM, VALUES);

  it('of a form that is saved', async () => {
    expect(await saveBody(scope, { steps: () => [], totals: () => [] }, services)).toEqual({
      long: 'b',
      several: [a, c],
      joined: 'a`c',
      amount: '5',
      day: '01/04/2025',
      'day-7': day,
      pin: 'sha512(123)',
      word: 'x',
      old: '',
    });
  });

  it('of a form for a gateway', async () => {
    const body = await gatewayBody(scope, services);
    expect(body).toMatchObject({ long: optionsOf('b')[0], joined: [a, c], amount: '5', pin: 'sha512(123)' });
  });

  // The zero is sent as '0' under both profiles. The false becomes '' unless criteria go as they
  // are held.
  it.each([
    [FORM, { amount: '0', isOn: '' }],
    [
      { ...FORM, criteriaAsHeld: true },
      { amount: '0', isOn: false },
    ],
  ])('as the criteria of a search: %#', async (profile, sent) => {
    // `onloadParam` merely opened the form, so it must not turn up among the criteria.
    const searched = formAtWork({ amount: { type: 'number' }, isOn: { type: 'toggle' } }, profile, {
      amount: 0,
      isOn: false,
      onloadParam: 'left',
    });
    expect(await searchBody(searched.scope, services)).toEqual(sent);
  });

  it('to the next screen, without secrets', () => {
    // `pin` and `word` are left out for their type, `old` for its hash type alone.
    expect(Object.keys(openValues(scope))).toEqual(['long', 'several', 'joined', 'amount', 'day', 'day-7']);
  });

  it('of child records of one kind: a list, and the last total', async () => {
    // The children's amounts stay numbers while the form's own 5 becomes '5'. The total is taken
    // over and not added up here: 0.1 + 0.2 would give 0.30000000000000004.
    const { scope, children } = parentWith('accordion-fixed-len', 0.1, 0.2);
    expect(await saveBody(scope, children, services)).toEqual({
      amount: '5',
      child: [
        { amount0: 0.1, pin: 'sha512(9)' },
        { amount1: 0.2, pin: 'sha512(9)' },
      ],
      totalAmt: '0.3',
    });
  });

  it('of child records that differ: all side by side', async () => {
    // Merged into one object, the two records leave a single `pin`. For an id that occurs twice,
    // the later record wins.
    const { scope, children } = parentWith('accordion-variable-len', 1, 2);
    const body = await saveBody(scope, children, services);
    expect(body).toEqual({ amount: '5', amount0: 1, amount1: 2, pin: 'sha512(9)' });
  });
});
