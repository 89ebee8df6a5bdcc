/*
 * Shows the room that a profile's owner is in, and takes the viewer there with a tap. An open room
 * is entered at once, while a protected one first brings up a password prompt, which then calls
 * `openRoom` itself with the text typed. The card's only state is whether that prompt is up, and
 * the prompt keeps the typed text to itself.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RoomPresenceBars } from '@/features/friends/room-presence-bars';
import { openRoom } from '@/features/room-session/open-room';
import { tapLightly } from '@/lib/platform/haptics';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { FirstField } from '@/ui/first-field';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';

/**
 * The profile's field may be empty, but this type leaves that out, so the card can be drawn only
 * for somebody who is in a room.
 */
type Room = NonNullable<PublicUserProfile['currentRoom']>;

/** Opens the room where the profile's owner is right now. */
export function RoomCard({ room }: { room: Room }) {
  // The prompt is mounted only while this is true, so text typed before a cancel is gone when it
  // opens again.
  const [isAsking, setAsking] = useState(false);
  const press = () => {
    tapLightly();
    // No PIN is passed for a room without a password. For a protected one, nothing is requested
    // until the prompt is submitted.
    if (room.hasPassword) setAsking(true);
    else void openRoom(room.id);
  };
  return (
    <>
      <Pressable
        accessibilityLabel={`In Room: ${room.name}. Tap to join.`}
        hitSlop={4}
        onPress={press}
        style={styles.card}
      >
        <RoomPresenceBars ownRoom={room.isOwnRoom} size={30} />
        <View style={styles.texts}>
          <Text style={styles.call}>TAP TO JOIN</Text>
          <Text numberOfLines={1} style={styles.name}>
            {room.name}
          </Text>
        </View>
      </Pressable>
      {isAsking && <PasswordPrompt room={room} onClose={() => setAsking(false)} />}
    </>
  );
}

/**
 * Asks for the password of a protected room. Taps on the backdrop are ignored, so a stray touch
 * doesn't throw away what was typed, and Cancel is the button for leaving without joining.
 */
function PasswordPrompt({ room, onClose }: { room: Room; onClose: () => void }) {
  const [text, setText] = useState('');
  // Spaces at the ends are dropped, so ' 1234 ' is sent as '1234'. Text made of spaces alone
  // becomes empty, which keeps the Join button disabled.
  const pin = text.trim();
  const submit = () => {
    // The prompt goes away first, so that it doesn't lie over whatever opening the room brings up.
    // Its unmounting doesn't disturb the call below, which already has the room's ID and the PIN.
    // It also means that the prompt never learns whether the password was accepted.
    onClose();
    void openRoom(room.id, { pin });
  };
  return (
    <CenterModal visible ignoresBackdropTaps onClose={onClose}>
      <PremiumCard variant="purple" style={styles.prompt}>
        <Icon name="lock-closed" size={30} color={colors.accent.gold} />
        <Text accessibilityRole="header" style={styles.title}>
          Protected Room
        </Text>
        <Text style={styles.line}>{`Enter the password for "${room.name}"`}</Text>
        <FirstField
          secureTextEntry
          value={text}
          onChangeText={setText}
          onSubmitEditing={submit}
          returnKeyType="done"
          placeholder="Room Password"
          placeholderTextColor={colors.text.faint}
          style={styles.field}
        />
        <View style={styles.buttons}>
          <Pressable onPress={onClose} style={styles.cancel}>
            <Text style={styles.cancelText}>Cancel</Text>
          </Pressable>
          <ZefaGoldButton title="Join" disabled={!pin} onPress={submit} style={styles.join} />
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

/**
 * The texts are at most 150 wide, so a long room name is cut to its single line instead of
 * stretching the pill. Start and end paddings follow the reading direction, which keeps the
 * narrower one beside the bars. The field and the cancel button have radii of half their heights,
 * 24 for 48 and 23 for 46.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 3,
    paddingStart: 8,
    paddingEnd: 14,
    borderRadius: 99,
    borderWidth: 1,
    borderColor: tint(colors.accent.pink, 0.45),
    backgroundColor: colors.surface.scrim,
  },
  texts: { flexShrink: 1, maxWidth: 150 },
  call: { fontSize: 10, lineHeight: 14, fontWeight: '900', letterSpacing: 0.6, color: colors.text.pink },
  name: { fontSize: 12.5, lineHeight: 18, fontWeight: '700', color: colors.text.bright },
  prompt: { alignItems: 'center', gap: 12, padding: 20 },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
    color: colors.text.bright,
  },
  line: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: colors.text.soft },
  field: {
    width: '100%',
    height: 48,
    paddingHorizontal: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.bright,
    fontSize: 16,
    color: colors.text.bright,
    backgroundColor: colors.surface.shade,
  },
  buttons: { width: '100%', flexDirection: 'row', gap: 12 },
  cancel: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 1,
    borderColor: colors.border.bright,
  },
  cancelText: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: colors.text.soft },
  join: { flex: 1 },
});
