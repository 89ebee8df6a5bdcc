const UNITS = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const;

/** "2.5M". The unit is chosen before rounding, so 999,950 becomes "1000.0K". */
export function podiumAmount(amount = 0): string {
  const unit = UNITS.find(([from]) => amount >= from);
  if (!unit) return String(Math.round(amount));
  return (amount / unit[0]).toFixed(1) + unit[1];
}
