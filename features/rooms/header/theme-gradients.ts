export type GradientColors = readonly [string, string, ...string[]];

/** The three colours of each theme, in the order in which they are drawn. */
export const THEME_GRADIENT_CATALOG: Record<string, GradientColors> = {
  default: ['#180b2f', '#2e1457', '#100520'],
  tavrio: ['#0D1240', '#192275', '#080B26'],
  'celestial-angel': ['#071933', '#123769', '#040e1d'],
  'cyber-neon': ['#021b2b', '#004b5c', '#010e17'],
  'hell-and-heaven': ['#2d0515', '#4d1033', '#16020a'],
  'inferno-devil': ['#2d0505', '#5c0e0e', '#170303'],
  'romantic-velvet': ['#2b0821', '#591044', '#170311'],
  'royal-gold': ['#2b1f06', '#59400c', '#171003'],
  'rocket-theme': ['#16082f', '#3b1466', '#0b0318'],
  'sakura-night': ['#2b0d1e', '#54193a', '#17050f'],
};

/** For themes that this version doesn't know. A room without a theme has the key "default". */
export const DEFAULT_ROOM_GRADIENT_OPTION_1: GradientColors = ['#160d29', '#241042', '#0c0617'];
export const DEFAULT_ROOM_GRADIENT = DEFAULT_ROOM_GRADIENT_OPTION_1;

export function getThemeGradient(themeKey?: string | null): GradientColors {
  const key = (themeKey ?? '').toLowerCase().replaceAll('_', '-');
  return Object.hasOwn(THEME_GRADIENT_CATALOG, key) ? THEME_GRADIENT_CATALOG[key]! : DEFAULT_ROOM_GRADIENT;
}

const BRIGHTEST = 0xc8;

/** The brightest shade of a theme's colour, for the light above the seats. Null if `color` isn't "#rrggbb". */
export function lightOf(color: string, opacity: number): string | null {
  const digits = /^#([0-9a-f]{6})$/i.exec(color)?.[1];
  if (!digits) return null;
  const channels = [0, 2, 4].map((at) => Number.parseInt(digits.slice(at, at + 2), 16));
  const gain = BRIGHTEST / Math.max(1, ...channels);
  return `rgba(${channels.map((channel) => Math.round(channel * gain)).join(', ')}, ${opacity})`;
}
