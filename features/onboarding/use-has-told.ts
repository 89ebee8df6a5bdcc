import { queryOptions, useQuery } from '@tanstack/react-query';
import { getOnboarding } from '@/features/auth/api';
import { remember, storage } from '@/lib/mmkv';
import type { OnboardingRecord } from '@/shared/wire/account';
import { useAuthStore } from '@/store/auth.store';
import { stepOwed } from './gate/step-owed';

const TOLD_KEY = 'onboarding_told';
/** Tells one user of this phone from another, and nobody who it is: it outlives the account. */
const markOf = (userId: string) => userId.slice(-5);
const hasToldAll = (record: OnboardingRecord) => stepOwed(record, false) === null;
const NOTHING: OnboardingRecord = { needsLanguage: false, needsDateOfBirth: false, needsProfile: false };

/** What the server still wants to know from the user. Who has told all of it once doesn't wait for this at a start. */
export const onboardingQuery = (userId: string) =>
  queryOptions({
    queryKey: ['onboarding', userId],
    queryFn: async () => {
      const record = await getOnboarding();
      remember(TOLD_KEY, hasToldAll(record) ? markOf(userId) : '');
      return record;
    },
    initialData: () => (storage.getString(TOLD_KEY) === markOf(userId) ? NOTHING : undefined),
    initialDataUpdatedAt: 0,
  });

/**
 * Whether the user has told all that the server wants to know, their age first. Until then they are in no room, and hear
 * none. A server that can't be asked keeps nobody out.
 */
export function useHasTold(): boolean {
  const userId = useAuthStore((s) => s.userId);
  const { data, errorUpdateCount } = useQuery({
    ...onboardingQuery(userId ?? ''),
    enabled: userId !== null,
    // The gate has it renewed.
    staleTime: Number.POSITIVE_INFINITY,
  });
  return data ? hasToldAll(data) : errorUpdateCount > 0;
}
