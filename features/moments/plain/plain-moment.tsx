// Shared by the simple list and the page of a moment.
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getUsersByIds } from '@/features/users/api';
import { useDeed } from '@/hooks/use-deed';
import { listOf } from '@/lib/api/json';
import { formatMoment } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { UserRecord } from '@/shared/wire/identity';
import type { Moment } from '@/shared/wire/social';
import { useAuthStore } from '@/store/auth.store';
import { Avatar } from '@/ui/identity/avatar';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';
import { toggleLike } from '../feed-cache';
import { MomentVideoPlayer } from '../media/moment-video-player';

/** Loads these users with one request, and returns them by id. */
export function usePeople(userIds: string[]): Record<string, UserRecord> {
  // Sorting makes the key independent of the order of the moments or comments: ["b", "a", "b", ""]
  // and ["a", "b"] both become "a,b" and share one cache entry. Empty ids are removed, and if none
  // are left, no request is sent.
  const ids = [...new Set(userIds)].filter(Boolean).sort();
  const { data } = useQuery({
    queryKey: APP_QUERY_KEYS.user.records(ids.join(',')),
    queryFn: () => getUsersByIds(ids),
    enabled: ids.length > 0,
    // A new comment changes the key. Until the response arrives, everybody keeps their name.
    placeholderData: keepPreviousData,
  });
  // Gives an empty object while there is no data, or if the response is not a list. An id without
  // a record is simply absent, so callers must expect undefined in spite of the return type.
  return Object.fromEntries((Array.isArray(data) ? data : []).map((person) => [person.userId, person]));
}

/** Empty for an invalid time. */
export const stampOf = (createdAt?: string | null): string =>
  formatMoment(createdAt ?? Number.NaN, {
    month: 'short',
    day: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
  });

/**
 * The props are split because a moment carries just the author's id here, while the name and the
 * picture come from `usePeople`.
 */
interface AuthorLineProps {
  moment: Moment;
  /**
   * Undefined until the records are loaded. The line is drawn anyway, with the replacement name.
   */
  author?: UserRecord;
  /** Shown if the author has no name. */
  unknown: string;
}

export function AuthorLine({ moment, author, unknown }: AuthorLineProps) {
  // Kept apart from `unknown`, so the avatar gets no label when there is no name, while the text
  // beside it shows the replacement.
  const name = author?.displayName || author?.username;
  return (
    <View style={styles.author}>
      <Avatar
        userId={moment.authorId}
        label={name}
        uri={author?.avatarUrl}
        avatarFrame={author?.avatarFrame}
        size={40}
        animated={false}
      />
      <View style={styles.names}>
        <Text numberOfLines={1} style={styles.name}>
          {name || unknown}
        </Text>
        <Text style={styles.stamp}>{stampOf(moment.createdAt)}</Text>
      </View>
    </View>
  );
}

/**
 * A moment can have a video and photos, and then both are shown, the video first. Without
 * `maxPhotos` the slice has no end and keeps all photos; with 4, a moment with six shows the first
 * four. The position serves as the key because the same address may occur twice. An empty list of
 * photos draws no row, so it adds no gap to the card.
 */
export const MomentMedia = ({ moment, maxPhotos }: { moment: Moment; maxPhotos?: number }) => (
  <>
    {!!moment.videoUrl && (
      <View style={styles.film}>
        <MomentVideoPlayer
          videoUrl={moment.videoUrl}
          posterUrl={moment.videoPosterUrl}
          durationMs={moment.videoDurationMs}
        />
      </View>
    )}
    {!!moment.imageUrls?.length && (
      <View style={styles.photos}>
        {listOf(moment.imageUrls)
          .slice(0, maxPhotos)
          .map((address, index) => (
            <SafeImage
              key={index}
              source={address}
              fallback={null}
              contentFit="cover"
              transition={150}
              style={styles.photo}
            />
          ))}
      </View>
    )}
  </>
);

/** The like button and the number of comments. The counts change when the moment is loaded again. */
export function LikeLine({ moment, queryKey }: { moment: Moment; queryKey: string[] }) {
  const { t } = useTranslation('moments');
  const viewerId = useAuthStore((s) => s.userId);
  // The number of likes is the length of this list; no separate counter is read.
  const likeUserIds = listOf(moment.likeUserIds);
  // False for a viewer who isn't signed in, without searching the list.
  const isLiked = !!viewerId && likeUserIds.includes(viewerId);
  // Hands over the state before the tap: for a moment with three likes that the viewer hasn't
  // liked, that is false and 3. Both values come from the loaded moment, so the heart and the
  // number follow the query and not the tap.
  const { busy, run } = useDeed(() => toggleLike(moment._id, isLiked, likeUserIds.length), {
    changes: [queryKey],
    // A failed like shows no message here. The heart keeps the state of the loaded moment.
    failure: () => {},
  });
  // The button is disabled while a like is being sent. A second tap in that time would start from
  // the same old state as the first.
  return (
    <View style={styles.foot}>
      <Pressable
        isToggle
        isPlain={busy}
        accessibilityLabel={t('likeMoment')}
        accessibilityValue={{ text: String(likeUserIds.length) }}
        accessibilityState={{ selected: isLiked }}
        disabled={busy}
        hitSlop={10}
        onPress={() => void run()}
        style={[styles.like, isLiked && styles.liked]}
      >
        <Text style={styles.count}>{`${isLiked ? '❤️' : '🤍'} ${likeUserIds.length}`}</Text>
      </Pressable>
      <Text style={styles.count}>{`💬 ${listOf(moment.comments).length}`}</Text>
    </View>
  );
}

/**
 * The film has a fixed ratio, so its height is known before the video loads and the rows below
 * don't jump. `minWidth: 0` lets a long name shrink to one cut line beside the avatar.
 */
const styles = StyleSheet.create({
  author: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingStart: 4 },
  names: { flex: 1, minWidth: 0 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.bright },
  stamp: { fontSize: 12, lineHeight: 17, color: colors.text.quiet },
  film: { width: '100%', aspectRatio: 16 / 9, borderRadius: 18, overflow: 'hidden' },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  photo: { width: 100, height: 100, borderRadius: 14, backgroundColor: colors.surface.picture },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  like: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: colors.surface.soft,
  },
  liked: { backgroundColor: tint(colors.accent.heart, 0.2) },
  count: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.pale },
});
