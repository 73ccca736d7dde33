import { latinDigits } from '../digits';

const AMOUNT = /^-?(?:\d+\.?\d*|\.\d+)$/;
/** Beyond them a number is no longer the one that was typed. */
const MOST_DIGITS = 15;

/** An amount without what only makes it easier to read. All else stays, so that it is seen and can be objected to. */
export function plainAmount(text: string): string {
  const plain = latinDigits(text).replace(/[\s₹]/g, '');
  // Unlike "1,250", "99,50" may be meant with a decimal comma.
  return /,\d{0,2}(?:\.\d*)?$/.test(plain) ? plain : plain.replaceAll(',', '');
}

/** What an amount comes to, typed or stored; NaN if it is none. */
export function amountOf(value: unknown): number {
  if (typeof value === 'number') return value;
  const text = plainAmount(String(value ?? ''));
  return AMOUNT.test(text) && text.replace(/\D/g, '').length <= MOST_DIGITS ? Number(text) : NaN;
}

/** What a server's text says as a number. Large ones may come with an exponent, which nobody types. */
export function numberIn(value: unknown): number {
  return Number(typeof value === 'string' ? plainAmount(value) : value);
}

/** As it stands once it has been typed: without a bare point, and in whole rupees without paise that are none. */
export function finishedAmount(text: string, isWhole: boolean): string {
  if (Number.isNaN(amountOf(text))) return text;
  return text.replace(isWhole ? /(\d)\.0*$/ : /(\d)\.$/, '$1');
}
