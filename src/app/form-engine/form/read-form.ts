/*
 * Turns raw metadata into a frozen form with typed members. `readForm` drops entries with neither
 * id nor type, maps the remaining ids to their types, and only then reads each field, since a rule
 * may name a field further down. `readField` joins the members that all fields share with the
 * validations and with what `kindOf` adds for the type. Parts that can't be read end as an empty
 * value, undefined or 'unknown'.
 */
import { Raw, fromJson, isRecord, number, record, rows, text } from '../../core/request/answer';
import { textFromBase64 } from '../../core/request/base64';
import { Condition, DateRule, Field, FieldType, Form, FormType, HashType, Rule, ToggleState } from './field';
import { FormDefinition, ListOption, LovReference } from './form-metadata';
import { readChildFormSettings } from './child-form-settings';

/**
 * The inner type lets the compiler refuse a name that is no `FieldType`, and the outer one lets
 * `has` take any raw text. A type that isn't listed here is read as 'unknown', so a new one must
 * be added here as well as to `FieldType`.
 */
const FIELD_TYPES: ReadonlySet<string> = new Set<FieldType>([
  'select',
  'multi_select',
  'text',
  'email',
  'password',
  'number',
  'tel',
  'textarea',
  'date',
  'radio',
  'checkbox',
  'toggle',
  'file',
  'hidden',
  'session',
  'captcha',
  'otp',
  'temp_pswd',
  'p',
  'h1',
  'h2',
  'h3',
  'h4',
  'h5',
  'h6',
  'br',
  'hr',
  'empty',
  'button',
  'reset',
  'refreshBtn',
  'accordion-fixed-len',
  'accordion-variable-len',
  'child-form',
  'src_screen',
  'image',
]);
const FORM_TYPES: ReadonlySet<string> = new Set<FormType>([
  'search',
  'eform',
  'upsert',
  'parent',
  'parent-search',
  'data-table',
  'report',
  'login',
]);
/**
 * A rule with any other condition is dropped, which is what permits the cast in `targetOf`.
 */
const CONDITIONS: ReadonlySet<string> = new Set<Condition>(['<', '>', '=', '<=', '>=', '!=']);
const HASH_TYPES: ReadonlySet<string> = new Set<HashType>(['md5', 'sha512', 'RSA']);
/** Stands before the text that describes columns. */
const ENCODED = 'base64:';

/** The only reader of raw metadata. What it can't read is left out, so that one odd member never costs the form. */
export function readForm(raw: unknown): Form {
  const definition = record(raw);
  // One of the two is enough: a line or a break may come without an id.
  const fields = rows(definition['fields']).filter((field) => text(field['id']) || text(field['type']));
  // If an id comes twice, the type of the later field counts.
  const types = new Map(fields.map((field) => [text(field['id']), text(field['type'])]));
  const type = text(definition['type']);
  // Freezing reaches the form, its list of fields and each field, but not the objects within them.
  // `definition` is a copy that holds the filtered raw fields, so both lists have the same length
  // and order.
  return Object.freeze({
    definition: { ...definition, fields } as unknown as FormDefinition,
    id: text(definition['id']),
    header: text(definition['header']),
    type: FORM_TYPES.has(type) ? (type as FormType) : 'unknown',
    onload: text(definition['onload']),
    columns: record(fromJson(decoded(text(definition['colDesc']).slice(ENCODED.length)))),
    css: text(definition['css']),
    menuIcon: text(definition['menuIcon']),
    securityLevel: text(definition['securityLevel']),
    desc: text(definition['desc']),
    fields: Object.freeze(fields.map((field) => Object.freeze(readField(field, types)))),
  });
}

/** Keys are texts wherever they come from, so that a stored 5 finds the option "5". */
export function readOptions(raw: unknown): ListOption[] {
  // Other members of an option are kept: { key: 5, val: 'Five', code: 1 } becomes { key: '5', val:
  // 'Five', code: 1 }.
  return rows(raw).map((option) => ({ ...option, key: text(option['key']), val: text(option['val']) }));
}

