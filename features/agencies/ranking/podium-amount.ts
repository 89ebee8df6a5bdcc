const UNITS = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const;

/** "2.5M". Always has one decimal, and the unit of the amount before rounding. */
export function podiumAmount(amount = 0): string {
  const unit = UNITS.find(([from]) => amount >= from);
  if (!unit) return String(Math.round(amount));
  return (amount / unit[0]).toFixed(1) + unit[1];
}
