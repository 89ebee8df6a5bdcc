/*
 * Draws one room as a pressable card and leads the user through the PIN check of a locked room.
 * Touching the card prepares the room, and completing the press either enters through
 * `useRoomDoor` or calls the plain `onPress`. The typed PIN, the error and the busy flag live in
 * that hook, and the card passes them on to the dialog. The body derives what it shows from the
 * room and a few flags.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { RoomStatusIcons } from '@/features/rooms/room-status-icons';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomListItem } from '@/shared/wire/room';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, tint } from '@/ui/theme';
import { facesOf, roomFlag, shownTags } from './card/card-texts';
import { Faces, GoingsOn, Occupancy, Popularity } from './card/crowd';
import { RoomCover } from './card/room-cover';
import { type OpenRoom, prepareRoom, useRoomDoor } from './card/use-room-door';
import { getOccupantsCount } from './explore-config';
import { PinEntryModal } from './pin-entry-modal';

export { isAskingForPin } from './card/use-room-door';

/**
 * Window width under which the card shrinks its cover from 82 to 72, uses a smaller name and shows
 * two tags instead of three. A width of 374 is compact and 375 is not.
 */
const COMPACT_BELOW = 375;
const ELITE_WASH = ['rgba(255, 200, 77, 0.2)', 'rgba(139, 92, 246, 0.14)'] as const;

interface RoomCardProps {
  room: RoomListItem;
  /** Opens the room. Gets the PIN if the user had to enter it. */
  onPressRoom?: OpenRoom;
  /** Called only if `onPressRoom` is missing. */
  onPress?: () => void;
  /** Attached to the card's lower edge. */
  footer?: ReactNode;
}

/**
 * `memo` compares the props shallowly, so it saves a render only if the parent passes the same
 * `room`, callbacks and footer again. A footer element created inline is a new object each time
 * and defeats it.
 */
export const RoomCard = memo(function RoomCard({ room, onPressRoom, onPress, footer }: RoomCardProps) {
  const isCompact = useWindowDimensions().width < COMPACT_BELOW;
  // Both marks come from end times and not from stored flags. The same two booleans go to the
  // border and to the body, so the frame and the icons agree.
  const pinned = useIsInFuture(room.pagePinnedUntil);
  const elite = useIsInFuture(room.eliteTagUntil);
  // Hooks can't be called conditionally, so the door exists even without `onPressRoom` and then
  // gets a function that does nothing. `press` doesn't enter it in that case.
  const door = useRoomDoor(room, onPressRoom ?? (() => {}));
  const press = () => {
    tapLightly();
    // `void` marks the promise as deliberately not awaited. Progress reaches the card through
    // `door.isBusy` instead.
    if (onPressRoom) void door.enter();
    else onPress?.();
  };
  // Later styles win, so a room that is both elite and pinned has the orange border but keeps the
  // golden glow, which `pinned` doesn't touch. `pressed` repeats the opacity and scale of the
  // touch feedback, so the card still looks pressed while the door is busy. The footer stands
  // outside the `Pressable`, so a tap on it doesn't open the room.
  return (
    <>
      <Pressable
        onPressIn={() => prepareRoom(room)}
        onPress={press}
        pressedOpacity={0.88}
        pressedScale={0.99}
        style={[
          styles.card,
          elite && styles.elite,
          pinned && styles.pinned,
          !!footer && styles.withFooter,
          door.isBusy && styles.pressed,
        ]}
      >
        {elite && (
          <LinearGradient
            colors={ELITE_WASH}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={[StyleSheet.absoluteFill, styles.wash, !!footer && styles.withFooter]}
          />
        )}
        <CardBody room={room} isCompact={isCompact} pinned={pinned} elite={elite} />
      </Pressable>
      {!!footer && <View style={styles.footer}>{footer}</View>}
      {door.isAskingForPin && (
        <PinEntryModal
          visible
          title="Private room"
          subtitle="Enter the 4-digit PIN to join"
          confirmLabel="Join"
          pin={door.pin}
          onChangePin={door.typePin}
          onConfirm={door.submitPin}
          onCancel={door.cancel}
          busy={door.isBusy}
          error={door.error}
        />
      )}
    </>
  );
});

