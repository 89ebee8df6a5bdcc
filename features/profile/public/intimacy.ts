// The progress of couples, and of any two people, towards the next level.
import { formatNumber } from '@/lib/formatters';
import type { CpBondStatus, IntimacyEntry } from '@/shared/wire/social';

const XP_PER_LEVEL = 100;
const COINS_PER_XP = 100;
const DAY_MS = 86_400_000;

const percent = (share: number, of: number) => Math.min(100, Math.max(0, (share / of) * 100));

/**
 * XP between the start and the end of the current level, 0 at the highest one. `total` is all XP so far, `progress`
 * the part of it in this level.
 */
const spanOf = (levelEnd: number | null | undefined, total: number, progress: number) =>
  levelEnd && Number.isFinite(levelEnd) ? levelEnd - (total - progress) : XP_PER_LEVEL;

export function coupleProgress({ cpLevel, intimacyXp = 0, progressXp = 0, nextLevelXp }: CpBondStatus) {
  const span = spanOf(nextLevelXp, intimacyXp, progressXp);
  return {
    level: cpLevel || 0,
    progress: progressXp,
    span,
    percent: span > 0 ? percent(progressXp, span) : 100,
  };
}

export const daysTogether = (confirmedAt: string, now = Date.now()) =>
  Math.max(1, Math.floor((now - new Date(confirmedAt).getTime()) / DAY_MS));

/** The intimacy between the viewer and the profile's owner, or null if there is nothing to show. */
export function mutualIntimacy(entry: IntimacyEntry | null | undefined, isOwnerTaken: boolean) {
  const xp = entry?.intimacyXp || 0;
  if (!entry || !(entry.isCp || xp > 0)) return null;
  const level = entry.friendshipLevel ?? Math.floor(xp / XP_PER_LEVEL);
  const progress = entry.progressXp ?? xp % XP_PER_LEVEL;
  const span = Math.max(1, spanOf(entry.nextLevelXp, xp, progress));
  const isPending = !!(entry.isPending || entry.isPendingOutgoing);
  const mayPropose =
    !!(entry.canRequestCp || xp >= XP_PER_LEVEL) && !isPending && !entry.hasActiveCpWithUser && !isOwnerTaken;
  const areCouple = !!(entry.hasActiveCpWithUser || entry.isCp);
  return {
    xp,
    level,
    percent: level > 0 ? percent(progress, span) : percent(xp, XP_PER_LEVEL),
    label:
      level > 0
        ? `${formatNumber(progress)} / ${formatNumber(span)} XP to Lv.${level + 1}`
        : `${formatNumber(Math.round(xp * COINS_PER_XP))} / 10,000 coins gifted to form CP`,
    action: mayPropose ? 'propose' : isPending ? 'pending' : areCouple ? 'couple' : 'hint',
  } as const;
}
