/*
 * Shows the comments on one moment in a sheet at the bottom of the screen, with a field for
 * writing new ones. The list comes in pages from a query keyed by the moment, and the rows get
 * their rights and actions as one set of handlers. Text, reply target and sending belong to the
 * form hook: Reply in a row sets the target there, and the banner and placeholder show it. An
 * ordinary deletion asks for confirmation and then runs `remove`, while a moderator's goes through
 * a modal that `moderatedId` opens.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, TextInput, View } from 'react-native';
import { deletePostComment, getPostCommentsPage } from '@/features/social/api';
import { AppAlert } from '@/lib/alert';
import { perform } from '@/lib/api/perform';
import { joinPages, loadNextPage, nextCursorOf } from '@/lib/pages';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useEvent } from '@/lib/use-event';
import type { MomentComment } from '@/shared/wire/social';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';
import { COMMENT_LISTS, type CommentHandlers, idOf } from './comments/comment';
import { TopCommentItem } from './comments/top-comment-item';
import { useCommentForm } from './comments/use-comment-form';
import { LONGEST_COMMENT } from './feed-rules';
import { ModeratorDeleteModal } from './moderator-delete-modal';
import { useViewer } from './viewer';

/**
 * For 30 seconds, a reopened sheet shows the cached comments without a new request, unless the
 * list was invalidated in the meantime.
 */
const COMMENTS_FRESH_MS = 30_000;

interface CommentsModalProps {
  /**
   * While this is false, the sheet isn't mounted, so its local state starts afresh at each
   * opening. The draft is stored outside and remains.
   */
  visible: boolean;
  postId: string;
  /**
   * This user may delete any comment under the moment. Without the id, the ordinary Delete is
   * offered only on the viewer's own comments.
   */
  postAuthorId?: string;
  /** The sheet lies above the author's profile. */
  isOnProfile?: boolean;
  /**
   * Gets a comment built on the device from the text sent, with "Me" as the name of its user, not
   * the entry from the reloaded list.
   */
  onCommentAdded?: (comment: MomentComment) => void;
  onCommentDeleted?: (commentId: string) => void;
  /**
   * Also called when a profile is opened from a comment, not just when the user dismisses the
   * sheet.
   */
  onClose: () => void;
}

/** The comments on a moment. */
export const CommentsModal = ({ visible, ...props }: CommentsModalProps) =>
  visible ? <CommentsSheet key={props.postId} {...props} /> : null;

/**
 * Kept apart from `CommentsModal` so that its hooks run only while the sheet is visible. The key
 * by moment gives each moment its own instance, so a comment picked for moderation can't carry
 * over to another moment.
 */
