// Derives what the target panels show from the server's figures: progress, colours, and what is left.

import { formatCompact } from '@/lib/format-compact';
import type { HostTargetStatus, TargetTier } from '@/shared/wire/agency';

export type Palette = readonly [string, string];

/** Colours from the lowest tiers to the highest: bronze, silver, gold, blue, violet, red. */
export const PALETTES: readonly Palette[] = [
  ['#c98a5a', '#8a5530'],
  ['#d5dbe6', '#8f9bb0'],
  ['#ffe27a', '#e0a100'],
  ['#7de3ff', '#2b8fd9'],
  ['#e9a6ff', '#9b3dff'],
  ['#ff9d7a', '#e23d5a'],
];
const LOWEST = PALETTES[0]!;
const DAY_MS = 86_400_000;
const USUAL_ENTRY_SC = 4_000_000;
const URGENT_DAYS = 3;

export const sortedTiers = (tiers: readonly TargetTier[] = []): TargetTier[] =>
  [...tiers].sort((a, b) => a.tier - b.tier);

/** The colours of a tier, by its position on the ladder: all tiers, lowest first. */
export function paletteOf(ladder: readonly TargetTier[], tier?: TargetTier | null): Palette {
  const place = tier ? ladder.findIndex((one) => one.tier === tier.tier) : -1;
  if (place < 0) return LOWEST;
  return PALETTES[Math.min(5, Math.floor((place / ladder.length) * PALETTES.length))] ?? LOWEST;
}

interface Standing {
  giftValueSc?: number | null;
  currentTier?: TargetTier | null;
  nextTier?: TargetTier | null;
}

/** Progress from the reached tier to the next one, from 0 to 100. */
export function progressPercent({ giftValueSc, currentTier, nextTier }: Standing): number {
  if (!nextTier) return 100;
  const base = currentTier?.scAmount ?? 0;
  const percent = (((giftValueSc ?? 0) - base) / Math.max(1, nextTier.scAmount - base)) * 100;
  return Math.min(100, Math.max(0, percent));
}

export const remainingSc = ({ giftValueSc, nextTier }: Standing): number =>
  nextTier ? Math.max(0, nextTier.scAmount - (giftValueSc ?? 0)) : 0;

/** "22.2M". Rounded up: whoever receives that much more has reached the next tier. */
export function remainingText(standing: Standing): string {
  const remaining = remainingSc(standing);
  const shownStep = remaining >= 1e9 ? 1e8 : remaining >= 1e6 ? 1e5 : remaining >= 1e4 ? 100 : 1;
  return formatCompact(Math.ceil(remaining / shownStep) * shownStep);
}

/** Super coins needed for the lowest tier. */
export const entryThreshold = (ladder: readonly TargetTier[]): number =>
  ladder[0]?.scAmount ?? USUAL_ENTRY_SC;

/** "8d · 15h". Null if the tier requires no time. */
export const timeNeeded = ({ minValidDays, minTotalHours }: TargetTier): string | null =>
  minValidDays == null && minTotalHours == null ? null : `${minValidDays ?? 0}d · ${minTotalHours ?? 0}h`;

/** Days until the end of the month, rounded up. Null if the end is unknown. */
export function daysLeft(monthEndIso: string | undefined, now: number): number | null {
  const end = Date.parse(monthEndIso ?? '');
  return Number.isNaN(end) ? null : Math.max(0, Math.ceil((end - now) / DAY_MS));
}

export const isUrgent = (days: number | null): boolean => days !== null && days <= URGENT_DAYS;

/** "8d 4h 12m", or "4h 12m 9s" on the last day. */
export function countdownText(status: HostTargetStatus | undefined, now: number): string {
  const end = Date.parse(status?.cycleEndIso ?? status?.monthEndIso ?? '');
  if (Number.isNaN(end)) return '';
  const seconds = Math.floor(Math.max(0, end - now) / 1000);
  const [d, h] = [Math.floor(seconds / 86_400), Math.floor(seconds / 3600) % 24];
  const [m, s] = [Math.floor(seconds / 60) % 60, seconds % 60];
  return d > 0 ? `${d}d ${h}h ${m}m` : `${h}h ${m}m ${s}s`;
}
