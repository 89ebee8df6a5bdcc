// Decides when the reward sheets open by themselves.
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

/**
 * Whether the daily rewards should open by themselves now. True only once for each user and day (Indian
 * time).
 */
export function claimDailyOpening(store: Store, now: number, userId: string): boolean {
  const key = `daily_rewards_last_opened_${indiaDate(now)}`;
  try {
    const openedFor = store.getString(key)?.split(' ') ?? [];
    // Enough to distinguish the phone's users, without identifying somebody who has deleted their account.
    const user = userId.slice(-5);
    // Earlier versions stored "true", which counts for all users.
    if (openedFor.includes('true') || openedFor.includes(user)) return false;
    store.set(key, [...openedFor, user].join(' '));
    return true;
  } catch {
    return false;
  }
}
