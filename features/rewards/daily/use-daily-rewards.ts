/*
 * Joins the status query, the claim request and the local memory of a claim into one state for the
 * screen. The status supplies the days and today's number. A claim stores the current date, which
 * is compared with the ticking Indian date, so the claimed mark and the celebration lapse by
 * themselves at midnight.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useDeed } from '@/hooks/use-deed';
import { useEverySecond } from '@/hooks/use-every-second';
import { useNewDays } from '@/hooks/use-new-days';
import { ApiError } from '@/lib/api/client';
import { failureText } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { indiaDate } from '@/lib/time/india-time';
import { serverNow } from '@/lib/time/server-clock';
import { claimDailyLogin, DAILY_REWARDS_KEY, getDailyLoginStatus } from '../api';
import { claimedText, rewardDaysOf } from './reward-days';

const CHANGED_BY_CLAIM = [
  DAILY_REWARDS_KEY,
  APP_QUERY_KEYS.user.wallet,
  APP_QUERY_KEYS.user.inventory,
  APP_QUERY_KEYS.user.profile(),
];

/**
 * Accepts the error code or a message that contains "already" in upper or lower case. A repeated
 * claim then counts as claimed instead of showing an error.
 */
const isClaimedAlready = (error: unknown) =>
  error instanceof Error &&
  ((error instanceof ApiError && error.code === 'ALREADY_CLAIMED') || /already/i.test(error.message));

export function useDailyRewards() {
  const { t } = useTranslation('common');
  const status = useQuery({ queryKey: DAILY_REWARDS_KEY, queryFn: getDailyLoginStatus });
  useNewDays(DAILY_REWARDS_KEY);
  const date = useEverySecond(() => indiaDate(serverNow()));
  /** The date of the claim. On another day the next reward can be claimed, and nothing is celebrated any more. */
  const [claimedOn, setClaimedOn] = useState<string | null>(null);
  // True without waiting for the status to report the claim.
  const hasClaimedToday = claimedOn === date;
  /** The text of the reward that is being celebrated. */
  const [won, setWon] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);

  const days = rewardDaysOf(status.data);
  // A missing or zero streak counts as day 1, because `days[today - 1]` needs a number from 1
  // upwards.
  const today = status.data?.currentStreak || 1;
  const noteClaim = () => {
    // The day of the press: the response may come after midnight.
    setClaimedOn(date);
    setError(null);
  };
  const { busy, run } = useDeed(claimDailyLogin, {
    changes: CHANGED_BY_CLAIM,
    failure(refusal) {
      if (isClaimedAlready(refusal)) noteClaim();
      else setError(failureText(refusal, 'Failed to claim reward. Please try again.'));
    },
    onDone() {
      noteClaim();
      // Set only after a real claim: a refused repeat marks the day as claimed but celebrates
      // nothing.
      setWon(claimedText(days[today - 1], t));
    },
  });

  return {
    status,
    days,
    today,
    isClaimed: hasClaimedToday || status.data?.isClaimedToday === true,
    won: hasClaimedToday ? won : null,
    error,
    busy,
    claim: () => void run(),
  };
}
