import { Raw, text } from '../../core/request/answer';
import { HIGH_SECURITY, FormScope } from './form-scope';
import { Field, FieldType } from './field';
import { FormServices } from './form-services';
import { unseenCriteria } from './handed-over';
import { FieldValue, KEY_SEPARATOR, isOption, keysOf } from './held-value';
import { sealed } from './sealed';

type Model = Record<string, unknown>;

/** What a save needs to know of child records. */
export interface SentChildren {
  steps(): readonly { readonly scope: FormScope }[];
  totals(): readonly { readonly sum: number }[];
}

/** A record that a search found and the user ticked. */
export interface SentRow {
  readonly scope: FormScope;
  toModel(): Model;
}

/**
 * A form with its child records as it is saved: the records in a list, or, when each has fields of its own, side by side
 * with the form's.
 */
export async function saveBody(
  scope: FormScope,
  children: SentChildren,
  services: FormServices,
  rows: readonly SentRow[] = [],
): Promise<Model> {
  const own = withTexts(await savedValues(scope, services));
  if (scope.form.type === 'parent-search') return { ...own, ...(await pickedValues(scope, rows, services)) };
  if (scope.form.type !== 'parent') return own;
  const records = await childRecords(children, services);
  if (scope.fields.some(({ field }) => field.type === 'accordion-variable-len')) return Object.assign(own, ...records);
  const total = children.totals().at(-1);
  return { ...own, child: records, ...(total ? { totalAmt: String(total.sum) } : {}) };
}

/**
 * A record as it is saved, with its child records in a list. A chain of services gets empty fields and lists as they are.
 */
export async function recordBody(
  scope: FormScope,
  children: Pick<SentChildren, 'steps'>,
  services: FormServices,
  inChain: boolean,
): Promise<Model> {
  const own = await sealed(keyedValues(scope, !inChain), scope, services);
  if (!inChain) for (const [id, value] of Object.entries(own)) own[id] = value ?? '';
  return scope.form.type === 'parent' ? { ...own, child: await childRecords(children, services) } : own;
}

/** Ticked rows as they stand: chosen options whole. */
export function rowModels(rows: readonly SentRow[], services: FormServices): Promise<Model[]> {
  return Promise.all(rows.map((row) => sealed(row.toModel(), row.scope, services)));
}

/** Whole, or only the values of the columns that the form names, one text for each. */
async function pickedValues({ form }: FormScope, rows: readonly SentRow[], services: FormServices): Promise<Model> {
  const child = await rowModels(rows, services);
  const names = form.columns['childFormPayLoadKeys'];
  if (!Array.isArray(names) || !names.length) return { child };
  const joined = (name: string) => child.map((model) => keysOf(model[name] as FieldValue).join()).join(KEY_SEPARATOR);
  return Object.fromEntries(names.map((name) => [text(name), joined(text(name))]));
}

/** Gateways get the values as they are, chosen options whole. */
export async function gatewayBody(scope: FormScope, services: FormServices): Promise<Model> {
  return withTexts(await sealed(scope.record.toModel(), scope, services));
}

/** Members that another screen left only to open the form. */
const OPENING: ReadonlySet<string> = new Set(['onloadParam', 'onloadParamForService', 'routeLabel']);

/**
 * The criteria of a search: given ones, or the form's, with what a link had narrowed it by. What was handed over only to
 * open the form is none.
 */
export async function searchBody(scope: FormScope, services: FormServices, given?: Readonly<Model>): Promise<Model> {
  const criteria = given ?? { ...(await savedValues(scope, services)), ...narrowedBy(scope) };
  const values = Object.entries(criteria).filter(([id]) => !OPENING.has(id));
  if (scope.profile.criteriaAsHeld) return withTexts(Object.fromEntries(values));
  return withTexts(Object.fromEntries(values.map(([id, value]) => [id, value || value === 0 ? value : ''])));
}

/** By what a link says and no field shows, as long as no service has said otherwise. */
function narrowedBy(scope: FormScope): Raw {
  const isAsOpened = ([id]: [string, unknown]) => ['', text(scope.opened[id])].includes(text(scope.value(id)));
  return Object.fromEntries(Object.entries(unseenCriteria(scope.handed.byLink, scope.form)).filter(isAsOpened));
}

/** What may stand in the browser's history. */
export function openValues(scope: FormScope): Model {
  const model = scope.record.toModel();
  for (const { field } of scope.fields) if (isSecret(field)) delete model[field.id];
  return model;
}

function childRecords(children: Pick<SentChildren, 'steps'>, services: FormServices): Promise<Model[]> {
  return Promise.all(children.steps().map((step) => savedValues(step.scope, services)));
}

/** The values as servers take them: keys for options, digests for secrets. */
export async function savedValues(scope: FormScope, services: FormServices): Promise<Model> {
  return sealed(keyedValues(scope), scope, services);
}

/** Keys for options, but secrets as they were typed. */
export function keyedValues(scope: FormScope, joins = true): Model {
  const model = scope.record.toModel();
  for (const [id, value] of Object.entries(model)) {
    if (isOption(value)) model[id] = scope.record.spelling(id) ?? value.key;
    else if (joins && isJoined(scope.state(id)?.field)) {
      model[id] = scope.record.spelling(id) ?? keysOf(value as FieldValue).join(KEY_SEPARATOR);
    }
  }
  return model;
}

/** Servers read a form's own numbers as texts. Those of its child records stay numbers. */
function withTexts(model: Model): Model {
  return Object.fromEntries(
    Object.entries(model).map(([id, value]) => [id, typeof value === 'number' ? String(value) : value]),
  );
}

function isJoined(field: Field | undefined): boolean {
  return field?.type === 'multi_select' && field.joined;
}

const SECRET: ReadonlySet<FieldType> = new Set<FieldType>(['password', 'otp', 'temp_pswd', 'captcha']);

export function isSecret({ id, type, hashType }: Field): boolean {
  return SECRET.has(type) || hashType !== undefined || id === HIGH_SECURITY;
}
