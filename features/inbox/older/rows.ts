// The rows of the older inbox: chats with friends, requests from strangers, and groups.
import { dmKey, groupKey } from '@/features/chat/chat-keys';
import type { Friend } from '@/features/friends/api';
import { contains } from '@/lib/search-text';
import type { ChatKind, GroupChatSummary, LegacyInbox } from '@/shared/wire/chat';

export type Segment = 'dm' | 'unknown' | 'groups';

type Entry = LegacyInbox['directMessages'][number];

export interface OlderRow {
  /** The id of the user or group. */
  id: string;
  key: string;
  kind: ChatKind;
  title: string;
  avatarUrl: string | null;
  isOnline?: boolean;
  unreadCount: number;
  lastMessage?: Entry['lastMessage'];
  updatedAt: string | null;
  isBlocked?: boolean;
  isRequest?: boolean;
  memberCount?: number;
}

export interface Sources {
  inbox?: LegacyInbox;
  groups?: GroupChatSummary[];
  friends?: Friend[];
}

const partnerName = ({ partner }: Entry): string => partner?.displayName || partner?.username || '';

function chatRow(entry: Entry, unnamed: string): OlderRow {
  const { partnerId, partner, unreadCount, lastMessage, updatedAt } = entry;
  return {
    id: partnerId,
    key: dmKey(partnerId),
    kind: 'dm',
    title: partnerName(entry) || unnamed,
    avatarUrl: partner?.avatarUrl ?? null,
    unreadCount: unreadCount ?? 0,
    lastMessage,
    updatedAt: updatedAt ?? lastMessage?.createdAt ?? null,
  };
}

const groupRow = (group: GroupChatSummary): OlderRow => ({
  id: group._id,
  key: groupKey(group._id),
  kind: 'group',
  title: group.name,
  avatarUrl: group.avatarUrl,
  unreadCount: group.unreadCount ?? 0,
  updatedAt: group.updatedAt ?? group.createdAt,
  memberCount: group.members?.length || group.memberCount || 1,
});

/** Keeps the server's order. */
export function rowsOfSegment(
  segment: Segment,
  search: string,
  { inbox, groups, friends }: Sources,
): OlderRow[] {
  const isWanted = (name: string) => !search.trim() || contains(name, search);
  if (segment === 'groups') return (groups ?? []).filter(({ name }) => isWanted(name)).map(groupRow);
  if (segment === 'unknown') {
    return (inbox?.messageRequests ?? [])
      .filter((entry) => isWanted(partnerName(entry)))
      .map((entry) => ({ ...chatRow(entry, 'New User'), isRequest: true }));
  }
  const online = new Set(friends?.filter(({ status }) => status === 'online').map(({ userId }) => userId));
  return (inbox?.directMessages ?? [])
    .filter((entry) => isWanted(partnerName(entry)))
    .map((entry) => ({
      ...chatRow(entry, 'Tavrio User'),
      isOnline: online.has(entry.partnerId),
      isBlocked: !!entry.blocked,
    }));
}

export function unreadCounts({ inbox, groups }: Sources): Record<Segment, number> {
  const sum = (rows: { unreadCount?: number }[] = []) =>
    rows.reduce((total, { unreadCount = 0 }) => total + unreadCount, 0);
  return { dm: sum(inbox?.directMessages), unknown: sum(inbox?.messageRequests), groups: sum(groups) };
}
