// Sends what the user changed about themselves, and lets every screen that shows them know.
import { type ProfileChange, updateMyProfile } from '@/features/users/api';
import { ownRecordKey } from '@/features/users/use-own-record';
import { doOnce } from '@/lib/deeds';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { PublicUserProfile } from '@/shared/wire/identity';

const SHOWS_THE_USER = ['users-batch', 'user-me', 'rooms', 'bootstrap', 'leaderboards'];

export async function saveProfile(userId: string, changes: ProfileChange): Promise<void> {
  // Saving the same once more changes nothing.
  const ask = () => updateMyProfile(changes);
  await doOnce({ name: `profile ${JSON.stringify(changes)}`, ask, mayRepeat: true });
  const { dateOfBirth, ...shown } = changes;
  const patch = (person: PublicUserProfile) => ({ ...person, ...shown });
  const profileKey = APP_QUERY_KEYS.user.profile(userId);
  queryClient.setQueryData<PublicUserProfile[]>(ownRecordKey(userId), (people) => people?.map(patch));
  queryClient.setQueryData<PublicUserProfile>(profileKey, (profile) => profile && patch(profile));
  for (const key of [...(dateOfBirth ? ['onboarding-self'] : []), ...SHOWS_THE_USER])
    void queryClient.invalidateQueries({ queryKey: [key] });
  void queryClient.invalidateQueries({ queryKey: profileKey });
}
