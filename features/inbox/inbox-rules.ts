// Texts and search of the inbox rows.
import { timeOfDay } from '@/features/chat/chat-times';
import { contains } from '@/lib/search-text';
import { serverNow } from '@/lib/time/server-clock';
import { phoneFormat } from '@/lib/time/time-zone';
import type { InboxItem, InboxPage } from '@/shared/wire/chat';

const DAY_MS = 86_400_000;
const weekday = phoneFormat({ weekday: 'short' });
const day = phoneFormat({ month: 'short', day: 'numeric' });

export const isGroupLike = ({ kind }: Pick<InboxItem, 'kind'>): boolean => kind !== 'dm';

const knownName = ({ partner, group }: Pick<InboxItem, 'partner' | 'group'>): string =>
  partner?.displayName || partner?.username || group?.name || '';

export const rowName = (row: Pick<InboxItem, 'partner' | 'group' | 'kind'>): string =>
  knownName(row) || (isGroupLike(row) ? 'Group' : 'User');

/** Joins the pages. A chat that moved down while they were loading is on two of them, but is listed once. */
export const rowsOf = (pages: readonly InboxPage[] = []): InboxItem[] =>
  [
    ...new Map(
      pages
        .flatMap(({ items }) => items ?? [])
        .reverse()
        .map((row) => [row.chatKey, row]),
    ).values(),
  ].reverse();

export function findRows(rows: InboxItem[], text: string): InboxItem[] {
  if (!text.trim()) return rows;
  return rows.filter((row) => contains(knownName(row), text));
}

export const unreadLabel = (count: number): string => (count > 99 ? '99+' : String(count));

const midnightOf = (time: number): number => new Date(time).setHours(0, 0, 0, 0);

/** When a chat was last active: a time, "Yesterday", a weekday or a date. `today` is any moment of the current day. */
export function activityLabel(updatedAt: string | null, today: number): string {
  const time = Date.parse(updatedAt ?? '');
  if (Number.isNaN(time)) return '';
  const daysAgo = Math.round((midnightOf(today) - midnightOf(time)) / DAY_MS);
  if (daysAgo === 0) return timeOfDay(updatedAt);
  if (daysAgo === 1) return 'Yesterday';
  // `today` may be hours old.
  return (serverNow() - time < 7 * DAY_MS ? weekday : day)(time);
}
