import { StyleSheet, View } from 'react-native';

const HEIGHTS = [7, 10, 6];

/** Three small bars, like a sound meter. They don't move: phones would redraw the whole list all the time. */
export const Bars = ({ color }: { color: string }) => (
  <View style={styles.bars}>
    {HEIGHTS.map((height) => (
      <View key={height} style={[styles.bar, { height, backgroundColor: color }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: 1.5, height: 10 },
  bar: { width: 2, borderRadius: 1 },
});
