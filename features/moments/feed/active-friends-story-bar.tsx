/*
 * Shows a horizontal row that starts with a tile for sharing a moment, followed by the friends who
 * are in a room or online. The friends come from a shared query that runs only while the screen
 * has focus; they are sorted into the two groups and drawn as tiles that open the friend's
 * profile. A second query loads the user's own record for the picture on the first tile. Both
 * kinds of tile use the same round face, which has a letter to fall back on.
 */
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { memo } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { friendsQuery } from '@/features/social/relations';
import { getUsersByIds } from '@/features/users/api';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, tint } from '@/ui/theme';
import { useScreenFocus } from '@/ui/use-active';

/**
 * On return to the screen, a list younger than 30 seconds is shown again without a request.
 */
const FRIENDS_FRESH_MS = 30_000;
/**
 * Added to the face's size for the ring around it: 56 + 6 = 62, which still fits the tile's width
 * of 64.
 */
const RING = 6;

/** Friends in rooms first, then those online. Leaves out the others. */
const activeFirst = <T extends { status?: string }>(friends: T[]): T[] => [
  ...friends.filter(({ status }) => status === 'in-room'),
  ...friends.filter(({ status }) => status === 'online'),
];

/**
 * `memo` helps only if the parent passes the same `onOpenCreate` each time.
 */
export const ActiveFriendsStoryBar = memo(function ActiveFriendsStoryBar({
  onOpenCreate,
}: {
  onOpenCreate: () => void;
}) {
  const { width } = useWindowDimensions();
  const userId = useAuthStore((s) => s.userId);
  // The user's id is part of the key, so after a change of account the old picture isn't taken
  // from the cache.
  const { data: own } = useQuery({
    queryKey: APP_QUERY_KEYS.user.records(userId),
    // The `!` holds because `enabled` keeps the query from running without an id.
    queryFn: () => getUsersByIds([userId!]),
    enabled: !!userId,
  });
  // The tab stays mounted. Without a reload on return, friends who have left would still show as online.
  const isFocused = useScreenFocus();
  // The two options must come after the spread to win over those in `friendsQuery`. While the
  // screen is out of focus nothing is fetched, but the last list stays visible.
  const { data: friends } = useQuery({ ...friendsQuery, staleTime: FRIENDS_FRESH_MS, enabled: isFocused });
  const isNarrow = width <= 360;
  const size = isNarrow ? 50 : 56;
  // Undefined until the record has loaded. The first tile then shows the letter U and can already
  // be pressed.
  const self = own?.[0];
  // While the friends load, or if the result isn't an array, the list is empty and just the header
  // tile shows.
  return (
    <FlatList
      horizontal
      data={activeFirst(Array.isArray(friends) ? friends : [])}
      keyExtractor={(friend) => friend.userId}
      initialNumToRender={8}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={[styles.row, { gap: isNarrow ? 10 : 14 }]}
      ListHeaderComponent={
        <Pressable
          accessibilityLabel="Share a moment"
          onPress={() => {
            tapFirmly();
            onOpenCreate();
          }}
          style={styles.tile}
        >
          <View style={[styles.ring, styles.ownRing, roundOf(size + RING)]}>
            <Face url={self?.avatarUrl} name={self?.displayName || self?.username || 'U'} size={size} />
            <View style={styles.plus}>
              <Icon name="add" size={14} color={colors.onGold} />
            </View>
          </View>
          <Text numberOfLines={1} style={styles.caption}>
            Share
          </Text>
        </Pressable>
      }
      renderItem={({ item: friend }) => {
        // `||` also passes over empty names, so the caption and the spoken label have something to
        // say.
        const name = friend.displayName || friend.username || 'Friend';
        // `activeFirst` lets through two states only, so whoever isn't in a room is online.
        const isLive = friend.status === 'in-room';
        return (
          <Pressable
            accessibilityLabel={`${name}, ${isLive ? 'in a room' : 'online'}`}
            onPress={() => {
              tapLightly();
              router.push({ pathname: '/user/[id]', params: { id: friend.userId } });
            }}
            style={styles.tile}
          >
            <View style={[styles.ring, roundOf(size + RING), isLive ? liveGradient : styles.onlineRing]}>
              <Face url={friend.avatarUrl} name={name} size={size - 2} />
              {isLive ? (
                <View style={[styles.live, liveGradient]}>
                  <Icon name="mic" size={9} />
                  <Text style={styles.liveText}>LIVE</Text>
                </View>
              ) : (
                <View style={styles.dot} />
              )}
            </View>
            <Text numberOfLines={1} style={styles.caption}>
              {name}
            </Text>
          </Pressable>
        );
      }}
    />
  );
});

/**
 * Half the side as radius makes a circle. It is a `const` below its users, which works because
 * they call it only when they render.
 */
const roundOf = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

function Face({ url, name, size }: { url?: string | null; name: string; size: number }) {
  const letter = (
    <View style={[roundOf(size), styles.face, styles.letterFace]}>
      <Text style={styles.letter}>{([...name][0] ?? 'U').toUpperCase()}</Text>
    </View>
  );
  // The picture and its fallback have the same size, so the row doesn't shift when one replaces
  // the other.
  return (
    <SafeImage
      source={avatarImageSource(url)}
      fallback={letter}
      contentFit="cover"
      style={[roundOf(size), styles.face]}
    />
  );
}

/**
 * Made once and used for both the ring and the LIVE badge, so that they match.
 */
const liveGradient = gradient(diagonal(['#ff9a4d', '#ff4d8d', hues.purple[500]]));

/**
 * The borders in the ground colour set the badges apart from the picture. The LIVE badge hangs 6
 * below the ring, so the tile's gap of 8 keeps it 2 away from the caption.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: 14, paddingTop: 12, paddingBottom: 12 },
  tile: { width: 64, alignItems: 'center', gap: 8 },
  ring: { alignItems: 'center', justifyContent: 'center' },
  ownRing: { borderWidth: 1.5, borderStyle: 'dashed', borderColor: tint(colors.accent.gold, 0.75) },
  onlineRing: { borderWidth: 2, borderColor: colors.status.success },
  face: { borderWidth: 2, borderColor: colors.surface.ground, backgroundColor: colors.surface.picture },
  letterFace: { alignItems: 'center', justifyContent: 'center' },
  letter: { fontSize: 20, lineHeight: 28, fontWeight: '800', color: colors.text.soft },
  plus: {
    position: 'absolute',
    right: -1,
    bottom: -1,
    width: 21,
    height: 21,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    borderWidth: 2,
    borderColor: colors.surface.ground,
    backgroundColor: colors.accent.gold,
  },
  live: {
    position: 'absolute',
    bottom: -6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 6,
    borderRadius: 8,
    borderWidth: 1.5,
    borderColor: colors.surface.ground,
  },
  liveText: { fontSize: 9, lineHeight: 13, fontWeight: '800', color: colors.text.bright },
  dot: {
    position: 'absolute',
    right: 1,
    bottom: 1,
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 2.5,
    borderColor: colors.surface.ground,
    backgroundColor: colors.status.success,
  },
  caption: { maxWidth: 64, fontSize: 11.5, lineHeight: 17, color: colors.text.soft, textAlign: 'center' },
});