interface CardBodyProps {
  room: RoomListItem;
  isCompact: boolean;
  pinned: boolean;
  elite: boolean;
}

function CardBody({ room, isCompact, pinned, elite }: CardBodyProps) {
  // Counted once for both the cover and the occupancy, so a card can't look live next to a count
  // of 0.
  const occupants = getOccupantsCount(room);
  const faces = facesOf(room);
  // The tags serve as keys, so `shownTags` has to return distinct ones. An empty description gives
  // way to the room's name, which keeps the last line filled. The `!!` turns an empty popularity
  // text into false, which React skips, whereas a bare string directly inside a `View` is an error
  // in React Native.
  return (
    <>
      <RoomCover
        room={room}
        size={isCompact ? 72 : 82}
        isLive={occupants > 0}
        pinned={pinned}
        elite={elite}
      />
      <View style={styles.lines}>
        <View style={styles.line}>
          <Text allowFontScaling={false} style={styles.flag}>
            {roomFlag(room)}
          </Text>
          <Text numberOfLines={1} style={[styles.name, isCompact && styles.smallName]}>
            {room.roomName}
          </Text>
          <View style={styles.atEnd}>
            <RoomStatusIcons pinned={pinned} elite={elite} size={14} />
          </View>
        </View>
        <View style={styles.line}>
          <View style={styles.tags}>
            <GoingsOn room={room} />
            {shownTags(room.tags, isCompact ? 2 : 3).map((tag) => (
              <Text key={tag} allowFontScaling={false} numberOfLines={1} style={styles.tag}>
                {tag}
              </Text>
            ))}
          </View>
          {faces.length > 0 && <Faces pictures={faces} />}
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.description}>
            {room.description || room.roomName}
          </Text>
          <View style={[styles.line, styles.atEnd]}>
            {!!room.popularityDisplay && <Popularity text={room.popularityDisplay} />}
            <Occupancy occupants={occupants} maxSeats={room.maxSeats} />
          </View>
        </View>
      </View>
    </>
  );
}

/**
 * The wash lies inside the card's border, so its radius is 18 - 1 = 17, and it lets touches
 * through. With a footer, the card and the wash lose their lower rounding, and the footer
 * continues the shape with the same 18. The footer has no top border because the card's lower
 * border already separates the two.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 10,
    padding: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.mist,
    backgroundColor: colors.surface.mist,
  },
  elite: {
    borderColor: tint(colors.accent.gold, 0.75),
    boxShadow: `0px 0px 14px ${tint(colors.accent.gold, 0.28)}`,
  },
  pinned: { borderColor: hues.orange[400] },
  withFooter: { borderBottomStartRadius: 0, borderBottomEndRadius: 0 },
  pressed: { opacity: 0.88, transform: [{ scale: 0.99 }] },
  wash: { borderRadius: 17, pointerEvents: 'none' },
  footer: {
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: colors.border.mist,
    borderBottomStartRadius: 18,
    borderBottomEndRadius: 18,
    backgroundColor: colors.surface.mist,
  },
  lines: { flex: 1, justifyContent: 'space-evenly' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  // Pushes the rest to the end of the line, so that the texts before it keep their own width in right-to-left
  // layouts.
  atEnd: { marginStart: 'auto' },
  flag: { fontSize: 14, lineHeight: 20 },
  name: { flexShrink: 1, fontSize: 15.5, lineHeight: 21, fontWeight: '700', color: colors.text.primary },
  smallName: { fontSize: 14, lineHeight: 19 },
  tags: { flex: 1, flexDirection: 'row', gap: 5, overflow: 'hidden' },
  tag: {
    flexShrink: 1,
    paddingHorizontal: 7,
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.text.soft,
    borderRadius: 7,
    backgroundColor: tint(colors.accent.purple, 0.15),
    overflow: 'hidden',
  },
  description: { flexShrink: 1, fontSize: 12, lineHeight: 17, color: colors.text.secondary },
});
