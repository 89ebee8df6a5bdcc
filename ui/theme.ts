// Defines the look of the application. Screens take colours, spacing, radii and text styles from here.
export { fontsForLanguage, getLineHeightMultiplier } from '@/lib/i18n/language-fonts';

export type HexColor = `#${string}`;

/** A translucent colour. Use about 0.15 behind text, and 0.45 for a border. `color` needs six digits. */
export const tint = (color: HexColor, strength: number): string =>
  color +
  Math.round(strength * 255)
    .toString(16)
    .padStart(2, '0');

export const colors = {
  background: {
    base: '#0B0B12',
    elevated: '#15151F',
    overlay: 'rgba(11, 11, 18, 0.85)',
    app: { top: '#1d0b36', mid: '#120626', bottom: '#0a0414' },
  },
  text: {
    bright: '#FFFFFF',
    primary: '#F5F5FA',
    secondary: '#A6A6B8',
    muted: '#6B6B80',
    // Tinted for violet backgrounds. The strongest comes first.
    pale: '#ECE4FB',
    soft: '#CFC0EA',
    quiet: '#A99CC7',
    faint: '#8F82AD',
    link: '#CDBCFF',
    gold: '#FFE3A0',
    pink: '#FBCFE8',
  },
  /** `brightGold` is for things that shine on their own: a medal, or a filled button of a dialog. */
  accent: {
    gold: '#FFC84D',
    brightGold: '#FACC15',
    // The deep variants are backgrounds for small white text.
    purple: '#8B5CF6',
    deepPurple: '#7C3AED',
    /** For couples and their bonds. */
    pink: '#F472B6',
    deepPink: '#DB2777',
    /** For likes. */
    heart: '#FF4D7D',
    neon: '#00F0FF',
  },
  /** For text and icons on both kinds of gold. */
  onGold: '#3A2400',
  surface: {
    // Slightly lighter than the background. The faintest comes first.
    faint: 'rgba(255, 255, 255, 0.06)',
    soft: 'rgba(255, 255, 255, 0.08)',
    strong: 'rgba(255, 255, 255, 0.12)',
    bright: 'rgba(255, 255, 255, 0.22)',
    violet: 'rgba(58, 26, 108, 0.42)',
    mist: 'rgba(88, 52, 160, 0.22)',
    gold: 'rgba(255, 200, 77, 0.14)',
    ground: '#170A2C',
    sheet: '#1C1435',
    /** Darker than the background. */
    shade: 'rgba(0, 0, 0, 0.3)',
    sunken: 'rgba(10, 4, 28, 0.5)',
    /** Behind a dialog. */
    backdrop: 'rgba(0, 0, 0, 0.75)',
    /** Shown until a picture has loaded. */
    picture: '#2B1353',
    /** Behind text on a picture. */
    scrim: 'rgba(10, 2, 20, 0.66)',
  },
  border: {
    subtle: 'rgba(255, 255, 255, 0.08)',
    plain: 'rgba(255, 255, 255, 0.14)',
    bright: 'rgba(255, 255, 255, 0.25)',
    mist: 'rgba(196, 160, 255, 0.16)',
    violet: 'rgba(192, 132, 252, 0.22)',
    lilac: 'rgba(192, 132, 252, 0.45)',
    gold: 'rgba(255, 200, 77, 0.45)',
  },
  /** The level for giving. */
  blueLevel: { primary: '#4C8DFF', glow: '#7FB2FF', badgeBackground: '#12203D' },
  /** The level for performing. */
  pinkLevel: { primary: '#FF4DA6', glow: '#FF8CCB', badgeBackground: '#3D1229' },
  status: {
    success: '#3DDC84',
    warning: '#FFB020',
    danger: '#FF4D4D',
    // Fills are backgrounds for white text. The text colours are for dark backgrounds.
    successFill: '#15803D',
    successText: '#4ADE80',
    dangerFill: '#EF4444',
    /** A background for small text. */
    dangerDeep: '#DC2626',
    dangerText: '#F87171',
  },
} as const;

