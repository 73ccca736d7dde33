/*
 * Drives the whole vendor form screen against fake servers, from the address that names the form
 * to the requests that leave it. Each test sets the answers it needs before it opens the screen,
 * because opening already fetches the form and may run its onload action. Together they cover
 * filling, locking, reviewing and saving, starting over, and row actions.
 */
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { ScreenServers, openScreen, provideScreens } from '../../receipt/forms/testing/screen-fixture';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { p2Session } from '../../receipt/core/state/storage-keys';
import { StampPayment } from '../payment/stamp-payment.service';
import { YeltGenericFormComponent } from './yelt-generic-form.component';

/**
 * Takes the place of the browser's IntersectionObserver. It never reports anything, so no test
 * depends on scrolling.
 */
class Watcher {
  observe = vi.fn();
  disconnect = vi.fn();
}

const USER = { uId: '9100000001', intVendorId: 'V001' };
const SAVE = { id: 'btnSave', type: 'button', label: 'SAVE', action: 'a.save' };

let servers: ScreenServers;

beforeEach(() => {
  // The route has no form name of its own; isNamedByQuery goes with addresses that carry it in id,
  // as open() builds them.
  servers = provideScreens([{ path: 'yelt/ui', component: YeltGenericFormComponent, data: { isNamedByQuery: true } }]);
  p2Session.set('u_data', USER);
  vi.stubGlobal('IntersectionObserver', Watcher);
});

/**
 * The answer is stored before the screen opens, as the form is the first thing it asks for.
 */
function open(form: object) {
  servers.answers['a.form'] = form;
  return openScreen('/yelt/ui?id=a.form');
}

it('his profile is filled by a service that hears of the vendor', async () => {
  // The profile answer has no email, so the field can only get it from this record. No field is
  // called note, yet it has to reach the saved request as well.
  p2Session.set('userSessionData', { email: 'web@example.org', note: 'from the web' });
  // The line break inside the picture's data must be gone from the src checked below.
  servers.answers['a.profile'] = [{ profilePic: 'data:image/png;base64,AA\r\nAA', kind: 'shop', licence: 'L1' }];
  // The licence shows only while the kind is shop, which the profile's answer sets.
  const shows = [{ field_id: 'licence', condition: '=', value: 'shop' }];
  const fields = [
    { id: 'vendor', type: 'hidden', defaults: { value: '@intVendorId' } },
    { id: 'profilePic', type: 'image', label: 'Picture' },
    { id: 'kind', type: 'text', validations: { 'show-hide': shows } },
    { id: 'licence', type: 'text' },
    { id: 'email', type: 'email' },
    SAVE,
  ];
  const { element, press } = await open({ type: 'eform', onload: 'a.profile', fields });
  // The vendor's number is already in this request, so start values have to be in place before the
  // onload service is asked.
  expect(servers.sentTo('a.profile')).toEqual([expect.objectContaining({ vendor: 'V001' })]);
  expect(element.querySelector('img')!.getAttribute('src')).toBe('data:image/png;base64,AAAA');
  expect(element.querySelector<HTMLInputElement>('[name=licence]')!.value).toBe('L1');

  await press('SAVE');
  // The review lists the shown texts only: the hidden vendor number and the picture are left out,
  // though the number is still sent with the save.
  const [entries, review] = vi.mocked(TestBed.inject(P2DialogsService).conFirmForm).mock.calls[0]!;
  expect([entries.map(({ val }) => val), review?.cancelTxt]).toEqual([['shop', 'L1', 'web@example.org'], 'Cancel']);
  expect(servers.sentTo('a.save')).toEqual([
    expect.objectContaining({ email: 'web@example.org', note: 'from the web', vendor: 'V001' }),
  ]);
});

it("a service's answer opens a button that was sent locked", async () => {
  servers.answers['a.licence'] = [{}];
  // The rule locks the button while the licence is not L1. The button is also sent readonly, so
  // typing L1 has to undo both.
  const validations = { 'non-editable': [{ field_id: 'btnSave', condition: '!=', value: 'L1' }] };
  const licence = { id: 'licence', type: 'text', onChange: 'a.licence', validations };
  const { element, type } = await open({ type: 'eform', fields: [licence, { ...SAVE, readonly: 'Y' }] });
  const save = element.querySelector<HTMLButtonElement>('app-button-bar button')!;
  expect(save.disabled).toBe(true);
  await type('licence', 'L1');
  await vi.waitFor(() => expect(save.disabled).toBe(false));
});

