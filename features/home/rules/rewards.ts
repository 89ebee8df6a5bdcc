// When the sheets with rewards open by themselves.
import { indiaDate } from '@/lib/time/india-time';
import type { UserIdentity } from '@/shared/wire/identity';

export interface OwnRecord extends UserIdentity {
  onboardedAt?: string | number | null;
  welcomeModalShown?: boolean;
}

export const shouldShowWelcomeReward = (user?: OwnRecord | null): boolean =>
  !!user?.onboardedAt && user.welcomeModalShown === false;

interface Store {
  getString(key: string): string | undefined;
  set(key: string, value: string): void;
}

/** Whether today's rewards still have to open by themselves. Says so once for each user and day in India. */
export function claimDailyOpening(store: Store, now: number, userId: string): boolean {
  const key = `daily_rewards_last_opened_${indiaDate(now)}`;
  try {
    const openedFor = store.getString(key)?.split(' ') ?? [];
    // Tells the users of one phone apart, and nobody who has deleted their account.
    const user = userId.slice(-5);
    // "true" stands for everybody.
    if (openedFor.includes('true') || openedFor.includes(user)) return false;
    store.set(key, [...openedFor, user].join(' '));
    return true;
  } catch {
    return false;
  }
}
