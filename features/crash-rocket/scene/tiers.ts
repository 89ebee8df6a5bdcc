type Tier = readonly [below: number, color: string];

const colorOf = (tiers: readonly Tier[], highest: string, multiplier: number): string =>
  tiers.find(([below]) => multiplier < below)?.[1] ?? highest;

/** Colour of a past burst. */
export const burstColor = (multiplier: number): string =>
  colorOf(
    [
      [1.5, '#ef4444'],
      [5, '#38bdf8'],
      [10, '#22c55e'],
    ],
    '#fbbf24',
    multiplier,
  );

/** Colour of the rising multiplier. */
export const liveColor = (multiplier: number): string =>
  colorOf(
    [
      [2, '#38bdf8'],
      [5, '#22c55e'],
      [10, '#f59e0b'],
      [25, '#a855f7'],
    ],
    '#ef4444',
    multiplier,
  );