it('who removes the first record keeps what he had corrected in the form', async () => {
  // Answers yes to the question that comes before the form is started over.
  vi.spyOn(TestBed.inject(P2DialogsService), 'infoConfirm').mockResolvedValue(true);
  servers.answers['a.profile'] = [{ email: 'old@example.org', licence: 'L1' }];
  servers.answers['b.item'] = { fields: [{ id: 'article', type: 'text' }] };
  const items = { expansionPanelSettings: [{ childFormId: 'b.item' }] };
  const fields = [
    { id: 'email', type: 'text' },
    { id: 'licence', type: 'text', readonly: 'Y' },
    { id: 'items', type: 'accordion-fixed-len', defaults: items },
  ];
  const { element, type, settled } = await open({ type: 'parent', onload: 'a.profile', fields });
  const valueOf = (name: string) => element.querySelector<HTMLInputElement>(`[name=${name}]`)!.value;
  await type('email', 'new@example.org');
  element.querySelector<HTMLElement>('[aria-label=Add]')!.click();
  // Two Delete buttons mean two records. The click below takes the first, and only that one makes
  // the form start over.
  await vi.waitFor(() => expect(element.querySelectorAll('[aria-label=Delete]')).toHaveLength(2));
  element.querySelector<HTMLElement>('[aria-label=Delete]')!.click();
  // A second request for the profile shows that the form has been opened anew.
  await vi.waitFor(() => expect(servers.sentTo('a.profile')).toHaveLength(2));
  await settled();
  // The second answer brings the old email again, but the corrected one stays in the field.
  expect([valueOf('email'), valueOf('licence')]).toEqual(['new@example.org', 'L1']);
});

it('an action that runs when a form opens is no service that fills it', async () => {
  const { router } = await open({ type: 'eform', onload: 'route@/pavex', fields: [SAVE] });
  expect(router.url).toBe('/pavex');
  // The one request is the one for the form itself; the route action asks no server.
  expect(servers.sent).toHaveLength(1);
});

it('an individual who registers finds his number there', async () => {
  // The number in the address fills the field of the same name, mob, on this registration form.
  const id = 'yelt.individual.registration.screen';
  servers.answers[id] = { type: 'eform', fields: [{ id: 'mob', type: 'tel' }] };
  const { element } = await openScreen(`/yelt/ui?id=${id}&mob=9100000009`);
  expect(element.querySelector<HTMLInputElement>('[name=mob]')!.value).toBe('9100000009');
});

it.each([
  ['route#/yelt-dashboard', '/yelt-dashboard'],
  ['route#b.form', '/ui?id=b.form'],
  ['service#a.pay', '/yelt/ui?id=a.form'],
])('the row action %s leads to %s', async (action, url) => {
  // Spied on the prototype, because the screen provides its own instance, which does not exist
  // yet.
  const pay = vi.spyOn(StampPayment.prototype, 'open').mockReturnValue();
  // The first entry of results holds the headings, the second the row. Its action cell joins
  // label, action and the JSON to send with # signs.
  servers.answers['a.find'] = {
    output: [
      {
        disp: 'LIST',
        results: [{ val: ['Name', 'Action'] }, { val: ['One', `GO#${action}#NA#{"requestId":"R1"}#NA#GO`] }],
      },
    ],
  };
  // The service answers with a payment page, so the row opens the payment and the app stays on the
  // form.
  servers.answers['a.pay'] = { redirectUrl: '/p2-payment/external?x=1' };
  const { element, router, settled } = await open({
    type: 'search',
    onload: 'a.find',
    fields: [{ id: 'x', type: 'hidden' }],
  });
  await vi.waitFor(() => expect(element.querySelector('generic-form-search button')).toBeTruthy());
  element.querySelector<HTMLElement>('generic-form-search button')!.click();
  await settled();
  expect(router.url).toBe(url);
  // Only the a.pay row may open a payment, with the row's JSON as a record and the route including
  // its query.
  expect(pay.mock.calls).toEqual(action.includes('pay') ? [[{ requestId: 'R1' }, '/p2-payment/external?x=1']] : []);
});
