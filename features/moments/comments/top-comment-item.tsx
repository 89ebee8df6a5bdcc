/*
 * Shows a top comment with a toggle that opens its replies. Opening enables the query, and closing
 * only hides the rows, so loaded replies reappear at once and are requested again only if stale.
 * The comment's reply count and the number of loaded replies together give the texts of the toggle
 * and of the button for more. Replies get the same handlers, but this comment as `top`, so an
 * answer to one of them stays in the thread.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCommentRepliesPage } from '@/features/social/api';
import { joinPages, nextCursorOf } from '@/lib/pages';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { MomentComment } from '@/shared/wire/social';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';
import { getRepliesPagingState, REPLY_BATCH } from '../feed-rules';
import { type CommentHandlers, idOf } from './comment';
import { CommentBody } from './comment-body';

const REPLIES_FRESH_MS = 60_000;

interface TopCommentItemProps extends CommentHandlers {
  comment: MomentComment;
}

/** A comment with its replies, which are loaded when the thread opens. */
export const TopCommentItem = memo(function TopCommentItem({ comment, ...handlers }: TopCommentItemProps) {
  const [isOpen, setOpen] = useState(false);
  const id = idOf(comment);
  // The hook runs for closed threads too, since hooks can't be conditional. `enabled` holds the
  // request back, so a list of 20 closed threads sends none for replies.
  const replies = useInfiniteQuery({
    queryKey: APP_QUERY_KEYS.moments.replies(id),
    queryFn: ({ pageParam }) => getCommentRepliesPage(id, pageParam, REPLY_BATCH),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    enabled: isOpen && id !== '',
    staleTime: REPLIES_FRESH_MS,
  });
  const loaded = joinPages(replies.data?.pages, idOf);
  // The loaded replies are counted only if the comment carries no count. A count of 0 stays 0 and
  // hides the toggle.
  const total = comment.replyCount ?? loaded.length;
  const { remainingCount, nextBatchSize } = getRepliesPagingState(total, loaded.length);
  // When all replies are loaded, none remain. A closed thread then shows the number of all replies.
  const closedCount = remainingCount || total;
  // With one reply that is already loaded, closedCount is 0 || 1 = 1, and the label reads "View 1
  // reply".
  const toggleLabel = isOpen
    ? 'Hide replies'
    : `View ${closedCount} ${closedCount === 1 ? 'reply' : 'replies'}`;
  // The button for more depends on the cursor, but its number depends on the count, which can be
  // out of date. If that gives 0, REPLY_BATCH is shown instead of "View 0 more replies".
  return (
    <CommentBody comment={comment} top={comment} avatarSize={36} {...handlers}>
      {total > 0 && (
        <Pressable
          accessibilityState={{ expanded: isOpen }}
          hitSlop={8}
          onPress={() => setOpen(!isOpen)}
          style={styles.toggle}
        >
          <View style={styles.dash} />
          <Text style={styles.toggleText}>{toggleLabel}</Text>
        </Pressable>
      )}
      {isOpen && (
        <View style={styles.thread}>
          <Loaded of={replies} isSmall />
          {loaded.map((reply) => (
            <CommentBody key={idOf(reply)} comment={reply} top={comment} avatarSize={28} {...handlers} />
          ))}
          {replies.hasNextPage && (
            <Pressable
              disabled={replies.isFetchingNextPage}
              hitSlop={8}
              onPress={() => void replies.fetchNextPage()}
            >
              <Text style={styles.toggleText}>
                {replies.isFetchingNextPage
                  ? 'Loading...'
                  : `View ${nextBatchSize || REPLY_BATCH} more replies`}
              </Text>
            </Pressable>
          )}
        </View>
      )}
    </CommentBody>
  );
});

/**
 * Start and end are used instead of left and right, so the line and the offset of the thread
 * change sides in right-to-left layouts.
 */
const styles = StyleSheet.create({
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 4 },
  dash: { width: 22, height: 1, backgroundColor: tint(colors.accent.purple, 0.3) },
  toggleText: { fontSize: 12.5, lineHeight: 20, fontWeight: '700', color: colors.text.link },
  thread: {
    gap: 14,
    marginTop: 8,
    // Aligns the like buttons of replies with the comment's own.
    marginEnd: -38,
    paddingStart: 12,
    borderStartWidth: 1,
    borderColor: colors.border.violet,
  },
});
