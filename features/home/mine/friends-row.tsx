/*
 * Draws a horizontally scrolling strip with a ringed picture, a name and a room name per friend,
 * or a panel of text when the list is empty. The parent supplies the loaded list and the callback,
 * and the row keeps no state of its own. The name worked out for a friend feeds both the caption
 * and the letter that stands in for a missing picture, so the two agree.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, tint, ZefaTokens } from '@/ui/theme';
import { type FriendOnMic, friendName } from '../rules/mine-list';

/**
 * Diameter of the picture. The ring adds 8, which makes it 68 wide with a radius of 60 / 2 + 4 =
 * 34, so it is a full circle. Its border takes 2 on either side, which leaves a gap of 2 around
 * the picture.
 */
const FACE = 60;

interface FriendsRowProps {
  friends: readonly FriendOnMic[];
  /** The list's side margin. The row scrolls across it to the edges of the screen. */
  bleed: number;
  onOpenRoom: (roomId: string) => void;
}

/** Friends who are in a room right now. A tap opens that room. */
export function FriendsRow({ friends, bleed, onOpenRoom }: FriendsRowProps) {
  const { t } = useTranslation('common');
  // An empty list is a normal, loaded state. The caller deals with a list that is not loaded yet
  // and doesn't mount this row for it.
  if (friends.length === 0) {
    return (
      <View style={styles.nobody}>
        <Text style={styles.hands}>🤝</Text>
        <View style={styles.nobodyLines}>
          <Text style={styles.nobodyTitle}>{t('noFriendsLive')}</Text>
          <Text style={styles.nobodyText}>{t('inviteFriendsDesc')}</Text>
        </View>
      </View>
    );
  }
  // The negative margin widens the row by `bleed` on both sides, and the equal padding moves its
  // content back in. With a bleed of 16, the first friend rests 16 from the edge but can scroll
  // right up to it.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ marginHorizontal: -bleed }}
      contentContainerStyle={[styles.row, { paddingHorizontal: bleed }]}
    >
      {friends.map(({ friend, room }) => {
        const name = friendName(friend);
        // Keyed by the user and not by the room, because several friends can be in the same room
        // and keys must be unique among siblings.
        return (
          <Pressable
            key={friend.userId}
            onPress={() => {
              tapLightly();
              onOpenRoom(room._id);
            }}
            style={styles.friend}
          >
            <Face url={friend.avatarUrl} name={name} />
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text numberOfLines={1} style={styles.place}>
              {t('inRoomNamed', { room: room.roomName })}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

function Face({ url, name }: { url?: string | null; name: string }) {
  // Spreading the string splits it by code point, so a name that starts with an emoji doesn't
  // yield half a surrogate pair. "anna" gives "A", and an empty name gives undefined, which leaves
  // the circle blank. The shared `picture` style keeps the ring and the badge in place whichever
  // of the two is drawn.
  const initial = (
    <View style={[styles.picture, styles.initial]}>
      <Text allowFontScaling={false} style={styles.letter}>
        {[...name][0]?.toUpperCase()}
      </Text>
    </View>
  );
  return (
    <View style={styles.ring}>
      <SafeImage
        source={avatarImageSource(url)}
        style={styles.picture}
        contentFit="cover"
        fallback={initial}
      />
      <View style={styles.mic}>
        <Icon name="mic" size={11} />
      </View>
    </View>
  );
}

/**
 * The mic badge is placed with `end`, so it switches sides in right-to-left layouts. The heights
 * in `row`, `ring`, `name` and `place` add up to the placeholder height in the header above this
 * row, so a change here has to be made there too.
 */
const styles = StyleSheet.create({
  // Leaves room for the glow of the rings.
  row: { gap: 6, paddingVertical: 6 },
  friend: { width: 94, alignItems: 'center' },
  ring: {
    width: FACE + 8,
    height: FACE + 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: FACE / 2 + 4,
    borderWidth: 2,
    borderColor: ZefaTokens.colors.success,
    boxShadow: `0px 0px 12px ${tint(colors.status.success, 0.4)}`,
  },
  picture: { width: FACE, height: FACE, borderRadius: FACE / 2 },
  initial: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.accent.purple },
  letter: { fontSize: 24, lineHeight: 32, fontWeight: '800', color: colors.text.bright },
  mic: {
    position: 'absolute',
    end: -2,
    bottom: -2,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 2,
    borderColor: colors.background.app.top,
    backgroundColor: colors.status.successFill,
  },
  name: {
    maxWidth: '100%',
    marginTop: 6,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: colors.text.bright,
    textAlign: 'center',
  },
  place: {
    maxWidth: '100%',
    textAlign: 'center',
    fontSize: 11,
    lineHeight: 16,
    color: colors.text.secondary,
  },
  nobody: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.mist,
    backgroundColor: colors.surface.mist,
  },
  hands: { fontSize: 28, lineHeight: 36 },
  nobodyLines: { flex: 1 },
  nobodyTitle: { fontSize: 14.5, lineHeight: 21, fontWeight: '700', color: colors.text.primary },
  nobodyText: { fontSize: 12.5, lineHeight: 18, color: colors.text.secondary },
});
