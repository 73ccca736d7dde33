import { ChildFormSettings } from './child-form-settings';
import { FormDefinition, ListOption, LovReference } from './form-metadata';

export type Condition = '<' | '>' | '=' | '<=' | '>=' | '!=';

/** Acts on the field `target` while the value of the field that carries the rule compares with `value`. */
export interface Rule {
  readonly target: string;
  readonly condition: Condition;
  readonly value: string | number | boolean;
}

/** Bounds the date `target` by another field's value. */
export interface DateRule {
  readonly target: string;
  readonly condition: Condition;
  /** Completes a value that is less than a date, such as "01/" before a month and year. */
  readonly prefix: string;
  readonly source: string;
  /** The rule names its source after a colon. Some screens read no other. */
  readonly marked: boolean;
  readonly days: number;
}

export type ResetRule = Pick<Rule, 'target' | 'condition'>;

export type HashType = 'md5' | 'sha512' | 'RSA';

interface FieldBase<Type extends string> {
  readonly type: Type;
  readonly id: string;
  readonly label: string;
  readonly seq: number;
  /** Undefined when the server doesn't say. */
  readonly mandatory: boolean | undefined;
  /** "E": only while a stored record is edited. */
  readonly readonly: 'Y' | 'E' | 'N';
  readonly disabled: boolean;
  /** Preset values of a definition that another screen hands over. */
  readonly key: string;
  readonly val: unknown;
  /** The fields whose lists follow this one's value. */
  readonly dependents: readonly string[];
  /** The service that is asked when the value changes. */
  readonly onChange: string;
  readonly action: string;
  readonly onClick: string;

  readonly hasDefaults: boolean;
  readonly defaultValue: string;
  /** Counts on some screens when there is no other. */
  readonly secondDefault: string;
  /** Of a field that is typed into; without one it shows its label. */
  readonly placeholder: string;
  readonly hint: string;
  readonly hintColor: string;
  readonly capitals: boolean;
  readonly minLength: number | undefined;
  readonly maxLength: number | undefined;
  /** Counts where that one doesn't. */
  readonly maxLen: number | undefined;
  readonly min: number | undefined;
  readonly max: number | undefined;
  /** The label of a line that counts the options; empty for the usual one, undefined without such a line. */
  readonly countLabel: string | undefined;
  readonly noOptionErr: string;
  readonly hashType: HashType | undefined;
  /** The kind of code that is sent for it. */
  readonly codeType: string;
  /** Of a text: it stands for a document that can be fetched. */
  readonly namesDocument: boolean;
  /** Of a button: what it sends goes without its envelope. */
  readonly isBare: boolean;

  readonly pattern: RegExp | undefined;
  readonly patternHint: string;
  readonly sanitized: boolean;
  /** The password that this one must repeat. */
  readonly repeats: string | undefined;
  readonly showHide: readonly Rule[];
  readonly locks: readonly Rule[];
  readonly dates: readonly DateRule[];
  readonly resets: readonly ResetRule[];
}

export interface SelectField extends FieldBase<'select'> {
  readonly options: readonly ListOption[];
  /** The list depends on other fields and comes from a service. */
  readonly list: LovReference['lov'] | undefined;
}

export interface MultiSelectField extends FieldBase<'multi_select'> {
  readonly options: readonly ListOption[];
  readonly list: LovReference['lov'] | undefined;
  /** The chosen keys are sent as one text. */
  readonly joined: boolean;
  /** So many may be chosen. */
  readonly most: number;
  /** Whether options are found by typing. Undefined: only those of a long list. */
  readonly isSearched: boolean | undefined;
}

export interface RadioChoice {
  readonly key: string;
  readonly label: string;
  readonly action: string;
}

export interface RadioField extends FieldBase<'radio'> {
  readonly choices: readonly RadioChoice[];
}

export interface ToggleState {
  readonly label: string;
  /** What the server calls this state. */
  readonly formValue: string;
  readonly action: string;
}

export interface ToggleField extends FieldBase<'toggle'> {
  readonly labelPosition: 'before' | 'after';
  readonly on: ToggleState | undefined;
  readonly off: ToggleState | undefined;
}

export interface FileField extends FieldBase<'file'> {
  readonly accept: string;
  readonly uploadTooltip: string;
  readonly multipart: boolean;
  readonly multi: boolean;
  /** In megabytes. */
  readonly maxSize: number | undefined;
}

export interface ParagraphField extends FieldBase<'p'> {
  /** Markup of the server, not yet sanitised. Empty: the label is the text. */
  readonly markup: string;
}

export interface PictureField extends FieldBase<'image'> {
  /** Of the server, for the picture alone. */
  readonly css: string;
}

export type AccordionType = 'accordion-fixed-len' | 'accordion-variable-len' | 'child-form';

export interface AccordionField extends FieldBase<AccordionType> {
  readonly panels: readonly ChildFormSettings[];
}

/** Fields that are typed into. */
export type TypedType = 'text' | 'email' | 'password' | 'number' | 'tel' | 'textarea';

export type PlainType =
  | TypedType
  | 'date'
  | 'checkbox'
  | 'hidden'
  | 'session'
  | 'captcha'
  | 'otp'
  | 'temp_pswd'
  | `h${1 | 2 | 3 | 4 | 5 | 6}`
  | 'br'
  | 'hr'
  | 'empty'
  | 'button'
  | 'reset'
  | 'refreshBtn'
  | 'src_screen'
  /** A type that this version doesn't know: an empty cell. */
  | 'unknown';

export type PlainField = FieldBase<PlainType>;

export type Field =
  | SelectField
  | MultiSelectField
  | RadioField
  | ToggleField
  | FileField
  | ParagraphField
  | PictureField
  | AccordionField
  | PlainField;

export type FieldType = Field['type'];

/** Fields that are typed into. */
export const TYPED: ReadonlySet<FieldType> = new Set<FieldType>([
  'text',
  'email',
  'password',
  'number',
  'tel',
  'textarea',
]);

/** Fields that are typed into, picked or chosen from a list. */
export const ENTERED: ReadonlySet<FieldType> = new Set<FieldType>([...TYPED, 'select', 'date']);

/** Fields whose values the user enters in an input of the form. */
export const CHECKED: ReadonlySet<FieldType> = new Set<FieldType>([...ENTERED, 'radio']);

/** Fields to which the user can give a value in any way. */
export const ENTERABLE: ReadonlySet<FieldType> = new Set<FieldType>([
  ...CHECKED,
  'multi_select',
  'toggle',
  'checkbox',
  'file',
  'captcha',
  'otp',
  'temp_pswd',
]);

export function isList(field: Field): field is SelectField | MultiSelectField {
  return field.type === 'select' || field.type === 'multi_select';
}

export type FormType =
  'search' | 'eform' | 'upsert' | 'parent' | 'parent-search' | 'data-table' | 'report' | 'login' | 'unknown';

export interface Form {
  /** As it came, for the screens that it is handed to. */
  readonly definition: Readonly<FormDefinition>;
  readonly id: string;
  readonly header: string;
  readonly type: FormType;
  readonly onload: string;
  /** What is said of the columns of results; empty without a description. */
  readonly columns: Readonly<Record<string, unknown>>;
  readonly css: string;
  readonly menuIcon: string;
  readonly securityLevel: string;
  readonly desc: string;
  /** In the order received. */
  readonly fields: readonly Field[];
}

/** Whether the form has a place among its fields for what it finds. */
export function holdsResults({ fields }: Form): boolean {
  return fields.some(({ type }) => type === 'src_screen');
}
