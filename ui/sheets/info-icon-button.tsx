import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon, type IconName } from '../icon';
import { Pressable } from '../pressable';
import { colors, tint } from '../theme';

interface InfoIconButtonProps {
  onPress: () => void;
  /** Size of the icon. */
  size?: number;
  color?: string;
  iconName?: IconName;
  /** "greedy" is a violet disc and "subtle" a fainter one. "ghost" has no disc. */
  variant?: 'greedy' | 'ghost' | 'subtle';
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}

/** The small round button that opens a help sheet. */
export function InfoIconButton({
  onPress,
  size = 20,
  color,
  iconName = 'help',
  variant = 'greedy',
  accessibilityLabel = 'Help and Information',
  style,
}: InfoIconButtonProps) {
  const isGhost = variant === 'ghost';
  return (
    <Pressable
      accessibilityLabel={accessibilityLabel}
      hitSlop={8}
      onPress={onPress}
      pressedOpacity={0.7}
      style={[
        styles.button,
        isGhost ? styles.ghost : variant === 'subtle' ? styles.subtle : styles.greedy,
        style,
      ]}
    >
      <Icon
        name={isGhost && iconName === 'help' ? 'information-circle-outline' : iconName}
        size={size}
        color={color ?? (isGhost ? colors.accent.gold : colors.text.bright)}
      />
    </Pressable>
  );
}

const VIOLET = '#6a4fd8';

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  greedy: {
    width: 36,
    height: 36,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: '#b9a9ff',
    backgroundColor: VIOLET,
    boxShadow: `0px 2px 8px ${tint(VIOLET, 0.6)}`,
  },
  subtle: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: colors.surface.strong,
  },
  ghost: { padding: 6 },
});