function readField(raw: Raw, types: ReadonlyMap<string, string>): Field {
  const defaults = record(raw['defaults']);
  const type = text(raw['type']);
  // Whether a field is mandatory has three answers: true for 'Y', false for any other text, and
  // undefined if nothing is said.
  const mandatory = text(raw['mandatory']);
  // 'E' is kept apart from 'Y', as the two have different effects: blanks in a text field are
  // still judged under 'E'. Anything else becomes 'N'.
  const readonly = text(raw['readonly']);
  const hashType = text(defaults['hash-type']);
  const base = {
    id: text(raw['id']),
    label: text(raw['label']),
    seq: number(raw['seq']),
    mandatory: mandatory ? mandatory === 'Y' : undefined,
    readonly: readonly === 'Y' || readonly === 'E' ? readonly : ('N' as const),
    disabled: raw['disabled'] === 'Y',
    key: text(raw['key']),
    val: raw['val'] ?? '',
    dependents: namesIn(raw['dependOn']),
    onChange: text(raw['onChange']),
    action: text(raw['action']),
    onClick: text(raw['onClick']),

    hasDefaults: isRecord(raw['defaults']),
    defaultValue: text(defaults['value']),
    secondDefault: text(defaults['value?']),
    placeholder: text(defaults['placeholder']),
    hint: text(defaults['hint']),
    hintColor: text(defaults['hint-color']),
    capitals: defaults['text-case'] === 'UPPERCASE',
    minLength: limit(defaults['minlength']),
    maxLength: limit(defaults['maxlength']),
    maxLen: limit(raw['maxLen']),
    min: limit(defaults['min']),
    max: limit(defaults['max']),
    countLabel: defaults['showCount'] === 'Y' ? text(defaults['showCountLabel']) : undefined,
    noOptionErr: text(defaults['noOptionErr']),
    hashType: HASH_TYPES.has(hashType) ? (hashType as HashType) : undefined,
    codeType: text(defaults['otpType']),
    namesDocument: defaults['isFileDownloadEnable'] === 'Y',
    isBare: defaults['use-default-request-formation'] === 'N',

    ...readValidations(raw['validations'], types),
  };
  // An unlisted type goes to the default branch of `kindOf`, so the field keeps its shared members
  // and gets no others.
  return { ...base, ...kindOf(FIELD_TYPES.has(type) ? (type as FieldType) : 'unknown', raw, defaults) } as Field;
}

/** What only fields of a kind have. */
function kindOf(type: FieldType, raw: Raw, defaults: Raw): { type: FieldType } & Raw {
  switch (type) {
    case 'select':
      return { type, ...optionsIn(raw) };
    case 'multi_select': {
      const settings = record(defaults['multiSelectDropdownSettings']);
      // Kept raw at first, so that undefined can still tell a setting that wasn't made from one
      // that is off.
      const isSearched = settings['allowSearchFilter'];
      // `most` is 1 for a single selection. Otherwise a limit of 3 stays 3, while -1 is raised to
      // 0 and then, like 0 itself, becomes Infinity.
      return {
        type,
        ...optionsIn(raw),
        joined: defaults['multiSelect-Output-Type'] === 'comma-seperated',
        // Servers write -1 for any number.
        most: isSet(settings['singleSelection']) ? 1 : Math.max(number(settings['limitSelection']), 0) || Infinity,
        isSearched: isSearched === undefined ? undefined : isSet(isSearched),
      };
    }
    case 'radio': {
      const choices = rows(defaults['group-data-radio']).map((choice) => ({
        key: text(choice['key']),
        label: text(choice['label']),
        action: text(choice['action']),
      }));
      return { type, choices };
    }
    case 'toggle': {
      const group = record(defaults['group-data-toggle']);
      // Any value but 'before' puts the label after the toggle.
      const labelPosition = group['labelPosition'] === 'before' ? 'before' : 'after';
      return { type, labelPosition, on: toggleState(group['true']), off: toggleState(group['false']) };
    }
    case 'file': {
      const settings = record(defaults['fileInputFieldSettings']);
      // A `maxSize` of 0 becomes undefined here, unlike the other limits, which keep their 0.
      return {
        type,
        accept: text(settings['accept']),
        uploadTooltip: text(settings['uploadButtonTooltip']),
        multipart: isSet(settings['multipartFromData']),
        multi: isSet(settings['multi']),
        maxSize: limit(settings['maxSize']) || undefined,
      };
    }
    case 'p':
      // The markup comes as Base64. If it can't be decoded, it is an empty text.
      return { type, markup: decoded(text(defaults['innerHTML'])) };
    case 'image':
      return { type, css: text(raw['css']) };
    case 'accordion-fixed-len':
    case 'accordion-variable-len':
    case 'child-form':
      return { type, panels: rows(defaults['expansionPanelSettings']).map(readChildFormSettings) };
    default:
      return { type };
  }
}

