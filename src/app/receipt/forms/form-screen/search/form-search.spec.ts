/*
 * Checks how the generic form screen sends, replaces, repeats and remembers its searches, and what
 * the actions in the found rows do. A test puts replies into servers.answers under the name of a
 * service, opens the screen through open(), acts as a user would, and then looks at the page, at
 * p2Session or at servers.sentTo, which holds the requests that went out. The servers object is
 * made anew before each test, and a reply has to be in place before the request that needs it.
 * Where a request must stay under way, the reply is a Subject or a promise that does not settle.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, throwError } from 'rxjs';
import { base64FromText } from '../../../../core/request/base64';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { FILE_TRANSFER } from '../../../core/portal-services';
import { p2Session } from '../../../core/state/storage-keys';
import { ScreenServers, openScreen, provideScreens } from '../../testing/screen-fixture';
import { P2GenericFormComponent } from '../p2-generic-form.component';

const NAME = { id: 'name', type: 'text', label: 'Name', mandatory: 'N' };
const FIND = { id: 'find', type: 'button', label: 'Find', action: 'a.find' };
const OTHER = { id: 'other', type: 'button', label: 'Other', action: 'b.find' };
const CAPTCHA = { id: 'proof', type: 'captcha', label: 'Captcha' };
/**
 * Pressing this cell's button calls a.stop and afterwards asks a.find again, so one string covers
 * both the action and the search that follows from it.
 */
const STOP = 'stop#service#a.stop#a.find#{"grn":"1"}#NA';

/**
 * The cells line up with the two headings: found('1', 'na') is one row with GRN 1 and "na" as its
 * action.
 */
const found = (...cells: string[]) => ({
  output: [
    {
      disp: 'TABLE',
      results: [
        { type: 'header', val: ['GRN', 'Action'] },
        { type: 'row', val: cells },
      ],
    },
  ],
});

let servers: ScreenServers;

beforeEach(() => {
  servers = provideScreens([{ path: 'ui', component: P2GenericFormComponent, data: { isNamedByQuery: true } }]);
  vi.stubGlobal(
    'IntersectionObserver',
    vi.fn(function () {
      return { observe: vi.fn(), disconnect: vi.fn() };
    }),
  );
  servers.answers['g'] = { captcha: 'data:,', id: '1', expires_in: '9' };
});

/**
 * The form has to be among the answers before the screen opens, since opening asks for it. The
 * query is added behind an id that is already there, so it must start with an ampersand, as
 * linked() makes it.
 */
function open(fields: object[], { type = 'search', onload = '', query = '' } = {}) {
  servers.answers['a.form'] = { type, onload, fields };
  return openScreen(`/ui?id=a.form${query}`);
}

/**
 * Base64 can contain plus, slash and equals signs, and a plus in a query may be read as a space,
 * hence the encoding on top.
 */
const linked = (values: object) => `&onloadData=${encodeURIComponent(base64FromText(JSON.stringify(values)))}`;
/**
 * A whole reply with its envelope, for the test that pushes the answer through a Subject by
 * itself.
 */
const answered = (data: object) => ({ resp: { status: 'S', data } });
/**
 * Gives undefined as long as no table head is drawn, which lets the tests wait for it.
 */
const heads = (element: HTMLElement) => element.querySelector('thead')?.textContent?.trim();

it('of two searches the one that was pressed last counts, the same press twice is one', async () => {
  // Neither subject answers by itself, so both searches stay under way until the test says
  // otherwise.
  const [first, second] = [new Subject(), new Subject()];
  Object.assign(servers.answers, { 'a.find': first, 'b.find': second });
  const { element, press } = await open([NAME, FIND, OTHER]);
  await press('FIND');
  await press('FIND');
  // The second press came while the same search was still waiting, so it sent nothing.
  expect(servers.sentTo('a.find')).toHaveLength(1);
  await press('OTHER');
  // The other search has taken over, and the first is unsubscribed; an answer to it could no
  // longer reach the screen.
  expect(first.observed).toBe(false);
  second.next(answered(found('2', 'na')));
  second.complete();
  await vi.waitFor(() => expect(heads(element)).toContain('GRN'));
});

