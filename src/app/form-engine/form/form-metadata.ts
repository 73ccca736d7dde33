/** A screen that the server describes. */
export interface FormDefinition {
  fields: FieldDefinition[];
}

export interface FieldDefinition {
  id: string;
  type: string;
  label: string;
  /** The field is drawn. Kept by the screen, in place. */
  show?: boolean;
}

/** One choice of a list. */
export interface ListOption {
  key: string;
  val: string;
}
