/** Rows of the servers' table of forms, in the shape in which they travel: flags and most numbers are texts. */
export interface Definition {
  id: string;
  header: string;
  type: 'search' | 'eform' | 'upsert' | 'parent' | 'parent-search' | 'data-table' | 'report' | 'login';
  onload?: string;
  colDesc?: string;
  css?: string;
  menuIcon?: string;
  securityLevel?: string;
  /** What the form is for. */
  desc?: string;
  fields: readonly Field[];
}

type Flag = 'Y' | 'N';
type NumberOrText = number | string;

export interface Field {
  id: string;
  type: string;
  label: string;
  seq: NumberOrText;
  mandatory?: Flag;
  /** "E": only while a stored record is edited. */
  readonly?: Flag | 'E';
  disabled?: Flag;
  maxLen?: NumberOrText;
  options?: readonly Option[] | ListReference;
  /** Ids, joined by commas, of the fields whose lists follow this one. */
  dependOn?: string;
  onChange?: string;
  action?: string;
  onClick?: string;
  /** Of a picture. */
  css?: string;
  defaults?: Defaults;
  /** As an object, or as its JSON text. */
  validations?: Validations | string;
}

/** Members beyond key and val describe the choice. */
export interface Option {
  key: NumberOrText;
  val: string;
  [column: string]: NumberOrText;
}

export interface ListReference {
  lov: {
    id: string;
    /** A value behind a colon names a field. */
    req: Readonly<Record<string, string>>;
    optionals?: readonly string[];
  };
}

export interface Defaults {
  value?: NumberOrText;
  'value?'?: string;
  minlength?: NumberOrText;
  maxlength?: NumberOrText;
  min?: NumberOrText;
  max?: NumberOrText;
  hint?: string;
  'hint-color'?: string;
  'text-case'?: 'UPPERCASE';
  maskValue?: object;
  /** Base64. */
  innerHTML?: string;
  showCount?: Flag;
  showCountLabel?: string;
  noOptionErr?: string;
  multiSelectDropdownSettings?: object;
  'multiSelect-Output-Type'?: 'comma-seperated';
  'group-data-toggle'?: ToggleData;
  'group-data-radio'?: readonly { key: string; label: string; action?: string }[];
  fileInputFieldSettings?: FileSettings;
  expansionPanelSettings?: readonly ChildFormSettings[];
  'hash-type'?: 'md5' | 'sha512' | 'RSA';
  'use-default-request-formation'?: 'N';
  isFileDownloadEnable?: Flag;
}

interface ToggleData {
  labelPosition?: 'before' | 'after';
  true?: { formValue: string; label?: string; action?: string };
  false?: { formValue: string; label?: string; action?: string };
}

interface FileSettings {
  accept: string;
  uploadButtonTooltip?: string;
  multipartFromData?: 'true' | 'false';
  multi?: 'true' | 'false';
  /** Megabytes; a file must be smaller. */
  maxSize?: NumberOrText;
}

export interface ChildFormSettings {
  childFormId: string;
  title?: { type: 'title' | 'formField'; titleMsg?: string; fieldId?: readonly Record<string, string>[] };
  tooltip?: string;
  description?: string;
  descriptionAllignment?: string;
  collapseTabColor?: string;
  expandTabColor?: string;
  addButtonTooltip?: string;
  removeButtonTooltip?: string;
  disabledButton?: { key: string; val: string };
  totalFieldVisible?: 'true';
  totalFieldId?: readonly string[];
  totalFieldLabel?: readonly string[];
  uniqueFields?: readonly string[];
  strictChecking?: 'true';
  immutableFields?: readonly string[];
  dependencyReset?: Flag;
  isCheckBoxButtonEnabled?: 'true';
}

export interface Rule {
  field_id: string;
  condition: '<' | '>' | '=' | '<=' | '>=' | '!=';
  value?: NumberOrText;
}

export interface Validations {
  'show-hide'?: readonly Rule[];
  'non-editable'?: readonly Rule[];
  'date-validation'?: readonly Rule[];
  'reset-field'?: readonly Rule[];
  'validation-regex'?: string;
  'validation-regex-hint'?: string;
  sanitized?: Flag;
  confirmPasswordValidation?: { fieldId: string };
}

export function validationsOf({ validations }: Field): Validations {
  return typeof validations === 'string' ? JSON.parse(validations || '{}') : (validations ?? {});
}

/** How tables show what a search found. Column names that hold "\\u20B9" are looked up in `query` with "₹" there. */
interface ColumnDescriptor {
  /** The actions counted, too. */
  noOfCols?: string;
  noOfStickyCols?: string;
  actionColName?: string;
  query?: Readonly<Record<string, string>>;
  tooltip?: Readonly<Record<string, string>>;
  /** Of the rows of a parent search. */
  tooltipMappingObj?: Readonly<Record<string, string>>;
  wrapColsMappingObj?: Readonly<Record<string, 'nowrap'>>;
  actionColumnAlignment?: string;
  allowFormResubmission?: 'N';
}

export function described(columns: ColumnDescriptor): string {
  return `base64:${base64(JSON.stringify(columns))}`;
}

/** Markup travels as base64. */
export function base64(text: string): string {
  return Buffer.from(text).toString('base64');
}
