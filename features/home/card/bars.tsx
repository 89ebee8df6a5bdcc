import { StyleSheet, View } from 'react-native';
import { isLowEndDevice } from '@/lib/animation-slots';
import { DancingBar } from './dancing-bar';

const BARS = [
  { height: 7, ms: 420 },
  { height: 10, ms: 560 },
  { height: 6, ms: 350 },
];

/** Three small bars, like a sound meter. */
export function Bars({ color, moves = false }: { color: string; moves?: boolean }) {
  const isStill = !moves || isLowEndDevice;
  return (
    <View style={styles.bars}>
      {BARS.map(({ height, ms }) => {
        const look = [styles.bar, { height, backgroundColor: color }];
        return isStill ? <View key={ms} style={look} /> : <DancingBar key={ms} ms={ms} style={look} />;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: 1.5, height: 10 },
  bar: { width: 2, borderRadius: 1, transformOrigin: 'bottom' },
});
