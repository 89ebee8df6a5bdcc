/*
 * Draws the square picture of a room, with badges laid over its corners. The room's own photo
 * comes first, then its background, and the image gets the room's initial as its fallback. The
 * badges are positioned absolutely inside one clipped box: status icons at the top start, the lock
 * at the top end and the live sign at the bottom start. The caller decides whether the room is
 * live, pinned or elite, while the lock is read from the room itself.
 */
import { StyleSheet, View } from 'react-native';
import { RoomStatusIcons } from '@/features/rooms/room-status-icons';
import { textOf } from '@/lib/api/json';
import type { RoomListItem } from '@/shared/wire/room';
import { getOptimizedImageUrl } from '@/ui/identity/frame-format';
import { SafeImage } from '@/ui/identity/safe-image';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { Bars } from './bars';

/**
 * Doesn't depend on `size`, so a small and a large cover of the same room ask for the same picture
 * and can share its cached copy.
 */
const ASKED_SIZE = { width: 300, height: 300 };
const FADE_MS = 150;

interface RoomCoverProps {
  room: RoomListItem;
  /**
   * Side of the square. It also scales the initial, and the status icons grow from 15 to 18 once
   * it reaches 80.
   */
  size: number;
  isLive: boolean;
  pinned: boolean;
  elite: boolean;
}

export function RoomCover({ room, size, isLive, pinned, elite }: RoomCoverProps) {
  // With `||`, an empty `photoUrl` falls through to the background too, which `??` would not do.
  const picture = getOptimizedImageUrl(room.photoUrl || room.backgroundUrl, ASKED_SIZE);
  return (
    <View style={[styles.cover, { width: size, height: size }]}>
      <SafeImage
        source={picture}
        recyclingKey={room._id}
        style={StyleSheet.absoluteFill}
        contentFit="cover"
        transition={FADE_MS}
        cachePolicy="memory-disk"
        fallback={<Initial name={room.roomName} size={size} />}
      />
      {(pinned || elite) && (
        // Screen readers hear the status from the line with the room's name.
        <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.status}>
          <RoomStatusIcons pinned={pinned} elite={elite} size={size < 80 ? 15 : 18} />
        </View>
      )}
      {room.hasPassword === true && (
        <View style={styles.lock}>
          <Text allowFontScaling={false} style={styles.lockSign}>
            🔒
          </Text>
        </View>
      )}
      {isLive && (
        <View style={styles.live}>
          <Bars color={colors.text.bright} />
          <Text allowFontScaling={false} style={styles.liveText}>
            LIVE
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Spreading the name splits it by code points, so a name that begins with an emoji isn't cut in
 * the middle of a surrogate pair. An empty or blank name has no first character and leaves just
 * the coloured ground. A cover of 100 gets a letter of 44 on a line of 62.
 */
const Initial = ({ name, size }: { name: string; size: number }) => (
  <View style={[StyleSheet.absoluteFill, styles.initial]}>
    <Text
      allowFontScaling={false}
      style={[styles.letter, { fontSize: size * 0.44, lineHeight: size * 0.62 }]}
    >
      {[...textOf(name).trim()][0]?.toUpperCase()}
    </Text>
  </View>
);

/**
 * The badges use `start` and `end` instead of left and right, so they swap sides in right-to-left
 * layouts.
 */
const styles = StyleSheet.create({
  cover: { borderRadius: 14, overflow: 'hidden', backgroundColor: colors.surface.picture },
  status: { position: 'absolute', top: 4, start: 4 },
  lock: {
    position: 'absolute',
    top: 4,
    end: 4,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: colors.surface.scrim,
  },
  lockSign: { fontSize: 11, lineHeight: 15 },
  live: {
    position: 'absolute',
    bottom: 4,
    start: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 5,
    height: 16,
    borderRadius: 8,
    backgroundColor: colors.status.successFill,
  },
  liveText: { fontSize: 9, lineHeight: 12, fontWeight: '800', letterSpacing: 0.4, color: colors.text.bright },
  initial: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.accent.deepPurple },
  letter: { fontFamily: fonts.displayExtraBold, color: colors.text.primary },
});
