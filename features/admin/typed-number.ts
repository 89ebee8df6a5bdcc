const COMMA_BETWEEN_DIGITS = /(?<=\d),(?=\d)/g;

/** Null unless the whole text is a number: "1.5 lakh" must not count as 1. */
function readAs(form: RegExp, text: string): number | null {
  const digits = text.replace(COMMA_BETWEEN_DIGITS, '').trim();
  return form.test(digits) ? Number(digits) : null;
}

/** Reads a whole number, with or without commas. */
export const readWhole = (text: string): number | null => readAs(/^[+-]?\d+$/, text);

/** Reads an amount of 0 or more. An empty field counts as 0, anything else gives null. */
export function readAmount(text: string): number | null {
  const amount = text.trim() ? readWhole(text) : 0;
  return amount !== null && amount >= 0 ? amount : null;
}

/** Reads a number that may have a fraction. */
export const readDecimal = (text: string): number | null => readAs(/^[+-]?(?:\d+\.?\d*|\.\d+)$/, text);
