import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PinEntryModal } from '@/features/home/pin-entry-modal';
import { setRoomPassword } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/server-error';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { Card } from './card';

const FAILED = "Couldn't update the room PIN. Try again.";

/** Locks the room. What happens here happens at once, without the save of the other settings. */
export function PinCard({ room }: { room: RoomSnapshot }) {
  const { t } = useTranslation('rooms');
  const [isAsking, setAsking] = useState(false);
  const [pin, setPin] = useState('');
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useOneAtATime();
  const isLocked = Boolean(room.hasPassword);

  const apply = (password: string | null) =>
    run(async () => {
      setError(null);
      try {
        await setRoomPassword(room._id, password);
        const state = useRoomStore.getState();
        if (state.room?._id === room._id) state.patchRoom({ hasPassword: password !== null });
        setAsking(false);
      } catch (failure) {
        const text = failureText(failure, FAILED);
        if (password === null) AppAlert.alert("Couldn't unlock", text);
        else setError(text);
      }
    });
  const ask = () => {
    setPin('');
    setError(null);
    setAsking(true);
  };
  return (
    <Card title={t('roomSecurityLock4digitPin')}>
      <Text style={[styles.state, isLocked && styles.locked]}>
        {isLocked ? '🔒 Locked (4-Digit PIN Required)' : '🔓 Unlocked (No PIN Required)'}
      </Text>
      <View style={styles.buttons}>
        <PrimaryButton label={isLocked ? 'Change PIN' : 'Lock room'} onPress={ask} style={styles.button} />
        {isLocked && (
          <PrimaryButton
            label="Unlock room"
            variant="secondary"
            disabled={busy}
            onPress={() => void apply(null)}
            style={styles.button}
          />
        )}
      </View>
      <PinEntryModal
        visible={isAsking}
        title={isLocked ? 'Change room PIN' : 'Lock this room'}
        subtitle="Enter a 4-digit PIN. Anyone joining will need it."
        pin={pin}
        onChangePin={(digits) => {
          setPin(digits);
          setError(null);
        }}
        busy={busy}
        error={error}
        onConfirm={() => void apply(pin)}
        onCancel={() => setAsking(false)}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  state: { fontSize: 13.5, lineHeight: 19, fontWeight: '700', color: colors.status.success },
  locked: { color: colors.accent.gold },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
