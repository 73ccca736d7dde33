/** The zeros of Arabic, Persian, Hindi and Bengali; their other digits follow them. */
const ZEROS = [0x0660, 0x06f0, 0x0966, 0x09e6];
const MOBILE_LENGTH = 10;

/** An amount with paise, or the beginning of one. Telephone numbers have a "+", or more digits behind their points. */
const WITH_PAISE = /^([^+\d]*\d[\d,\s]*)\.\d{0,2}0*\D*$/;
/** No amount, even where a point sets its last digits apart. One with commas is. */
const WHOLE_MOBILE = /^(?:0{0,2}91|0)?[6-9]\d{9}$/;

/** The digits of other scripts as 0 to 9. All else stays. */
export function latinDigits(text: string): string {
  return text.replace(/[٠-٩۰-۹०-९০-৯]/g, (digit) => {
    const code = digit.charCodeAt(0);
    return String(code - ZEROS.find((zero) => code - zero < 10)!);
  });
}

/** As long as it is typed, the point must stand: without it, the digits that follow would make another number of it. */
export function hasPaise(text: string, most = Infinity): boolean {
  const latin = latinDigits(text);
  const isMobile = most === MOBILE_LENGTH && WHOLE_MOBILE.test(latin.replace(/[^\d,]/g, ''));
  return !isMobile && WITH_PAISE.test(latin);
}

/**
 * What a field for so many digits takes of a text. Ten are mostly a mobile number's. Address books put a country code or a 0
 * before it, which stands until the whole number follows: "91" may also be its beginning. Of amounts the rupees count.
 */
export function digitsOf(text: string, most = Infinity): string {
  const latin = latinDigits(text);
  const digits = (hasPaise(latin, most) ? latin.replace(WITH_PAISE, '$1') : latin).replace(/[^0-9]/g, '');
  if (most !== MOBILE_LENGTH) return digits.slice(0, most);
  // The country code that some numbers begin with would make another one of them.
  const [, twice] = /^([0-9]{10})\1$/.exec(digits) ?? [];
  if (twice) return twice;
  const [, whole] = /^(?:0{0,2}91|0)([6-9][0-9]{9})/.exec(digits) ?? [];
  const isBegun = /^(?:0{0,2}91|0)[6-9]/.test(digits);
  return whole ?? (isBegun ? digits : digits.slice(0, most));
}
