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

/** Whether the daily rewards should open by themselves now. True only once a day (Indian time). */
export function claimDailyOpening(store: Store, now: number): boolean {
  const key = `daily_rewards_last_opened_${indiaDate(now)}`;
  try {
    if (store.getString(key)) return false;
    store.set(key, 'true');
    return true;
  } catch {
    return false;
  }
}
