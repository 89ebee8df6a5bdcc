/*
 * Draws a round button with a cross that calls onPress and leaves the closing to its owner.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/** Closes the window of a table. */
export const CrossButton = ({ onPress, hitSlop = 8 }: { onPress: () => void; hitSlop?: number }) => (
  <Pressable accessibilityLabel="Close" hitSlop={hitSlop} onPress={onPress} style={styles.button}>
    <Text style={styles.cross}>✕</Text>
  </Pressable>
);

/**
 * The circle is 32 wide; the default hitSlop of 8 on each side makes the touch area 48 wide, and a
 * value of 14 makes it 60.
 */
const styles = StyleSheet.create({
  button: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  cross: { fontSize: 14, lineHeight: 18, fontWeight: '800', color: hues.white },
});