it('a changed criterion ends the search that is under way, and its captcha has served', async () => {
  const late = new Subject();
  servers.answers['a.find'] = late;
  const { element, press, type } = await open([NAME, CAPTCHA, FIND]);
  await type('captcha-value', 'abc123');
  await press('FIND');
  expect(late.observed).toBe(true);
  await type('name', 'Rama');
  expect(late.observed).toBe(false);
  // One captcha was fetched when the form opened and one when the change ended the search, as the
  // first had already gone out with it.
  expect(servers.sentTo('captcha/gen')).toHaveLength(2);
  await press('FIND');
  // The new captcha has no answer yet, so this press sends nothing and the count stays at 1.
  expect(servers.sentTo('a.find')).toHaveLength(1);
  expect(element.querySelector('thead')).toBeNull();
});

it.each(['search', 'data-table', 'parent-search'])(
  'what narrows a %s by a link does so until the user says otherwise, and is never saved',
  async (type) => {
    // The four values differ in where they land: name has a plain field, zone a field with a
    // default of its own, hidden a field that the user cannot see, and dept no field at all.
    const link = { name: 'Rama', zone: 'N', hidden: '7', dept: '13' };
    const zone = { id: 'zone', type: 'text', label: 'Zone', mandatory: 'N', defaults: { value: 'S' } };
    const send = { id: 'send', type: 'button', label: 'Send', action: 'service@a.save' };
    const fields = [NAME, zone, { id: 'hidden', type: 'hidden' }, FIND, send];
    const { press, type: typeIn } = await open(fields, { type, onload: 'a.find', query: linked(link) });
    // This request comes from onload, before any press. The zone is N from the link and not the
    // default S, and dept goes along although the form has no such field.
    expect(servers.sentTo('a.find')).toEqual([{ ...link, genericFlagForMobileApp: 'Y' }]);
    // It has found its rows: what is left is to tick and send them.
    if (type === 'parent-search') return;
    await press('FIND');
    await typeIn('name', 'Anil');
    await press('FIND');
    // The onload request is cut off first. Typing replaces the name alone; zone, hidden and dept
    // still come from the link in the second search.
    expect(servers.sentTo('a.find').slice(1)).toMatchObject([link, { ...link, name: 'Anil' }]);
    await press('SEND');
    // A save takes what the fields hold: zone is N because the link filled it in, while hidden
    // goes out empty and dept is absent.
    expect(servers.sentTo('a.save')).toEqual([{ name: 'Anil', zone: 'N', hidden: '', find: '', send: '' }]);
  },
);

it('what a service says of a hidden field narrows a search in place of the link, until RESET', async () => {
  // RESET asks before it clears, so the question is answered with yes here.
  vi.spyOn(TestBed.inject(P2DialogsService), 'confirm').mockResolvedValue(true);
  // Changing the name calls this service, whose answer sets the hidden dept to 19.
  servers.answers['a.person'] = [{ dept: '19' }];
  const reset = { id: 'btnReset', type: 'button', label: 'Reset' };
  const fields = [{ ...NAME, onChange: 'a.person' }, { id: 'dept', type: 'hidden' }, FIND, reset];
  const { element, press, type, settled } = await open(fields, { onload: 'a.find', query: linked({ dept: '13' }) });
  await type('name', 'Rama');
  await press('FIND');
  element.querySelector<HTMLElement>('[title="Reset all fields"]')!.click();
  await settled();
  await press('FIND');
  // The onload search uses 13 from the link, the one after the service's answer 19, and the one
  // after RESET 13 again.
  expect(servers.sentTo('a.find')).toMatchObject([{ dept: '13' }, { dept: '19' }, { dept: '13' }]);
});

