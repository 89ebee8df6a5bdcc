import { useTranslation } from 'react-i18next';
import { useDeed } from '@/hooks/use-deed';
import { showOutcome } from '@/lib/api/server-error';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS } from '@/lib/query-keys';
import { roomServices } from '@/lib/room-services';
import { blockUser, unblockUser } from './api';

const { moments, people, user } = APP_QUERY_KEYS;

/** The queries that a block changes: lists, inbox, and the profile of the other user. */
const staleKeys = (userId: string) => [
  people.blocked(),
  people.friends,
  people.following(),
  people.followers(),
  people.followStats,
  moments.feeds,
  moments.ofUser(),
  moments.comments(),
  moments.replies(),
  ...CHAT_LIST_KEYS,
  user.profile(userId),
];

/**
 * Blocks and unblocks a user, and reports errors. Both functions resolve to whether it was done. They do
 * nothing without a user, or while another call is running.
 */
export function useBlockActions(userId?: string | null, onChange?: (isBlocked: boolean) => void) {
  const { t } = useTranslation('chat');
  const { busy, run } = useDeed(
    (id: string, isBlocked: boolean) =>
      // The room's snapshot says whose messages and voices are hidden.
      (isBlocked ? blockUser(id) : unblockUser(id)).finally(() => void roomServices.requestResync()),
    {
      changes: staleKeys,
      onDone: (_, _id, isBlocked) => onChange?.(isBlocked),
      failure: (error, _, isBlocked) =>
        isBlocked
          ? showOutcome(error, t('blockUser'), t('block_failed'))
          : showOutcome(error, t('unblock_action'), t('unblock_failed')),
    },
  );
  const change = async (isBlocked: boolean) => !!userId && !!(await run(userId, isBlocked));
  return { busy, block: () => change(true), unblock: () => change(false) };
}
