import { hues } from '@/ui/theme';

export type GoldNameKey = 'sovereign_gold_name' | 'heirloom_effect_gold_name';

export interface GoldNameTheme {
  key: GoldNameKey;
  title: string;
  color: string;
  shadowColor: string;
  /** From left to right. */
  gradient: [string, string, string, string];
  /** Time from dim to bright. */
  shimmerPeriodMs: number;
}

export const GOLD_NAME_THEMES: Record<'sovereign' | 'heirloom', GoldNameTheme> = {
  sovereign: {
    key: 'sovereign_gold_name',
    title: 'Sovereign Gold Name',
    color: hues.amber[400],
    shadowColor: 'rgba(245, 158, 11, 0.9)',
    gradient: ['#FFFBEB', hues.yellow[300], hues.amber[500], hues.amber[700]],
    shimmerPeriodMs: 1000,
  },
  heirloom: {
    key: 'heirloom_effect_gold_name',
    title: 'Year-of-Service Antique Gold Name',
    color: '#E2C08D',
    shadowColor: 'rgba(180, 83, 9, 0.85)',
    gradient: ['#FEF9C3', '#D4AF37', '#A16207', '#5C3D0A'],
    shimmerPeriodMs: 1400,
  },
};

export const themeOf = (key: GoldNameKey): GoldNameTheme =>
  key === 'sovereign_gold_name' ? GOLD_NAME_THEMES.sovereign : GOLD_NAME_THEMES.heirloom;

/** An estimate that is wide enough for most names, because measuring them would take time. */
export const estimateTextWidth = (text: string, fontSize = 28): number =>
  Math.ceil(text.length * fontSize * 0.62);
