// Saves changes to the user's own profile, and updates every screen that shows it.
import { type ProfileChange, updateMyProfile } from '@/features/users/api';
import { doOnce } from '@/lib/api/deeds';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { PublicUserProfile, UserRecord } from '@/shared/wire/identity';

/** The data that the user gave when they registered. */
export const ACCOUNT_KEY = ['onboarding-self'];

/** Keys of all queries that contain the user's data. */
export const showingUser = (userId: string) => [
  APP_QUERY_KEYS.user.records(),
  APP_QUERY_KEYS.user.me(),
  APP_QUERY_KEYS.user.profile(userId),
  APP_QUERY_KEYS.rooms.all,
  APP_QUERY_KEYS.bootstrap,
  APP_QUERY_KEYS.catalog.leaderboards(),
  ACCOUNT_KEY,
];

/** Updates the cached record, so that the user's own screens show the change before it is loaded again. */
export function patchOwnRecord(userId: string, change: Partial<UserRecord>): void {
  const patch = <Person extends UserRecord>(person: Person): Person => ({ ...person, ...change });
  queryClient.setQueryData<UserRecord[]>(APP_QUERY_KEYS.user.records(userId), (people) => people?.map(patch));
  queryClient.setQueryData<PublicUserProfile>(
    APP_QUERY_KEYS.user.profile(userId),
    (profile) => profile && patch(profile),
  );
}

export async function saveProfile(userId: string, changes: ProfileChange): Promise<void> {
  try {
    await doOnce({
      name: `profile ${JSON.stringify(changes)}`,
      send: () => updateMyProfile(changes),
      mayRepeat: 'idempotent',
    });
  } catch (error) {
    void refreshAll(showingUser(userId));
    throw error;
  }
  // Public profiles contain the age, but no date of birth.
  const { dateOfBirth: _, ...shown } = changes;
  patchOwnRecord(userId, shown);
  void refreshAll(showingUser(userId));
}
