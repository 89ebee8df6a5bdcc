/*
 * Shows the moderation log of a room page by page, filtered by the kind of action. The chosen
 * group is part of the query key, so each group has its own pages and cursor, and a change of tab
 * starts or resumes that group's list. The loaded pages are joined into one list, whose entries
 * `formatModerationLogText` turns into sentences. 'Load more' stays visible as long as there is a
 * further page.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { getRoomModerationLogs } from '@/features/rooms/api';
import { failureText } from '@/lib/api/server-error';
import { formatMoment } from '@/lib/formatters';
import { nextCursorOf } from '@/lib/pages';
import type { ModerationGroup } from '@/shared/wire/room-administration';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { type Tab, Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { formatModerationLogText } from './moderation-log-text';

/**
 * 'all' exists only on this screen and is taken out again before the request is sent.
 */
type Group = ModerationGroup | 'all';

const GROUPS: Tab<Group>[] = [
  { key: 'all', label: 'All' },
  { key: 'mute', label: 'Mutes' },
  { key: 'kick', label: 'Kicks' },
  { key: 'ban', label: 'Bans' },
  { key: 'seat', label: 'Seats' },
  { key: 'role', label: 'Roles' },
];
/**
 * One minute. Going back to a group within this time shows its cached pages at once, while
 * `staleTime: 0` has them fetched again in the background.
 */
const KEPT_MS = 60_000;

/**
 * The banned tab uses this format too, for the end of a chat ban, so a change here shows up there.
 * `as const` keeps literal types such as '2-digit', which would otherwise widen to string.
 */
export const DAY_AND_CLOCK = { day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' } as const;

/** Actions of the owner, the admins and the staff in the last 30 days. */
export function RoomModerationLogPanel({ roomId }: { roomId: string }) {
  const [group, setGroup] = useState<Group>('all');
  const log = useInfiniteQuery({
    queryKey: ['room-moderation-logs', roomId, group],
    // The first page is asked for without a cursor, and later ones with the value that
    // `nextCursorOf` returned. For 'all' the group is undefined, so no filter is named.
    queryFn: ({ pageParam }) =>
      getRoomModerationLogs(roomId, { cursor: pageParam, group: group === 'all' ? undefined : group }),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursorOf,
    staleTime: 0,
    gcTime: KEPT_MS,
  });
  // Joins the pages in the order they were loaded. Until the first one arrives the list is empty.
  const entries = log.data?.pages.flatMap((page) => page.entries) ?? [];
  return (
    <View style={styles.panel}>
      <Tabs isWrapping tabs={GROUPS} activeKey={group} onSelect={setGroup} />
      <Loaded of={log} message={failureText(log.error, 'Could not load the activity log.')}>
        {entries.length === 0 && (
          <Text style={styles.nothing}>No moderation activity in the last 30 days.</Text>
        )}
        {entries.map((entry) => (
          <View key={entry.id} style={styles.entry}>
            <Text style={styles.text}>{formatModerationLogText(entry)}</Text>
            <Text style={styles.time}>{formatMoment(entry.createdAt, DAY_AND_CLOCK)}</Text>
          </View>
        ))}
        {log.hasNextPage && (
          <Pressable
            disabled={log.isFetchingNextPage}
            onPress={() => void log.fetchNextPage()}
            style={styles.more}
          >
            {log.isFetchingNextPage ? (
              <ActivityIndicator color={colors.accent.gold} />
            ) : (
              <Text style={styles.moreText}>Load more</Text>
            )}
          </Pressable>
        )}
      </Loaded>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 8 },
  nothing: { marginVertical: 40, fontSize: 14, lineHeight: 20, textAlign: 'center', color: hues.lilac[600] },
  entry: { gap: 2, padding: 12, borderRadius: 14, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  text: { fontSize: 14, lineHeight: 20, color: '#f4f0ff' },
  time: { fontSize: 12, lineHeight: 17, color: hues.lilac[700] },
  more: { height: 44, alignItems: 'center', justifyContent: 'center' },
  moreText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.accent.gold },
});
