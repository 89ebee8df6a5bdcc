import { LinearGradient } from 'expo-linear-gradient';
import type { ReactElement } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon, type IconName } from './icon';
import { Pressable } from './pressable';
import { Text } from './text';
import { hues, ZefaTokens } from './theme';

const sizes = {
  sm: { paddingVertical: 8, paddingHorizontal: 16, fontSize: 13 },
  md: { paddingVertical: 11, paddingHorizontal: 20, fontSize: 15 },
  lg: { paddingVertical: 14, paddingHorizontal: 28, fontSize: 17 },
} as const;

const INK = ZefaTokens.colors.bgDeep;
const GREY = [hues.slate[600], hues.slate[700]] as const;

interface ZefaGoldButtonProps {
  title?: string;
  /** Shown before the title: an icon in the colour of the text, or an element of the caller's. */
  icon?: IconName | ReactElement;
  accessibilityLabel?: string;
  onPress?: () => void;
  disabled?: boolean;
  loading?: boolean;
  size?: keyof typeof sizes;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** The golden button for a main action. */
export function ZefaGoldButton({
  title,
  icon,
  accessibilityLabel = title,
  onPress,
  disabled = false,
  loading = false,
  size = 'md',
  style,
  textStyle,
  testID,
}: ZefaGoldButtonProps) {
  const { fontSize, ...padding } = sizes[size] ?? sizes.md;
  const press = () => {
    tapLightly();
    onPress?.();
  };
  return (
    <Pressable
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ disabled: disabled || loading, busy: loading }}
      disabled={disabled || loading}
      onPress={press}
      testID={testID}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, disabled && styles.disabled, style]}
    >
      <LinearGradient
        colors={disabled ? GREY : ZefaTokens.colors.goldGradient}
        start={{ x: 0, y: 0 }}
        end={{ x: 0, y: 1 }}
        style={[styles.body, padding]}
      >
        {icon && (
          // Otherwise Android would have this view only while it is transparent, and move the icon out of it at the end. That
          // crashes if the screen is left at the same moment (react-native-screens issue 4677).
          <View collapsable={false} style={loading && styles.hidden}>
            {typeof icon === 'string' ? (
              <Icon name={icon} size={fontSize + 3} color={disabled ? ZefaTokens.colors.textPrimary : INK} />
            ) : (
              icon
            )}
          </View>
        )}
        {/* The title keeps its place while loading, so that the button keeps its size. */}
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[
            styles.title,
            { fontSize, lineHeight: fontSize * 1.6 },
            disabled && styles.titleDisabled,
            textStyle,
            loading && styles.hidden,
          ]}
        >
          {title}
        </Text>
        {loading && (
          <View style={[StyleSheet.absoluteFill, styles.spinner]}>
            <ActivityIndicator size="small" color={INK} />
          </View>
        )}
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    borderRadius: ZefaTokens.radii.full,
    overflow: 'hidden',
    borderBottomWidth: 2,
    borderBottomColor: hues.amber[700],
    ...ZefaTokens.shadows.goldGlow,
  },
  pressed: { opacity: 0.85 },
  disabled: { opacity: 0.6, borderBottomColor: '#1e293b', boxShadow: 'none' },
  body: {
    // Fills a button that its row stretches.
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    borderRadius: ZefaTokens.radii.full,
  },
  title: {
    flexShrink: 1,
    color: INK,
    fontWeight: '800',
    letterSpacing: 0.3,
  },
  // The dark text would be unreadable on grey.
  titleDisabled: { color: ZefaTokens.colors.textPrimary },
  hidden: { opacity: 0 },
  spinner: { alignItems: 'center', justifyContent: 'center' },
});
