/*
 * Turns a policy's versions and deadline into the short texts shown to the user. Both functions
 * are pure: the caller passes in the current time, so equal input gives equal text.
 */
import type { VersionPolicy } from '../version-policy';

const HOUR_MS = 3_600_000;
const MINUTE_MS = 60_000;

export function targetVersionText({ targetVersion, latestVersion }: VersionPolicy): string {
  if (targetVersion) return targetVersion.startsWith('v') ? targetVersion : `v${targetVersion}`;
  return latestVersion ? `v${latestVersion}` : 'Latest';
}

/** How long this version may still be used; null without a valid deadline. */
export function countdownText(deadlineAt: string | undefined, now: number): string | null {
  // An unreadable date parses to NaN, and subtracting keeps it NaN, so the next line catches it.
  const left = Date.parse(deadlineAt ?? '') - now;
  if (Number.isNaN(left)) return null;
  if (left <= 0) return 'Grace period ended';
  const hours = Math.floor(left / HOUR_MS);
  // 90 minutes left: `hours` is 1, and the remaining 1,800,000 ms give 30 minutes.
  const minutes = Math.floor((left % HOUR_MS) / MINUTE_MS);
  if (hours >= 2) return `Update required in ${hours} hours`;
  if (hours === 1) return `Update required in 1 hour ${minutes} mins`;
  return `Update required in ${Math.max(1, minutes)} minutes`;
}
