/*
 * Finds the heads of account and the services of a department. Two forms, one of which can also
 * search by code, are built by the same function and answered by the same search. The services
 * offered for choice come from a list that depends on the chosen department.
 */
import type { Definition, Field } from './definition';
import { Refusal } from '../../endpoint';
import { block, found, rowAction } from './answers';
import { HEADS, SERVICES } from './heads';
import { DEPARTMENT } from './offices';
import type { Values } from './records';
import type { ServedForm } from './served-form';

/**
 * `seq` is set here because DEPARTMENT leaves it out. `:deptId` refers to the field of that id,
 * and `dependOn` names the field whose options follow from it.
 */
const SERVICE_FIELDS: readonly Field[] = [
  { ...DEPARTMENT, seq: '10', dependOn: 'serviceId' },
  {
    id: 'serviceId',
    type: 'select',
    label: 'Service',
    seq: '20',
    mandatory: 'N',
    options: { lov: { id: 'pvx.services.lov', req: { deptId: ':deptId' } } },
    defaults: { noOptionErr: 'This department offers no services online' },
  },
  { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
];

/**
 * The action is made from the id, so `searches` below must have a key with the same ending,
 * `.svc`.
 */
const search = (id: string, fields: readonly Field[]): Definition => ({
  id,
  header: 'Know your Service / Head of Account',
  type: 'search',
  css: JSON.stringify({ table: { width: '100%', 'col-width': ['30%', '45%', '25%'] } }),
  fields: [
    ...SERVICE_FIELDS,
    ...fields,
    { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: `${id}.svc` },
  ],
});

/**
 * The screen of frequently used heads links to this id by its text; a new name must be entered
 * there, too.
 */
const PLAIN = 'pvx.hoa.dtls.search';
const REGISTERED = 'pvx.hoa.dtls.search.registered';

/**
 * Registered users may look for a head of account by its code, too. Land and Land Reforms has 312 heads and, in a block
 * of its own, a service. The code 9 finds nothing.
 */
export const HEAD_SEARCH: ServedForm = {
  definitions: [
    search(PLAIN, []),
    search(REGISTERED, [
      {
        id: 'headCode',
        type: 'text',
        label: 'Head of account',
        seq: '30',
        mandatory: 'N',
        defaults: { maxlength: '24', hint: 'Such as 0030-02-103' },
        validations: { 'validation-regex': '^[0-9-]*$', 'validation-regex-hint': 'Digits and hyphens only' },
      },
    ]),
  ],
  lists: { 'pvx.services.lov': ({ deptId }) => SERVICES[deptId] ?? [] },
  searches: { [`${PLAIN}.svc`]: headsFor, [`${REGISTERED}.svc`]: headsFor },
};

/**
 * The code is matched from its beginning: '0029-01' in department 16 gives the six heads of circle
 * 1. The plain form sends no code, which lets every head of the department through. In department
 * 12 the services alternate over six heads, so service 121 leaves three.
 */
function headsFor({ deptId, serviceId, headCode }: Values) {
  const heads = HEADS.filter(
    (head) =>
      head.deptId === deptId &&
      (!serviceId || head.service?.key === serviceId) &&
      head.code.startsWith(String(headCode ?? '')),
  );
  if (!heads.length) throw new Refusal('ERR[0]:No head of account matches.', 509);
  // Narrowed by the chosen service but not by the code. A department without services gets no
  // second block.
  const services = (SERVICES[String(deptId)] ?? []).filter(({ key }) => !serviceId || key === serviceId);
  const pay = rowAction({ icon: 'payment', kind: 'route', target: '/pavex', tooltip: 'To the payments' });
  return found([
    block(
      { disp: 'TABLE', header: 'Heads of Account', columns: ['Head', 'Name', 'Service'] },
      heads.map(({ code, name, service }) => [code, name, service?.val ?? '']),
    ),
    ...(services.length
      ? [
          block(
            { disp: 'TABLE', header: 'Services', columns: ['Service', 'Action'] },
            services.map(({ val }) => [val, pay]),
          ),
        ]
      : []),
  ]);
}
