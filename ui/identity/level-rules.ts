// Levels run from 1 to 180. Every ten levels form a tier with its own look, which is a step of the ladder.
import { GIFTER_LADDER, type LadderStep, PERFORMER_LADDER } from './level-ladder';

export const MAX_LEVEL_TIER = 19;
const MAX_LEVEL = 180;

/** Width of a plaque picture divided by its height. */
export const PLAQUE_ASPECT = 1.95;

/** A user has a level for giving ("gifter" or "blue"), and one for performing ("performer" or "pink"). */
export type LevelVariant = 'gifter' | 'performer' | 'blue' | 'pink';

export const SIZE_CONFIG = {
  xs: { height: 10, fontSize: 6.5 },
  sm: { height: 12, fontSize: 7.5 },
  md: { height: 14, fontSize: 8.5 },
  lg: { height: 18, fontSize: 10 },
  xl: { height: 24, fontSize: 12 },
} as const;

export type LevelBadgeSize = keyof typeof SIZE_CONFIG;

export const PLAQUE_HEIGHT: Record<LevelBadgeSize, number> = { xs: 22, sm: 26, md: 32, lg: 40, xl: 52 };

export const SURFACE_SIZES = {
  chat: { pillHeight: 16, fontSize: 8, plaqueHeight: 34 },
  shortProfile: { pillHeight: 15, fontSize: 8, plaqueHeight: 34 },
  longProfile: { pillHeight: 18, fontSize: 9, plaqueHeight: 40 },
} as const;

export type LevelBadgeSurface = keyof typeof SURFACE_SIZES;

const SURFACES: Record<string, LevelBadgeSurface> = {
  chat: 'chat',
  shortProfile: 'shortProfile',
  'short-profile': 'shortProfile',
  list: 'shortProfile',
  longProfile: 'longProfile',
  'long-profile': 'longProfile',
};

/** Normalises the name of the place where a badge is shown. The place determines its size. */
export const normalizeLevelBadgeSurface = (surface?: string | null): LevelBadgeSurface | undefined =>
  surface && Object.hasOwn(SURFACES, surface) ? SURFACES[surface] : undefined;

export const sizeNameOf = (size?: string): LevelBadgeSize =>
  size && Object.hasOwn(SIZE_CONFIG, size) ? (size as LevelBadgeSize) : 'sm';

function clampLevel(level: unknown): number {
  const value = Number(level);
  return Number.isFinite(value) ? Math.min(MAX_LEVEL, Math.max(1, Math.floor(value))) : 1;
}

export const getLevelTier = (level: unknown): number =>
  Math.min(MAX_LEVEL_TIER, 1 + Math.floor(clampLevel(level) / 10));

export const isGifterVariant = (variant?: string): boolean => variant === 'gifter' || variant === 'blue';

export function levelPlaqueAssetIds(variant: string | undefined, level: unknown) {
  const word = isGifterVariant(variant) ? 'gifter' : 'performer';
  const name = `${word}_lv_${String(clampLevel(level)).padStart(3, '0')}`;
  return { png: `badges/level_badges_png/${name}`, svga: `badges/level_badges_svga/${name}` };
}

export interface ResolvedStep {
  step: LadderStep;
  /** The step's colours, dark enough for white text. */
  colors: readonly string[];
}

const resolved = new Map<string, ResolvedStep>();

export function resolveStep(isGifter: boolean, step: number): ResolvedStep {
  const index = Number.isFinite(step) ? Math.min(MAX_LEVEL_TIER - 1, Math.max(0, Math.floor(step))) : 0;
  const key = `${isGifter ? 'g' : 'p'}${index}`;
  let result = resolved.get(key);
  if (!result) {
    const found = (isGifter ? GIFTER_LADDER : PERFORMER_LADDER)[index]!;
    // The numbers are the highest luminance: the first colour may be brighter than the others.
    result = { step: found, colors: found.c.map((color, i) => darkened(color, i === 0 ? 0.5 : 0.36)) };
    resolved.set(key, result);
  }
  return result;
}

/** Relative luminance as the web's contrast rules define it. */
function luminance(channels: number[]): number {
  const [r = 0, g = 0, b = 0] = channels.map((channel) => {
    const v = channel / 255;
    return v <= 0.03928 ? v / 12.92 : ((v + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

function darkened(color: string, limit: number): string {
  let channels = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  if (luminance(channels) <= limit) return color;
  for (let pass = 0; pass < 14 && luminance(channels) > limit; pass++)
    channels = channels.map((channel) => Math.round(channel - channel * 0.1));
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}
