/*
 * Checks how the text of a row's button, split at "#", becomes a RowAction, and which texts come
 * to nothing.
 */
import { readRowAction } from './row-action';

const none = { kind: 'none' };
/**
 * Service and gateway rows spread this and then override what differs. A question left out is '',
 * while "NA" makes it undefined.
 */
const call = { payload: { grn: '1' }, question: '', followUp: '' };

// "NA" as payload is kept in the state of "ui" but turns "uiOnload" into none. A broken payload
// spoils a url but not a link, whose address ends at its first "#".
it.each([
  ['edit#ui#a.form#a.record#{\\"id\\":1}', { kind: 'ui', form: 'a.form', state: 'a.form#a.record#{"id":1}' }],
  ['edit#ui#a.form#a.record#NA', { kind: 'ui', form: 'a.form', state: 'a.form#a.record#NA' }],
  ['go#uiOnload#a.form##{"id":1}', { kind: 'uiOnload', form: 'a.form', values: { id: 1 } }],
  ['go#uiOnload#a.form##NA', none],
  ['stop#service#a.stop##["1","2"]', { kind: 'service', path: 'api/json/a.stop', ...call, payload: ['1', '2'] }],
  ['go#route#/pavex', { kind: 'route', target: '/pavex' }],
  ['stop#service#a.stop##{"grn":"1"}', { kind: 'service', path: 'api/json/a.stop', ...call }],
  [
    'stop#service#a.stop#a.find#{"grn":"1"}#NA',
    { kind: 'service', path: 'api/json/a.stop', ...call, question: undefined, followUp: 'a.find' },
  ],
  [
    'pay#gateway#a.pay#NA#{"grn":"1"}#Pay now?##N',
    { kind: 'gateway', path: 'api/json/rt/p/a.pay', ...call, question: 'Pay now?', wrap: false },
  ],
  ['pay#gateway#a.pay', none],
  ['file#url#docs/a.pdf##{"grn":"1"}', { kind: 'url', path: 'docs/a.pdf', payload: { grn: '1' } }],
  ['file#url#docs/a.pdf##{broken', none],
  ['see#link#https://a.example/#/b', { kind: 'link', address: 'https://a.example/' }],
  ['see#link#https://a.example/##{broken', { kind: 'link', address: 'https://a.example/' }],
  ['odd#dance#a', none],
  ['', none],
])('the row action "%s" means %o', (action, expected) => {
  expect(readRowAction(action)).toEqual(expected);
});
