// The looks of all chat bubbles.
import type { Ornament } from './ornament-glyph';

/**
 * `Motion` compares these names one by one, and a combined name such as `cycle_shimmer` mounts the
 * pieces of both its parts. A new name needs a branch or list entry there as well: without one it
 * type-checks, but the bubble stays still.
 */
export type BubbleMotion =
  'shimmer' | 'shimmer_pulse' | 'pulse' | 'cycle' | 'cycle_shimmer' | 'solar_gold' | 'rocket_streak';

/** Every colour must be "#" and six digits, because two more are appended for the opacity. */
export interface BubbleStyle {
  /**
   * The key under which the lookup table stores the look. It must be unique, because a later look
   * with the same id would replace the earlier one. Tier badges and aliases build these ids from a
   * prefix and a number or name, so renaming `vip_3` would leave badges of tier 3 without a look.
   */
  id: string;
  /** Colours from the top left to the bottom right. */
  fill: readonly [string, string, string];
  /**
   * Also the colour at which a cycling outline rests while the app is in the background.
   */
  border: string;
  text: string;
  /**
   * Used at several opacities: `80`, `B8` or `D9` for the outer shadow, `E6` for the pulsing ring,
   * and `55` and `33` for the rocket's band and trail.
   */
  glow: string;
  /**
   * Sets the radius and opacity of the outer shadow. A look without it is drawn as `normal`.
   */
  glowIntensity?: 'normal' | 'high' | 'ultra';
  ornament: Ornament;
  /**
   * Also tints the crest's border, and its label if `crestLabelColor` is missing.
   */
  ornamentColor: string;
  /** The number of ornaments in the crest, which shows two at most. */
  ornamentCount?: number;
  /** The text in the crest, a small pill at an upper corner of the bubble. */
  crestLabel?: string;
  crestLabelColor?: string;
  /**
   * With null, the bubble mounts no animated layer and therefore starts no clock.
   */
  motion: BubbleMotion | null;
  /** The colours that the outline runs through, for the two cycle motions. */
  cycle?: readonly string[];
  /** Repeats the ornament at the bottom edge. */
  hasBottomAccent?: boolean;
}

/**
 * Holds just fields that `skin` does not take as separate arguments, so the type keeps an extra
 * from replacing an id, a colour or a motion.
 */
type Extras = Pick<
  BubbleStyle,
  'glowIntensity' | 'ornamentCount' | 'crestLabelColor' | 'cycle' | 'hasBottomAccent'
>;

/** `colors` lists the three colours of the fill, then those of border, text, glow and ornament. */
function skin(
  id: string,
  crestLabel: string,
  ornament: Ornament,
  motion: BubbleMotion | null,
  colors: string,
  extras: Extras = {},
): BubbleStyle {
  // The position alone decides what a colour is for. In `vip_1`, the first three make the fill,
  // `#C27B4B` is the border, `#FFF2E8` the text, `#C27B4B` again the glow and `#D99E5C` the
  // ornament. Exactly one space must separate them, since a doubled space would shift the later
  // colours by one place.
  const [first = '', second = '', third = '', border = '', text = '', glow = '', ornamentColor = ''] =
    colors.split(' ');
  // `as const` keeps this a tuple of three; a plain array of strings would not fit the type of
  // `fill`.
  const fill = [first, second, third] as const;
  // Fields that `extras` leaves out stay absent, and the drawing code fills in its defaults: a
  // normal glow, one ornament and no bottom accent.
  return { id, fill, border, text, glow, ornament, ornamentColor, crestLabel, motion, ...extras };
}

const normal: Extras = { glowIntensity: 'normal' };
const high: Extras = { glowIntensity: 'high' };
const ultra: Extras = { glowIntensity: 'ultra' };
/**
 * The list need not end with its first colour, because the ring adds that itself. If it does, as
 * in `svip_1`, the outline rests on that colour for the last quarter of the loop.
 */
const cycling = (colors: string): Extras => ({ cycle: colors.split(' ') });
/**
 * These helpers return partial extras, which looks combine by spreading: `{ ...ultra,
 * ...grand('#FEF9C3') }` gives a strong glow, a label colour and a bottom accent without changing
 * the shared `ultra`.
 */
