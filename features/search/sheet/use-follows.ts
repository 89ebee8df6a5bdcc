import { useState } from 'react';
import { followUser, unfollowUser } from '@/features/friends/api';
import { ApiError } from '@/lib/api-client';
import { tapLightly } from '@/lib/platform/haptics';
import type { FoundUser } from '@/shared/wire/room-administration';

const isFollowedAlready = (error: unknown) => error instanceof ApiError && error.code === 'ALREADY_FOLLOWING';

/** Whom the user follows: as the search found it, and as changed since. */
export function useFollows() {
  const [changed, setChanged] = useState<Readonly<Record<string, boolean>>>({});
  const mark = (userId: string, isFollowed: boolean) =>
    setChanged((known) => ({ ...known, [userId]: isFollowed }));

  const toggle = async (userId: string, isFollowed: boolean) => {
    tapLightly();
    mark(userId, !isFollowed);
    try {
      await (isFollowed ? unfollowUser(userId) : followUser(userId));
    } catch (error) {
      // An answer kept from before can show somebody as not followed who is.
      if (!isFollowedAlready(error)) mark(userId, isFollowed);
    }
  };
  return {
    isFollowed: ({ _id, isFollowing }: FoundUser) => changed[_id] ?? isFollowing === true,
    toggle,
    forget: () => setChanged({}),
  };
}
