import { useState } from 'react';
import { setFollowed } from '@/features/social/relations';
import { tapLightly } from '@/lib/platform/haptics';
import type { FoundUser } from '@/shared/wire/room-administration';

/** Whom the user follows: as just changed here, else as their list has it, else as the search found it. */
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
      // As the list has it, which is loaded anew: without an answer it may have been done.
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
