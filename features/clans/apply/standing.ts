// The viewer's relation to a family. It decides what the family's dialog offers.
import type { OwnApplication } from '@/shared/wire/family';

const HOUR_MS = 3_600_000;
const WAIT_MS = 24 * HOUR_MS;

/** How many hours a user still has to wait after a declined application. 0 if they may apply. */
export function hoursToWait(application: OwnApplication | undefined, now: number): number {
  if (application?.status !== 'rejected' || !application.decidedAt) return 0;
  const elapsed = now - Date.parse(application.decidedAt);
  return elapsed < WAIT_MS ? Math.max(1, Math.ceil((WAIT_MS - elapsed) / HOUR_MS)) : 0;
}

/** "declined" lasts only until the viewer may apply again. */
export type Standing = 'own' | 'elsewhere' | 'pending' | 'declined' | 'open';

interface Facts {
  clanId: string;
  userClanId?: string | null;
  isPending: boolean;
  /** How long the viewer has to wait before applying again. */
  hours: number;
}

export function standingOf({ clanId, userClanId, isPending, hours }: Facts): Standing {
  if (userClanId) return userClanId === clanId ? 'own' : 'elsewhere';
  if (isPending) return 'pending';
  return hours > 0 ? 'declined' : 'open';
}
