import { StyleSheet, View } from 'react-native';
import { getSeatRowSizes } from '@/features/rooms';
import { hues } from '@/ui/theme';

interface SeatLayoutPreviewProps {
  count: number;
  selected: boolean;
  /** The width of one seat. */
  dot: number;
}

/** Shows the seats of a room as dots. A single dot in the top row is the owner's seat. */
export function SeatLayoutPreview({ count, selected, dot }: SeatLayoutPreviewProps) {
  const gap = Math.max(2, Math.round(dot / 3));
  const colors = selected
    ? ['#2b1700', 'rgba(43, 23, 0, 0.7)']
    : [hues.gold[600], 'rgba(255, 255, 255, 0.45)'];
  return (
    <View style={[styles.rows, { gap }]}>
      {getSeatRowSizes(count).map((size, row) => (
        <View key={row} style={[styles.row, { gap }]}>
          {Array.from({ length: size }, (_, place) => (
            <View
              key={place}
              style={{
                width: dot,
                height: dot,
                borderRadius: dot / 2,
                backgroundColor: row === 0 && size === 1 ? colors[0] : colors[1],
              }}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { alignItems: 'center', pointerEvents: 'none' },
  row: { flexDirection: 'row' },
});
