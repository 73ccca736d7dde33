import { delay, of, throwError } from 'rxjs';
import { TransportFailure } from '../../../core/request/exchange';
import { optionsOf } from '../../../form-engine/testing/form-fixture';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';
import { P2GenericFormSaveComponent } from './p2-generic-form-save.component';

const STORED = { data: 'a.form#a.record#{"id":7}#NA#Label' };
const SEVERAL = { type: 'multi_select', defaults: { 'multiSelect-Output-Type': 'comma-seperated' } };
const SWITCH = { 'group-data-toggle': { true: { formValue: 'Y' }, false: { formValue: 'N' } } };
const WAYS = { 'group-data-radio': [1, 2].map((key) => ({ key, label: `Way ${key}` })) };
const select = (...keys: string[]) => ({ type: 'select', options: optionsOf(...keys) });
const listOf = (id: string) => ({ type: 'select', options: { lov: { id, req: { of: ':source' } } } });
const named = (field_id: string, condition: string, value: unknown) => ({ field_id, condition, value });

/** What the servers have of each field, and what goes back to them if that is not the same. */
const FIELDS: Record<string, [field: object, stored: unknown, sent?: unknown]> = {
  text: [{}, ' 007 '],
  digits: [{}, 1700],
  note: [{ type: 'textarea' }, 'a\nb'],
  amount: [{ type: 'number' }, '12.50'],
  mobile: [{ type: 'tel' }, 9000000001],
  nothing: [{}, null, ''],
  slashes: [{ type: 'date' }, '7/6/2026'],
  dashes: [{ type: 'date' }, '07-06-2026'],
  dots: [{ type: 'date' }, '07.06.2026'],
  noDate: [{ type: 'date' }, '2026-06-07T00:00'],
  short: [select('1', '2'), 2],
  long: [select(...'123456'), 2],
  shortLacks: [select('1', '2'), '9'],
  longLacks: [select(...'123456'), 9],
  only: [select('1'), '9'],
  ways: [{ ...SEVERAL, options: optionsOf('A', 'B', 'C') }, 'C`A'],
  waysLack: [{ ...SEVERAL, options: optionsOf('A', 'B', 'C') }, 'A`X'],
  radio: [{ type: 'radio', defaults: WAYS }, 2],
  switched: [{ type: 'toggle', defaults: SWITCH }, 'Y', true],
  unswitched: [{ type: 'toggle', defaults: SWITCH }, 'N', false],
  yes: [{ type: 'toggle' }, 'Y'],
  no: [{ type: 'toggle' }, 'N'],
  spelled: [{ type: 'toggle', defaults: SWITCH }, 'true'],
  hidden: [{ type: 'hidden' }, 'h'],
  totalAmt: [{ type: 'number' }, 42],
  defaulted: [{ defaults: { value: 'new' } }, 'old', 'new'],

  source: [
    {
      ...select('1', '2'),
      onChange: 'service',
      dependOn: 'office,desk,longDesk,place',
      validations: {
        'show-hide': [named('unshown', '=', '5'), named('only', '=', '5')],
        'non-editable': [named('locked', '=', '1')],
        'date-validation': [named('bounded', '>=', 'slashes')],
      },
    },
    '1',
  ],
  unshown: [{ mandatory: 'Y' }, 'u'],
  locked: [{ mandatory: 'Y' }, 'l'],
  bounded: [{ type: 'date', defaults: {} }, '01-01-2027'],
  office: [listOf('other'), 1701],
  desk: [listOf('few'), '1701'],
  longDesk: [listOf('many'), '1701'],
  place: [listOf('none'), '1701'],
};

const refusal = of({ resp: { status: 'F', errDesc: 'Not now' } });
const lost = throwError(() => new TransportFailure('timeout'));
const late = (data: unknown) => of({ resp: { status: 'S', data } }).pipe(delay(300));
const service = [Object.fromEntries(Object.keys(FIELDS).map((id) => [id, '1']))];
const sent = Object.fromEntries(
  Object.entries(FIELDS).map(([id, entry]) => [id, entry.length > 2 ? entry[2] : entry[1]]),
);

let servers: ScreenServers;

beforeEach(() => {
  servers = provideScreens([
    { path: 'ui/upsert', component: P2GenericFormSaveComponent, data: { isNamedByQuery: true } },
  ]);
});

it.each<[string, answers: object, gap: string]>([
  ['answer', {}, '1'],
  ['refuse', { service: refusal, other: refusal, few: refusal, many: refusal }, ''],
  ['are lost', { service: lost, other: lost, few: lost, many: lost }, ''],
  ['are late', { service: late(service), other: late(optionsOf('1799')), many: late(optionsOf(...'123456')) }, '1'],
])('a stored record goes back as it came when services and lists %s', async (_, answers, gap) => {
  servers.answers = {
    'a.form': {
      type: 'upsert',
      edit_button_flag: true,
      fields: [
        ...Object.entries(FIELDS).map(([id, [field]], seq) => ({ id, type: 'text', label: id, seq, ...field })),
        { id: 'touched', type: 'text', label: 'Touched' },
        { id: 'btnSave', type: 'button', label: 'Save', action: 'a.save' },
      ],
    },
    'a.record': [Object.fromEntries(Object.entries(FIELDS).map(([id, [, stored]]) => [id, stored]))],
    service,
    other: optionsOf('1799'),
    few: optionsOf('1', '2'),
    many: optionsOf(...'123456'),
    none: [],
    ...answers,
  };
  const { press, type } = await openScreen('/ui/upsert?id=a.form', STORED);
  await type('touched', 'x');
  await press('SAVE');
  await vi.waitFor(() => expect(servers.sentTo('a.save')).toHaveLength(1));
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ ...sent, nothing: gap, touched: 'x' })]);
});
