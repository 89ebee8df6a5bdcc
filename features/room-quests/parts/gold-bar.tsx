/*
 * Draws a horizontal gold progress bar that screen readers can read as a value.
 */
import { StyleSheet, View } from 'react-native';
import { gradient } from '@/ui/identity/gradient';

/**
 * Expects `percent` within 0 to 100, because the same number sets the fill's width and the spoken
 * value: 43 fills 43% of the track.
 */
export const GoldBar = ({ label, percent }: { label: string; percent: number }) => (
  <View
    accessible
    accessibilityRole="progressbar"
    accessibilityLabel={label}
    accessibilityValue={{ min: 0, max: 100, now: percent }}
    style={styles.track}
  >
    <View style={[styles.fill, { width: `${percent}%` }]} />
  </View>
);

/**
 * The track clips the fill to its rounded ends.
 */
const styles = StyleSheet.create({
  track: { height: 10, borderRadius: 5, backgroundColor: 'rgba(0, 0, 0, 0.4)', overflow: 'hidden' },
  fill: {
    height: 10,
    borderRadius: 5,
    ...gradient('linear-gradient(to bottom, #fff0b3, #fbbf24 45%, #d97706)'),
  },
});