const grand = (crestLabelColor: string): Extras => ({ crestLabelColor, hasBottomAccent: true });

/**
 * Shared by `store_b3` and `bubble_neon_glow`, so an edit recolours both.
 */
const CYBER = '#1A1030 #100A20 #070410 #FB7185 #ECFEFF #22D3EE #67E8F9';
/**
 * Shared by `store_b5` and `bubble_cyber`. Despite its id, the latter does not use `CYBER`.
 */
const SYNTH = '#241050 #170A34 #0A041A #A78BFA #F5F3FF #EC4899 #F0ABFC';
const SYNTH_CYCLE = cycling('#A78BFA #F472B6 #38BDF8 #A78BFA');

/**
 * Lookups go by id, so the order here is free, but `vip_1` to `vip_6`, `svip_1` to `svip_10` and
 * `rocket_1` to `rocket_5` must exist without gaps, because the lookup table adds further keys for
 * each of them. A longer crest label also widens the shortest bubble: "CELESTIAL" with one
 * ornament needs 93 units. An `ornamentCount` of 3 still draws two glyphs.
 */
export const SKINS: readonly BubbleStyle[] = [
  skin('vip_1', 'I', 'gem', null, '#38141F #230C14 #14060B #C27B4B #FFF2E8 #C27B4B #D99E5C', normal),
  skin(
    'vip_2',
    'II',
    'sparkle',
    'shimmer',
    '#232B3B #161C29 #0C1018 #CBD5E1 #F8FAFC #94A3B8 #E2E8F0',
    normal,
  ),
  skin('vip_3', 'III', 'leaf', 'shimmer', '#0C3B2A #07271B #03150E #34D399 #ECFDF5 #10B981 #6EE7B7', high),
  skin(
    'vip_4',
    'IV',
    'crown',
    'shimmer_pulse',
    '#371458 #230B3A #12051F #C084FC #FAF5FF #A855F7 #FDE68A',
    high,
  ),
  skin('vip_5', 'V', 'diamond', 'cycle_shimmer', '#1B1C47 #121332 #0B0C20 #E0E7FF #FFFFFF #818CF8 #C7D2FE', {
    ...ultra,
    ...cycling('#38BDF8 #818CF8 #C084FC #F472B6 #FBBF24 #34D399'),
  }),
  skin(
    'vip_6',
    'VI',
    'crown',
    'solar_gold',
    '#3D1F04 #271302 #140901 #FCD34D #FEF9C3 #F59E0B #FDE047',
    ultra,
  ),
  skin('svip_1', 'SVIP I', 'bolt', 'cycle', '#0B1B3D #071026 #030814 #06B6D4 #ECFEFF #0891B2 #22D3EE', {
    ...ultra,
    ...cycling('#06B6D4 #3B82F6 #8B5CF6 #06B6D4'),
  }),
  skin('svip_2', 'SVIP II', 'star', 'cycle', '#1E1250 #120A33 #08041A #8B5CF6 #F5F3FF #7C3AED #C4B5FD', {
    ...ultra,
    ...cycling('#8B5CF6 #D946EF #38BDF8 #8B5CF6'),
  }),
  skin(
    'svip_3',
    'SVIP III',
    'wings',
    'cycle_shimmer',
    '#40103C #290926 #140413 #E879F9 #FDF4FF #D946EF #F5D0FE',
    { ...ultra, ...cycling('#E879F9 #F472B6 #A78BFA #60A5FA') },
  ),
  skin(
    'svip_4',
    'SVIP IV',
    'gem',
    'cycle_shimmer',
    '#06363A #042326 #021214 #2DD4BF #F0FDFA #14B8A6 #99F6E4',
    { ...ultra, ...cycling('#2DD4BF #22D3EE #60A5FA #A78BFA #34D399') },
  ),
  skin(
    'svip_5',
    'SVIP V',
    'flame',
    'solar_gold',
    '#4A1405 #2E0C03 #170501 #FB923C #FFF7ED #F97316 #FDBA74',
    ultra,
  ),
  skin(
    'svip_6',
    'SVIP VI',
    'crown',
    'cycle_shimmer',
    '#47091F #2D0513 #160208 #FB7185 #FFF1F2 #F43F5E #FDE68A',
    { ...ultra, ...cycling('#FB7185 #FBBF24 #F472B6 #C084FC #FDE047') },
  ),
  skin(
    'svip_7',
    'SVIP VII',
    'diamond',
    'cycle_shimmer',
    '#16133B #0D0A26 #060414 #38BDF8 #F0F9FF #818CF8 #E0E7FF',
    { ...ultra, ...grand('#BAE6FD'), ...cycling('#38BDF8 #818CF8 #C084FC #F472B6 #FDE047 #34D399') },
  ),
  skin(
    'svip_8',
    'SVIP VIII',
    'sun',
    'solar_gold',
    '#4A2C04 #2E1B02 #170D01 #FDE047 #FEFCE8 #EAB308 #FEF08A',
    { ...ultra, ...grand('#FEF9C3') },
  ),
  skin(
    'svip_9',
    'SVIP IX',
    'wings',
    'cycle_shimmer',
    '#2A0B4A #1A062F #0C0217 #E879F9 #FDF4FF #C026D3 #F5D0FE',
    { ...ultra, ...grand('#FAE8FF'), ...cycling('#E879F9 #818CF8 #22D3EE #34D399 #FDE047 #E879F9') },
  ),
  skin(
    'svip_10',
    'SVIP X',
    'crown',
    'solar_gold',
    '#2E0642 #1C0329 #0E0115 #FCD34D #FFFDF0 #F59E0B #FFE082',
    { ...ultra, ornamentCount: 2, ...grand('#FFE082') },
  ),
  skin('rocket_1', 'R-1', 'rocket', null, '#381A0E #231008 #120703 #FB923C #FFF7ED #EA580C #FDBA74', normal),
  skin(
    'rocket_2',
    'R-2',
    'rocket',
    'shimmer',
    '#0C2547 #08182F #040B17 #60A5FA #EFF6FF #2563EB #93C5FD',
    normal,
  ),
  skin(
    'rocket_3',
    'R-3',
    'rocket',
    'shimmer',
    '#2F0F4D #1E0932 #0F0419 #C084FC #FAF5FF #9333EA #D8B4FE',
    high,
  ),
  skin(
    'rocket_4',
    'R-4',
    'rocket',
    'rocket_streak',
    '#421F04 #291302 #140901 #FCD34D #FFFBEB #F59E0B #FEF08A',
    high,
  ),
  skin(
    'rocket_5',
    'APEX 🚀',
    'rocket',
    'rocket_streak',
    '#470716 #2B030D #150106 #F59E0B #FFFBEB #DC2626 #FDE047',
    ultra,
  ),
  skin(
    'zefa_bubble_lavender_heart',
    'DREAM',
    'heart',
    'pulse',
    '#381B5B #23103A #120820 #D8B4FE #FAF5FF #C084FC #F472B6',
  ),
  skin(
    'zefa_bubble_wood_leaves',
    'FOREST',
    'leaf',
    'shimmer',
    '#2E2412 #1D170B #0F0B05 #86EFAC #F7FEE7 #4ADE80 #A3E635',
  ),
  skin(
    'zefa_bubble_pink_gold_hearts',
    'ROMANCE',
    'heart',
    'pulse',
    '#4A1230 #2F0B1F #17050F #F9A8D4 #FDF2F8 #EC4899 #FCD34D',
  ),
  skin(
    'zefa_bubble_gold_green_leaves',
    'JADE',
    'leaf',
    'cycle',
    '#0E3520 #082214 #04120A #FCD34D #F0FDF4 #10B981 #6EE7B7',
    cycling('#FCD34D #34D399 #A3E635 #10B981'),
  ),
  skin(
    'zefa_bubble_gold_red_roses',
    'ROSE',
    'petal',
    'cycle',
    '#4A0D14 #2F080C #170305 #FCD34D #FFF1F2 #EF4444 #FB7185',
    cycling('#FCD34D #F43F5E #FB923C #FCD34D'),
  ),
  skin(
    'zefa_bubble_aurora_borealis',
    'AURORA',
    'sparkle',
    'cycle_shimmer',
    '#0B2A3A #0A1B35 #150B33 #5EEAD4 #ECFEFF #2DD4BF #A7F3D0',
    { ...high, ornamentCount: 3, crestLabelColor: '#99F6E4', ...cycling('#5EEAD4 #818CF8 #C084FC #34D399') },
  ),
  skin(
    'zefa_bubble_royal_sapphire',
    'ROYAL',
    'crown',
    'shimmer_pulse',
    '#0B2260 #07163F #030A20 #60A5FA #EFF6FF #3B82F6 #FDE68A',
    { ...high, ...grand('#BFDBFE') },
  ),
  skin(
    'zefa_bubble_dragon_flame',
    'DRAGON',
    'flame',
    'solar_gold',
    '#5A0A0A #2E0505 #120202 #FBBF24 #FFF7ED #F97316 #FDBA74',
    { ...ultra, ornamentCount: 3, ...grand('#FDE047') },
  ),
  skin(
    'zefa_bubble_celestial_wings',
    'CELESTIAL',
    'wings',
    'cycle_shimmer',
    '#25305C #171F3E #0B0F20 #E0E7FF #FFFFFF #A5B4FC #F5D0FE',
    { ...ultra, ...grand('#E0E7FF'), ...cycling('#E0E7FF #A5B4FC #F0ABFC #E0E7FF') },
  ),
  skin('store_a1', 'SAKURA', 'petal', 'shimmer', '#4F182D #310E1B #1B070E #FBCFE8 #FFF1F2 #F472B6 #F472B6'),
  skin('store_a2', 'OCEAN', 'wave', 'shimmer', '#0A3050 #062035 #03101B #7DD3FC #F0F9FF #0EA5E9 #38BDF8'),
  skin('store_a3', 'MINT', 'leaf', 'shimmer', '#0C3A33 #072620 #031310 #6EE7B7 #F0FDFA #14B8A6 #5EEAD4'),
  skin('store_a4', 'SUNSET', 'sparkle', 'shimmer', '#4A1F14 #2F130C #170906 #FDBA74 #FFF7ED #F97316 #FCD34D'),
  skin('store_a5', 'ORCHID', 'gem', 'shimmer', '#3A1150 #250A34 #12041A #E9D5FF #FAF5FF #A855F7 #D8B4FE'),
  skin(
    'store_b1',
    'ASTRAL',
    'sparkle',
    'cycle',
    '#0A2F37 #051D22 #020E10 #2DD4BF #F0FDFA #0D9488 #5EEAD4',
    cycling('#2DD4BF #38BDF8 #818CF8 #2DD4BF'),
  ),
  skin('store_b2', '24K', 'crown', 'shimmer', '#3D2B05 #271B03 #130D01 #FACC15 #FEFCE8 #CA8A04 #FDE047'),
  skin('store_b3', 'CYBER', 'bolt', 'pulse', CYBER),
  skin('store_b4', 'SWEET', 'heart', 'shimmer', '#471433 #2E0C21 #160510 #F9A8D4 #FDF2F8 #F472B6 #FBCFE8'),
  skin('store_b5', 'SYNTH', 'star', 'cycle', SYNTH, SYNTH_CYCLE),
  skin(
    'first_recharge',
    'DAWN',
    'heart',
    'shimmer',
    '#471B22 #2B0F15 #150609 #FDE68A #FFFBEB #F59E0B #F59E0B',
  ),
  skin('bubble_neon_glow', 'CYBER', 'bolt', 'pulse', CYBER),
  skin('bubble_cyber', 'SYNTH', 'star', 'cycle', SYNTH, SYNTH_CYCLE),
  skin(
    'court_bubble_honors',
    'HONOR',
    'crown',
    'shimmer_pulse',
    '#2d0d3b #180620 #0c0211 #f59e0b #fef3c7 #d97706 #fbbf24',
    { ...high, ...grand('#fbbf24') },
  ),
];
