import { useQueryClient } from '@tanstack/react-query';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS } from '@/lib/query-keys';
import { blockUser, unblockUser } from './api';

/** What a block changes: lists, inbox, and the profile of the other user. */
const staleKeys = (userId: string) => [
  ['blocked-users'],
  ['friends'],
  ['following-list'],
  ['moments', 'feed'],
  ['post-comments'],
  ['followers-list'],
  ['social-stats'],
  ...CHAT_LIST_KEYS,
  APP_QUERY_KEYS.user.profile(userId),
];

/**
 * Blocks and unblocks one user. Both answer whether it was done: not without a user, nor while one is under way. A
 * refusal rejects.
 */
export function useBlockActions(userId?: string | null, onChange?: (isBlocked: boolean) => void) {
  const queryClient = useQueryClient();
  const { busy, run } = useOneAtATime();

  const change = async (isBlocked: boolean): Promise<boolean> => {
    if (!userId) return false;
    const isDone = await run(async () => {
      await (isBlocked ? blockUser(userId) : unblockUser(userId));
      await Promise.all(staleKeys(userId).map((queryKey) => queryClient.invalidateQueries({ queryKey })));
      onChange?.(isBlocked);
      return true;
    });
    return isDone ?? false;
  };
  return { busy, block: () => change(true), unblock: () => change(false) };
}
