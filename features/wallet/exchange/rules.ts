// Rules for converting balances. The server checks every amount again.

import { withLatinDigits } from '@/lib/digits';
import { hues } from '@/ui/theme';

export const MIN_DIAMONDS = 100;

/** A diamond is worth 0.4 gold, rounded down. Calculated as 2/5 to avoid rounding errors. */
export const goldForDiamonds = (diamonds: number): number => Math.floor((diamonds * 2) / 5);

/** Parses the whole number at the start of a text, with or without separators, in any script's digits. */
export function wholeNumber(text: string): number {
  const latin = withLatinDigits(text).replace(/[,٬]/g, '');
  const number = Number.parseInt(latin, 10);
  return Number.isSafeInteger(number) ? number : 0;
}

const UPI_ID = /^[a-z0-9][a-z0-9._-]{1,255}@[a-z][a-z0-9]{1,63}$/i;
export const isUpiId = (text: string): boolean => UPI_ID.test(text.trim());
export const UPI_EXAMPLE = 'name@upi';

export interface CashoutPackage {
  /** The price in super diamonds. */
  sd: number;
  /** The payout in rupees. */
  inr: number;
  label: string;
  colors: [string, string];
}

export const CASHOUT_PACKAGES: CashoutPackage[] = [
  { sd: 10_000_000, inr: 500, label: 'Starter', colors: [hues.violet[600], hues.violet[900]] },
  { sd: 50_000_000, inr: 2_500, label: 'Pro', colors: ['#0ea5e9', '#1e3a8a'] },
  { sd: 100_000_000, inr: 5_000, label: 'Elite', colors: [hues.amber[500], '#92400e'] },
  { sd: 250_000_000, inr: 12_500, label: 'Royal', colors: [hues.pink[500], '#881337'] },
];

/** The server's packages, with our names and colours if we know them. */
export function cashoutPackages(live?: { sd: number; inr: number }[]): CashoutPackage[] {
  if (!live?.length) return CASHOUT_PACKAGES;
  return live.map(({ sd, inr }, index) => {
    const known = CASHOUT_PACKAGES.find((one) => one.sd === sd);
    return {
      label: known?.label ?? `Tier ${index + 1}`,
      colors: known?.colors ?? ['#6366f1', '#312e81'],
      sd,
      inr,
    };
  });
}

/** Shortens an amount without rounding: 12,500 becomes "12.5K". */
export const fmtSd = (sd: number): string => (sd >= 1_000_000 ? `${sd / 1_000_000}M` : `${sd / 1_000}K`);
