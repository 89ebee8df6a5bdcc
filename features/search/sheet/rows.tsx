/*
 * Draws the two kinds of search result, a room and a person, on one shared layout: a picture, two
 * lines of text and an action at the end. Both rows only fill the slots of that layout and pass
 * taps to their callbacks; they keep no state and send no requests. What a tap leads to, and
 * whether somebody counts as followed, is decided by the owner of the list.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getOccupantsCount } from '@/features/home/explore-config';
import { getCountryMeta } from '@/lib/countries';
import { shortId } from '@/lib/short-id';
import type { RoomListItem } from '@/shared/wire/room';
import type { FoundUser } from '@/shared/wire/room-administration';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { LevelBadges } from '@/ui/identity/level-badges';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/**
 * Both the row and its pressable part get this height, so the whole height beside the action
 * reacts to a tap, not just the picture and the text.
 */
const ROW_HEIGHT = 66;
/**
 * Centred in a row of 66, a cover of 46 leaves 10 above and 10 below. The placeholder for a
 * missing photo shares this size, so the text doesn't shift when it is used.
 */
const COVER = 46;
/**
 * `as const` keeps this a read-only pair instead of an array of unknown length, so the type itself
 * shows that there are two colours to blend.
 */
const ENTER_GRADIENT = [hues.violet[500], hues.pink[500]] as const;

interface RoomRowProps {
  room: RoomListItem;
  onEnter: (roomId: string) => void;
}

export function RoomRow({ room, onEnter }: RoomRowProps) {
  const { t } = useTranslation('rooms');
  // The row and its button share this handler, so a tap on either one does the same. A password
  // changes only the lock icon and the label here; asking for it is left to whoever handles
  // `onEnter`.
  const enter = () => onEnter(room._id);
  return (
    <Row
      onPress={enter}
      picture={
        <SafeImage
          source={room.photoUrl}
          recyclingKey={room._id}
          style={styles.cover}
          contentFit="cover"
          cachePolicy="memory-disk"
          fallback={
            <View style={[styles.cover, styles.noCover]}>
              <Icon name="mic" size={22} color="rgba(255, 255, 255, 0.85)" />
            </View>
          }
        />
      }
      name={
        <>
          {room.hasPassword === true && <Icon name="lock-closed" size={13} color={colors.status.warning} />}
          <Text numberOfLines={1} style={styles.name}>
            {room.roomName}
          </Text>
        </>
      }
      details={
        <>
          <Text style={styles.detail}>ID: {shortId(room._id)}</Text>
          <Icon name="people" size={13} color={colors.text.secondary} />
          <Text style={styles.detail}>{getOccupantsCount(room)}</Text>
        </>
      }
      action={
        <Pressable hitSlop={6} onPress={enter}>
          <LinearGradient
            colors={ENTER_GRADIENT}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.button}
          >
            <Text numberOfLines={1} style={styles.buttonText}>
              {t(room.hasPassword ? 'enterWithPin' : 'searchEnterRoom')}
            </Text>
          </LinearGradient>
        </Pressable>
      }
    />
  );
}

interface PersonRowProps {
  person: FoundUser;
  /**
   * Comes from the owner rather than from `person.isFollowing`, because the search result doesn't
   * change when the button is tapped.
   */
  isFollowed: boolean;
  onOpen: (person: FoundUser) => void;
  /**
   * Receives the state that is shown now, not the wanted one. A tap on "follow" passes false, and
   * the receiver has to invert it.
   */
  onFollow: (userId: string, isFollowed: boolean) => void;
}

export function PersonRow({ person, isFollowed, onOpen, onFollow }: PersonRowProps) {
  const { t } = useTranslation('rooms');
  // `||` rather than `??`, so an empty display name also falls back: '' with the username 'ana'
  // gives 'ana'. The avatar gets the same name as its label.
  const name = person.displayName || person.username;
  // Stays undefined if the country has no known data, and the flag is then left out instead of
  // leaving an empty text with a gap.
  const flag = getCountryMeta(person.country)?.flagEmoji;
  return (
    <Row
      onPress={() => onOpen(person)}
      picture={
        <View>
          <Avatar
            uri={person.avatarUrl}
            avatarFrame={person.avatarFrame}
            userId={person._id}
            label={name}
            size={44}
          />
          {person.online === true && <View style={styles.online} />}
        </View>
      }
      name={
        <>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {!!flag && <Text style={styles.flag}>{flag}</Text>}
        </>
      }
      details={
        <>
          <Text style={styles.detail}>ID: {person.displayId}</Text>
          <LevelBadges blueLevel={person.blueLevel} pinkLevel={person.pinkLevel} size="xs" />
        </>
      }
      action={
        <Pressable
          isToggle
          accessibilityState={{ selected: isFollowed }}
          hitSlop={6}
          onPress={() => onFollow(person._id, isFollowed)}
          style={[styles.button, isFollowed ? styles.following : styles.follow]}
        >
          <Text numberOfLines={1} style={[styles.buttonText, isFollowed && styles.followingText]}>
            {t(isFollowed ? 'following' : 'follow')}
          </Text>
        </Pressable>
      }
    />
  );
}

/**
 * The slots are nodes rather than strings, because each line mixes text with icons, flags or
 * badges. `onPress` belongs to the picture and the text only; the action brings its own handler.
 */
interface RowProps {
  onPress: () => void;
  picture: ReactNode;
  name: ReactNode;
  details: ReactNode;
  action: ReactNode;
}

/** The action is beside the button of the row, because buttons can't be nested. */
const Row = ({ onPress, picture, name, details, action }: RowProps) => (
  <View style={styles.row}>
    <Pressable onPress={onPress} style={styles.main}>
      {picture}
      <View style={styles.lines}>
        <View style={styles.line}>{name}</View>
        <View style={styles.line}>{details}</View>
      </View>
    </Pressable>
    {action}
  </View>
);

/**
 * `name` may shrink, so a long name is cut off while the lock or the flag beside it stays visible.
 * The button is 34 high, and the `hitSlop` of 6 on each side makes 46 of it touchable. The border
 * of the online dot has the same colour as the background of the sheet, which makes the dot look
 * cut out of the avatar; change both together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, height: ROW_HEIGHT },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 18, height: ROW_HEIGHT },
  cover: { width: COVER, height: COVER, borderRadius: 12 },
  noCover: { alignItems: 'center', justifyContent: 'center', backgroundColor: hues.violet[700] },
  lines: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.primary },
  flag: { fontSize: 13, lineHeight: 20 },
  detail: { fontSize: 12, lineHeight: 17, color: colors.text.secondary },
  online: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: '#1a0f38',
    backgroundColor: hues.green[500],
  },
  button: {
    minWidth: 74,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
  },
  buttonText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.white },
  follow: { backgroundColor: hues.violet[600] },
  following: { backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  followingText: { color: colors.text.secondary },
});
