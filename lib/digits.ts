const DIGIT = /\p{Nd}/u;

/** Turns "४" and "٤" into "4". In every script, the code of the digit 0 ends in 0 or 6 in hexadecimal. */
function latinDigit(sign: string): string {
  const code = sign.codePointAt(0) ?? 0;
  const place = code % 16;
  return String(DIGIT.test(String.fromCodePoint(code - place)) ? place : place - 6);
}

/** The digits of typed or pasted text. Don't give the field a `maxLength` of 6: it would cut "12-34-56" too early. */
export const digitsOnly = (text: string, most = 6): string =>
  Array.from(text)
    .filter((sign) => DIGIT.test(sign))
    .slice(0, most)
    .map(latinDigit)
    .join('');