/**
 * Takes the boolean or its text. Other spellings, such as 'Y' or 1, count as not set.
 */
const isSet = (setting: unknown) => setting === true || setting === 'true';

function optionsIn({ options }: Raw) {
  // The raw member is either a list of options or an object with a `lov`. Both readers get it, and
  // the one it doesn't suit gives an empty list or undefined.
  return { options: readOptions(options), list: readReference(options) };
}

function toggleState(raw: unknown): ToggleState | undefined {
  // A side of the toggle that isn't described stays undefined, which differs from one whose texts
  // are empty.
  if (!isRecord(raw)) return undefined;
  return { label: text(raw['label']), formValue: text(raw['formValue']), action: text(raw['action']) };
}

function readReference(raw: unknown): LovReference['lov'] | undefined {
  const lov = record(raw)['lov'];
  if (!isRecord(lov)) return undefined;
  const optionals = Array.isArray(lov['optionals']) ? lov['optionals'].map((id) => text(id)) : [];
  return { id: text(lov['id']), req: record(lov['req']), optionals };
}

function readValidations(raw: unknown, types: ReadonlyMap<string, string>) {
  // Validations come as an object or as its JSON text.
  const validations = record(typeof raw === 'string' ? fromJson(raw) : raw);
  // Keeps the rules in the order sent, and only those with a known condition whose target is in
  // `types`.
  const rules = (name: string) =>
    rows(validations[name]).filter(
      (rule) => types.has(text(rule['field_id'])) && CONDITIONS.has(text(rule['condition'])),
    );
  // Only null and undefined become '', so a rule may compare with 0 or false.
  const comparing = (name: string): Rule[] =>
    rules(name).map((rule) => ({ ...targetOf(rule), value: (rule['value'] ?? '') as Rule['value'] }));
  const repeated = text(record(validations['confirmPasswordValidation'])['fieldId']);
  return {
    pattern: readPattern(text(validations['validation-regex'])),
    patternHint: text(validations['validation-regex-hint']),
    sanitized: Boolean(validations['sanitized']) && validations['sanitized'] !== 'N',
    // Nobody could repeat what the form doesn't ask for.
    repeats: types.get(repeated) === 'password' ? repeated : undefined,
    showHide: comparing('show-hide'),
    locks: comparing('non-editable'),
    dates: rules('date-validation').map(readDateRule),
    resets: rules('reset-field').map(targetOf),
  };
}

function targetOf(rule: Raw) {
  // Casts the condition unchecked: call it only with what `rules` has let through.
  return { target: text(rule['field_id']), condition: rule['condition'] as Condition };
}

/** `value` is a source field, after a prefix and a colon if need be, and before "@" and a number of days. */
function readDateRule(rule: Raw): DateRule {
  const value = text(rule['value']);
  // '01/01/:b@+30' gives the prefix '01/01/', the source 'b' and 30 days. In 'b@-1' there is no
  // colon, so `before` holds the source and the prefix stays empty.
  const [before = '', after] = value.split(':');
  const marked = after !== undefined;
  const [source = '', days] = (marked ? after : before).split('@');
  // Days are whole: a fraction is cut off towards zero. Without an "@" they are 0.
  return { ...targetOf(rule), prefix: marked ? before : '', source, marked, days: Math.trunc(number(days)) };
}

/** The whole value must match. A pattern that doesn't compile would let nothing pass. */
function readPattern(pattern: string): RegExp | undefined {
  // An empty pattern would compile to one that nothing but the empty text matches.
  if (!pattern) return undefined;
  try {
    // The group holds alternatives together. Without it, 'a|b' would become '^a|b$' and let 'ax'
    // pass.
    return new RegExp(`^(?:${pattern})$`);
  } catch {
    return undefined;
  }
}

function limit(value: unknown): number | undefined {
  // NaN as the fallback tells a limit that is absent or unreadable from a real 0. Whether a 0 then
  // binds is up to the profile.
  const read = number(value, NaN);
  return Number.isNaN(read) ? undefined : read;
}

function namesIn(list: unknown): string[] {
  const names = Array.isArray(list) ? list.map((name) => text(name)) : text(list).split(',');
  // 'b, c,' gives 'b' and 'c': the blank is trimmed and the empty name after the last comma
  // dropped.
  return names.map((name) => name.trim()).filter(Boolean);
}

function decoded(base64: string): string {
  try {
    return textFromBase64(base64);
  } catch {
    return '';
  }
}
