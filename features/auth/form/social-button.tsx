/*
 * Draws a rounded button with a provider's mark and a title. It starts no sign-in itself: a press
 * goes to the caller, and the provider only decides which mark is drawn. The marks are small
 * components further down.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { sized } from './auth-size';

interface Props {
  provider: 'Google' | 'Facebook';
  /** Label for screen readers. */
  label: string;
  title: string;
  /**
   * Blocks presses and also halves the opacity of the button.
   */
  disabled: boolean;
  onPress: () => void;
}

/** Signs in or registers with a Google or Facebook account. */
export function SocialButton({ provider, label, title, disabled, onPress }: Props) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <View style={styles.mark}>{provider === 'Google' ? <GoogleMark /> : <FacebookMark />}</View>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {title}
      </Text>
      <View style={styles.balance} />
    </Pressable>
  );
}

function GoogleMark() {
  // Each arc starts where the one before it ends: the second goes from 4.2, 7.5 down by 9 to 4.2,
  // 16.5, where the third begins. A changed end point therefore needs the same change in the next
  // start. The colours double as React keys and must differ.
  const arcs = [
    ['#EA4335', 'M18.36 6.64A9 9 0 0 0 4.2 7.5'],
    ['#FBBC05', 'M4.2 7.5a9 9 0 0 0 0 9'],
    ['#34A853', 'M4.2 16.5a9 9 0 0 0 13.6 2.4'],
    ['#4285F4', 'M17.8 18.9A9 9 0 0 0 21 12h-8.6'],
  ] as const;
  // The paths use a 24-unit grid that is scaled to 20, so the stroke of 4.2 is drawn 3.5 wide.
  return (
    <Svg width={20} height={20} viewBox="0 0 24 24">
      {arcs.map(([color, line]) => (
        <Path key={color} d={line} fill="none" stroke={color} strokeWidth={4.2} />
      ))}
    </Svg>
  );
}

const FacebookMark = () => (
  <View style={styles.facebook}>
    <Icon name="mark-f" size={16} color="#FFFFFF" />
  </View>
);

/**
 * The basis of `balance` equals the mark's width of 24 plus the title's start margin of 8. Change
 * these together, or short titles move off centre.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: sized(42, 46),
    marginTop: sized(8, 10),
    paddingHorizontal: 16,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.14)' },
  disabled: { opacity: 0.5 },
  mark: { width: 24, alignItems: 'center' },
  // Balances the icon, so that a short title is centred. Shrinks for a long one.
  balance: { flexBasis: 32, flexShrink: 1000 },
  facebook: {
    width: 21,
    height: 21,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#1877F2',
  },
  title: {
    flexGrow: 1,
    flexShrink: 1,
    fontSize: 14,
    fontWeight: '600',
    color: colors.text.primary,
    textAlign: 'center',
    marginStart: 8,
  },
});
