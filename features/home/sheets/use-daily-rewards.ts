import { useEffect, useState } from 'react';
import { updateMyProfile } from '@/features/users/api';
import { useOwnRecord } from '@/features/users/use-own-record';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import { useAuthStore } from '@/store/auth.store';
import { claimDailyOpening, type OwnRecord, shouldShowWelcomeReward } from '../rules/rewards';

/** Tells the server that the user has seen the welcome reward. Its sheet stays open if that fails. */
export async function handleDismissWelcomeModal(): Promise<void> {
  try {
    await updateMyProfile({ welcomeModalShown: true });
  } catch {
    return;
  }
  const { userId } = useAuthStore.getState();
  void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.records(userId) });
  void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.wallet });
}

/**
 * Whether the daily rewards are open. They open by themselves once a day, but never before the welcome
 * reward.
 */
export function useDailyRewards() {
  const userId = useAuthStore((s) => s.userId);
  const { user, isPending }: { user?: OwnRecord; isPending: boolean } = useOwnRecord();
  const isWelcoming = shouldShowWelcomeReward(user);
  // Users who are still entering their name get the welcome reward next.
  const mustWait = isPending || user?.welcomeModalShown === false;
  const [isOpen, setOpen] = useState(false);

  useEffect(() => {
    if (userId && !mustWait && claimDailyOpening(storage, serverNow(), userId)) setOpen(true);
  }, [userId, mustWait]);

  return { isOpen, setOpen, isWelcoming };
}
