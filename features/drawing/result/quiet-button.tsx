/*
 * Draws a muted, pill-shaped button whose look follows from its flags and from whether it is being
 * pressed.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface QuietButtonProps {
  title: string;
  /**
   * Changes the colours only; the press behaves the same.
   */
  isDanger?: boolean;
  /**
   * Blocks presses and dims the button to half opacity.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** A secondary button, beside a golden one or another of its kind. */
export const QuietButton = ({ title, isDanger = false, disabled = false, onPress }: QuietButtonProps) => (
  <Pressable
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [
      styles.button,
      isDanger && styles.danger,
      disabled && styles.disabled,
      pressed && styles.pressed,
    ]}
  >
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
      {title}
    </Text>
  </Pressable>
);

/**
 * With `flex: 1`, two of these buttons in one row share its width equally, and a long title
 * shrinks to stay on one line. The later styles in the array win, so the danger colours replace
 * the usual ones.
 */
const styles = StyleSheet.create({
  button: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.25)',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  danger: { borderColor: hues.red[400], backgroundColor: '#B91C1C' },
  disabled: { opacity: 0.5 },
  pressed: { transform: [{ scale: 0.97 }] },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '800', color: hues.white },
});
