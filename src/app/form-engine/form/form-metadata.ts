import { Raw } from '../../core/request/answer';

// What the servers send, as it travels. Screens hand it on unchanged; only `readForm` looks into it.

/** A screen that the server describes. */
export interface FormDefinition {
  id?: string;
  header?: string;
  type?: string;
  fields: FieldDefinition[];
  /** An action, or the id of a service that fills the form. */
  onload?: string;
  /** "base64:" and a JSON text that describes the columns of results. */
  colDesc?: string;
  css?: string;
  menuIcon?: string;
  securityLevel?: string;
  desc?: string;
  /** Set by the app: the definition is handed over to add a new record. */
  edit_button_flag?: boolean;
  /** Set by the app: a result row is being edited. */
  modify_flag?: boolean;
}

export interface FieldDefinition {
  id: string;
  type: string;
  label: string;
  seq?: number | string;
  mandatory?: string;
  readonly?: string;
  disabled?: string;
  maxLen?: number | string;
  key?: string;
  val?: string;
  options?: readonly ListOption[] | LovReference;
  dependOn?: string;
  onChange?: string;
  action?: string;
  onClick?: string;
  defaults?: Raw;
  /** A record, or its JSON text. */
  validations?: Raw | string;
  /** The field is drawn. Kept by the app, never sent. */
  show?: boolean;
}

/** One choice of a list. Further columns describe it. */
export interface ListOption {
  readonly key: string;
  readonly val: string;
  readonly [column: string]: unknown;
}

/** A list that a service answers from the values of other fields. */
export interface LovReference {
  readonly lov: {
    readonly id: string;
    /** A value with a colon names the field whose value is sent. */
    readonly req: Raw;
    /** Fields that may be sent empty. */
    readonly optionals: readonly string[];
  };
}
