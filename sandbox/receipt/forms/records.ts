export type Values = Readonly<Record<string, unknown>>;

/** What a form left behind, for the searches to find. */
export interface SavedRecord {
  /** Such as "CMP000001". */
  number: string;
  /** The form's id. */
  form: string;
  /** As the form sent them. */
  values: Values;
}

export interface UploadedDocument {
  /** Such as "DOC000001"; the form saves it as the value of its file field. */
  reference: string;
  /** Files sent as texts come without a name. */
  files: { name?: string; type: string; size: number }[];
}

/** The letters, then six digits. */
export function nextNumber(series: string, taken: number): string {
  return series + String(taken + 1).padStart(6, '0');
}
