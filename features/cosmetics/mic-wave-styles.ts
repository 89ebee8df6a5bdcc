// The waves around a speaker's picture, and the many spellings of their names.
import { withoutPerm } from '@/shared/equip-slots';
import { colors } from '@/ui/theme';

export type MicWaveVariant =
  | 'fire'
  | 'lightning'
  | 'halo'
  | 'heartbeat'
  | 'sakura'
  | 'gold'
  | 'dual'
  | 'cosmic'
  | 'bubbles'
  | 'equalizer'
  | 'neon'
  | 'soft';

export interface MicWaveStyle {
  key: string;
  name: string;
  variant: MicWaveVariant;
  /** How long a ring spreads from the avatar's edge until it has faded, in milliseconds. */
  cycleMs: number;
  primaryColor: string;
  secondaryColor: string;
  accentColor: string;
  glowColor: string;
  hasParticles: boolean;
  ringsCount: number;
}

type Row = [
  key: string,
  name: string,
  variant: MicWaveVariant,
  cycleMs: number,
  primary: string,
  secondary: string,
  accent: string,
  glow: string,
  rings: number,
  hasParticles?: boolean,
];

const { gold, neon } = colors.accent;
const pink = colors.pinkLevel.primary;

// biome-ignore format: one style a line
const ROWS: Row[] = [
  ['fire-pulse', 'Fire Pulse Wave', 'fire', 1200, '#ff3300', '#ff9900', '#ffdd44', 'rgba(255, 51, 0, 0.8)', 3],
  ['lightning-ring', 'Lightning Ring Wave', 'lightning', 1000, '#c084fc', '#38bdf8', '#ffffff', 'rgba(192, 132, 252, 0.85)', 3],
  ['angel-halo', 'Angel Halo Wave', 'halo', 1800, gold, '#ffffff', '#fef08a', 'rgba(255, 215, 0, 0.85)', 2],
  ['heartbeat', 'Heartbeat Wave', 'heartbeat', 1100, '#ff1744', '#ff617b', '#fda4af', 'rgba(255, 23, 68, 0.8)', 3],
  ['sakura-swirl', 'Sakura Swirl Wave', 'sakura', 2000, '#fb7185', '#f43f5e', '#fecdd3', 'rgba(251, 113, 133, 0.8)', 3],
  ['gold_patron_mic_wave', 'Gold Patron Mic Wave', 'gold', 1400, '#f59e0b', '#d97706', '#fef08a', 'rgba(245, 158, 11, 0.85)', 3],
  ['sovereign_mic_wave', 'Sovereign Mic Wave', 'dual', 1600, '#a855f7', '#f59e0b', '#ffffff', 'rgba(168, 85, 247, 0.9)', 4],
  ['heirloom_wave_royal_aura', 'Royal Aura Voice Ripple', 'halo', 1800, '#e11d48', '#fbbf24', '#fff1f2', 'rgba(225, 29, 72, 0.85)', 3],
  ['heirloom_mic_royal_aura', 'Royal Aura Mic Theme', 'cosmic', 2000, '#7c3aed', '#e11d48', '#fef08a', 'rgba(124, 58, 237, 0.9)', 4],
  ['bubble-pop', 'Bubble Pop Wave', 'bubbles', 1400, '#38bdf8', '#818cf8', '#bae6fd', 'rgba(56, 189, 248, 0.75)', 3],
  ['sound-bars', 'Sound Bars Wave', 'equalizer', 1100, '#a855f7', '#3b82f6', '#06b6d4', 'rgba(168, 85, 247, 0.8)', 3],
  ['cosmic-pulse', 'Cosmic Pulse Wave', 'cosmic', 1500, neon, '#38bdf8', '#a5b4fc', 'rgba(0, 240, 255, 0.75)', 3, false],
  ['gold-aura', 'Gold Aura Wave', 'gold', 1500, gold, '#ffe599', '#ffffff', 'rgba(255, 200, 77, 0.9)', 3],
  ['neon-pulse', 'Neon Pulse Wave', 'neon', 1300, '#00f5d4', '#b5179e', '#f43f5e', 'rgba(0, 245, 212, 0.8)', 3],
  ['dual-aura', 'Dual Aura Wave', 'dual', 1700, pink, gold, '#f43f5e', 'rgba(255, 77, 166, 0.8)', 3],
  ['soft-glow', 'Soft Glow Wave', 'soft', 2000, '#f472b6', '#fda4af', '#fed7aa', 'rgba(244, 114, 182, 0.65)', 2, false],
];

const styleOf = ([key, name, variant, cycleMs, primaryColor, ...rest]: Row): MicWaveStyle => {
  const [secondaryColor, accentColor, glowColor, ringsCount, hasParticles = true] = rest;
  return {
    key,
    name,
    variant,
    cycleMs,
    primaryColor,
    secondaryColor,
    accentColor,
    glowColor,
    hasParticles,
    ringsCount,
  };
};

export const DEFAULT_MIC_WAVE = 'cosmic-pulse';

export const MIC_WAVE_REGISTRY: Record<string, MicWaveStyle> = Object.fromEntries(
  ROWS.map((row) => [row[0], styleOf(row)]),
);

const ALIASES: Record<string, string> = {
  fire: 'fire-pulse',
  lightning: 'lightning-ring',
  halo: 'angel-halo',
  angel: 'angel-halo',
  heart: 'heartbeat',
  sakura: 'sakura-swirl',
  bubble: 'bubble-pop',
  bubbles: 'bubble-pop',
  equalizer: 'sound-bars',
  bars: 'sound-bars',
  'sound-bar': 'sound-bars',
  cosmic: DEFAULT_MIC_WAVE,
  gold: 'gold-aura',
  neon: 'neon-pulse',
  dual: 'dual-aura',
  soft: 'soft-glow',
};

const isStyle = (key: string) => Object.hasOwn(MIC_WAVE_REGISTRY, key);

/** The registry's key for any name that the store, the inventory or the server uses for a wave. */
export function normalizeMicWaveStyleKey(key?: string | null): string {
  if (!key) return DEFAULT_MIC_WAVE;
  const named = withoutPerm(key.replace(/^code:/, ''));
  if (isStyle(named)) return named;
  const word = key
    .toLowerCase()
    .replace(/^code:/, '')
    .replace(/_perm$/, '')
    .replace(/-perm$/, '')
    .replace(/^mic_wave_/, '')
    .replace(/^mic_/, '')
    .replaceAll('_', '-')
    .replace(/-wave$/, '')
    .trim();
  if (isStyle(word)) return word;
  return Object.hasOwn(ALIASES, word) ? ALIASES[word]! : DEFAULT_MIC_WAVE;
}
