import { isWebAddress } from '../request/address';

/** What a browser carries to another system. */
export interface PostedForm {
  action: string;
  method: 'GET' | 'POST';
  /** In this order: systems compare checksums over the whole. */
  fields: readonly (readonly [name: string, value: string])[];
}

/**
 * Leaves the page, the app's own unless another is given, for the form's address. False, and nothing happens, where that is
 * no address of the web.
 */
export function submitForm({ action, method, fields }: PostedForm, page = document): boolean {
  if (!isWebAddress(action)) return false;
  const form = page.createElement('form');
  form.action = action;
  form.method = method;
  form.hidden = true;
  form.append(
    ...fields.map(([name, value]) => Object.assign(page.createElement('input'), { type: 'hidden', name, value })),
  );
  page.body.append(form);
  // Not by the form's own members: fields named "submit" or "remove" stand in their place.
  HTMLFormElement.prototype.submit.call(form);
  page.body.removeChild(form);
  return true;
}
