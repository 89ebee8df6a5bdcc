// The crash game: users bet on a rocket and must cash out before it bursts. The backend pays by this curve of the
// multiplier, and every phone shows it.

/** The multiplier grows by this share per second, compounding. */
export const CRASH_GROWTH_RATE = 0.06;
export const CRASH_MAX_MULTIPLIER = 50;
/** The share of all stakes that is paid out again. */
export const CRASH_TARGET_RTP = 0.98;
/** Not used yet. How many rockets really burst at once follows from `burstPointOf`: about 3 %. */
export const CRASH_INSTANT_BUST_CHANCE = 0.02;

const toHundredths = (value: number) => Math.floor(value * 100) / 100;

export function multiplierAtElapsedMs(ms: number): number {
  if (ms <= 0) return 1;
  const grown = Math.exp((CRASH_GROWTH_RATE * ms) / 1_000);
  return toHundredths(Math.min(CRASH_MAX_MULTIPLIER, Math.max(1, grown)));
}

/** How many milliseconds the rocket flies before it bursts at `multiplier`. */
export const flightDurationForMultiplier = (multiplier: number): number =>
  multiplier <= 1
    ? 0
    : Math.round((Math.log(Math.min(CRASH_MAX_MULTIPLIER, multiplier)) / CRASH_GROWTH_RATE) * 1_000);

export const formatMultiplier = (multiplier: number): string => `${multiplier.toFixed(2)}x`;

/** Calculates in hundredths, because 10,000 × 1.13 would be 11,299 in floating point instead of 11,300. */
export const crashPayout = (stake: number, multiplier: number): number =>
  Math.floor((stake * Math.round(multiplier * 100)) / 100);

/** The multiplier at which the rocket bursts, for a random number from 0 to 1. */
export const burstPointOf = (luck: number): number =>
  toHundredths(Math.min(CRASH_MAX_MULTIPLIER, Math.max(1, CRASH_TARGET_RTP / (1 - luck))));
