// One moment in the feed or on a profile.
import { router } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { deleteSocialPost, reportSocialPost } from '@/features/social/api';
import { AppAlert, type DialogButton } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { perform } from '@/lib/api/perform';
import { tapLightly } from '@/lib/platform/haptics';
import { share } from '@/lib/share';
import { buildMomentShareMessage } from '@/lib/share-links';
import type { LikeResult, Moment } from '@/shared/wire/social';
import { colors } from '@/ui/theme';
import { PostActions } from './card/post-actions';
import { PostCommentPreview } from './card/post-comment-preview';
import { PostHeader } from './card/post-header';
import { PostCaption, PostTextBody } from './card/post-text';
import { likeOf, useLike } from './card/use-like';
import { MOMENT_LISTS, toggleLike } from './feed-cache';
import { beginningOf, canShowModeratorDeleteMenu } from './feed-rules';
import { PostMedia } from './media/post-media';
import { tellIfTooFast } from './rate-limit';
import { viewerNow } from './viewer';

/**
 * Limits the quoted text in a share message, not the text on the card.
 */
const MAX_QUOTE_LENGTH = 100;

/**
 * The card is memoized, so the handlers should stay the same between renders. They receive the
 * post or its id, which lets one function serve all the cards of a list.
 */
export interface PostCardProps {
  post: Moment;
  currentUserId?: string | null;
  /** This card's video may play by itself. */
  isAutoplaying?: boolean;
  /** The card is on its author's profile, so the name doesn't lead there. */
  isOnProfile?: boolean;
  onOpenComments: (post: Moment) => void;
  onOpenLightbox: (images: string[], initialIndex: number) => void;
  /**
   * Called with the id after the post was deleted. The card doesn't hide itself; whoever owns the
   * list has to take it out.
   */
  onPostDeleted?: (momentId: string) => void;
  /** Only set for moderators. */
  onModeratorDelete?: (post: Moment) => void;
}

const openPerson = (userId: string) => router.push({ pathname: '/user/[id]', params: { id: userId } });

/**
 * `liked` and `likeCount` describe the state before the tap, not the wanted one.
 */
const like = ({ _id }: Moment, { liked, likeCount }: LikeResult) =>
  toggleLike(_id, liked, likeCount).catch((error) => {
    tellIfTooFast('like', error);
    // Thrown again so that `useLike` still learns of the failure. Without this the promise would
    // resolve, and a refused like would look like a success.
    throw error;
  });

/**
 * Sends the deletion without a question of its own. The menu calls it as soon as its delete button
 * is pressed.
 */
const remove = ({ _id }: Moment, onDeleted?: (momentId: string) => void) =>
  perform(() => deleteSocialPost(_id), {
    changes: MOMENT_LISTS,
    failure: ['Error', 'Failed to delete post.'],
    onDone: () => onDeleted?.(_id),
    isShownByOnDone: true,
  });

/**
 * A report doesn't alter the post, so no list is named as changed. The thanks appear when the
 * request is done, not when the button is pressed.
 */
const report = ({ _id }: Moment) =>
  perform(() => reportSocialPost(_id, 'Inappropriate content'), {
    changes: [],
    failure: ['Error', 'Could not submit report.'],
    onDone: () => AppAlert.alert('Report Received', 'Our moderation team will review this post shortly.'),
  });

/**
 * Asks first: the report is sent by the second button, and Cancel has no handler.
 */
const askToReport = (post: Moment) =>
  AppAlert.alert('Report Content', 'Are you sure you want to flag this post for review?', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Submit Report', style: 'destructive', onPress: () => void report(post) },
  ]);

function shareMoment({ _id, text }: Moment, authorName: string) {
  tapLightly();
  const content = buildMomentShareMessage(_id, authorName);
  // A text of nothing but spaces adds no quote. The text "Hello" adds a line break and then
  // "Hello" in quotation marks.
  const quoted = text?.trim() ? `\n"${beginningOf(text, MAX_QUOTE_LENGTH)}"` : '';
  // Copies the content and replaces just its message, so its other fields are shared unchanged.
  void share({ ...content, message: content.message + quoted }, 'Link to the moment copied');
}

