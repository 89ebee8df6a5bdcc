import { formatNumber } from './formatters';

const STEPS = [
  { from: 1e9, unit: 1e9, suffix: 'B' },
  { from: 1e6, unit: 1e6, suffix: 'M' },
  { from: 1e4, unit: 1e3, suffix: 'K' },
];

/** "15.9K", rounded down, so that it never shows more than there is. Below 10,000 in full. */
export function formatCompact(value: unknown): string {
  const count = Math.max(0, Math.floor(Number(value ?? 0)) || 0);
  const step = STEPS.find(({ from }) => count >= from);
  return step ? `${Math.floor((count / step.unit) * 10) / 10}${step.suffix}` : formatNumber(count);
}

/** "12.5K" without rounding, for prices and stakes. */
export function formatShort(amount: number): string {
  if (amount >= 1_000_000) return `${amount / 1_000_000}M`;
  return amount >= 1_000 ? `${amount / 1_000}K` : String(amount);
}

/** "1.5K", as boards write it: always with its decimal, so that the numbers of a column line up. */
export function formatLeaderboardAmount(value?: number): string {
  if (!value) return '0';
  if (value >= 1_000_000) return `${(value / 1_000_000).toFixed(1)}M`;
  return value >= 1_000 ? `${(value / 1_000).toFixed(1)}K` : String(value);
}
