// Pins a room to the top of Explore.

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/api/server-error';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { pinRoom, unpinRoom } from './api';
import { Dialog } from './dialog';
import { Choice, Field } from './fields';
import { ADMIN_KEYS } from './keys';
import { Pill } from './rows';
import { useAction } from './use-action';

/**
 * What pinning changes: the lists of rooms and the list of pins.
 */
export const ROOM_LISTS = [ADMIN_KEYS.rooms(), ADMIN_KEYS.roomPins];
/**
 * The limit for the check, the field's label and the error message alike.
 */
const MAX_RANK = 50;
/**
 * Strings, because they are compared with the field's text and written into it. Each must lie
 * between 1 and `MAX_RANK`, or pressing it would lead to an error.
 */
const QUICK_RANKS = ['1', '2', '3', '5', '10'];

interface PinRoomModalProps {
  /** The room to pin. Without one, the dialog is closed. */
  room?: { _id: string; roomName: string } | null;
  currentRank?: number | null;
  onClose: () => void;
}

/**
 * The key gives each room a form of its own. Without it, the rank typed for one room and its error
 * would still be there when another room is chosen.
 */
export const PinRoomModal = ({ room, ...props }: PinRoomModalProps) =>
  room ? <PinForm key={room._id} room={room} {...props} /> : null;

type PinFormProps = PinRoomModalProps & { room: NonNullable<PinRoomModalProps['room']> };

/**
 * Both pinning and unpinning go through `run` with a rank, where null means unpin. Failures appear
 * inside the form, which stays open to try again; success shows a message and closes it.
 */
function PinForm({ room, currentRank, ...props }: PinFormProps) {
  const close = useCloseIfMounted(props.onClose);
  // A room that isn't pinned starts at rank 1. The text is kept as typed and becomes a number when
  // it is submitted, so the field can be empty in the meantime.
  const [text, setText] = useState(String(currentRank || 1));
  const [error, setError] = useState<string | null>(null);
  // Used by the field and by the quick choices, so an error about the old rank disappears either
  // way.
  const changeText = (next: string) => {
    setText(next);
    setError(null);
  };

  // One action for both directions, so that the Pin and Remove buttons are busy together and can't
  // run against each other.
  const save = useAction(
    (rank: number | null) => (rank === null ? unpinRoom(room._id) : pinRoom(room._id, rank)),
    {
      changes: ROOM_LISTS,
      // A function instead of fixed texts, so that the reason can be shown in the form. The rank
      // tells which of the two operations failed.
      failure: (failure, rank) =>
        setError(failureText(failure, `Failed to ${rank === null ? 'unpin' : 'pin'} room`)),
      // For rank 3, the message ends with "pinned to Explore at Rank #3. It appears before
      // rocket-pinned rooms." After unpinning, it just says "unpinned."
      onDone(_, rank) {
        const outcome = rank === null ? 'unpinned' : `pinned to Explore at Rank #${rank}`;
        const place = rank === null ? '' : ' It appears before rocket-pinned rooms.';
        AppAlert.alert('Success', `Room "${room.roomName}" ${outcome}.${place}`);
        close();
      },
    },
  );
  const run = (rank: number | null) => {
    setError(null);
    return save.run(rank);
  };
  const handlePin = () => {
    const rank = Number.parseInt(text, 10);
    // The range is negated as a whole because an empty field parses to NaN, for which both
    // comparisons are false. Testing `rank < 1 || rank > MAX_RANK` instead would let NaN through
    // to the server.
    if (!(rank >= 1 && rank <= MAX_RANK))
      return setError(`Rank must be a whole number between 1 and ${MAX_RANK}.`);
    return run(rank);
  };

  return (
    <Dialog
      title="📌 Pin Room to Explore"
      subtitle={room.roomName}
      icon="pin"
      color={colors.accent.gold}
      maxWidth={380}
      action={currentRank ? 'Update Rank' : 'Pin to Top'}
      busyAction="Saving..."
      busy={save.busy}
      onAction={handlePin}
      onClose={close}
    >
      <Text style={styles.note}>
        Pinned rooms appear at the very top of Explore (Rank 1 is first), strictly before rocket-pinned rooms.
      </Text>
      <Field
        label={`Explore Rank (1 to ${MAX_RANK})`}
        placeholder="e.g. 1"
        keyboardType="number-pad"
        value={text}
        onChangeText={changeText}
      />
      <View style={styles.ranks}>
        {QUICK_RANKS.map((rank) => (
          <Choice key={rank} text={`#${rank}`} isChosen={rank === text} onPress={() => changeText(rank)} />
        ))}
      </View>
      {error && (
        <Text accessibilityLiveRegion="polite" style={styles.error}>
          {error}
        </Text>
      )}
      {!!currentRank && <Pill label="Remove Pin" tone="danger" busy={save.busy} onPress={() => run(null)} />}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  note: { color: hues.lilac[600], fontSize: 12.5, lineHeight: 18 },
  ranks: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  error: { color: '#ff8a8a', fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
});
