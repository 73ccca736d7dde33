/*
 * Checks the form that takes a payer to the bank: the order of its fields, the addresses and
 * methods that it accepts, and the page that posts it from another window. The cases start from
 * RECORD and road and change single members.
 */
import { bankForm, selfPostingPage } from './bank-form';

const RECORD = {
  bankUrl: 'https://bank.example/pay?a=1&b=2',
  httpMethod: 'get',
  encDataParam: 'enc',
  encDataParamValue: '"><script>',
  merchantCodeParam: 'code',
  merchantCodeParamValue: 'বাংলা',
  cs: 'sum',
  version: 2,
};
const road = { gateway: undefined as string | undefined, site: 'https://site.example', isPhone: false };
const names = (form = bankForm(RECORD, road)) => form?.fields.map(([name]) => name).join();

// On a phone the gateway's target comes before cs and version, and those two swap places.
it.each([
  [{ ...road }, 'enc,code,version,cs'],
  [{ ...road, gateway: 'https://site.example/post' }, 'enc,code,version,cs,TARGET_URL,TARGET_METHOD'],
  [{ ...road, isPhone: true }, 'enc,code,cs,version'],
  [{ ...road, isPhone: true, gateway: 'https://site.example/post' }, 'enc,code,TARGET_URL,TARGET_METHOD,cs,version'],
])('the bank gets its fields in the order that it knows', (given, expected) => {
  expect(names(bankForm(RECORD, given))).toBe(expected);
});

// Only a path that begins with /PAVEX gets the site put before it; "/elsewhere" stays a bare path
// and is refused. The last case has a good address and fails by its method alone.
it.each([
  ['/PAVEX/pay', 'POST', 'https://site.example/PAVEX/pay'],
  ['/elsewhere', 'POST', undefined],
  ['javascript:alert(1)', 'POST', undefined],
  ['https://bank.example', 'DELETE', undefined],
])('%s by %s leads to %s', (bankUrl, httpMethod, action) => {
  expect(bankForm({ ...RECORD, bankUrl, httpMethod }, road)?.action).toBe(action);
});

it('a page for another window carries the values, whatever stands in them', () => {
  const page = new DOMParser().parseFromString(selfPostingPage(bankForm(RECORD, road)!), 'text/html');
  const values = [...page.querySelectorAll('input')].map(({ value }) => value);
  expect(values).toEqual(['"><script>', 'বাংলা', '2', 'sum']);
  // The one script is the page's own. A value that broke out of its attribute would add a second.
  expect(page.querySelectorAll('script')).toHaveLength(1);
});
