import { Router } from '@angular/router';
import { fromJson, record } from '../../../core/request/answer';
import { Form } from '../../../form-engine/form/field';
import { readForm } from '../../../form-engine/form/read-form';

/** What the record screen is to open. */
export type RequestedRecord =
  | { kind: 'nothing' }
  /** A new one, with the form for it. */
  | { kind: 'new'; form: Form }
  /** The service that has it, and what that wants to know. */
  | { kind: 'stored'; form: string; service: string; payload: unknown };

/** The servers' word for a part that is left out. */
const LEFT_OUT = 'NA';

/** Reads what the screen before left in the browser's history, where it outlasts a reload. */
export function requestedRecord(state: unknown): RequestedRecord {
  const handed = record(state);
  const { data } = handed;
  if (typeof data !== 'string' || !data.includes('#')) {
    const form = readForm(handed);
    return form.fields.length ? { kind: 'new', form } : { kind: 'nothing' };
  }
  const [form = '', service = '', json = ''] = data.split('#');
  const payload = json && json !== LEFT_OUT ? fromJson(json) : {};
  return form && service && payload !== undefined ? { kind: 'stored', form, service, payload } : { kind: 'nothing' };
}

/** Edits a record: its form, the service that has it and what that wants to know are joined by "#". */
export function openStoredRecord(router: Router, form: string, data: string): Promise<boolean> {
  return router.navigateByUrl(`/ui/upsert?id=${encodeURIComponent(form)}`, { state: { data } });
}
