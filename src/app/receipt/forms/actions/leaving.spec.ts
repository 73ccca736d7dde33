/*
 * Each test opens a generated form, presses a button whose request stays unanswered, and leaves
 * for /pavex. The held answer is the shared subject late: its observed flag shows whether the
 * screen still listens, and later emissions show what a request that outlives the screen may do.
 * Answers have to be in servers before the form is opened or its button pressed, because both ask
 * for them. The cases divide into requests that end with the screen and changes that run on and
 * are told, but lead nowhere.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2GenericFormComponent } from '../form-screen/p2-generic-form.component';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';

const NAME = { id: 'name', type: 'text', label: 'Name', mandatory: 'N' };
const ROWS = { id: 'rows', type: 'child-form', defaults: { expansionPanelSettings: [{ childFormId: 'b.row' }] } };

let servers: ScreenServers;
let late: Subject<unknown>;

beforeEach(() => {
  servers = provideScreens([{ path: 'ui', component: P2GenericFormComponent, data: { isNamedByQuery: true } }]);
  late = new Subject();
  // The function returns an object, so "new" yields that object as the observer. Its callback is
  // never run, so nothing is reported as having come near the screen.
  vi.stubGlobal(
    'IntersectionObserver',
    vi.fn(function () {
      return { observe: vi.fn(), unobserve: vi.fn(), disconnect: vi.fn() };
    }),
  );
});

async function leaveAfter(type: string, action: string, path: string, more: object[] = []) {
  servers.answers[path] = late;
  const button = { id: 'go', type: 'button', label: 'Go', action };
  servers.answers['a.form'] = { type, fields: [NAME, ...more, button] };
  const screen = await openScreen('/ui?id=a.form');
  await screen.press('GO');
  // Without this wait the screen could be left before the request has started, and late would be
  // unobserved for the wrong reason.
  await vi.waitFor(() => expect(late.observed).toBe(true));
  await screen.router.navigateByUrl('/pavex');
  return screen;
}

it.each([
  ['search', 'a.path', 'a.path'],
  ['data-table', 'a.path', 'a.path'],
  ['parent-search', 'a.path', 'a.path', [ROWS]],
  ['eform', 'ui@a.path', 'a.path'],
])('what a form of type %s has only asked for ends with its screen', async (type, action, path, more = []) => {
  await leaveAfter(type, action, path, more);
  expect(late.observed).toBe(false);
});

it.each([
  ['a.save', { data: { msg: 'Saved', redirectUrl: '/next' } }, [{ id: 'found', type: 'src_screen' }]],
  ['gtw@a.save', { data: { msg: 'Saved' } }, []],
  [JSON.stringify({ actionType: 'session', payLoad: '#name#', routeName: 'b.form' }), {}, []],
])('%s is not broken off by leaving, but leads nowhere', async (action, reply, more) => {
  // The session action has no path in its text, so its answer is held under the key that its
  // request uses.
  const path = action.includes('session') ? '12345' : 'a.save';
  const { router, settled } = await leaveAfter('eform', action, path, more);
  late.next({ resp: { status: 'S', ...reply } });
  late.complete();
  await settled();
  const { infoalert } = TestBed.inject(P2DialogsService);
  // The session reply is a bare status, so no message is awaited for it.
  if ('data' in reply)
    await vi.waitFor(() => expect(infoalert).toHaveBeenCalledWith('SUCCESS', '', 'Saved', 'OK', expect.anything()));
  // What follows a message comes after the dialog, so a redirect to "/next" gets its time here
  // before the address is checked.
  await settled();
  expect(router.url).toBe('/pavex');
});

it("a row's service tells its result to who has left, and nothing follows", async () => {
  // The parts after the label name the service a.stop, the follow-up a.find and the payload; "NA"
  // for the question means that the call goes out at once.
  const row = { type: 'row', val: ['1', 'stop#service#a.stop#a.find#{"grn":"1"}#NA'] };
  servers.answers['a.find'] = {
    output: [{ disp: 'TABLE', results: [{ type: 'header', val: ['GRN', 'Action'] }, row] }],
  };
  servers.answers['a.stop'] = late;
  const find = { id: 'go', type: 'button', label: 'Go', action: 'a.find' };
  servers.answers['a.form'] = { type: 'search', fields: [NAME, find] };
  const { element, press, router, settled } = await openScreen('/ui?id=a.form');
  await press('GO');
  const stop = await vi.waitUntil(() => element.querySelector<HTMLElement>('app-cell-actions button'));
  stop.click();
  await vi.waitFor(() => expect(late.observed).toBe(true));
  await router.navigateByUrl('/pavex');
  late.next({ resp: { status: 'S', msg: 'Stopped' } });
  late.complete();
  await settled();
  await vi.waitFor(() => expect(TestBed.inject(P2DialogsService).infoalert).toHaveBeenCalledTimes(1));
  await settled();
  // The one request is the search by GO. A follow-up on the screen that was left would have made
  // it two.
  expect(servers.sentTo('a.find')).toHaveLength(1);
});

it('a press that waits for what follows from an entry ends with the screen', async () => {
  servers.answers['a.price'] = late;
  const quantity = { id: 'quantity', type: 'text', onChange: 'a.price' };
  const fields = [quantity, { id: 'go', type: 'button', label: 'Go', action: 'a.save' }];
  servers.answers['a.form'] = { type: 'eform', fields };
  const { type, press, router, settled } = await openScreen('/ui?id=a.form');
  await type('quantity', '5');
  await press('GO');
  await router.navigateByUrl('/pavex');
  await settled();
  // No answer ever comes from late. If the end of the wait counted as one, the press would go on
  // to this dialog.
  expect(TestBed.inject(P2DialogsService).conFirmForm).not.toHaveBeenCalled();
});
