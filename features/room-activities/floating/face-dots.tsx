/*
 * Draws one small dot per slide, marks the current one, and can report which dot was pressed.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { colors } from '@/ui/theme';

interface FaceDotsProps {
  count: number;
  current: number;
  /**
   * Gets the index of the dot, counted from 0. Without it the dots are disabled and serve as a
   * plain indicator.
   */
  onPress?: (index: number) => void;
}

/** Dots that show which slide is visible. */
export function FaceDots({ count, current, onPress }: FaceDotsProps) {
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.row}>
      {Array.from({ length: count }, (_, index) => (
        <Pressable
          key={index}
          disabled={!onPress}
          focusable={false}
          hitSlop={6}
          onPress={() => onPress?.(index)}
          style={[styles.dot, index === current && styles.current]}
        />
      ))}
    </View>
  );
}

/**
 * The current dot is 8 wide instead of 4. One dot has that width at a time, so the row doesn't
 * change its size when the slide changes.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 3, marginTop: 4 },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: 'rgba(255, 255, 255, 0.45)' },
  current: { width: 8, backgroundColor: colors.accent.gold },
});
