import { Raw } from '../../core/request/answer';
import { Field, Form } from './field';

/** What a form was handed when it opened, and by whom. */
export interface HandedOver {
  /** By another screen: it counts like the form's own values, and goes wherever they go. */
  readonly byScreen: Raw;
  /** By a link, which anybody can write: it fills what the user sees. The rest narrows searches, and is never saved. */
  readonly byLink?: Raw;
}

/** The user sees what stands there, unless a rule hides it. */
export function isForUser({ type }: Field): boolean {
  return type !== 'hidden' && type !== 'session';
}

/** What a link says and no field shows. Who the user is stands in his own record. */
export function unseenCriteria(byLink: Raw = {}, { fields }: Pick<Form, 'fields'>): Raw {
  const shown = new Set(fields.filter(({ type }) => type !== 'hidden').map(({ id }) => id));
  return Object.fromEntries(Object.entries(byLink).filter(([id]) => !shown.has(id)));
}
