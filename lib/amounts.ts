// Number formats. They follow the phone's region, not the language of the application.

/** Every language shows the digits 0 to 9, also where the phone's own settings say otherwise. */
export const latinDigits = { numberingSystem: 'latn' } as const;

/** Created only once, because that takes a cheap phone a millisecond, and a list formats hundreds of amounts. */
let grouping: Intl.NumberFormat | undefined;

/** An amount in full, grouped as the phone's region does: 25,00,000 in India, 2,500,000 elsewhere. */
export function formatNumber(value: number | null | undefined): string {
  if (typeof value !== 'number' || !Number.isFinite(value)) return '0';
  grouping ??= new Intl.NumberFormat(undefined, { ...latinDigits, maximumFractionDigits: 0 });
  return grouping.format(value);
}

/** For amounts that may not be loaded yet: shows a dash instead of a wrong 0. */
export const formatKnown = (
  value: number | null | undefined,
  write: (value: number) => string = formatNumber,
): string => (value == null ? '—' : write(value));

const AMOUNT = /\b\d{1,3}(?:,\d{2,3})*,\d{3}\b/g;

/** Groups the amounts within a text, such as "25,00,000", like all others. */
export const groupAmounts = (text: string): string =>
  text.replace(AMOUNT, (amount) => formatNumber(Number(amount.replaceAll(',', ''))));
