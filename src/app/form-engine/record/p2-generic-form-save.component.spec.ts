/*
 * Checks that a stored record survives failed saves: what was loaded or typed goes out unchanged
 * in each later attempt. Answers are put into the shared servers object by key, openStored opens
 * the screen on them, and the test swaps the answer of the save between presses. Both servers and
 * dialogs are made anew for each test.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { TransportFailure } from '../../core/request/exchange';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { optionsOf } from '../testing/form-fixture';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';
import { P2GenericFormSaveComponent } from './p2-generic-form-save.component';

const STORED = { data: 'a.form#a.record#{"id":7}#NA#Label' };

const button = (action: string) => ({ id: 'btnSave', type: 'button', label: 'Save', action });
/**
 * Both lists name an id under which the test places a late answer.
 */
const listOf = (id: string, type = 'select') => ({ type, options: { lov: { id, req: { dept: ':dept' } } } });
const showHide = (field_id: string, value: string) => ({ 'show-hide': [{ field_id, condition: '=', value }] });
/**
 * A refusal arrives as a normal answer with status F, unlike the timeout below, which is an error
 * of the stream.
 */
const refusal = (errDesc: string) => of({ resp: { status: 'F', errDesc } });

let servers: ScreenServers;
let dialogs: P2DialogsService;

beforeEach(() => {
  servers = provideScreens([
    { path: 'ui/upsert', component: P2GenericFormSaveComponent, data: { isNamedByQuery: true } },
  ]);
  // Comes after provideScreens, since the first inject closes the test module to further
  // providers.
  dialogs = TestBed.inject(P2DialogsService);
});

/** Opens the stored record; its form's fields are texts unless they say otherwise. */
async function openStored(fields: Record<string, object>, record: object | undefined, more: object = {}) {
  // The field is spread last, so its own type or label replaces the default.
  servers.answers['a.form'] = {
    type: 'upsert',
    fields: Object.entries(fields).map(([id, field]) => ({ id, type: 'text', label: id, ...field })),
    ...more,
  };
  servers.answers['a.record'] = record && [record];
  const screen = await openScreen('/ui/upsert?id=a.form', STORED);
  // Each call flips the toggle, so two in a row end in the mode they began in.
  const edit = async () => {
    screen.element.querySelector<HTMLElement>('mat-slide-toggle button')!.click();
    await screen.settled();
  };
  return { ...screen, edit };
}

const alerts = () => vi.mocked(dialogs.infoalert).mock.calls.map(([title, , message]) => `${title}: ${message}`);

it('whatever goes wrong on the way, the next save sends every value that was stored or typed', async () => {
  // Emits nothing until next() is called, so the first two sends go out while office and ways
  // still wait for their options.
  const late = new Subject();
  servers.answers['offices'] = late;
  servers.answers['ways'] = late;
  const fields = {
    name: {},
    no: { readonly: 'E' },
    dept: { type: 'select', options: optionsOf('1', '2', '3', '4', '5', '6'), dependOn: 'office,ways' },
    office: listOf('offices'),
    ways: { ...listOf('ways', 'multi_select'), defaults: { 'multiSelect-Output-Type': 'comma-seperated' } },
    day: { type: 'date', seq: 3 },
    amount: { type: 'number' },
    paid: {
      type: 'toggle',
      defaults: { 'group-data-toggle': { true: { formValue: 'Y' } } },
      validations: showHide('reason', 'false'),
    },
    reason: {},
    secret: { type: 'hidden' },
    btnSave: button('a.save'),
  };
  // Some values are stored in another shape than they are sent: dept 2 goes out as '2', paid 'Y'
  // as true, and day '5/1/2025', the fifth of January, as '05/01/2025'.
  const record = {
    name: 'Rama',
    no: 17,
    dept: 2,
    office: '21',
    ways: 'A`C',
    day: '5/1/2025',
    amount: 1.5,
    paid: 'Y',
    reason: 'stored, though no rule shows it',
    secret: 's',
  };
  const { press, type, edit } = await openStored(fields, record);
  await edit();
  await type('name', 'Rama Das');

  // Undefined stands for a dialog that was not confirmed, and only for this one press, so nothing
  // may be sent.
  vi.mocked(dialogs.conFirmForm).mockResolvedValueOnce(undefined);
  await press('SAVE');
  expect(servers.sentTo('a.save')).toEqual([]);
  servers.answers['a.save'] = refusal('Closed today');
  await press('SAVE');
  expect(alerts()).toEqual(['ERROR: Closed today']);
  servers.answers['a.save'] = throwError(() => new TransportFailure('timeout'));
  await press('SAVE');
  late.next({ resp: { status: 'S', data: optionsOf('21', '22', 'A', 'B', 'C', 'D') } });
  await edit();
  await edit();

  servers.answers['a.save'] = undefined;
  await press('SAVE');
  // The extra key day-3 joins the field's id and its seq. Its text is computed because local
  // midnight in UTC depends on the machine's time zone.
  const body = {
    name: 'Rama Das',
    no: 17,
    dept: '2',
    office: '21',
    ways: 'A`C',
    day: '05/01/2025',
    'day-3': new Date(2025, 0, 5).toISOString(),
    amount: 1.5,
    paid: true,
    reason: 'stored, though no rule shows it',
    secret: 's',
    btnSave: '',
  };
  // Three equal bodies: the refused save, the timed-out one and the last. The cancelled press adds
  // none.
  expect(servers.sentTo('a.save')).toEqual([body, body, body]);
});
