// What the screen outside the rooms is made of.

import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

/**
 * The title is optional: without it no header is drawn and the children start at the top. The
 * header role lets screen readers recognize the title as a heading.
 */
export const Card = ({ title, children }: { title?: string; children: ReactNode }) => (
  <LinearGradient colors={['rgba(74, 38, 138, 0.72)', 'rgba(24, 10, 54, 0.86)']} style={styles.card}>
    {title && (
      <Text accessibilityRole="header" style={styles.cardTitle}>
        {title}
      </Text>
    )}
    {children}
  </LinearGradient>
);

/**
 * The row keeps no state: the caller owns the value and has to pass the new one back after
 * onChange, or the mark doesn't move.
 */
interface ChoiceRowProps<Value> {
  label: string;
  /**
   * Each value is also the React key, so it must occur once per row. An icon is drawn whenever
   * coins is defined, even for 0, so an option without an icon has to leave it out.
   */
  options: readonly { value: Value; text: string; coins?: number }[];
  /**
   * May match none of the options; then no choice is marked.
   */
  value: Value;
  onChange: (value: Value) => void;
}

/**
 * Value is limited to strings and numbers because it serves as the key and is compared with ===.
 * The compiler infers it from the props, so onChange gets the same type, such as 'classic' or
 * 'quick', without a cast. The extends clause also keeps the .tsx parser from taking the type
 * parameter for a JSX tag.
 */
export const ChoiceRow = <Value extends string | number>({
  label,
  options,
  value,
  onChange,
}: ChoiceRowProps<Value>) => (
  <View style={styles.group}>
    <Text style={styles.label}>{label}</Text>
    <View accessibilityRole="radiogroup" style={styles.row}>
      {options.map((option) => (
        <Pressable
          key={option.value}
          accessibilityRole="radio"
          accessibilityState={{ checked: option.value === value }}
          onPress={() => onChange(option.value)}
          style={({ pressed }) => [
            styles.choice,
            option.value === value && styles.chosen,
            pressed && styles.pressed,
          ]}
        >
          {option.coins !== undefined && <CurrencyIcon type="coins" amount={option.coins} size={16} />}
          <Text numberOfLines={2} style={[styles.choiceText, option.value === value && styles.gold]}>
            {option.text}
          </Text>
        </Pressable>
      ))}
    </View>
  </View>
);

/** A text with an amount of coins in it. */
export const CoinLine = ({ before, coins, after }: { before?: string; coins: number; after?: string }) => (
  <View style={[styles.coinLine, styles.wrap]}>
    {before && <Text style={styles.text}>{before}</Text>}
    <View style={[styles.coinLine, styles.shrink]}>
      <CurrencyIcon type="coins" amount={coins} size={16} />
      <Text style={[styles.text, styles.shrink]}>{`${formatNumber(coins)}${after ?? ''}`}</Text>
    </View>
  </View>
);

/**
 * The extra 8 points on each side raise the touch height from at least 44 to at least 60. There is
 * no disabled state, so a caller that must ignore repeated taps has to do so in onPress.
 */
export const PlainButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    hitSlop={8}
    onPress={onPress}
    style={({ pressed }) => [styles.plain, pressed && styles.pressed]}
  >
    <Text numberOfLines={1} style={styles.plainText}>
      {title}
    </Text>
  </Pressable>
);

/**
 * With null it draws nothing, so it can stand in a layout permanently. The assertive live region
 * makes Android's screen reader announce a new text at once.
 */
export const ErrorBanner = ({ error }: { error: string | null }) =>
  error && (
    <Text accessibilityLiveRegion="assertive" style={styles.error}>
      {error}
    </Text>
  );

/**
 * Exported because the waiting lobby borrows text, label and shrink, so a change here shows there
 * too. In error, the hidden overflow lets the rounded corners clip the background of a Text on
 * iOS.
 */
export const styles = StyleSheet.create({
  card: {
    padding: 16,
    gap: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.28)',
  },
  cardTitle: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25, color: colors.accent.gold },
  group: { gap: 7 },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#D5CCEB' },
  row: { flexDirection: 'row', gap: 8 },
  choice: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 6,
    paddingVertical: 6,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(10, 4, 26, 0.5)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.18)' },
  choiceText: {
    flexShrink: 1,
    fontSize: 13,
    lineHeight: 17,
    fontWeight: '700',
    color: '#FFFFFF',
    textAlign: 'center',
  },
  gold: { color: colors.accent.gold },
  pressed: { opacity: 0.7 },
  coinLine: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  wrap: { flexWrap: 'wrap' },
  text: { fontSize: 14, lineHeight: 21, color: '#F0E9FF' },
  shrink: { flexShrink: 1 },
  plain: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 140, 160, 0.6)',
    backgroundColor: 'rgba(190, 24, 60, 0.28)',
  },
  plainText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '#FFD3DB' },
  error: {
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: 'rgba(220, 38, 70, 0.4)',
    fontSize: 14,
    lineHeight: 20,
    color: '#FFFFFF',
    textAlign: 'center',
  },
});
