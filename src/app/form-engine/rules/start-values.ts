import { Raw, text } from '../../core/request/answer';
import { Field, FieldType, FormType } from '../form/field';
import { FieldState } from '../form/field-state';
import { FormProfile, StartSource } from '../form/form-profile';
import { pickerName } from '../form/form-record';
import { FormScope, Patch } from '../form/form-scope';
import { HandedOver, isForUser } from '../form/handed-over';
import { FieldValue, KEY_SEPARATOR, isEmpty, keysIn, membersOf, optionOf } from '../form/held-value';

/** What a screen knows when its form opens. */
export interface StartContext {
  /** The id by which the form was opened. */
  formId?: string;
  user?: Raw;
  handed?: HandedOver;
  /** Values from the form that stood here before. */
  kept?: Raw;
  /** Criteria of the search that is shown again. */
  criteria?: Raw;
  /** The record that is edited. Without data the definition's own values count. */
  stored?: Raw;
  signOn?: Raw;
}

type Read = (state: FieldState, context: StartContext, scope: FormScope) => unknown;

const SEARCHES: ReadonlySet<FormType> = new Set<FormType>(['search', 'data-table', 'parent-search']);

const SESSION = '#session.';
/** Ids of buttons begin with it. */
const BUTTON = 'btn';
/** Stands before the name of a member of the signed-in user's record. */
const OWN = '@';

const SOURCES: Readonly<Record<StartSource, Read>> = {
  criteria: ({ field }, { criteria }) => criteria?.[field.id],
  // It is for who comes with nothing: a record that is handed over to be corrected keeps what it says.
  default: (state, context, scope) =>
    isBrought(state, context, scope) ? undefined : offered(state, defaultOf(state, context, scope)),
  session: ({ field }, { user }) => (field.type === 'session' ? user?.[field.id] : undefined),
  radio: ({ field }, { formId, stored }) => {
    const leadsHere = (choice?: { action: string }) => choice?.action === `ui@${formId}`;
    if (field.type === 'radio') return field.choices.find(leadsHere)?.key;
    if (field.type !== 'toggle' || stored) return undefined;
    return leadsHere(field.on) || (leadsHere(field.off) ? false : undefined);
  },
  'only-option': (state) => onlyOption('select', state),
  'only-of-several': (state) => onlyOption('multi_select', state),
  handed: ({ field }, { handed }) =>
    handed?.byScreen[field.id] ?? (isForUser(field) ? handed?.byLink?.[field.id] : undefined),
  stored: ({ field }, { stored }) => (stored ? stored[field.id] : field.val),
  'sign-on': ({ field }, { signOn }) => signOn?.[field.id],
  key: ({ field }) => field.key,
  kept: ({ field }, { kept }) => (field.type !== 'hidden' && field.mandatory ? kept?.[field.id] : undefined),
};

/** The value with which each field opens. */
export function startValues(scope: FormScope, context: StartContext): Patch[] {
  const { aboutUser } = scope.profile;
  return scope.fields.map((state) => {
    const { id, type, defaultValue } = state.field;
    if (type === 'session' && scope.profile.sessionAlone) return { id, value: text(context.user?.[id]) || undefined };
    for (const source of scope.profile.start) {
      const value = SOURCES[source](state, context, scope) as FieldValue;
      // Who comes back to a search finds it as it was: what had been emptied is empty.
      const isRestored = source === 'criteria' && id in (context.criteria ?? {});
      if (isRestored || !isEmpty(value)) return { id, value };
    }
    // Nor is what the user's record lacks an empty text.
    const isUnknown = aboutUser && context.user && defaultValue.startsWith(OWN);
    return { id, value: !isUnknown && isBlank(state.field, scope.profile) ? '' : undefined };
  });
}

function isBlank({ id, type, mandatory }: Field, { blank }: FormProfile): boolean {
  if (blank === 'free') return !mandatory || type === 'hidden';
  return blank === 'all' || !id.startsWith(BUTTON);
}

/** Puts defaults into emptied fields. */
export function defaults(scope: FormScope, emptied: readonly Patch[], context: StartContext): Patch[] {
  return emptied.map(({ id }) => ({ id, value: SOURCES.default(scope.state(id)!, context, scope) }));
}

/** What has no field in the form. It is sent along. */
export function valuesBeside(scope: FormScope, given: unknown): Patch[] {
  // What a picker holds beside a date is its own.
  const pickers = new Set(
    scope.fields.filter(({ field }) => field.type === 'date').map(({ field }) => pickerName(field)),
  );
  return membersOf(given)
    .filter(([id]) => !scope.state(id) && !pickers.has(id))
    .map(([id, value]) => ({ id, value }));
}

/** What nobody sees stays as the form's definition has it. A link counts more only where it says what is searched. */
function isBrought({ field }: FieldState, { handed }: StartContext, { form }: FormScope): boolean {
  const values = { ...(SEARCHES.has(form.type) ? handed?.byLink : {}), ...handed?.byScreen };
  return isForUser(field) && !isEmpty(values[field.id] as FieldValue);
}

function onlyOption(of: FieldType, { field, options }: FieldState): string | undefined {
  return field.type === of && options().length === 1 ? options()[0]?.key : undefined;
}

/** Of whole options only those count that there are. */
function offered(state: FieldState, value: unknown): unknown {
  const holdsOptions = state.searched() || (state.field.type === 'multi_select' && state.options().length > 0);
  return holdsOptions
    ? keysIn(text(value))
        .filter((key) => optionOf(state, key))
        .join(KEY_SEPARATOR)
    : value;
}

/** A default may name a member of the signed-in user's record: "#session.", the name and one closing character. */
function defaultOf({ field }: FieldState, { user }: StartContext, { profile }: FormScope): unknown {
  const value = field.defaultValue || (profile.secondDefault ? field.secondDefault : '');
  if (profile.aboutUser && user && value.startsWith(OWN)) return ofUser(value, user);
  if (!value.includes(SESSION)) return value;
  if (user) return text(user[value.slice(SESSION.length, -1)]);
  return profile.sessionDefaultWithoutUser === 'stays' ? value : '';
}

/** What stands for a member of the user's record becomes that member. */
export function userValues(scope: FormScope, user: Raw | undefined): Patch[] {
  if (!user || !scope.profile.aboutUser) return [];
  return Object.entries(scope.record.toModel()).flatMap(([id, value]) =>
    typeof value === 'string' && value.startsWith(OWN) ? [{ id, value: ofUser(value, user) }] : [],
  );
}

/** As it stands there: servers tell a number from a text. */
const ofUser = (value: string, user: Raw) => user[value.replaceAll(OWN, '')];
