import { isWebAddress } from '../../../core/request/address';
import { PostedForm } from '../../../core/posted-form/posted-form';
import { Raw, text } from '../../../core/request/answer';

export interface BankRoad {
  /** The department's own page that hands on to banks; none where the form goes there itself. */
  readonly gateway: string | undefined;
  /** Stands before addresses on the department's own site. */
  readonly site: string;
  readonly isPhone: boolean;
}

type Fields = PostedForm['fields'];

/** The form that carries the payer to the bank. None where the servers' record leads nowhere. */
export function bankForm(record: Raw, { gateway, site, isPhone }: BankRoad): PostedForm | undefined {
  const given = text(record['bankUrl']);
  const address = given.startsWith('/PAVEX') ? site + given : given;
  const method = methodFrom(record['httpMethod']);
  if (!isWebAddress(address) || !method) return undefined;

  const optional = (name: string): Fields => (text(record[name]) ? [[name, text(record[name])]] : []);
  const named: Fields = ['encDataParam', 'merchantCodeParam'].map((param) => [
    text(record[param]),
    text(record[`${param}Value`]),
  ]);
  const target: Fields = gateway
    ? [
        ['TARGET_URL', address],
        ['TARGET_METHOD', text(record['httpMethod'])],
      ]
    : [];
  const fields = isPhone
    ? [...named, ...target, ...optional('cs'), ...optional('version')]
    : [...named, ...optional('version'), ...optional('cs'), ...target];
  return { action: gateway ?? address, method: gateway ? 'POST' : method, fields };
}

/** None for what a form can't be sent by. */
export function methodFrom(value: unknown): PostedForm['method'] | undefined {
  const method = text(value).toUpperCase();
  return method === 'GET' || method === 'POST' ? method : undefined;
}

/** A page that sends itself on, for windows that the app opens but can't reach into. */
export function selfPostingPage({ action, method, fields }: PostedForm): string {
  const page = document.implementation.createHTMLDocument();
  const charset = page.createElement('meta');
  charset.setAttribute('charset', 'utf-8');
  page.head.append(charset);
  const form = page.createElement('form');
  form.id = 'payForm';
  form.action = action;
  form.method = method;
  for (const [name, value] of fields) {
    const input = page.createElement('input');
    input.type = 'hidden';
    input.name = input.id = name;
    input.setAttribute('value', value);
    form.append(input);
  }
  const script = page.createElement('script');
  script.textContent = "HTMLFormElement.prototype.submit.call(document.getElementById('payForm'))";
  page.body.append(form, script);
  return `<!doctype html>${page.documentElement.outerHTML}`;
}
