/*
 * Checks how the servers' answer becomes a payment result, and how the query of the result page
 * tells where the payer comes from. The cases share GRNS and RETURN and override single members,
 * so each failure has one cause.
 */
import { resultFrom } from './payment-result';
import { readResultQuery } from '../../core/state/result-query';

const GRNS = [
  { grn: 'G1', bankStatus: 'S', totalAmount: '100.75', paymentId: 7 },
  { grn: 'G2', bankStatus: 'F', totalAmount: '50' },
];
const RETURN = { deptUrl: 'https://dept.example', httpMethod: 'post', formParams: { submit: 1 } };

it('the first number tells the status, all of them the sum', () => {
  // 100.75 and 50 make 150, since paise don't count, and the second number's "F" leaves the status
  // at "S".
  expect(resultFrom({ showGrnDtlsBeanList: GRNS })).toMatchObject({ status: 'S', total: 150, paymentId: '7' });
  expect(resultFrom({ showGrnDtlsBeanList: [] })).toBeUndefined();
});

// GRNS always yields a result, so undefined here means that only the return form was dropped.
it.each([
  [RETURN, [['submit', '1']]],
  [{ ...RETURN, deptUrl: 'data:text/html,a' }, undefined],
  [{ ...RETURN, formParams: {} }, undefined],
  [{ ...RETURN, httpMethod: '' }, undefined],
])('a return to %o', (pavexToDeptBean, fields) => {
  expect(resultFrom({ showGrnDtlsBeanList: GRNS, pavexToDeptBean })?.returnForm?.fields).toEqual(fields);
});

// The bank's four members must all be filled, with nothing beside them. "constructor" stands for
// names that every plain object inherits, which must not pass as a mode.
it.each([
  [{ paymentId: '7', uuid: 'u', data1: 'a', data2: 'b' }, 'bank'],
  [{ paymentId: '7', uuid: '', data1: 'a', data2: 'b' }, undefined],
  [{ paymentId: '7', uuid: 'u', data1: 'a', data2: 'b', more: 'c' }, undefined],
  [{ paymentId: '7' }, 'test bank'],
  [{ mode: 'otcDirect' }, 'otcDirect'],
  [{ mode: 'constructor' }, undefined],
  [{}, undefined],
])('the query %o comes from %s', (query, from) => {
  expect(readResultQuery(query)?.from).toBe(from);
});