function CommentsSheet({
  postId,
  postAuthorId,
  isOnProfile = false,
  onCommentAdded,
  onCommentDeleted,
  onClose,
}: Omit<CommentsModalProps, 'visible'>) {
  const bottom = useBottomInset(12);
  const { userId: viewerId, isModerator } = useViewer();
  // The comment that a moderator is about to delete. Null keeps the modal at the end of the sheet
  // hidden.
  const [moderatedId, setModeratedId] = useState<string | null>(null);
  const form = useCommentForm({ postId, viewerId, onAdded: onCommentAdded });
  // Stable, so that the comments don't render again with each letter typed.
  const reply = useEvent(form.reply);
  // The first request carries a null cursor, and each later one carries what `nextCursorOf`
  // returned for the page before. An empty postId sends no request.
  const comments = useInfiniteQuery({
    queryKey: APP_QUERY_KEYS.moments.comments(postId),
    queryFn: ({ pageParam }) => getPostCommentsPage(postId, pageParam, 20),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    enabled: postId !== '',
    staleTime: COMMENTS_FRESH_MS,
  });

  // Names the lists of comments and of replies as changed, because the id can belong to either
  // kind.
  const remove = (commentId: string) =>
    perform(() => deletePostComment(commentId), {
      changes: COMMENT_LISTS,
      failure: ['Error', 'Failed to delete comment.'],
      onDone: () => onCommentDeleted?.(commentId),
    });
  // Each row gets these as separate props and passes them on to its replies, so both levels of a
  // thread have the same rights and actions.
  const handlers: CommentHandlers = {
    viewerId,
    postAuthorId,
    canModerate: isModerator,
    onOpenProfile(userId) {
      // A comment that names no author gives an empty id. The tap then does nothing, and the sheet
      // stays open.
      if (!userId) return;
      onClose();
      // The author's profile already lies beneath, so closing the sheet is enough to show it. On
      // the profile of u1, a tap on u1 only closes the sheet, while a tap on u2 also pushes the
      // profile of u2.
      if (isOnProfile && userId === postAuthorId) return;
      // Above a profile, the user's own tab would open with a second copy of all tabs.
      if (userId === viewerId && !isOnProfile) router.push('/(tabs)/profile');
      else router.push({ pathname: '/user/[id]', params: { id: userId } });
    },
    onReply: reply,
    // Nothing is deleted before the user confirms. Cancel needs no handler, because any button
    // closes the alert.
    onDelete: (commentId) =>
      AppAlert.alert('Delete Comment', 'Are you sure you want to delete this comment?', [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress: () => void remove(commentId) },
      ]),
    onModeratorDelete: setModeratedId,
  };
  // The list takes the height left between the header and the input bar. Taps on its buttons work
  // while the keyboard is open, instead of only closing it. The field stays editable during
  // sending, when only the button is blocked. The counter counts the raw text, but the trimmed
  // text is sent: " Nice " counts as 6 and goes out as 4 characters.
  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={styles.sheet}>
        <View style={styles.handle} />
        <View style={styles.head}>
          <Text accessibilityRole="header" style={styles.title}>
            Comments
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        <FlatList
          data={joinPages(comments.data?.pages, idOf)}
          keyExtractor={idOf}
          renderItem={({ item }) => <TopCommentItem comment={item} {...handlers} />}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          style={styles.list}
          contentContainerStyle={styles.rows}
          onEndReachedThreshold={0.5}
          onEndReached={() => loadNextPage(comments)}
          ListFooterComponent={
            comments.isFetchingNextPage ? <ActivityIndicator size="small" color={colors.accent.gold} /> : null
          }
          ListEmptyComponent={
            <Loaded of={comments}>
              <StateBlock
                icon={<Icon name="chatbubbles-outline" size={30} color={colors.accent.gold} />}
                title="No comments yet"
                text="Start the conversation"
              />
            </Loaded>
          }
        />
        {form.target && (
          <View style={styles.banner}>
            <Text numberOfLines={1} style={styles.bannerText}>
              Replying to <Text style={styles.bannerName}>@{form.target.name}</Text>
            </Text>
            <Pressable accessibilityLabel="Cancel reply" hitSlop={12} onPress={form.cancelReply}>
              <Icon name="close-circle" size={18} color={colors.text.soft} />
            </Pressable>
          </View>
        )}
        <View style={[styles.bar, { paddingBottom: bottom }]}>
          <View style={styles.field}>
            <TextInput
              autoComplete="off"
              multiline
              accessibilityLabel="Add a comment"
              maxLength={LONGEST_COMMENT}
              value={form.text}
              onChangeText={form.setText}
              placeholder={form.target ? `Reply to @${form.target.name}...` : 'Add a comment...'}
              placeholderTextColor={colors.text.faint}
              style={styles.input}
            />
            <Text style={styles.counter}>{`${form.text.length}/${LONGEST_COMMENT}`}</Text>
          </View>
          <Pressable
            accessibilityLabel="Send comment"
            accessibilityState={{ disabled: !form.canSend, busy: form.isSending }}
            disabled={!form.canSend}
            onPress={form.send}
            style={styles.send}
          >
            {form.isSending ? (
              <ActivityIndicator size="small" color={colors.onGold} />
            ) : (
              <Icon name="arrow-up" size={22} color={colors.onGold} />
            )}
          </Pressable>
        </View>
      </View>
      <ModeratorDeleteModal
        visible={moderatedId !== null}
        targetType="comment"
        targetId={moderatedId ?? ''}
        onDeleted={(commentId) => onCommentDeleted?.(commentId)}
        onClose={() => setModeratedId(null)}
      />
    </AppModal>
  );
}

/**
 * The sheet has a fixed height, so it doesn't jump as comments load, and `rows` grows to fill the
 * list even when there are none. The input grows with its text up to 96: less 11 of padding, that
 * is room for four lines of 21, and longer text scrolls.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '75%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.ground,
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 42,
    height: 4,
    marginTop: 10,
    borderRadius: 2,
    backgroundColor: colors.surface.bright,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 18,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: colors.border.violet,
  },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 30, color: colors.text.bright },
  list: { flex: 1 },
  rows: { flexGrow: 1, gap: 18, padding: 18 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 18,
    paddingVertical: 9,
    backgroundColor: tint(colors.accent.purple, 0.3),
  },
  bannerText: { flex: 1, fontSize: 13, lineHeight: 19, color: colors.text.soft },
  bannerName: { fontWeight: '800', color: colors.text.bright },
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 10,
    paddingHorizontal: 14,
    paddingTop: 10,
    borderTopWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.ground,
  },
  field: {
    flex: 1,
    minWidth: 0,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.soft,
  },
  input: {
    minHeight: 40,
    maxHeight: 96,
    paddingHorizontal: 14,
    paddingTop: 9,
    paddingBottom: 2,
    fontSize: 15,
    lineHeight: 21,
    color: colors.text.bright,
  },
  counter: {
    alignSelf: 'flex-end',
    paddingEnd: 12,
    paddingBottom: 4,
    fontSize: 11,
    lineHeight: 15,
    color: colors.text.faint,
  },
  send: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 4,
    borderRadius: 23,
    backgroundColor: colors.accent.gold,
  },
});
