import { formatNumber } from '@/lib/formatters';

/** Entry fees in gold. */
export const TABLE_BET_OPTIONS = [1_000, 5_000, 10_000, 50_000, 100_000];

const USUAL_FEE = 5_000;
const STEP_DOWN = 1_000;
const STEP_UP = 5_000;

export const firstFee = (options: readonly number[], preferred?: number): number =>
  preferred ?? (options.includes(USUAL_FEE) ? USUAL_FEE : (options[0] ?? 0));

/** The next fee in a direction. If the fee is not in the default list, it changes by fixed steps. */
export function steppedFee(fee: number, direction: 1 | -1, options: readonly number[]): number {
  const place = options.indexOf(fee);
  if (place >= 0) return options[place + direction] ?? fee;
  if (options !== TABLE_BET_OPTIONS) return fee;
  if (direction > 0) return fee + STEP_UP;
  return fee > STEP_DOWN ? Math.max(STEP_DOWN, fee - STEP_DOWN) : fee;
}

export function shortFee(fee: number): string {
  if (fee === 0) return 'FREE';
  return fee >= 1_000 ? `${fee / 1_000}K` : String(fee);
}

export const fullFee = (fee: number): string => (fee === 0 ? 'FREE' : formatNumber(fee));
