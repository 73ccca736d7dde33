import { isRecord, text } from '../../../core/request/answer';
import { Form, FormType } from '../../../form-engine/form/field';

/** What a button does, or a form when it opens. Paths are relative to the portal's servers. */
export type ButtonAction =
  | { kind: 'none' }
  /** Puts a field's value into the server's session, then opens a form. */
  | { kind: 'session'; field: string; form: string }
  /** Opens a form with the values of the fields named. */
  | { kind: 'form'; form: string; fields: readonly string[]; label: string }
  /** Opens the address that stands in a field. */
  | { kind: 'address-in-field'; field: string }
  | { kind: 'address'; address: string }
  /** Opens a screen of the app. */
  | { kind: 'screen'; route: string }
  /** Opens a form for a new record. */
  | { kind: 'new-record'; path: string; form: string }
  | { kind: 'gateway'; path: string }
  | { kind: 'save'; path: string }
  | { kind: 'search'; path: string }
  | { kind: 'parent-search'; path: string }
  | { kind: 'data-table'; path: string };

const NONE: ButtonAction = { kind: 'none' };

/** What a service id without a prefix means on each type of form. */
const PLAIN: Readonly<Partial<Record<FormType, (id: string) => ButtonAction>>> = {
  eform: save,
  upsert: save,
  parent: save,
  search: (id) => ({ kind: 'search', path: `api/q/r/p/${id}` }),
  'parent-search': (id) => ({ kind: 'parent-search', path: `api/json/${id}` }),
  'data-table': (id) => ({ kind: 'data-table', path: `api/json/${id}` }),
};

/** A JSON text, a prefix with "@" and a target, or the id of a service. What is none of these does nothing. */
export function readAction(action: string, { type, onload }: Form, isSubmit = false): ButtonAction {
  const json = parsed(action);
  if (json !== undefined) return readRecord(json);
  if (action.includes('@')) return readPrefixed(action, type);
  if (!action) return NONE;
  // Such a form has found its rows when it opened; what is left is to send them.
  if (type === 'parent-search' && onload && isSubmit) return save(action);
  return PLAIN[type]?.(action) ?? NONE;
}

/** A link can open a form and fill it, but what follows for the user's data needs a press. */
export function onlyReads({ kind }: ButtonAction): boolean {
  return kind === 'search' || kind === 'parent-search' || kind === 'data-table';
}

function save(id: string): ButtonAction {
  return { kind: 'save', path: `api/json/${id}` };
}

function readRecord(json: unknown): ButtonAction {
  if (!isRecord(json)) return NONE;
  const { actionType, payLoad, routeName, route, extRoute } = json;
  if (actionType === 'session') {
    // The field stands between two marks.
    const [, field, end] = (JSON.stringify(payLoad) ?? '').split('#');
    return end === undefined || !field ? NONE : { kind: 'session', field, form: text(routeName) };
  }
  if (isRecord(route)) {
    const fields = isRecord(route['req']) ? Object.keys(route['req']) : [];
    return { kind: 'form', form: text(route['id']), fields, label: text(route['routeLabel']) };
  }
  return isRecord(extRoute) ? { kind: 'address-in-field', field: text(extRoute['id']) } : NONE;
}

function readPrefixed(action: string, type: FormType): ButtonAction {
  const [prefix = '', target = ''] = action.split('@');
  const rest = action.slice(prefix.length + 1);
  if (prefix === 'download') return { kind: 'address', address: rest };
  // Anywhere in the text: so the servers write them.
  if (action.includes('gtw')) return { kind: type === 'search' ? 'search' : 'gateway', path: pathOf(action) };
  if (action.includes('route')) return { kind: 'screen', route: rest };
  if (prefix === 'service') return save(target);
  const form = after('ui@', action);
  return form ? { kind: 'new-record', path: pathOf(action), form } : NONE;
}

function pathOf(action: string): string {
  const [prefix, target = ''] = action.split('@');
  if (prefix === 'service') return `api/json/${target}`;
  if (action.includes('ui@')) return `api/ui/p/${after('ui@', action)}`;
  return `api/json/rt/p/${after('gtw@', action)}`;
}

function after(mark: string, action: string): string {
  return action.split(mark)[1] ?? '';
}

function parsed(action: string): unknown {
  try {
    return JSON.parse(action);
  } catch {
    return undefined;
  }
}