it('what a form has shown of a link narrows none that takes its place', async () => {
  const form = { type: 'search', onload: 'a.find' };
  // Builds a switch that opens the form with the given id in place of the present one once it is
  // turned on.
  const leadsTo = (id: string) => {
    return {
      id,
      type: 'toggle',
      onClick: 'setToggleBtn',
      defaults: { 'group-data-toggle': { true: { action: `ui@${id}` } } },
    };
  };
  servers.answers['b.form'] = { ...form, fields: [{ id: 'zone', type: 'hidden' }, leadsTo('c.form'), FIND] };
  servers.answers['c.form'] = { ...form, fields: [NAME, FIND] };
  const query = linked({ zone: 'N', dept: '13' });
  // Nor does what a service says in one form end the link in the next.
  servers.answers['a.zone'] = [{ dept: '19' }];
  // The first form shows zone as a text field, the second has it only as a hidden one, and the
  // third lacks it.
  const fields = [{ ...NAME, id: 'zone', onChange: 'a.zone' }, { id: 'dept', type: 'hidden' }, leadsTo('b.form')];
  const { element, press, type } = await open(fields, { onload: 'a.find', query });
  await type('zone', 'S');
  // Each selector tells that the next form has arrived: the second form draws no input for zone,
  // and the third has no switch.
  for (const gone of ['[name=zone]', '[role=switch]']) {
    element.querySelector<HTMLElement>('[role=switch]')!.click();
    await vi.waitFor(() => expect(element.querySelector(gone)).toBeNull());
    await press('FIND');
  }
  // The first request went out before any switch was turned and is left aside.
  const [, second, third] = servers.sentTo('a.find');
  // The first form has shown zone, so the link's N is used up and the second form sends it empty.
  // The 19 that a.zone gave stayed behind with the first form, so dept is 13 in both.
  expect([second, third]).toMatchObject([{ zone: '', dept: '13' }, { dept: '13' }]);
  expect(third).not.toHaveProperty('zone');
});

it('who comes back to a search that a link has opened finds what that asks for, others nothing of it', async () => {
  servers.answers['a.find'] = found('1', 'na');
  const fields = [NAME, { id: 'hidden', type: 'hidden' }, FIND];
  const query = linked({ name: 'Linked', hidden: '7' });
  const { element, press, type, router, settled } = await open(fields, { onload: 'a.find', query });
  // The field must be on the page; without it this throws, and the test fails here.
  const valueOf = (name: string) => element.querySelector<HTMLInputElement>(`[name=${name}]`)!.value;
  await type('name', 'Typed');
  await press('FIND');
  p2Session.set('saveFlag', 'false');

  await router.navigateByUrl('/pavex');
  await router.navigateByUrl(`/ui?id=a.form${query}`);
  await settled();
  // The link wins over what was typed before leaving: the field shows Linked and not Typed.
  expect(valueOf('name')).toBe('Linked');
  expect(servers.sentTo('a.find').at(-1)).toMatchObject({ name: 'Linked' });

  await router.navigateByUrl('/pavex');
  await router.navigateByUrl('/ui?id=a.form');
  await settled();
  expect(valueOf('name')).toBe('');
  // Opened without the link, the same form still searches on load, but neither the name nor the
  // hidden 7 has stayed behind.
  expect(servers.sentTo('a.find').at(-1)).toMatchObject({ name: '', hidden: '' });
});

it("a link's criteria go out as if they had been typed", async () => {
  const given = { name: 5, zero: 0, no: false, none: null, text: 'x' };
  await open([NAME, FIND], { onload: 'a.find', query: linked(given) });
  // Numbers become their digits, and 0 is kept as "0", whereas false and null both become an empty
  // text.
  expect(servers.sentTo('a.find')).toMatchObject([{ name: '5', zero: '0', no: '', none: '', text: 'x' }]);
});

// The two kinds of form get differently shaped answers: a search gets blocks with a header row, a
// data table a plain list of records.
it.each([
  ['search', found('1', STOP)],
  ['data-table', [{ grn: '1', action: STOP }]],
])("what follows from a row's action in a %s finds by the criteria that found the row", async (type, answer) => {
  servers.answers['a.find'] = answer;
  servers.answers['a.stop'] = { msg: 'Stopped' };
  const { element } = await open([NAME, FIND], { type, onload: 'a.find', query: linked({ name: 'Rama', dept: '13' }) });
  const stop = await vi.waitUntil(() => element.querySelector<HTMLElement>('app-cell-actions button'));
  stop.click();
  await vi.waitFor(() => expect(servers.sentTo('a.find')).toHaveLength(2));
  const [first, again] = servers.sentTo('a.find');
  expect(first).toMatchObject({ name: 'Rama', dept: '13' });
  // The whole request is compared, so the repeated search may neither lose nor gain a criterion,
  // dept from the link included.
  expect(again).toEqual(first);
});