export const PostCard = memo(function PostCard({
  post,
  currentUserId,
  isAutoplaying = false,
  isOnProfile = false,
  onOpenComments,
  onOpenLightbox,
  onPostDeleted,
  onModeratorDelete,
}: PostCardProps) {
  // The same `toggle` goes to the like button and to the double tap on the media, so both act on
  // one state.
  const { liked, likeCount, toggle } = useLike(likeOf(post), (before) => like(post, before), MOMENT_LISTS);
  const { author, authorId, text, imageUrls = [], videoUrl, comments = [] } = post;
  // `||` skips empty names as well as missing ones. The result is also used in the share message.
  const authorName = author?.displayName || author?.username || 'Tavrio Star';
  // Needs a `currentUserId`. Without one the post counts as someone else's, so the menu offers a
  // report and not the deletion.
  const isOwn = !!currentUserId && currentUserId === authorId;
  const hasMedia = !!videoUrl || imageUrls.length > 0;
  // `??` keeps a zero: a `commentCount` of 0 stays 0 even if comments are attached. The length of
  // the attached list is the last resort, when neither counter is set.
  const commentCount = post.commentCount ?? post.commentsCount ?? comments.length;

  // Undefined on a profile, which removes the link from the header, the caption and the menu at
  // once. Elsewhere the viewer's own name leads to the profile tab, and other names to the page of
  // that person.
  const openAuthor = isOnProfile
    ? undefined
    : () => (isOwn ? router.push('/(tabs)/profile') : openPerson(authorId));
  // On a profile just the profile's owner is blocked, since that page is already open. Other
  // commenters can still be opened.
  const openCommenter = (userId: string) => {
    if (!isOnProfile || userId !== authorId) openPerson(userId);
  };
  const openComments = () => onOpenComments(post);
  const sharePost = () => shareMoment(post, authorName);
  // Builds the buttons when the menu is opened, so the viewer's rights are read at that moment and
  // not when the card was drawn.
  const openMenu = () => {
    const buttons: DialogButton[] = [{ text: 'Cancel', style: 'cancel' }];
    if (!isOwn && openAuthor) buttons.push({ text: 'View Profile', onPress: openAuthor });
    buttons.push({ text: 'Share Post', onPress: sharePost });
    const addDestructive = (text: string, onPress: () => void) =>
      buttons.push({ text, style: 'destructive', onPress });
    if (isOwn) addDestructive('Delete Post', () => void remove(post, onPostDeleted));
    else addDestructive('Report Post', () => askToReport(post));
    const signedIn = viewerNow();
    // The card's `currentUserId` wins over the stored one; if it is null or empty, the stored id
    // fills in. The other fields come from `viewerNow`.
    const viewer = { ...signedIn, userId: currentUserId || signedIn.userId };
    // Needs both the handler and the rule's consent for this author. The handler alone doesn't
    // show the button.
    if (onModeratorDelete && canShowModeratorDeleteMenu(viewer, authorId, author?.officialTier))
      addDestructive('Delete (moderator)', () => onModeratorDelete(post));
    AppAlert.alert(isOwn ? 'Manage Post' : 'Options', 'What would you like to do?', buttons);
  };

  // One element for both layouts below. It stands between the media and the caption, or under the
  // text if there are no media.
  const actions = (
    <PostActions
      liked={liked}
      likeCount={likeCount}
      commentCount={commentCount}
      onToggleLike={toggle}
      onOpenComments={openComments}
      onShare={sharePost}
    />
  );
  return (
    <View style={styles.card}>
      <PostHeader
        post={post}
        onPressAuthor={openAuthor}
        onPressMenu={openMenu}
        onPressActiveRoom={(roomId) => void openRoom(roomId)}
      />
      {hasMedia ? (
        <>
          <PostMedia
            post={post}
            isAutoplaying={isAutoplaying}
            onOpenLightbox={onOpenLightbox}
            onDoubleTapLike={toggle}
          />
          {actions}
          <PostCaption authorName={authorName} text={text} onPressAuthor={openAuthor} />
        </>
      ) : (
        <>
          <PostTextBody text={text} />
          {actions}
        </>
      )}
      <PostCommentPreview
        commentCount={commentCount}
        previewComments={listOf(post.previewComments ?? comments)}
        onOpenComments={openComments}
        onPressUser={openCommenter}
      />
    </View>
  );
});

/**
 * Fills a phone's width, but stops at 600 and is centred on wider screens.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingBottom: 10,
    borderBottomWidth: 1,
    borderColor: colors.border.mist,
  },
});
