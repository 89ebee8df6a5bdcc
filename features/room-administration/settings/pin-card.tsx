/*
 * Shows whether a room is locked and lets the user set, change or remove its PIN. Setting and
 * changing take the same path through the PIN dialog, while removing sends null without asking for
 * anything. Each request goes straight to the server, and on success the room held in the app is
 * patched so that the card shows the new state. The PIN itself is kept only in this component's
 * state, since the room just says whether it has one.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PinEntryModal } from '@/features/home/pin-entry-modal';
import { setRoomPassword } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { failureText, showOutcome } from '@/lib/api/server-error';
import { roomServices } from '@/lib/room-services';
import type { RoomSnapshot } from '@/shared/wire/room';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { patchHeldRoom } from '../parts/held-room';
import { Card } from './card';

const FAILED = "Couldn't update the room PIN. Try again.";

/** Sets or removes the room's PIN. This takes effect at once, without saving the other settings. */
export function PinCard({ room }: { room: RoomSnapshot }) {
  const { t } = useTranslation('rooms');
  const [isAsking, setAsking] = useState(false);
  const [pin, setPin] = useState('');
  // Shown inside the PIN dialog, so it is used only for requests that were sent from there.
  const [error, setError] = useState<string | null>(null);
  const isLocked = Boolean(room.hasPassword);

  // A string sets or replaces the PIN, and null removes it. The callbacks get the same argument
  // and use it to tell the two apart.
  const { busy, run } = useDeed((password: string | null) => setRoomPassword(room._id, password), {
    changes: [],
    // Any PIN gives `hasPassword: true`, and null gives false. The dialog closes only here, so
    // after a failure it stays open with the digits still in it.
    onDone: (_, password) => {
      patchHeldRoom(room._id, { hasPassword: password !== null });
      setAsking(false);
    },
    // Removing a PIN happens without the dialog, so its error needs a message of its own. The
    // other errors appear beside the digits, where the user can try again.
    failure: (failure, password) => {
      if (password === null) showOutcome(failure, "Couldn't unlock", FAILED);
      else setError(failureText(failure, FAILED));
      // Requested after either kind of failure, because the lock state shown here may no longer
      // match the server's.
      roomServices.requestResync();
    },
  });
  const lock = () => {
    setError(null);
    void run(pin);
  };
  // Clears what the last attempt left behind, so that an old PIN or error does not appear when the
  // dialog opens.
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
            onPress={() => void run(null)}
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
          // The message was about the previous digits, so it goes as soon as they are edited.
          setError(null);
        }}
        busy={busy}
        error={error}
        onConfirm={lock}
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
