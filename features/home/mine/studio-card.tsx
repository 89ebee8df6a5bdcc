/*
 * Shows a card for the room the user owns, with its picture, a shortened id to copy, a line about
 * its seats and a button to enter. Entering is left to the parent through `onEnter`, while copying
 * is handled inside the id pill and ends in a toast. The status is worked out from the seats at
 * render time, so it is as fresh as the `room` object passed in.
 */
import { setStringAsync } from 'expo-clipboard';
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { showAppToast } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import type { RoomSnapshot } from '@/shared/wire/room';
import { Icon } from '@/ui/icon';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint, ZefaTokens } from '@/ui/theme';

/**
 * Holds the fields that the card reads. `useMine` casts the server's answer to this type without
 * checking the fields, so the compiler can't vouch for what arrives at run time.
 */
export type OwnRoom = Pick<
  RoomSnapshot,
  '_id' | 'roomName' | 'photoUrl' | 'backgroundUrl' | 'seatsArray' | 'maxSeats'
>;

/**
 * `as const` keeps the pair a tuple in its type, so its length of two is known where
 * `LinearGradient` takes it.
 */
const BACK = ['rgba(124, 58, 237, 0.5)', 'rgba(76, 29, 149, 0.32)'] as const;
const GOLD = [hues.amber[300], hues.amber[500]] as const;
/**
 * Side of the square picture. The fallback uses the same style, so the crown, which is placed
 * relative to their wrapper, sits at the same spot in both cases.
 */
const PICTURE = 76;

interface StudioCardProps {
  room: OwnRoom;
  onEnter: () => void;
}

/** The user's own room. */
export function StudioCard({ room, onEnter }: StudioCardProps) {
  const { t } = useTranslation('common');
  // The picture is chosen with `||` and not `??`, so an empty `photoUrl` gives way to the
  // background just as a missing one does. The microphone is handed to `SafeImage` as the
  // fallback.
  return (
    <LinearGradient colors={BACK} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.card}>
      <View style={styles.top}>
        <View>
          <SafeImage
            source={room.photoUrl || room.backgroundUrl}
            style={styles.picture}
            contentFit="cover"
            cachePolicy="memory-disk"
            fallback={
              <View style={[styles.picture, styles.noPicture]}>
                <Text style={styles.mic}>🎙️</Text>
              </View>
            }
          />
          <View style={styles.crown}>
            <Text allowFontScaling={false} style={styles.crownSign}>
              👑
            </Text>
          </View>
        </View>
        <View style={styles.lines}>
          <View style={styles.pills}>
            <View style={styles.studio}>
              <Text allowFontScaling={false} numberOfLines={1} style={styles.studioText}>
                {t('hostStudio')}
              </Text>
            </View>
            <IdPill id={room._id} />
          </View>
          <Text numberOfLines={1} style={styles.name}>
            {room.roomName}
          </Text>
          <StatusLine room={room} />
        </View>
      </View>
      <Pressable
        onPress={() => {
          // The feedback precedes the callback, so it doesn't wait for whatever `onEnter` starts.
          // It is the firm tap, unlike the light one for copying the id.
          tapFirmly();
          onEnter();
        }}
      >
        <LinearGradient colors={GOLD} style={styles.enter}>
          <Icon name="radio" size={18} color={colors.onGold} />
          <Text numberOfLines={1} style={styles.enterText}>
            {t('enterRoom')}
          </Text>
        </LinearGradient>
      </Pressable>
    </LinearGradient>
  );
}

function StatusLine({ room }: { room: OwnRoom }) {
  const { t } = useTranslation('common');
  // A seat counts if it has a user. Seats of "a", null and "b" give 2, and with `maxSeats` at 8
  // the line ends in "2/8". Listeners without a seat don't appear in this number.
  const taken = listOf(room.seatsArray).filter((seat) => seat?.userId).length;
  // One taken seat is enough, no matter whose it is, so the room can be on air without its owner.
  // The dot is then red, and green while the seats are empty.
  const isOnAir = taken > 0;
  return (
    <View style={styles.status}>
      <View
        style={[
          styles.dot,
          { backgroundColor: isOnAir ? colors.status.dangerDeep : ZefaTokens.colors.success },
        ]}
      />
      <Text numberOfLines={1} style={styles.statusText}>
        {isOnAir ? `${t('onAir')} · ${taken}/${room.maxSeats}` : t('studioReady')}
      </Text>
    </View>
  );
}

/**
 * Shows the last six characters but copies the whole id, which the toast repeats in full.
 * "64f1c0a9b2" appears as "c0a9b2", and an id of six characters or fewer appears unshortened.
 */
function IdPill({ id }: { id: string }) {
  const { t } = useTranslation('common');
  const copy = async () => {
    tapLightly();
    // The toast waits for the clipboard write to finish, so it can't announce a copy that then
    // throws. Catching the error also keeps a failed write from rejecting the promise that `copy`
    // returns.
    try {
      await setStringAsync(id);
      showAppToast(t('copy'), t('roomIdCopied', { id }));
    } catch {
      // Copying failed, so no toast appears.
    }
  };
  // The pill is only as high as its text line of 20. The `hitSlop` adds 10 on every side, which
  // makes the touch area 40 high without changing the layout.
  return (
    <Pressable
      accessibilityLabel={`Copy room ID ${id.slice(-6)}`}
      hitSlop={10}
      onPress={copy}
      style={styles.id}
    >
      <Text allowFontScaling={false} style={styles.idText}>
        ID: {id.slice(-6)}
      </Text>
      <Icon name="copy-outline" size={12} color={colors.text.link} />
    </Pressable>
  );
}

/**
 * `lines` takes the width left beside the picture and so sets the limit at which long texts are
 * cut. In the line of pills, only `studio` may shrink, so a long translation is shortened while
 * the id stays readable. The button's radius of 23 is half its height of 46, which rounds its ends
 * fully.
 */
const styles = StyleSheet.create({
  card: {
    gap: 14,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.gold,
    boxShadow: '0px 8px 24px rgba(76, 29, 149, 0.45)',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: PICTURE, height: PICTURE, borderRadius: 18 },
  noPicture: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.accent.purple },
  mic: { fontSize: 34, lineHeight: 44 },
  crown: {
    position: 'absolute',
    end: -6,
    bottom: -6,
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    borderWidth: 1.5,
    borderColor: colors.accent.gold,
    backgroundColor: colors.surface.picture,
  },
  crownSign: { fontSize: 13, lineHeight: 18 },
  lines: { flex: 1, gap: 3 },
  pills: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  studio: {
    flexShrink: 1,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: colors.surface.gold,
  },
  studioText: { fontSize: 11, lineHeight: 20, fontWeight: '800', color: colors.text.gold },
  id: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: colors.surface.strong,
  },
  idText: { fontSize: 11, lineHeight: 20, fontWeight: '600', color: colors.text.pale },
  // As wide as its text, so that it is aligned correctly in right-to-left layouts too.
  name: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    fontFamily: fonts.displayBold,
    fontSize: 19,
    lineHeight: 28,
    color: colors.text.bright,
  },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  statusText: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '600', color: colors.text.pale },
  enter: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 46,
    borderRadius: 23,
    boxShadow: `0px 3px 12px ${tint(colors.accent.gold, 0.35)}`,
  },
  enterText: { fontSize: 16, lineHeight: 23, fontWeight: '800', color: colors.onGold },
});
