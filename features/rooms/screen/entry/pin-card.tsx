/*
 * Asks for a PIN and tries it by fetching the room with it. If the fetch succeeds, the PIN goes to
 * the screen through onAccepted and the snapshot goes into the query cache; the card itself
 * doesn't navigate. If it fails, tryPin turns the error into a message, and the card empties the
 * boxes for another attempt.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { getRoom } from '@/features/rooms/api';
import { getLocalizedErrorMessage } from '@/lib/api/server-error';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { isPinWanted } from '@/lib/room-pin';
import { useRoomStore } from '@/store/room.store';
import { AppBackground } from '@/ui/app-background';
import { PIN_LENGTH, PinBoxes } from '@/ui/pin-boxes';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getRoomStyles } from '../room-styles';

interface PinCardProps {
  roomId: string;
  onAccepted: (pin: string) => void;
  onCancel: () => void;
}

/** Returns the error message for the user, or null if the PIN was right. */
async function tryPin(
  roomId: string,
  pin: string,
  onAccepted: (pin: string) => void,
): Promise<string | null> {
  try {
    // There is no separate check of the PIN: a wrong one makes this call throw, and the catch
    // below words the message.
    const snapshot = await getRoom(roomId, pin);
    const { activeRoomId, setRoomPassword } = useRoomStore.getState();
    // While another room is active, the password in the store is left alone, and the new PIN
    // reaches only the screen.
    if (!activeRoomId || activeRoomId === roomId) setRoomPassword(pin);
    // Once the screen has the PIN, it enters the room by itself, and leaves another one first.
    onAccepted(pin);
    // Comes after onAccepted, so the PIN has been handed on before readers of this key receive the
    // room.
    queryClient.setQueryData(APP_QUERY_KEYS.room.detail(roomId), snapshot);
    return null;
  } catch (error) {
    // Returned rather than thrown, so that submit goes on to clear its busy state. Only errors
    // that isPinWanted recognises are called a wrong PIN; a lost connection, for example, gets its
    // own message.
    return isPinWanted(error) ? 'Wrong PIN. Try again.' : getLocalizedErrorMessage(error);
  }
}

/** Asks for the PIN of a private room. */
export function PinCard({ roomId, onAccepted, onCancel }: PinCardProps) {
  const { t } = useTranslation('rooms');
  const styles = getRoomStyles(useScale().scale);
  const [typed, setTyped] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  // False during a request, so a second press can't send the PIN twice.
  const canSubmit = typed.length === PIN_LENGTH && !isBusy;

  const submit = async () => {
    // Checked here as well as on the button, because PinBoxes calls submit directly.
    if (!canSubmit) return;
    setIsBusy(true);
    setError(null);
    const problem = await tryPin(roomId, typed, onAccepted);
    // Only a failure empties the boxes; after a success the digits stay.
    if (problem) setTyped('');
    setError(problem);
    setIsBusy(false);
  };

  return (
    <AppBackground>
      <KeyboardAvoidingView style={{ flex: 1 }}>
        <View style={[styles.loadingContainer, { backgroundColor: 'transparent' }]}>
          <View style={styles.pinCard}>
            <View style={styles.pinLockIconContainer}>
              <Text style={styles.giftEmoji}>🔒</Text>
            </View>
            <Text accessibilityRole="header" style={styles.pinCardTitle}>
              {t('privateRoom')}
            </Text>
            <Text style={styles.pinCardSubtitle}>{t('enterThe4digitPinToEnter')}</Text>
            <PinBoxes value={typed} onChange={setTyped} onSubmit={submit} error={error !== null} />
            {error !== null && (
              <Text
                accessibilityLiveRegion="polite"
                style={{ color: colors.status.danger, textAlign: 'center' }}
              >
                {error}
              </Text>
            )}
            <View style={styles.pinActionRow}>
              <Pressable onPress={onCancel} style={styles.pinCancelBtn}>
                <Text style={styles.pinCancelBtnText}>{t('common:cancel')}</Text>
              </Pressable>
              <Pressable
                accessibilityState={{ disabled: !canSubmit, busy: isBusy }}
                disabled={!canSubmit}
                onPress={submit}
                style={styles.pinSubmitBtn}
              >
                <Text numberOfLines={1} style={styles.pinSubmitBtnText}>
                  {t('unlockJoin')}
                </Text>
              </Pressable>
            </View>
          </View>
        </View>
      </KeyboardAvoidingView>
    </AppBackground>
  );
}
