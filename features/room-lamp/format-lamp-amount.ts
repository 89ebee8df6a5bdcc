const rounded = (n: number, digits: number) => n.toFixed(digits).replace(/\.0$/, '');

/** A short form that fits into the chip: "1.3K". */
export function formatLampAmount(n: number): string {
  if (n >= 1e9) return `${rounded(n / 1e9, n >= 1e10 ? 0 : 1)}B`;
  if (n >= 1e6) return `${rounded(n / 1e6, n >= 1e7 ? 0 : 1)}M`;
  if (n >= 1e4) return `${Math.floor(n / 1_000)}K`;
  if (n >= 1_000) return `${rounded(n / 1_000, 1)}K`;
  return String(n);
}
