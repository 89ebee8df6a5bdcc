/*
 * Draws the first `count` moments of one user as post cards, and holds the one piece of state that
 * decides which sheet, comments or photos, lies over them. Without moments to draw, it hands the
 * load itself to `Loaded`, with an empty-state block as the child. Cards open a sheet through
 * `setSheet`, and both sheets close by setting that state back to null. The list is never edited
 * here: comment changes invalidate this user's moments in the query cache, and a deleted post
 * refreshes the lists in `MOMENT_LISTS`.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { CommentsModal } from '@/features/moments/comments-modal';
import { MOMENT_LISTS } from '@/features/moments/feed-cache';
import { ImageLightboxModal } from '@/features/moments/image-lightbox-modal';
import { PostCard } from '@/features/moments/post-card';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { Moment } from '@/shared/wire/social';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { colors } from '@/ui/theme';

interface MomentsTabProps {
  userId: string;
  moments: Load<Moment[]>;
  name: string;
  /** How many are drawn. */
  count: number;
}

/**
 * One value covers both sheets, so they can't be open together. Each variant carries just what its
 * modal needs.
 */
type Sheet = { name: 'comments'; momentId: string } | { name: 'photos'; images: string[]; index: number };

/** The user's moments, as the feed shows them. */
export function MomentsTab({ userId, moments, name, count }: MomentsTabProps) {
  const { t } = useTranslation('profile');
  const viewerId = useAuthStore((s) => s.userId);
  const [sheet, setSheet] = useState<Sheet | null>(null);
  const close = () => setSheet(null);
  // Uses the same key under which `useProfile` loads the moments, so a changed comment leads to a
  // new load of them. Nothing here waits for it.
  const renew = () => void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.moments.ofUser(userId) });
  // True for missing data as well as for an empty array, so a first load, a failed one and a user
  // without moments all end up in this branch.
  if (!moments.data?.length) {
    return (
      <Loaded of={moments}>
        <StateBlock
          icon={<Icon name="sparkles" size={30} color={colors.accent.gold} />}
          title={t('noMomentsSharedYet')}
          text={`Public posts and moments shared by ${name} will appear here.`}
        />
      </Loaded>
    );
  }
  return (
    <View style={styles.list}>
      {moments.data.slice(0, count).map((moment) => (
        <PostCard
          key={moment._id}
          post={moment}
          currentUserId={viewerId}
          isOnProfile
          onOpenComments={({ _id }) => setSheet({ name: 'comments', momentId: _id })}
          onOpenLightbox={(images, index) => setSheet({ name: 'photos', images, index })}
          onPostDeleted={() => void refreshAll(MOMENT_LISTS)}
        />
      ))}
      {sheet?.name === 'comments' && (
        <CommentsModal
          visible
          postId={sheet.momentId}
          postAuthorId={userId}
          isOnProfile
          onCommentAdded={renew}
          onCommentDeleted={renew}
          onClose={close}
        />
      )}
      {sheet?.name === 'photos' && (
        <ImageLightboxModal visible images={sheet.images} initialIndex={sheet.index} onClose={close} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Undoes the card's padding, so that photos reach its edges.
  list: { marginHorizontal: -16 },
});
