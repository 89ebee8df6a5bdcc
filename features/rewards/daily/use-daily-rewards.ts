import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { ApiError } from '@/lib/api-client';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { failureText, isOpenQuestion } from '@/lib/server-error';
import type { DailyLoginStatus } from '@/shared/wire/rewards';
import { claimDailyLogin, DAILY_REWARDS_KEY, getDailyLoginStatus } from '../api';
import { claimedText, rewardDaysOf } from './reward-days';

const CHANGED_BY_CLAIM = [
  DAILY_REWARDS_KEY,
  APP_QUERY_KEYS.user.wallet,
  ['store-inventory'],
  ['user-profile'],
];

const isClaimedAlready = (error: unknown) =>
  error instanceof Error &&
  ((error instanceof ApiError && error.code === 'ALREADY_CLAIMED') || /already/i.test(error.message));

export function useDailyRewards() {
  const { t } = useTranslation('common');
  const { data: status, error: failure } = useQuery({
    queryKey: DAILY_REWARDS_KEY,
    queryFn: getDailyLoginStatus,
  });
  const [hasClaimed, setClaimed] = useState(false);
  /** What the claim brought, while it is celebrated. */
  const [won, setWon] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useOneAtATime();

  const days = rewardDaysOf(status);
  const today = status?.currentStreak || 1;
  const isClaimed = hasClaimed || status?.isClaimedToday === true;

  const noteClaim = (changes: DailyLoginStatus) => {
    setClaimed(true);
    setError(null);
    queryClient.setQueryData<DailyLoginStatus>(DAILY_REWARDS_KEY, (known) => ({ ...known, ...changes }));
    void refreshAll(CHANGED_BY_CLAIM);
  };
  const claim = async () => {
    try {
      await claimDailyLogin();
    } catch (refusal) {
      setWon(null);
      if (isClaimedAlready(refusal)) noteClaim({ isClaimedToday: true });
      else {
        setError(failureText(refusal, 'Failed to claim reward. Please try again.'));
        // It may have been paid all the same.
        if (isOpenQuestion(refusal)) void refreshAll(CHANGED_BY_CLAIM);
      }
      return;
    }
    noteClaim({ isClaimedToday: true, currentStreak: today });
    setWon(claimedText(days[today - 1], t));
  };

  /** Before it is known which day it is, there is nothing to show or to claim. */
  const isKnown = status !== undefined;
  return {
    isKnown,
    hasFailed: !isKnown && failure !== null,
    days,
    today,
    isClaimed,
    won,
    error,
    busy,
    claim: () => run(claim),
  };
}
