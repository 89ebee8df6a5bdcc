// The Social tab: the feed, and the sheets that open over it.
import { useQuery } from '@tanstack/react-query';
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, View, type ViewToken } from 'react-native';
import { FriendsManageModal } from '@/features/friends/friends-manage-modal';
import { type FeedTab, listActiveWeddings } from '@/features/social/api';
import { loadNextPage } from '@/lib/pages';
import { tapFirmly } from '@/lib/platform/haptics';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useEvent } from '@/lib/use-event';
import type { ActiveWedding, Moment } from '@/shared/wire/social';
import { AppBackground } from '@/ui/app-background';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { Loaded } from '@/ui/primitives/loaded';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { useActive, useScreenFocus } from '@/ui/use-active';
import { CommentsModal } from './comments-modal';
import { CreatePostModal } from './create-post-modal';
import { ActiveFriendsStoryBar } from './feed/active-friends-story-bar';
import { CountryFilterBar } from './feed/country-filter-bar';
import { FeedHeader, FeedTabs } from './feed/feed-header';
import { EmptyFeed, golden, PostSkeleton } from './feed/feed-states';
import { GlobalWeddingCountdownBar, weddingPayload } from './feed/global-wedding-countdown-bar';
import { useFeed } from './feed/use-feed';
import { addComment, addMoment, dropComment, dropMoment } from './feed-cache';
import { ImageLightboxModal } from './image-lightbox-modal';
import { ModeratorDeleteModal } from './moderator-delete-modal';
import { PostCard } from './post-card';
import { useViewer } from './viewer';

/**
 * Names the weddings for the query and for pulling down to refresh, so both refer to the same
 * cache entry.
 */
const WEDDINGS_KEY = ['active-weddings'];
/**
 * 30 seconds. Returning to the tab within that time uses the cached weddings; a later return loads
 * them again.
 */
const WEDDINGS_FRESH_MS = 30_000;
/** Defined outside the screen, so that it runs only when the response has changed: each run starts the countdown anew. */
const firstWedding = ([wedding]: ActiveWedding[]) => weddingPayload(wedding);
/**
 * A card counts as visible when at least 60% of it is: 300 points of a card that is 500 high.
 * Defined outside the screen because the list doesn't support changing it after the first render.
 */
const IN_SIGHT = { itemVisiblePercentThreshold: 60 };

/**
 * One value for all sheets, so two can't be open at once. Comments and removal also carry the key
 * of the list they were opened from. Their changes then reach that list, even if another one is
 * shown by the time they finish.
 */
type Sheet =
  | { name: 'composer' }
  | { name: 'friends'; tab: 'friends' | 'add' }
  | { name: 'comments'; post: Moment; key: readonly string[] }
  | { name: 'photos'; images: string[]; index: number }
  | { name: 'removal'; post: Moment; key: readonly string[] };

/**
 * Opens the sheet with the friends if a link asks for it. Call the returned function when the sheet closes: it
 * clears the link's parameters, so that the next link opens it again.
 */
function useFriendsLink(open: () => void) {
  const { requests, manage } = useLocalSearchParams<{ requests?: string; manage?: string }>();
  // Several forms of the link lead to the same sheet. They are reduced to one boolean, and the
  // effect below runs when it changes.
  const isRequested = requests === 'true' || manage === 'requests' || manage === 'friends';
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each link
  useEffect(() => {
    if (isRequested) open();
  }, [isRequested]);
  return () => {
    // Does nothing if the sheet was opened by a button, because there are no parameters to clear.
    if (isRequested) router.setParams({ requests: undefined, manage: undefined });
  };
}

/**
 * `useFeed` supplies the list and its key, and `sheet` decides what lies over it. New and deleted
 * moments and comments are written to the cached list through the functions from `feed-cache`,
 * with a key to say which list is meant.
 */
