// The user's chats, grouped by the tabs of the room's messages.
import type { ChatTarget } from '@/lib/navigation';
import type { GroupChatSummary, InboxRow, LegacyInbox } from '@/shared/wire/chat';

/**
 * Also the keys of the record that `chatsOf` returns, so a new tab needs a list there.
 */
export type ChatTab = 'friends' | 'unknown' | 'groups';

export interface ShownChat {
  /** Without a target, the chat can't be opened. */
  target: ChatTarget | null;
  title: string;
  /**
   * The last message of a direct chat, or the description of a group. Both have a replacement for
   * when that is empty.
   */
  line: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  unreadCount: number;
}

/** Different versions of the server use different names for the partner's id. */
type AnyPartner = InboxRow['partner'] & Partial<Record<'_id' | 'id' | 'avatarFrame', string>>;

/**
 * Takes the replacement text first and returns the function for `map`, so friends and requests can
 * share it.
 */
const toDirectChat =
  (emptyLine: string) =>
  ({ partnerId, partner, lastMessage, unreadCount }: InboxRow): ShownChat => {
    // The cast admits that the partner may be missing, which is why each read below uses `?.`.
    const peer = partner as AnyPartner | undefined;
    // `||` also skips an empty id, which `??` would keep. If nothing is left, the target becomes
    // null.
    const targetId = partnerId || peer?.userId || peer?._id || peer?.id;
    return {
      target: targetId ? { targetId, kind: 'dm' } : null,
      title: peer?.displayName || peer?.username || '',
      line: lastMessage?.content || emptyLine,
      avatarUrl: peer?.avatarUrl,
      avatarFrame: peer?.avatarFrame,
      unreadCount: unreadCount ?? 0,
    };
  };

function toGroupChat({
  _id,
  id,
  name,
  avatarUrl,
  description,
  memberCount,
  unreadCount,
}: GroupChatSummary): ShownChat {
  const targetId = _id || id;
  return {
    target: targetId ? { targetId, kind: 'group' } : null,
    title: name,
    line: description || `${memberCount ?? 1} members`,
    avatarUrl,
    unreadCount: unreadCount ?? 0,
  };
}

export const chatsOf = (
  inbox: Partial<LegacyInbox> | undefined,
  groups: GroupChatSummary[] | undefined,
): Record<ChatTab, ShownChat[]> => ({
  friends: (inbox?.directMessages ?? []).map(toDirectChat('Started conversation')),
  unknown: (inbox?.messageRequests ?? []).map(toDirectChat('New message request')),
  groups: (groups ?? []).map(toGroupChat),
});

/**
 * Counts messages, not chats: 2, 0 and 3 give 5. The starting 0 is needed because `reduce` throws
 * on an empty list without it.
 */
export const unreadOf = (chats: ShownChat[]): number =>
  chats.reduce((sum, { unreadCount }) => sum + unreadCount, 0);
