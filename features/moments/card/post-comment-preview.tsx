/*
 * Shows a link to all comments of a post and below it the first two preview comments, each cut to
 * two lines. Pressing the link or an author's name is passed on to the parent.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MomentComment } from '@/shared/wire/social';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface PostCommentPreviewProps {
  commentCount: number;
  /**
   * Shown in the given order; anything after the second comment is ignored.
   */
  previewComments: MomentComment[];
  onOpenComments: () => void;
  onPressUser: (userId: string) => void;
}

export const PostCommentPreview = memo(function PostCommentPreview({
  commentCount,
  previewComments,
  onOpenComments,
  onPressUser,
}: PostCommentPreviewProps) {
  // Either one is enough to show the box: a count of 3 without previews gives only the link, and
  // previews with a count of 0 give only the comments.
  if (commentCount <= 0 && previewComments.length === 0) return null;
  return (
    <View style={styles.box}>
      {commentCount > 0 && (
        <Pressable hitSlop={6} onPress={onOpenComments}>
          <Text style={styles.all}>{`View all ${commentCount} comment${commentCount === 1 ? '' : 's'}`}</Text>
        </Pressable>
      )}
      {previewComments.slice(0, 2).map(({ _id, id, userId, authorId, user, text }) => {
        // An empty userId also falls back to authorId. Without either, the name is still shown but
        // cannot be pressed.
        const author = userId || authorId;
        return (
          <Text key={_id || id} numberOfLines={2} style={styles.comment}>
            <Text onPress={author ? () => onPressUser(author) : undefined} style={styles.name}>
              {user?.displayName || user?.username || 'User'}
            </Text>{' '}
            {text}
          </Text>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { gap: 3, paddingHorizontal: 14, paddingBottom: 6 },
  all: { fontSize: 13.5, lineHeight: 20, color: colors.text.quiet },
  comment: { fontSize: 13.5, lineHeight: 20, color: colors.text.soft },
  name: { fontWeight: '700', color: colors.text.bright },
});
