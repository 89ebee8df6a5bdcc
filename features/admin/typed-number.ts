const COMMA_BETWEEN_DIGITS = /(?<=\d),(?=\d)/g;

/** The whole number at the start of a typed text, commas or not; null when there is none. */
export function readWhole(text: string): number | null {
  const digits = /^\s*([+-]?\d+)/.exec(text.replace(COMMA_BETWEEN_DIGITS, ''));
  return digits && Number(digits[1]);
}

/** The same, with a fraction. */
export function readDecimal(text: string): number | null {
  const digits = /^\s*([+-]?(?:\d+\.?\d*|\.\d+))/.exec(text.replace(COMMA_BETWEEN_DIGITS, ''));
  return digits && Number(digits[1]);
}