it('without an answer to the captcha the rows stay, and the user is asked for one', async () => {
  servers.answers['a.find'] = found('1', STOP);
  servers.answers['a.stop'] = { msg: 'Stopped' };
  const { element, press, type } = await open([NAME, CAPTCHA, FIND]);
  await type('captcha-value', 'abc123');
  await press('FIND');
  const stop = await vi.waitUntil(() => element.querySelector<HTMLElement>('app-cell-actions button'));
  // Spying starts after the search, so only a message that follows the press on the row can count.
  const toast = vi.spyOn(TestBed.inject(P2DialogsService), 'showToast');
  stop.click();
  await vi.waitFor(() => expect(toast).toHaveBeenCalledWith('Please enter all the mandatory fields first!'));
  // The captcha answer was spent on the first search. The repetition stops before it is sent, and
  // the table that is already there is left alone.
  expect(servers.sentTo('a.find')).toHaveLength(1);
  expect(heads(element)).toContain('GRN');
});

it('criteria and results come back in the form that they belong to, as they were', async () => {
  const name = { ...NAME, defaults: { value: 'Default' } };
  servers.answers['a.find'] = found('1', 'na');
  // The second form's search fails, so that form has criteria of its own but no results to show.
  servers.answers['b.find'] = throwError(() => 'Gone');
  const { element, press, type, router, settled } = await open([name, FIND]);
  // The default is cleared on purpose: an empty field is a choice of the user too and has to
  // survive the way back.
  await type('name', '');
  await press('FIND');
  p2Session.set('saveFlag', 'false');

  await router.navigateByUrl('/pavex');
  await router.navigateByUrl('/ui?id=a.form');
  await settled();
  // The empty text comes back instead of Default, which would appear if an empty value were taken
  // for a missing one.
  expect(element.querySelector<HTMLInputElement>('[name=name]')!.value).toBe('');
  expect(heads(element)).toContain('GRN');

  servers.answers['b.form'] = { type: 'search', fields: [name, OTHER] };
  await router.navigateByUrl('/ui?id=b.form');
  await settled();
  await type('name', 'Of the other form');
  await press('OTHER');
  await router.navigateByUrl('/ui?id=a.form');
  await settled();
  // After a search in another form nothing is restored here: the field has its default, neither
  // the empty text from before nor the other form's words.
  expect(element.querySelector<HTMLInputElement>('[name=name]')!.value).toBe('Default');
});

it('who empties a list does not find the search again', async () => {
  const options = ['1', '2', '3'].map((key) => ({ key, val: `Department ${key}` }));
  servers.answers['a.find'] = found('1', 'na');
  const { element, press } = await open([
    { id: 'dept', type: 'select', mandatory: 'N', options, defaults: { value: '1' } },
    FIND,
  ]);
  await press('FIND');
  expect(p2Session.has('searchResObj')).toBe(true);
  // This button of the select field empties it. The kept results no longer match the criteria
  // then, so both entries leave the session.
  element.querySelector<HTMLElement>('app-select-field button')!.click();
  expect(p2Session.has('searchCriObject')).toBe(false);
  expect(p2Session.has('searchResObj')).toBe(false);
});

it('an action without a label has no button', async () => {
  // The label is what stands before the first hash sign. The first action has nothing there, the
  // second has "view", so one button is left of two actions.
  servers.answers['a.find'] = found('1', JSON.stringify(['#route#b.form', 'view#route#b.form']));
  const { element, press } = await open([NAME, FIND]);
  await press('FIND');
  await vi.waitFor(() => expect(element.querySelectorAll('app-cell-actions button')).toHaveLength(1));
});

it('a file is fetched once, and its button shows that it is at work', async () => {
  // The promise never settles, which keeps the download under way for the rest of the test.
  const download = vi
    .spyOn(TestBed.inject(FILE_TRANSFER), 'downloadFile')
    .mockReturnValue(new Promise(() => undefined));
  servers.answers['a.find'] = found('1', 'file#url#docs/a.pdf');
  const { element, press, settled } = await open([NAME, FIND]);
  await press('FIND');
  const file = await vi.waitUntil(() => element.querySelector<HTMLElement>('app-cell-actions button'));
  file.click();
  // The second click falls into the running download and must not start another.
  file.click();
  await settled();
  expect(download).toHaveBeenCalledTimes(1);
  expect(file.getAttribute('aria-busy')).toBe('true');
});
