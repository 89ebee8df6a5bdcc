const DIGIT = /\p{Nd}/u;

/** Turns "४", "٤" and "𝟒" into "4". In every script, the code of the digit 0 ends in 0 or 6 in hexadecimal. */
function latinDigit(sign: string): string {
  // Decorated digits become plain ones, because their own codes end differently. Android is slow at this.
  const code = (sign > '9' ? sign.normalize('NFKC') : sign).codePointAt(0) ?? 0;
  const place = code % 16;
  return String(DIGIT.test(String.fromCodePoint(code - place)) ? place : place - 6);
}

/** Keeps everything else. */
export const withLatinDigits = (text: string): string =>
  text.replace(/\p{Nd}/gu, (digit) => latinDigit(digit));

/** Some keyboards type an ID or a phone number as "१०४९", but servers only know "1049". Text with letters stays as it is. */
export const idOrName = (text: string): string => (/\p{L}/u.test(text) ? text : withLatinDigits(text));

/** The digits of typed or pasted text. Don't give the field a `maxLength` of 6: it would cut "12-34-56" too early. */
export const digitsOnly = (text: string, most = 6): string =>
  Array.from(text)
    .filter((sign) => DIGIT.test(sign))
    .slice(0, most)
    .map(latinDigit)
    .join('');
