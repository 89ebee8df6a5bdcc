// How the theme of a room colours its seats.
import type { ViewStyle } from 'react-native';
import { textOf } from '@/lib/api/json';
import { colors } from '@/ui/theme';

/**
 * The colours that one theme gives its seats. border and hostBorder are alternatives, while every
 * taken seat of the theme shares glow.
 */
interface SeatThemeColors {
  border: string;
  hostBorder: string;
  glow: string;
  empty: string;
}

/**
 * Fields are matched by position. The four colours are all strings, so the compiler can't notice
 * two that are swapped.
 */
type Row = [ids: string[], border: string, hostBorder: string, glow: string, empty: string];

// Some themes have several ids, whose colours differ slightly.
// biome-ignore format: one line for each theme
const ROWS: Row[] = [
  [['inferno-devil', 'theme_devil'], '#ff1744', '#d50000', 'rgba(255, 23, 68, 0.6)', 'rgba(45, 8, 14, 0.8)'],
  [['inferno_devil'], '#ff1744', '#d50000', 'rgba(255, 23, 68, 0.7)', 'rgba(60, 5, 10, 0.85)'],
  [['celestial-angel', 'theme_angel'], '#00e5ff', '#ffd700', 'rgba(0, 229, 255, 0.6)', 'rgba(8, 28, 48, 0.8)'],
  [['celestial_angel'], '#00e5ff', '#ffd700', 'rgba(0, 229, 255, 0.7)', 'rgba(10, 35, 60, 0.85)'],
  [['romantic-velvet', 'theme_romantic'], '#f472b6', '#ff1493', 'rgba(244, 114, 182, 0.6)', 'rgba(45, 12, 30, 0.8)'],
  [['romantic_velvet'], '#f472b6', '#ff1493', 'rgba(244, 114, 182, 0.7)', 'rgba(55, 10, 35, 0.85)'],
  [['cyberpunk-neon', 'theme_cyber'], '#00f5d4', '#b5179e', 'rgba(0, 245, 212, 0.6)', 'rgba(5, 20, 38, 0.8)'],
  [['cyber_neon'], '#00f5d4', '#b5179e', 'rgba(0, 245, 212, 0.7)', 'rgba(5, 30, 50, 0.85)'],
  [['royal-gold', 'theme_royal_gold'], '#ffd700', '#ffaa00', 'rgba(255, 215, 0, 0.7)', 'rgba(42, 28, 5, 0.8)'],
  [['royal_gold'], '#ffd700', '#ffaa00', 'rgba(255, 215, 0, 0.8)', 'rgba(50, 35, 5, 0.85)'],
  [['diwali'], '#ff9900', '#ff5500', 'rgba(255, 153, 0, 0.6)', 'rgba(45, 20, 5, 0.8)'],
  [['holi'], '#e91e63', '#9c27b0', 'rgba(233, 30, 99, 0.6)', 'rgba(35, 10, 30, 0.8)'],
  [['bollywood'], '#ffd700', '#e50914', 'rgba(255, 215, 0, 0.6)', 'rgba(38, 10, 15, 0.8)'],
  [['tavrio'], '#38bdf8', '#ffd700', 'rgba(56, 189, 248, 0.7)', 'rgba(13, 18, 64, 0.85)'],
  [['hell_and_heaven', 'hell-and-heaven', 'hell&heaven'], '#ec4899', '#ffd700', 'rgba(236, 72, 153, 0.7)', 'rgba(45, 10, 30, 0.85)'],
  [['default'], '#a855f7', '#ffd700', 'rgba(168, 85, 247, 0.6)', 'rgba(24, 11, 47, 0.8)'],
];

/**
 * Gives each id of a row its own entry, so the first row yields one for 'inferno-devil' and one
 * for 'theme_devil' with equal colours. Ids must be in small letters, because seatThemeOf lowers
 * its input before the lookup.
 */
export const SEAT_THEME_COLORS = new Map<string, SeatThemeColors>(
  ROWS.flatMap(([ids, border, hostBorder, glow, empty]) =>
    ids.map((id): [string, SeatThemeColors] => [id, { border, hostBorder, glow, empty }]),
  ),
);

/** Finds the theme whether its id has hyphens or underscores, small or capital letters. */
export function seatThemeOf(themePackId?: string | null): SeatThemeColors | undefined {
  // The exact id has to be tried first, since 'royal-gold' and 'royal_gold' are separate rows with
  // different glows. The other spellings are only a fallback: 'THEME-DEVIL' becomes 'theme-devil',
  // which has no entry, and is then found as 'theme_devil'. An id that fails all three lookups
  // gives undefined, and seatRim then uses its own colours.
  const id = textOf(themePackId).toLowerCase();
  return (
    SEAT_THEME_COLORS.get(id) ??
    SEAT_THEME_COLORS.get(id.replaceAll('-', '_')) ??
    SEAT_THEME_COLORS.get(id.replaceAll('_', '-'))
  );
}

interface RimOptions {
  theme?: SeatThemeColors;
  isHostSeat: boolean;
  hasThroneGlow: boolean;
  scale: number;
}

/**
 * Both offsets are zero, so the light spreads evenly to all sides, and reach is the blur radius in
 * pixels.
 */
const rim = (borderWidth: number, borderColor: string, light: string, reach: number): ViewStyle => ({
  borderWidth,
  borderColor,
  boxShadow: `0px 0px ${reach}px ${light}`,
});

/** The border and the glow of a taken seat. */
export function seatRim({ theme, isHostSeat, hasThroneGlow, scale }: RimOptions): ViewStyle {
  // The throne glow outranks everything else, so neither the theme nor the host's seat changes
  // this rim.
  if (hasThroneGlow) return rim(3, '#ffd700', '#ffd700', 14);
  // With 'tavrio', the host gets a border of 3 in '#ffd700' and others get 2.5 in '#38bdf8'. The
  // reach stays 10 at any scale.
  if (theme) return rim(isHostSeat ? 3 : 2.5, isHostSeat ? theme.hostBorder : theme.border, theme.glow, 10);
  // Without a theme the glow follows the seat size: at a scale of 0.8, 8 becomes 6.4 and is
  // rounded to 6.
  if (isHostSeat) return rim(3, colors.accent.gold, 'rgba(255, 200, 77, 0.8)', Math.round(8 * scale));
  return rim(2.5, '#d4af37', 'rgba(212, 175, 55, 0.5)', Math.round(5 * scale));
}
