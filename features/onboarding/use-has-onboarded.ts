import { QueryObserver, type QueryObserverResult, queryOptions, useQuery } from '@tanstack/react-query';
import { getOnboarding } from '@/features/auth/api';
import { remember, storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { session } from '@/lib/session';
import type { OnboardingRecord } from '@/shared/wire/account';
import { useAuthStore } from '@/store/auth.store';
import { nextStep } from './gate/next-step';

const ONBOARDED_KEY = 'onboarding_told';
/** Part of the user id. It is stored even after the account was deleted, so it must not identify the user. */
const markOf = (userId: string) => userId.slice(-5);
const hasCompletedAll = (record: OnboardingRecord) => nextStep(record, false) === null;
const NOTHING: OnboardingRecord = { needsLanguage: false, needsDateOfBirth: false, needsProfile: false };

/** The steps that the server still requires. Users who have completed them once don't wait for this. */
export const onboardingQuery = (userId: string) =>
  queryOptions({
    queryKey: ['onboarding', userId],
    queryFn: async () => {
      const record = await getOnboarding();
      remember(ONBOARDED_KEY, hasCompletedAll(record) ? markOf(userId) : '');
      return record;
    },
    initialData: () => (storage.getString(ONBOARDED_KEY) === markOf(userId) ? NOTHING : undefined),
    initialDataUpdatedAt: 0,
  });

// The gate reloads the query.
const watchedQuery = (userId: string) => ({
  ...onboardingQuery(userId),
  staleTime: Number.POSITIVE_INFINITY,
});

type Result = Pick<QueryObserverResult<OnboardingRecord>, 'data' | 'errorUpdateCount'>;

/** If the server can't be reached, nobody has to wait. */
const isOver = ({ data, errorUpdateCount }: Result): boolean =>
  data ? hasCompletedAll(data) : errorUpdateCount > 0;

/**
 * Whether the user has completed all required steps, such as stating their age. Until then they can't enter or
 * hear a room. If the server can't be reached, this is true.
 */
export function useHasOnboarded(): boolean {
  const userId = useAuthStore((s) => s.userId);
  return isOver(useQuery({ ...watchedQuery(userId ?? ''), enabled: userId !== null }));
}

/** Whether the first steps cover all screens. */
export function areFirstStepsOpen(): boolean {
  const { queryKey } = onboardingQuery(session.userId() ?? '');
  const record = queryClient.getQueryData<OnboardingRecord>(queryKey);
  return !!record && !hasCompletedAll(record);
}

/**
 * Resolves when this user has completed all required steps, or if the server can't say. Stays pending if they sign out
 * before.
 */
export const afterFirstSteps = (userId: string): Promise<void> =>
  new Promise((resolve) => {
    const observer = new QueryObserver(queryClient, watchedQuery(userId));
    const check = () => {
      if (!isOver(observer.getCurrentResult())) return;
      stop();
      resolve();
    };
    const stop = observer.subscribe(check);
    check();
  });
