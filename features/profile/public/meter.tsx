/*
 * Draws a rounded bar filled to a given percentage, with a line of up to three texts below it.
 */
import { StyleSheet, View } from 'react-native';
import { gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface MeterProps {
  /**
   * Goes into the width unchanged, so callers have to keep it between 0 and 100, as the helpers in
   * intimacy do.
   */
  percent: number;
  /**
   * If this is missing or empty, no element is drawn and the middle text takes over its space.
   */
  start?: string;
  middle: string;
  end?: string;
}

/** Progress towards the next level. */
export const Meter = ({ percent, start, middle, end }: MeterProps) => (
  <View style={styles.meter}>
    <View style={styles.track}>
      <View style={[styles.fill, pink, { width: `${percent}%` }]} />
    </View>
    <View style={styles.labels}>
      {!!start && <Text style={styles.label}>{start}</Text>}
      <Text numberOfLines={1} style={[styles.label, styles.middle]}>
        {middle}
      </Text>
      {!!end && <Text style={styles.label}>{end}</Text>}
    </View>
  </View>
);

const pink = gradient('linear-gradient(90deg, #f472b6, #fbbf24)');

/**
 * The track hides its overflow, so the fill is cut to the rounded ends.
 */
const styles = StyleSheet.create({
  meter: { alignSelf: 'stretch', gap: 6 },
  track: { height: 9, borderRadius: 5, backgroundColor: colors.surface.shade, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 5 },
  labels: { flexDirection: 'row', gap: 8 },
  label: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.text.pink },
  middle: { flex: 1, fontWeight: '600', textAlign: 'center' },
});