export function SocialFeedScreen() {
  const { t } = useTranslation('friends');
  const top = useTopInset(6);
  const bottom = useBottomInset();
  const { s } = useScale();
  const isActive = useActive({ allowWithSheet: true });
  const viewer = useViewer();
  // `key` belongs to the list shown now, `feed` is its query, and `items` are its rows. The
  // viewer's country goes in.
  const { tab, setTab, selectedCountry, selectCountry, key, feed, items } = useFeed(viewer.country);
  // Null while no sheet is open. That is also one of the conditions for a video to play.
  const [sheet, setSheet] = useState<Sheet | null>(null);
  const list = useRef<FlatList<Moment>>(null);
  // The id of the one card whose video may play, or null. Keeping a single id means that two
  // videos can't start together.
  const [playingId, setPlayingId] = useState<string | null>(null);
  const close = () => setSheet(null);
  const clearLink = useFriendsLink(() => setSheet({ name: 'friends', tab: 'friends' }));
  // The cache holds the complete response, and `select` picks the wedding from it. The default of
  // null covers the time before the first response.
  const { data: wedding = null } = useQuery({
    queryKey: WEDDINGS_KEY,
    queryFn: listActiveWeddings,
    select: firstWedding,
    staleTime: WEDDINGS_FRESH_MS,
    // The tab stays mounted. Without a reload on return, it would only ever show the first wedding.
    enabled: useScreenFocus(),
  });

  // The story bar calls this directly. The round button and the empty feed use `composeFirmly`,
  // which adds the vibration.
  const compose = () => setSheet({ name: 'composer' });
  /** Whether the composer is open. A moment may also be published after its author has closed the composer. */
  const isComposing = useEvent(() => sheet?.name === 'composer');
  const composeFirmly = () => {
    tapFirmly();
    compose();
  };
  /** Scrolls to the top of the new feed. */
  const changeTab = (next: FeedTab) => {
    // Tapping the current tab does nothing, so the reader keeps their place.
    if (next === tab) return;
    setTab(next);
    // Without this the new feed would open at the old one's scroll position. It jumps without
    // animation, since the rows on the way belong to another list.
    list.current?.scrollToOffset({ offset: 0, animated: false });
  };
  const showPhotos = (images: string[], index: number) => setSheet({ name: 'photos', images, index });
  // Stores the key as it is now. See `Sheet` for the reason.
  const showComments = (post: Moment) => setSheet({ name: 'comments', post, key });
  const askForReason = (post: Moment) => setSheet({ name: 'removal', post, key });
  // Defined here and not for each row: cards with stable handlers don't render again while the list scrolls.
  const dropPost = (momentId: string) => dropMoment(key, momentId);
  // Starts both reloads at once and waits for neither. The spinner follows the feed alone, so slow
  // friends or weddings don't hold it.
  const refresh = () => {
    void feed.refetch();
    void refreshAll([APP_QUERY_KEYS.people.friends, WEDDINGS_KEY]);
  };
  // The list doesn't accept a new function after the first render.
  const [watch] = useState(() => ({ viewableItems }: { viewableItems: ViewToken<Moment>[] }) => {
    // Takes the first visible card with a video: of a photo, video A and video B, A plays. If none
    // is in sight the id becomes null and playback stops. The function is created once and uses
    // nothing from later renders except the state setter, which React keeps stable.
    const film = viewableItems.find(({ item }) => item.videoUrl);
    setPlayingId(film?.item._id ?? null);
  });

  // A video plays if the screen is active, no sheet is open and its card was chosen by `watch`.
  // The pull-down spinner leaves out the loading of further pages, which has its own spinner at
  // the end. The round button sits at least 72 above the inset: if `s(72)` is 72 and the inset 34,
  // it is at 86 + 34 = 120; if `s(72)` is 50, the minimum of 72 applies. The list's bottom padding
  // lets the last card scroll clear of the screen's edge.
  return (
    <AppBackground style={{ paddingTop: top }}>
      <FeedHeader
        onAdd={() => setSheet({ name: 'friends', tab: 'add' })}
        onFriends={() => setSheet({ name: 'friends', tab: 'friends' })}
      />
      <CountryFilterBar selectedCountry={selectedCountry} onSelectCountry={selectCountry} />
      <FeedTabs tab={tab} onChange={changeTab} />
      <FlatList
        ref={list}
        data={items}
        keyExtractor={({ _id }) => _id}
        renderItem={({ item }) => (
          <PostCard
            post={item}
            currentUserId={viewer.userId}
            isAutoplaying={isActive && sheet === null && item._id === playingId}
            onOpenComments={showComments}
            onOpenLightbox={showPhotos}
            onPostDeleted={dropPost}
            onModeratorDelete={viewer.isModerator ? askForReason : undefined}
          />
        )}
        initialNumToRender={3}
        maxToRenderPerBatch={1}
        windowSize={7}
        removeClippedSubviews={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingBottom: 110 + bottom }}
        viewabilityConfig={IN_SIGHT}
        onViewableItemsChanged={watch}
        onEndReachedThreshold={0.5}
        onEndReached={() => loadNextPage(feed)}
        refreshControl={
          <GoldRefreshControl
            refreshing={feed.isRefetching && !feed.isFetchingNextPage}
            onRefresh={refresh}
          />
        }
        ListHeaderComponent={
          feed.isLoading ? null : (
            <>
              <GlobalWeddingCountdownBar payload={wedding} />
              <ActiveFriendsStoryBar onOpenCreate={compose} />
            </>
          )
        }
        ListEmptyComponent={
          <Loaded
            of={feed}
            waiting={
              <View style={styles.loading}>
                <PostSkeleton />
                <PostSkeleton />
              </View>
            }
          >
            <EmptyFeed tab={tab} onCreate={composeFirmly} />
          </Loaded>
        }
        ListFooterComponent={
          feed.isFetchingNextPage ? (
            <ActivityIndicator size="small" color={colors.accent.gold} style={styles.footer} />
          ) : !feed.hasNextPage && items.length > 0 ? (
            <Text style={[styles.footer, styles.end]}>✨ You're all caught up</Text>
          ) : null
        }
      />
      <Pressable
        accessibilityLabel={t('post')}
        onPress={composeFirmly}
        style={[styles.post, golden, { bottom: Math.max(72, s(72) + 14) + bottom }]}
      >
        <Icon name="camera" size={20} color={colors.onGold} />
        <Text style={styles.postText}>{t('post')}</Text>
      </Pressable>

      <CreatePostModal
        visible={sheet?.name === 'composer'}
        onPostCreated={(moment) => {
          // Adds the moment even if the composer was closed in the meantime.
          addMoment(key, moment);
          // Scrolls up to the new moment while its author is still in the composer. Someone who
          // has closed it may be reading further down and should not be moved.
          if (isComposing()) list.current?.scrollToOffset({ offset: 0, animated: false });
        }}
        // The moment may be published after its sheet was closed and another one opened.
        onClose={() => setSheet((open) => (open?.name === 'composer' ? null : open))}
      />
      {sheet?.name === 'comments' && (
        <CommentsModal
          visible
          postId={sheet.post._id}
          postAuthorId={sheet.post.authorId}
          onCommentAdded={(comment) => addComment(sheet.key, sheet.post._id, comment)}
          onCommentDeleted={(commentId) => dropComment(sheet.key, sheet.post._id, commentId)}
          onClose={close}
        />
      )}
      {sheet?.name === 'photos' && (
        <ImageLightboxModal visible images={sheet.images} initialIndex={sheet.index} onClose={close} />
      )}
      {sheet?.name === 'friends' && (
        <FriendsManageModal
          visible
          initialTab={sheet.tab}
          onClose={() => {
            // Runs for links and buttons alike. Closing alone would leave the parameters set, and
            // the effect would see no change at the next link.
            clearLink();
            close();
          }}
        />
      )}
      {sheet?.name === 'removal' && (
        <ModeratorDeleteModal
          visible
          targetType="post"
          targetId={sheet.post._id}
          onDeleted={(momentId) => dropMoment(sheet.key, momentId)}
          onClose={close}
        />
      )}
    </AppBackground>
  );
}

/**
 * `post` has no `bottom` here, because that depends on the inset and the scale and is added where
 * the button is drawn.
 */
const styles = StyleSheet.create({
  loading: { paddingTop: 14 },
  footer: { paddingVertical: 22 },
  end: { textAlign: 'center', fontSize: 13.5, lineHeight: 20, color: colors.text.quiet },
  post: {
    position: 'absolute',
    right: 18,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    minHeight: 48,
    paddingHorizontal: 18,
    borderRadius: 24,
    boxShadow: '0px 6px 18px rgba(255, 150, 40, 0.45)',
  },
  postText: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.onGold },
});