/** Shades from light to dark. Look into `colors` first: it names colours by what they are for. */
export const hues = {
  white: '#ffffff',
  black: '#000000',
  gold: {
    pure: '#ffd700',
    100: '#fff3b0',
    200: '#ffe9ad',
    300: '#ffe08a',
    400: '#ffdf7a',
    500: '#ffd76a',
    600: '#ffd34e',
    700: '#ffc93a',
    800: '#ffb300',
  },
  yellow: { 200: '#fef08a', 300: '#fde047', 400: '#facc15', 500: '#eab308' },
  amber: {
    200: '#fde68a',
    300: '#fcd34d',
    400: '#fbbf24',
    500: '#f59e0b',
    600: '#d97706',
    700: '#b45309',
  },
  orange: { 400: '#fb923c', 500: '#f97316' },
  /** For text on gold. */
  brown: { 700: '#3a2000', 800: '#2a1a00', 900: '#1c0f02' },
  red: { 300: '#fca5a5', 400: '#f87171', 500: '#ef4444', 600: '#dc2626' },
  pink: { 400: '#f472b6', 500: '#ec4899', 600: '#db2777' },
  purple: { 400: '#c084fc', 500: '#a855f7', 600: '#9333ea' },
  violet: {
    300: '#c4b5fd',
    400: '#a78bfa',
    500: '#8b5cf6',
    600: '#7c3aed',
    700: '#6d28d9',
    800: '#5b21b6',
    900: '#4c1d95',
    950: '#2e1065',
  },
  /** For text on violet. */
  lilac: {
    100: '#e9dcff',
    200: '#d9cff2',
    300: '#cfc3ea',
    400: '#c3b8e2',
    500: '#b9a9e3',
    600: '#b8abd6',
    700: '#aaa0c4',
    800: '#9a90b5',
  },
  blue: { 400: '#60a5fa', 500: '#3b82f6', 600: '#2563eb' },
  sky: { 300: '#7dd3fc', 400: '#38bdf8', 600: '#0284c7' },
  cyan: { 300: '#67e8f9', 500: '#06b6d4' },
  green: { 300: '#86efac', 400: '#4ade80', 500: '#22c55e', 600: '#16a34a' },
  emerald: { 400: '#34d399', 500: '#10b981', 600: '#059669' },
  slate: {
    200: '#e2e8f0',
    300: '#cbd5e1',
    400: '#94a3b8',
    500: '#64748b',
    600: '#475569',
    700: '#334155',
    900: '#0f172a',
  },
} as const;

export const spacing = { xs: 4, sm: 8, md: 16, lg: 24, xl: 32 } as const;

export const radii = { xs: 4, sm: 6, md: 12, chatBubbleRadius: 8, lg: 20, xl: 28, pill: 999 } as const;

export const fonts = {
  displayRegular: 'Baloo2_400Regular',
  displaySemiBold: 'Baloo2_600SemiBold',
  displayBold: 'Baloo2_700Bold',
  displayExtraBold: 'Baloo2_800ExtraBold',
  bengaliDisplayRegular: 'BalooDa2_400Regular',
  bengaliDisplaySemiBold: 'BalooDa2_600SemiBold',
  bengaliDisplayBold: 'BalooDa2_700Bold',
  bengaliDisplayExtraBold: 'BalooDa2_800ExtraBold',
} as const;

export const typography = {
  display: { fontSize: 30, fontWeight: '700', fontFamily: fonts.displayBold, letterSpacing: 0.2 },
  title: { fontSize: 20, fontWeight: '600', fontFamily: fonts.displaySemiBold },
  h3: { fontSize: 18, fontWeight: '600', fontFamily: fonts.displaySemiBold },
  body: { fontSize: 15, fontWeight: '400' },
  caption: { fontSize: 12, fontWeight: '500' },
} as const;

export const motion = {
  /** In milliseconds. */
  duration: { instant: 80, fast: 120, normal: 200, slow: 250 },
  spring: {
    snappy: { damping: 18, stiffness: 240, mass: 0.8 },
    gentle: { damping: 24, stiffness: 180, mass: 1 },
    bouncy: { damping: 12, stiffness: 200, mass: 0.6 },
  },
} as const;

