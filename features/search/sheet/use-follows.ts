import { useState } from 'react';
import { setFollowed } from '@/features/social/relations';
import { tapLightly } from '@/lib/platform/haptics';
import type { FoundUser } from '@/shared/wire/room-administration';

/** Whether the user follows somebody. A change made here counts first, then `following`, then the search result. */
export function useFollows(following?: { userId: string }[]) {
  const [changed, setChanged] = useState<Readonly<Record<string, boolean>>>({});
  const mark = (userId: string, isFollowed: boolean) =>
    setChanged((known) => ({ ...known, [userId]: isFollowed }));

  const toggle = async (userId: string, isFollowed: boolean) => {
    tapLightly();
    mark(userId, !isFollowed);
    try {
      await setFollowed(userId, !isFollowed);
    } catch {
      // The reloaded list decides, as the server may have made the change although the response was lost.
      setChanged(({ [userId]: _, ...others }) => others);
    }
  };
  return {
    isFollowed: ({ _id, isFollowing }: FoundUser) =>
      changed[_id] ?? following?.some(({ userId }) => userId === _id) ?? isFollowing === true,
    toggle,
    forget: () => setChanged({}),
  };
}
