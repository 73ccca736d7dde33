import { FormType } from '../../../form-engine/form/field';
import { readForm } from '../../../form-engine/form/read-form';
import { readAction } from './button-action';

const json = (value: object) => JSON.stringify(value);

it.each<[type: FormType, action: string, expected: object, more?: { onload: string; isSubmit: boolean }]>([
  ['eform', '', { kind: 'none' }],
  ['eform', 'a.save', { kind: 'save', path: 'api/json/a.save' }],
  ['search', 'a.find', { kind: 'search', path: 'api/q/r/p/a.find' }],
  ['data-table', 'a.rows', { kind: 'data-table', path: 'api/json/a.rows' }],
  ['parent-search', 'a.rows', { kind: 'parent-search', path: 'api/json/a.rows' }, { onload: 'x', isSubmit: false }],
  ['parent-search', 'a.rows', { kind: 'save', path: 'api/json/a.rows' }, { onload: 'x', isSubmit: true }],
  ['report', 'a.report', { kind: 'none' }],

  ['search', 'service@a.save', { kind: 'save', path: 'api/json/a.save' }],
  ['eform', 'gtw@build.ui', { kind: 'gateway', path: 'api/json/rt/p/build.ui' }],
  ['search', 'gtw@a.find', { kind: 'search', path: 'api/json/rt/p/a.find' }],
  ['eform', 'service@gtw.pay', { kind: 'gateway', path: 'api/json/gtw.pay' }],
  ['eform', 'service@a.route', { kind: 'screen', route: 'a.route' }],
  ['eform', 'route@/pavex?a=b@c', { kind: 'screen', route: '/pavex?a=b@c' }],
  ['eform', 'ui@a.form', { kind: 'new-record', path: 'api/ui/p/a.form', form: 'a.form' }],
  ['eform', 'download@https://a/b@c', { kind: 'address', address: 'https://a/b@c' }],
  ['eform', 'odd@thing', { kind: 'none' }],

  [
    'eform',
    json({ actionType: 'session', payLoad: '#dept#', routeName: 'a.form' }),
    { kind: 'session', field: 'dept', form: 'a.form' },
  ],
  ['eform', json({ actionType: 'session', payLoad: '#dept', routeName: 'a.form' }), { kind: 'none' }],
  [
    'eform',
    json({ route: { id: 'a.form', req: { dept: '', year: '1' }, routeLabel: 'A' } }),
    { kind: 'form', form: 'a.form', fields: ['dept', 'year'], label: 'A' },
  ],
  ['eform', json({ extRoute: { id: 'link' } }), { kind: 'address-in-field', field: 'link' }],
  ['eform', json({ service: [] }), { kind: 'none' }],
  ['eform', '7', { kind: 'none' }],
])('on a form of type %s "%s" means %o', (type, action, expected, more) => {
  expect(readAction(action, readForm({ type, onload: more?.onload }), more?.isSubmit)).toEqual(expected);
});
