/*
 * Draws one comment or reply with its author, age, text and actions. Both levels of a thread use
 * it: the replies come in as `children` under the actions, and Reply hands over `top` instead of
 * the comment itself. Which delete button appears follows from the viewer, the two authors and the
 * moderator right, while the deletion itself is left to the handlers. A like goes through
 * `useLike`, whose request also marks the cached lists as stale.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toggleCommentLike } from '@/features/social/api';
import { tapLightly } from '@/lib/platform/haptics';
import { queryClient } from '@/lib/query-client';
import type { MomentComment } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { likeOf, useLike } from '../card/use-like';
import { useShortAge } from '../short-age';
import { authorIdOf, COMMENT_LISTS, type CommentHandlers, idOf, nameOf } from './comment';

interface CommentBodyProps extends CommentHandlers {
  comment: MomentComment;
  /** The first comment of the thread. It may be `comment` itself. */
  top: MomentComment;
  avatarSize: number;
  /** The replies. */
  children?: ReactNode;
}

/** One comment or reply: author, text and like button. */
export function CommentBody({ comment, top, avatarSize, children, ...handlers }: CommentBodyProps) {
  const { viewerId, postAuthorId, canModerate, onOpenProfile, onReply, onDelete, onModeratorDelete } =
    handlers;
  const age = useShortAge(comment.createdAt);
  const author = authorIdOf(comment);
  const name = nameOf(comment);
  const openProfile = () => onOpenProfile(author);
  // The author of the comment and the author of the moment may both delete it. The viewer's id
  // must be set first, or an empty id would match a comment without an author.
  const mayDelete = !!viewerId && (author === viewerId || postAuthorId === viewerId);
  // Offered only where the ordinary right is missing, so a row doesn't show two delete buttons. A
  // moderator sees "Delete" on their own comment and "Delete (moderator)" on a stranger's comment
  // under a stranger's moment.
  const mayModerate = !!viewerId && !mayDelete && canModerate;
  return (
    <View style={styles.row}>
      <Pressable accessibilityLabel={`Profile of ${name}`} onPress={openProfile}>
        <Avatar
          userId={author}
          label={name}
          uri={comment.user?.avatarUrl}
          avatarFrame={comment.user?.avatarFrame}
          size={avatarSize}
          animated={false}
        />
      </Pressable>
      <View style={styles.body}>
        <View style={styles.line}>
          <Text numberOfLines={1} onPress={openProfile} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.age}>{age}</Text>
        </View>
        <Text style={styles.text}>{comment.text}</Text>
        <View style={styles.line}>
          <Pressable hitSlop={10} onPress={() => onReply(top)}>
            <Text style={styles.action}>Reply</Text>
          </Pressable>
          {mayDelete && (
            <Pressable hitSlop={10} onPress={() => onDelete(idOf(comment))}>
              <Text style={[styles.action, styles.delete]}>Delete</Text>
            </Pressable>
          )}
          {mayModerate && (
            <Pressable hitSlop={10} onPress={() => onModeratorDelete(idOf(comment))}>
              <Text style={[styles.action, styles.delete]}>Delete (moderator)</Text>
            </Pressable>
          )}
        </View>
        {children}
      </View>
      <CommentLike comment={comment} />
    </View>
  );
}

/**
 * The loaded lists still contain the old like, so they are loaded again when the thread or the sheet is next opened.
 * Otherwise, the heart would be empty there, and a tap on it would take the like back.
 */
async function toggleLike(commentId: string) {
  // If the request fails, the error leaves the function here, and the lists keep their state.
  const result = await toggleCommentLike(commentId);
  // With 'none', even the lists on screen are only marked as stale, so a like doesn't reload them
  // under the user's finger. The mark outweighs their staleTime when they are next mounted.
  for (const queryKey of COMMENT_LISTS) void queryClient.invalidateQueries({ queryKey, refetchType: 'none' });
  return result;
}

/**
 * The heart and the number come from `useLike`, not straight from the comment, whose own data
 * stays as it was loaded.
 */
function CommentLike({ comment }: { comment: MomentComment }) {
  const { liked, likeCount, toggle } = useLike(
    likeOf(comment),
    () => toggleLike(idOf(comment)),
    COMMENT_LISTS,
  );
  return (
    <Pressable
      isToggle
      accessibilityLabel="Like comment"
      accessibilityState={{ selected: liked }}
      hitSlop={10}
      onPress={() => {
        // Comes before the request, so the tap is felt without waiting for the server.
        tapLightly();
        toggle();
      }}
      style={styles.like}
    >
      <Icon
        name={liked ? 'heart' : 'heart-outline'}
        size={17}
        color={liked ? colors.accent.heart : colors.text.quiet}
      />
      {likeCount > 0 && <Text style={styles.likes}>{likeCount}</Text>}
    </Pressable>
  );
}

/**
 * The minimum width of `like` (26) and the gap of `row` (12) add up to 38, the negative end margin
 * of the reply thread in top-comment-item.tsx. Change them together, or the hearts no longer line
 * up.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  body: { flex: 1, minWidth: 0, gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 12 },
  name: { flexShrink: 1, fontSize: 13.5, lineHeight: 20, fontWeight: '700', color: colors.text.bright },
  age: { fontSize: 12, lineHeight: 18, color: colors.text.quiet },
  text: { fontSize: 14.5, lineHeight: 21, color: colors.text.pale },
  action: { fontSize: 12.5, lineHeight: 20, fontWeight: '700', color: colors.text.quiet },
  delete: { color: colors.status.dangerText },
  like: { minWidth: 26, alignItems: 'center', paddingTop: 4 },
  likes: { fontSize: 11, lineHeight: 16, color: colors.text.quiet },
});
