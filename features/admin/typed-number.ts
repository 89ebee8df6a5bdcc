const COMMA_BETWEEN_DIGITS = /(?<=\d),(?=\d)/g;

const NUMBER = /^[+-]?(?:\d+\.?\d*|\.\d+)$/;

/** Reads a number, with or without commas. Null unless it is the whole text: "1.5 lakh" must not count as 1.5. */
export function readDecimal(text: string): number | null {
  const digits = text.replace(COMMA_BETWEEN_DIGITS, '').trim();
  return NUMBER.test(digits) ? Number(digits) : null;
}

/** Like `readDecimal`, but without the fraction. */
export function readWhole(text: string): number | null {
  const number = readDecimal(text);
  return number === null ? null : Math.trunc(number);
}

/** Reads an amount of 0 or more. An empty field counts as 0, anything else gives null. */
export function readAmount(text: string): number | null {
  const amount = text.trim() ? readWhole(text) : 0;
  return amount !== null && amount >= 0 ? amount : null;
}