export const gradients = {
  gold: ['#FFE082', '#FFB300', '#FF8F00'],
  goldGlow: ['rgba(255, 215, 0, 0.35)', 'rgba(255, 179, 0, 0.05)'],
  vip: ['#D4AF37', '#AA771C', '#5B3A08'],
  blueLevel: ['#4C8DFF', '#2563EB', '#1D4ED8'],
  pinkLevel: ['#FF4DA6', '#EC4899', '#BE185D'],
  surfaceGlass: ['rgba(23, 23, 38, 0.85)', 'rgba(15, 15, 26, 0.95)'],
  cardBorder: ['rgba(255, 255, 255, 0.12)', 'rgba(255, 255, 255, 0.03)'],
  /** From top to bottom, behind sheets that explain, list and edit. */
  sheet: ['#2F1459', '#150A2C'],
  heroDark: ['#1A0B2E', '#0B0B12'],
} as const;

// Uses box shadows, because Android's elevation shadows are grey and can't glow.
export const shadows = {
  card: { boxShadow: '0px 4px 8px rgba(0, 0, 0, 0.35)' },
  glowGold: { boxShadow: '0px 2px 10px rgba(255, 200, 77, 0.45)' },
  glowNeon: { boxShadow: '0px 2px 10px rgba(0, 240, 255, 0.45)' },
} as const;

/** The gold and violet design of cards, gold buttons, modal headers and related parts. */
export const ZefaTokens = {
  colors: {
    bgDeep: '#0a0714',
    bgRoomStage: '#200647',
    bgSurface: '#120d24',
    bgModalViolet: '#3b0f7e',
    bgElevated: '#1a1333',
    bgGeniePill: '#681ad3',
    bgGameWaiting: '#183c52',
    bgGameWaitingElevated: '#276584',
    bgGlass: 'rgba(26, 19, 51, 0.82)',
    borderSubtle: 'rgba(255, 255, 255, 0.08)',
    borderGlass: 'rgba(255, 255, 255, 0.12)',
    borderGold: 'rgba(250, 204, 21, 0.35)',
    borderPink: 'rgba(232, 121, 249, 0.35)',
    gold: '#facc15',
    goldDark: '#ca8a04',
    goldLight: '#fef08a',
    goldGradient: ['#f59e0b', '#eab308'],
    neonPink: '#e879f9',
    neonPurple: '#a855f7',
    purpleGlow: '#c084fc',
    pinkGradient: ['#ec4899', '#a855f7'],
    success: '#22c55e',
    error: '#ef4444',
    cyan: '#06b6d4',
    textPrimary: '#ffffff',
    textSecondary: '#cbd5e1',
    textMuted: '#94a3b8',
    textGold: '#fef08a',
  },
  radii: { sm: 8, md: 12, lg: 16, xl: 20, full: 9999 },
  shadows: {
    goldGlow: { boxShadow: '0px 2px 8px rgba(250, 204, 21, 0.35)' },
    cardElevated: { boxShadow: '0px 6px 12px rgba(0, 0, 0, 0.45)' },
  },
} as const;

/** The colours of clans ("families") by their tier. The lowest tier comes first. */
export const familyTierTokens = {
  bronze: { gradient: ['#8B5A2B', '#CD7F32'], border: '#D49B5B', text: '#FFE3C7', glow: '#8B5A2B' },
  jade: { gradient: ['#059669', '#10B981'], border: '#34D399', text: '#D1FAE5', glow: '#10B981' },
  gold: { gradient: ['#D97706', '#FBBF24'], border: '#FCD34D', text: '#FEF3C7', glow: '#FBBF24' },
  platinum: { gradient: ['#64748B', '#CBD5E1'], border: '#E2E8F0', text: '#FFFFFF', glow: '#CBD5E1' },
  diamond: { gradient: ['#06B6D4', '#8B5CF6'], border: '#A78BFA', text: '#EDE9FE', glow: '#8B5CF6' },
  crown: { gradient: ['#DC2626', '#F59E0B'], border: '#FBBF24', text: '#FEF3C7', glow: '#F59E0B' },
  celestial: { gradient: ['#4C1D95', '#EC4899'], border: '#F472B6', text: '#FDF2F8', glow: '#EC4899' },
} as const;

export type FamilyTier = keyof typeof familyTierTokens;
