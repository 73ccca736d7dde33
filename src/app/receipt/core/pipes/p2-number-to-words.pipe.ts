/*
 * Splits an amount into crore, lakh, thousand, hundred and the last two digits, then joins the
 * words of the groups that aren't zero.
 */
import { Pipe, PipeTransform } from '@angular/core';

const UNITS = [
  ...['', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten', 'eleven', 'twelve'],
  ...['thirteen', 'fourteen', 'fifteen', 'sixteen', 'seventeen', 'eighteen', 'nineteen'],
];
const TENS = ['', '', 'twenty', 'thirty', 'forty', 'fifty', 'sixty', 'seventy', 'eighty', 'ninety'];
const SCALES = ['crore', 'lakh', 'thousand', 'hundred'];
const MOST_DIGITS = 9;

/** Whole amounts in words, as cheques in India have them. Every word is followed by a blank. */
@Pipe({ name: 'numberToWords' })
export class P2NumberToWordsPipe implements PipeTransform {
  transform(amount: number | string | null | undefined): string {
    const number = Number(amount);
    if (!number) return '';
    const digits = String(number);
    if (digits.length > MOST_DIGITS) return 'Amount out of range';

    // 1010 is padded to 000001010 and splits into 00, 00, 01, 0 and 10, which reads "one thousand
    // and ten ". A point or a minus sign doesn't match, so 12.5 and -5 give an empty text.
    const groups = /^(\d\d)(\d\d)(\d\d)(\d)(\d\d)$/.exec(digits.padStart(MOST_DIGITS, '0'));
    if (!groups) return '';
    const [crore, lakh, thousand, hundred, rest] = groups.slice(1).map(Number);
    const words = [crore, lakh, thousand, hundred]
      .map((group, index) => (group ? `${wordsBelowHundred(group)}${SCALES[index]} ` : ''))
      .join('');
    return rest ? `${words}${words && 'and '}${wordsBelowHundred(rest)}` : words;
  }
}

function wordsBelowHundred(number: number): string {
  // Takes 0 to 99. For 20 the unit is an empty text, which stays empty and adds no second blank.
  const words = number < UNITS.length ? [UNITS[number]] : [TENS[Math.floor(number / 10)], UNITS[number % 10]];
  return words.map((word) => word && `${word} `).join('');
}
