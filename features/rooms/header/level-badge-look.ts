/**
 * Turns a room level into the look of its badge. Levels are first clamped to the range 1 to 20,
 * and the clamped level then picks a tier of colours. The badge sizes are independent of the tier.
 */
export interface BadgeTier {
  /** The highest level of the tier. */
  upTo: number;
  gradient: [string, string, string];
  /** Colour of the border. */
  border: string;
  /** Colour of the text. */
  label: string;
}

/**
 * Must stay in ascending order of `upTo`, because the lookup takes the first tier that reaches the
 * level.
 */
const TIERS: BadgeTier[] = [
  { upTo: 4, gradient: ['#E59866', '#BA4A00', '#6E2C00'], border: '#F5CBA7', label: '#FFF5EE' },
  { upTo: 8, gradient: ['#ECEFF1', '#90A4AE', '#37474F'], border: '#CFD8DC', label: '#FFFFFF' },
  { upTo: 12, gradient: ['#FFF9C4', '#FBC02D', '#E65100'], border: '#FFEE58', label: '#FFFDE7' },
  { upTo: 16, gradient: ['#E1F5FE', '#00B0FF', '#4A148C'], border: '#80D8FF', label: '#FFFFFF' },
  { upTo: 20, gradient: ['#FFD600', '#FF1744', '#4A00E0'], border: '#FF4081', label: '#FFFFFF' },
];

export const MAX_ROOM_LEVEL = 20;

/**
 * Null, undefined, NaN and 0 become 1; 7.9 becomes 7 and 35 becomes 20.
 */
export const clampRoomLevel = (level?: number | null): number =>
  Math.min(MAX_ROOM_LEVEL, Math.max(1, Math.floor(level || 1)));

/**
 * Level 9 skips the tiers up to 4 and 8 and gets the one up to 12. A level above 20 gets the last
 * tier.
 */
export const badgeTierOf = (level: number): BadgeTier => TIERS.find(({ upTo }) => level <= upTo) ?? TIERS[4]!;

export const BADGE_SIZES = {
  sm: { width: 38, height: 18, fontSize: 9 },
  md: { width: 46, height: 22, fontSize: 11 },
  lg: { width: 56, height: 26, fontSize: 13 },
};
