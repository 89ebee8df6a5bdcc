const DIGIT = /\p{Nd}/u;

/** "४" and "٤" are 4: the ten digits of every script begin at a code that ends in 0 or in 6. */
function latinDigit(sign: string): string {
  const code = sign.codePointAt(0) ?? 0;
  const place = code % 16;
  return String(DIGIT.test(String.fromCodePoint(code - place)) ? place : place - 6);
}

/** What a code field keeps of typed or pasted text. The field itself must not cut first: "12-34-56" has six digits. */
export const digitsOnly = (text: string, most = 6): string =>
  Array.from(text)
    .filter((sign) => DIGIT.test(sign))
    .slice(0, most)
    .map(latinDigit)
    .join('');
