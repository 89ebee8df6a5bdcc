/*
 * Draws an icon on a small disc and leaves the button role and the dimming to `Pressable`.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { colors } from '../theme';

interface CloseButtonProps {
  onPress: () => void;
  accessibilityLabel?: string;
  disabled?: boolean;
  hitSlop?: number;
  /**
   * Applied after the disc's own style, so it can place the button and also override its size or
   * colour.
   */
  style?: StyleProp<ViewStyle>;
}

/** The round close button in the corner of a card or a sheet. */
export const CloseButton = ({
  onPress,
  accessibilityLabel = 'Close',
  disabled,
  hitSlop = 8,
  style,
}: CloseButtonProps) => (
  <Pressable
    accessibilityLabel={accessibilityLabel}
    disabled={disabled}
    hitSlop={hitSlop}
    onPress={onPress}
    style={[styles.button, style]}
  >
    <Icon name="close" size={18} color={colors.text.soft} />
  </Pressable>
);

/**
 * A radius of 17 is half of 34, which makes a circle.
 */
const styles = StyleSheet.create({
  button: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: colors.surface.strong,
  },
});
