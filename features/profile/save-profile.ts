// Sends what the user changed about themselves, and lets every screen that shows them know.
import { type ProfileChange, updateMyProfile } from '@/features/users/api';
import { ownRecordKey } from '@/features/users/use-own-record';
import { doOnce } from '@/lib/api/deeds';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { PublicUserProfile } from '@/shared/wire/identity';

/** Keys of whatever shows the user, to themselves and to others. */
export const showingUser = (userId: string) => [
  ...['users-batch', 'user-me', 'rooms', 'bootstrap', 'leaderboards', 'onboarding-self'].map((name) => [
    name,
  ]),
  APP_QUERY_KEYS.user.profile(userId),
];

/** Shows it on the user's own screens before their record has been loaded again. */
export function patchOwnRecord(userId: string, change: Partial<PublicUserProfile>): void {
  const patch = (person: PublicUserProfile) => ({ ...person, ...change });
  queryClient.setQueryData<PublicUserProfile[]>(ownRecordKey(userId), (people) => people?.map(patch));
  queryClient.setQueryData<PublicUserProfile>(
    APP_QUERY_KEYS.user.profile(userId),
    (profile) => profile && patch(profile),
  );
}

export async function saveProfile(userId: string, changes: ProfileChange): Promise<void> {
  // Saving the same once more changes nothing.
  const ask = () => updateMyProfile(changes);
  try {
    await doOnce({ name: `profile ${JSON.stringify(changes)}`, ask, mayRepeat: 'single' });
  } catch (error) {
    void refreshAll(showingUser(userId));
    throw error;
  }
  const { dateOfBirth: _, ...shown } = changes;
  patchOwnRecord(userId, shown);
  void refreshAll(showingUser(userId));
}
