// A small button that shows that a user is in a room, and opens this room.

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomPresence } from '@/shared/wire/identity';
import { FirstField } from '@/ui/first-field';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { RoomPresenceBars } from './room-presence-bars';

interface UserRoomChipProps {
  presence?: RoomPresence[string] | null;
  size?: number;
  /** Called before the room opens, so that a sheet can close. */
  onBeforeJoin?: () => void;
}

export function UserRoomChip({ presence, size = 26, onBeforeJoin }: UserRoomChipProps) {
  /** The room whose password is being typed. The user in the row may leave it meanwhile. */
  const [lockedRoom, setLockedRoom] = useState<string | null>(null);
  const join = (roomId: string, pin?: string) => {
    onBeforeJoin?.();
    openRoom(roomId, pin ? { pin } : undefined);
  };
  const press = ({ roomId, hasPassword }: RoomPresence[string]) => {
    tapLightly();
    if (hasPassword) setLockedRoom(roomId);
    else join(roomId);
  };
  return (
    <>
      {presence && (
        <Pressable
          accessibilityLabel={
            presence.inOwnRoom ? 'In their own room. Tap to join.' : 'In a room. Tap to join.'
          }
          hitSlop={8}
          onPress={() => press(presence)}
        >
          <RoomPresenceBars ownRoom={presence.inOwnRoom} size={size} />
        </Pressable>
      )}
      {lockedRoom && (
        <PasswordDialog
          onCancel={() => setLockedRoom(null)}
          onJoin={(pin) => {
            setLockedRoom(null);
            join(lockedRoom, pin);
          }}
        />
      )}
    </>
  );
}

function PasswordDialog({ onCancel, onJoin }: { onCancel: () => void; onJoin: (password: string) => void }) {
  const [text, setText] = useState('');
  const submit = () => onJoin(text.trim());
  return (
    <CenterModal visible onClose={onCancel} maxWidth={320}>
      <PremiumCard variant="purple" accentHighlight style={styles.frame}>
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            Room password
          </Text>
          <FirstField
            secureTextEntry
            accessibilityLabel="Room password"
            placeholder="Enter password"
            placeholderTextColor={colors.text.muted}
            value={text}
            onChangeText={setText}
            onSubmitEditing={submit}
            style={styles.input}
          />
          <View style={styles.buttons}>
            <Pressable onPress={onCancel} style={[styles.button, styles.cancel]}>
              <Text style={styles.cancelText}>Cancel</Text>
            </Pressable>
            <Pressable onPress={submit} style={[styles.button, styles.join]}>
              <Text style={styles.joinText}>Join</Text>
            </Pressable>
          </View>
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%' },
  card: { gap: 14, padding: 18 },
  title: { color: colors.text.bright, fontSize: 17, fontWeight: '700', textAlign: 'center' },
  input: {
    height: 46,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
    color: colors.text.bright,
    fontSize: 16,
  },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  cancel: { backgroundColor: 'rgba(255, 255, 255, 0.09)' },
  cancelText: { color: hues.lilac[200], fontSize: 15, fontWeight: '700' },
  join: { backgroundColor: colors.accent.gold },
  joinText: { color: colors.onGold, fontSize: 15, fontWeight: '800' },
});
