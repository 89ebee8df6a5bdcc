export type WinTier = 'none' | 'nice' | 'great' | 'super' | 'mega';

/** `multiplier` is the payout divided by the stake. */
export function getWinTier(multiplier: number): WinTier {
  if (multiplier >= 100) return 'mega';
  if (multiplier >= 50) return 'super';
  if (multiplier >= 15) return 'great';
  return multiplier >= 5 ? 'nice' : 'none';
}
