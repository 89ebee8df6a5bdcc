import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useHasOnboarded } from '@/features/onboarding/use-has-onboarded';
import { updateMyProfile } from '@/features/users/api';
import { ownRecordQuery } from '@/features/users/use-own-record';
import { repeatUntilAnswered } from '@/lib/api/deeds';
import { useAppActive } from '@/lib/app-activity';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import { useAuthStore } from '@/store/auth.store';
import { useScreenFocus } from '@/ui/use-active';
import { claimDailyOpening, type OwnRecord, shouldShowWelcomeReward } from '../rules/rewards';

/** Tells the server that the user has seen the welcome reward. Otherwise it would open again at the next start. */
async function noteWelcomed(): Promise<void> {
  await repeatUntilAnswered('welcomed', () => updateMyProfile({ welcomeModalShown: true }));
  const { userId } = useAuthStore.getState();
  void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.records(userId) });
  void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.wallet });
}

/**
 * Whether the daily rewards are open. They open by themselves once a day, but never before the welcome reward, nor over
 * another sheet: the user's record may arrive late. Below a room they wait, or the day would pass without them. They also
 * open when the user returns to a running application on another day.
 */
export function useDailyRewards(isSheetOpen: boolean) {
  const userId = useAuthStore((s) => s.userId);
  const { data, isPending, isFetching, isError } = useQuery(ownRecordQuery(userId));
  const user: OwnRecord | undefined = data?.[0];
  /** The user has closed the welcome reward. A slow or broken server must not keep it open. */
  const [isWelcomed, setWelcomed] = useState(false);
  // The first steps may still be open although the server has everything: the user is correcting their invite code.
  const hasOnboarded = useHasOnboarded();
  const isWelcoming = hasOnboarded && !isWelcomed && shouldShowWelcomeReward(user);
  const isFocused = useScreenFocus();
  const isAppActive = useAppActive();
  // Users who are still entering their name get the welcome reward next, once their record has been loaded again. Older
  // accounts may never get one.
  const isWelcomeDue =
    isWelcoming ||
    (!isWelcomed && user?.welcomeModalShown === false && (!hasOnboarded || isFetching || isError));
  const mustWait = !isFocused || !isAppActive || isSheetOpen || isPending || isWelcomeDue;
  const [isOpen, setOpen] = useState(false);

  useEffect(() => {
    if (userId && !mustWait && claimDailyOpening(storage, serverNow())) setOpen(true);
  }, [userId, mustWait]);

  const handleDismissWelcomeModal = () => {
    setWelcomed(true);
    void noteWelcomed();
  };
  return { isOpen, setOpen, isWelcoming, handleDismissWelcomeModal };
}
