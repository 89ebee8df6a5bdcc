/** "1.5K", "2.3M": always with one decimal, so that a column of them is even. */
export function compactAmount(value?: number | null): string {
  if (!value) return '0';
  if (value >= 1_000_000) return `${(value / 1_000_000).toFixed(1)}M`;
  return value >= 1_000 ? `${(value / 1_000).toFixed(1)}K` : String(value);
}
