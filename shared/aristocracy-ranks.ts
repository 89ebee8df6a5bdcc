/** The Royal Patent is a rank that users buy for a month. Its names, by VIP tier. */
export const ARISTOCRACY_RANK_NAMES: Record<number, string> = {
  1: 'Leader',
  2: 'Minister',
  3: 'Prince',
  4: 'Noble',
  5: 'Ruler',
  6: 'President',
};
