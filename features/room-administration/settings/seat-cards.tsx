/*
 * Contains the two cards that decide which seats a room has. The capacity card is controlled by
 * its parent: a tap only reports the chosen count, which takes effect when the settings are saved.
 * The super seat card sends its change to the server at once and reads its state from the room's
 * seats.
 */
import { StyleSheet, View } from 'react-native';
import { getSeatRowSizes, SUPER_SEAT_INDEX, useSeatLayouts } from '@/features/rooms';
import { setSuperSeat } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomSnapshot } from '@/shared/wire/room';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Switch } from '@/ui/switch';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { SeatLayoutPreview } from '../parts/seat-layout-preview';
import { Card } from './card';

/**
 * Each count includes the owner's seat: 9 is 1 + 2 × 4, and 16 is 1 + 3 × 5. The choices
 * themselves come from `useSeatLayouts`, so a layout without an entry here can still be chosen,
 * but has no text under its title.
 */
const HINTS: Record<number, string | undefined> = {
  3: 'Owner seat on top, two speakers below.',
  5: 'Owner seat on top, four speakers below.',
  9: 'Owner seat on top, two rows of four speakers.',
  13: 'Owner seat on top, three rows of four speakers.',
  16: 'Owner seat on top, three rows of five speakers.',
};

interface SeatCapacityCardProps {
  count: number;
  /**
   * When false, the layouts remain visible with the current one marked, but cannot be pressed.
   */
  canEdit: boolean;
  onChange: (count: number) => void;
}

/**
 * `count` is the value being edited, which may differ from the room's present size. It drives the
 * badge, the marked option and the large preview, so all three change together on a tap.
 */
export function SeatCapacityCard({ count, canEdit, onChange }: SeatCapacityCardProps) {
  const { allowed } = useSeatLayouts();
  return (
    <Card title="Seat Capacity" right={<Text style={styles.badge}>{`🎙️ ${count} seats`}</Text>}>
      <View style={styles.options}>
        {allowed.map((option) => (
          <Pressable
            key={option}
            accessibilityLabel={`${option} seats layout`}
            aria-selected={option === count}
            disabled={!canEdit}
            onPress={() => {
              tapLightly();
              // Also called when the current layout is tapped again, with the same count.
              onChange(option);
            }}
            style={[styles.option, option === count && styles.chosen]}
          >
            <SeatLayoutPreview count={option} selected={option === count} dot={7} />
            <Text style={[styles.number, option === count && styles.chosenNumber]}>{option}</Text>
          </Pressable>
        ))}
      </View>
      <View style={styles.summary}>
        <View style={[styles.picture, styles.chosen]}>
          <SeatLayoutPreview selected count={count} dot={11} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.title}>{`${count} seats`}</Text>
          <Text style={styles.hint}>{HINTS[count]}</Text>
        </View>
      </View>
    </Card>
  );
}

interface SuperSeatCardProps {
  room: RoomSnapshot;
  onUpdated: () => void;
}

/**
 * The switch has no state of its own. It sends the opposite of what the room shows, and moves when
 * the room's list of seats changes.
 */
export function SuperSeatCard({ room, onUpdated }: SuperSeatCardProps) {
  // The seat is on if it exists in the list, whether or not somebody sits there.
  const isOn = room.seatsArray.some(({ seatIndex }) => seatIndex === SUPER_SEAT_INDEX);
  // The super seat is beside the owner's seat, which must have a row of its own for that.
  const hasPlace = getSeatRowSizes(room.maxSeats)[0] === 1;
  // `busy` disables the switch during the request, so a second tap cannot send the same change
  // again.
  const { busy, run } = useDeed(setSuperSeat, {
    changes: [],
    failure: ['Super Seat', 'Could not change the Super Seat.'],
    onDone: onUpdated,
  });
  // Comes after the hooks, which React needs to run in the same order on every render. The test
  // uses the room's own size, so picking another layout in the card above does not show or hide
  // this card until that size reaches the room.
  if (!hasPlace) return null;
  return (
    <Card
      title="Super Seat"
      icon={<Icon name="diamond" size={20} color={isOn ? colors.accent.gold : hues.lilac[600]} />}
      note="For your CP partner, admins and officials only."
      right={
        <Switch
          accessibilityLabel="Super Seat"
          value={isOn}
          disabled={busy}
          onValueChange={() => void run(room._id, !isOn)}
          trackColor={{ true: colors.accent.gold, false: '#4b3f6b' }}
          thumbColor={hues.white}
        />
      }
    />
  );
}

/**
 * A basis of 30% puts three options in a row, as a fourth would need 120%. `flexGrow` then shares
 * out the rest, so options in a shorter last row become wider. `chosen` is used for both the
 * marked option and the large preview, and `chosenNumber` darkens the digits to keep them readable
 * on gold.
 */
const styles = StyleSheet.create({
  badge: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.accent.gold },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  option: {
    flexBasis: '30%',
    minHeight: 84,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    padding: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  chosen: { backgroundColor: colors.accent.gold },
  number: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: hues.white },
  chosenNumber: { color: hues.brown[800] },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { padding: 12, borderRadius: 14 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '800', color: hues.white },
  hint: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
});
