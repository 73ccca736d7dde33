/*
 * Pins that only the first mark of each kind splits a cell, and that absent parts come out empty.
 */
import { parseActionBtn } from './report-action';

it.each([
  ['Pay#GET@https://site/a#b@c', ['pay', 'get', 'https://site/a#b@c']],
  ['Parts', ['parts', '', '']],
  ['Send#POST', ['send', 'post', '']],
  ['#GET@https://site', ['', 'get', 'https://site']],
])('the button %s', (cell, read) => {
  const { label, method, address } = parseActionBtn(cell);
  expect([label, method, address]).toEqual(read);
});
