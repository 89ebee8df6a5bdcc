// Parts of a room card that show who is in the room, and what they are doing.
import { StyleSheet, View } from 'react-native';
import type { RoomListItem } from '@/shared/wire/room';
import { Icon } from '@/ui/icon';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { SafeImage } from '@/ui/identity/safe-image';
import { Text } from '@/ui/text';
import { colors, hues, tint } from '@/ui/theme';
import { Bars } from './bars';

/**
 * Side of the square picture. Half of it is the corner radius, which makes the face a circle.
 */
const FACE = 20;

/**
 * Each face after the first slides 7 points under its neighbour's edge, so four faces take 20 + 3
 * × 13 = 59 points. The key is the place and not the picture, because two people can have the same
 * picture and keys must be unique.
 */
export const Faces = ({ pictures }: { pictures: string[] }) => (
  <View style={styles.faces}>
    {pictures.map((picture, place) => (
      <SafeImage
        key={place}
        source={avatarImageSource(picture)}
        fallback={null}
        recyclingKey={picture}
        style={[styles.face, place > 0 && styles.nextFace]}
        contentFit="cover"
        cachePolicy="memory-disk"
        transition={0}
      />
    ))}
  </View>
);

/**
 * Badges appear in this order. `as const` keeps each `key` a literal type, which lets `room[key]`
 * below type-check as a field of the room.
 */
const GOINGS_ON = [
  { key: 'inPk', icon: 'flash', color: '#e11d48', label: 'In PK' },
  { key: 'hasGames', icon: 'game-controller', color: hues.blue[600], label: 'Games' },
  { key: 'activeMusic', icon: 'musical-notes', color: '#c026d3', label: 'Music' },
] as const;

/**
 * Returns a bare array without a wrapper, so the parent decides the direction and the gaps; a room
 * with nothing going on adds no views. The label sits on the outer view because the icon alone has
 * no text to read out.
 */
export const GoingsOn = ({ room }: { room: RoomListItem }) =>
  GOINGS_ON.filter(({ key }) => room[key]).map(({ key, icon, color, label }) => (
    <View
      key={key}
      accessibilityRole="image"
      accessibilityLabel={label}
      style={[styles.goingOn, { backgroundColor: color }]}
    >
      <Icon name={icon} size={13} />
    </View>
  ));

/**
 * Shows "3 / 8" for 3 occupants and 8 seats. If `maxSeats` is missing or 0, just the "3" is shown.
 */
export function Occupancy({ occupants, maxSeats }: { occupants: number; maxSeats?: number }) {
  const isLive = occupants > 0;
  // The bars and the number share this colour, and the chip's background follows the same
  // condition, so an empty room looks quiet as a whole.
  const color = isLive ? colors.status.successText : colors.text.quiet;
  return (
    <View style={[styles.chip, isLive ? styles.liveChip : styles.emptyChip]}>
      <Bars color={color} />
      <Text allowFontScaling={false} numberOfLines={1} style={[styles.count, { color }]}>
        {maxSeats ? `${occupants} / ${maxSeats}` : occupants}
      </Text>
    </View>
  );
}

export const Popularity = ({ text }: { text: string }) => (
  <View style={[styles.chip, styles.hotChip]}>
    <Text allowFontScaling={false} numberOfLines={1} style={styles.hot}>
      🔥 {text}
    </Text>
  </View>
);

/**
 * The chips have a fixed height of 20, which is why their texts turn font scaling off: enlarged
 * text would no longer fit.
 */
const styles = StyleSheet.create({
  faces: { flexDirection: 'row' },
  face: {
    width: FACE,
    height: FACE,
    borderRadius: FACE / 2,
    borderWidth: 1.5,
    borderColor: colors.surface.sheet,
    backgroundColor: colors.surface.picture,
  },
  nextFace: { marginStart: -7 },
  goingOn: { width: 22, height: 20, alignItems: 'center', justifyContent: 'center', borderRadius: 7 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 20,
    paddingHorizontal: 7,
    borderRadius: 10,
  },
  liveChip: { backgroundColor: tint(colors.status.success, 0.15) },
  emptyChip: { backgroundColor: colors.surface.soft },
  hotChip: { backgroundColor: 'rgba(249, 115, 22, 0.18)' },
  count: { fontSize: 11, lineHeight: 15, fontWeight: '700' },
  hot: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: '#fdba74' },
});
