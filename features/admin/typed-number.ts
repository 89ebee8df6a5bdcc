const COMMA_BETWEEN_DIGITS = /(?<=\d),(?=\d)/g;

/** Null for everything that is not a number alone: "1.5 lakh" must not count as 1. */
function readAs(form: RegExp, text: string): number | null {
  const digits = text.replace(COMMA_BETWEEN_DIGITS, '').trim();
  return form.test(digits) ? Number(digits) : null;
}

/** The whole number that somebody typed, commas or not. */
export const readWhole = (text: string): number | null => readAs(/^[+-]?\d+$/, text);

/** The same for what can't be less than 0, which is what an empty field means; null for anything else. */
export function readAmount(text: string): number | null {
  const amount = text.trim() ? readWhole(text) : 0;
  return amount !== null && amount >= 0 ? amount : null;
}

/** The number that somebody typed, with a fraction. */
export const readDecimal = (text: string): number | null => readAs(/^[+-]?(?:\d+\.?\d*|\.\d+)$/, text);
