// Milestones and colours of a combo.

export const COMBO_MILESTONES = [10, 25, 50, 66, 99];

/** Counts with a celebration. After 99, these are all multiples of 100 and the number before each. */
export const isComboMilestone = (count: number): boolean =>
  COMBO_MILESTONES.includes(count) || (count > 99 && (count % 100 === 0 || count % 100 === 99));

export interface ComboColors {
  gradient: readonly [string, string, ...string[]];
  text: string;
  shadow: string;
}

/** Highest tier first. */
const TIERS: [from: number, colors: ComboColors][] = [
  [99, { gradient: ['#FF0055', '#FFCC00', '#00FFCC', '#7B2CBF'], text: '#FFD700', shadow: '#FF007F' }],
  [50, { gradient: ['#E040FB', '#7C4DFF', '#00E5FF'], text: '#E040FB', shadow: '#7C4DFF' }],
  [25, { gradient: ['#FF3D71', '#FF1744', '#D500F9'], text: '#FF5252', shadow: '#FF1744' }],
  [10, { gradient: ['#FF8A00', '#FF5722', '#E91E63'], text: '#FFA726', shadow: '#FF5722' }],
];
const START_COLORS: ComboColors = {
  gradient: ['#FFD54A', '#FF8A00', '#FF3D71'],
  text: '#FFE08A',
  shadow: '#FF8A00',
};

export const getComboTierColors = (count: number): ComboColors =>
  TIERS.find(([from]) => count >= from)?.[1] ?? START_COLORS;
