/** Formats amounts like "1.5K" and "2.3M". Always with one decimal, so that a column looks even. */
export function compactAmount(value?: number | null): string {
  if (!value) return '0';
  if (value >= 1_000_000) return `${(value / 1_000_000).toFixed(1)}M`;
  return value >= 1_000 ? `${(value / 1_000).toFixed(1)}K` : String(value);
}
