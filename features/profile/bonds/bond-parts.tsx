// Parts of the cards that show a user's bonds: their closest friends ("Friends CP") and their kin.

import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, type HexColor, colors as themeColors, tint } from '@/ui/theme';

interface BondHeaderProps {
  title: string;
  subtitle: string;
  /**
   * Already formatted text, shown as it is.
   */
  count: string;
  /**
   * Replaces the corner radius of 20, which makes the 40 wide sign a circle, with 13.
   */
  isSquare?: boolean;
  colors: readonly string[];
}

/**
 * The texts take the width that is left and are cut after one line, so a long title can't push the
 * count out. The colours are spread into a new array because the prop is readonly.
 */
export const BondHeader = ({ title, subtitle, count, isSquare, colors }: BondHeaderProps) => (
  <View style={styles.header}>
    <View style={[styles.sign, isSquare && styles.square, gradient(diagonal([...colors]))]}>
      <Icon name="people" size={20} />
    </View>
    <View style={styles.grow}>
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <Text numberOfLines={1} style={styles.subtitle}>
        {subtitle}
      </Text>
    </View>
    <Text style={styles.count}>{count}</Text>
  </View>
);

/** Opens the owner's options for a bond. */
export function OptionsButton({ onPress }: { onPress: () => void }) {
  // The button shows only an icon, so the translated text is its accessibility label. It is
  // positioned absolutely in the top end corner, and `end` moves it to the left in right-to-left
  // layouts.
  const { t } = useTranslation('profile');
  return (
    <Pressable accessibilityLabel={t('bondOptions')} hitSlop={8} onPress={onPress} style={styles.options}>
      <Icon name="ellipsis-horizontal" size={15} />
    </Pressable>
  );
}

/**
 * A missing level leaves "Lv." without a number, while level 0 is shown as "Lv.0", because `??`
 * replaces only null and undefined.
 */
export const LevelTag = ({ level }: { level?: number }) => (
  <Text style={styles.level}>{`Lv.${level ?? ''}`}</Text>
);

/**
 * Uses `||`, unlike the level: both a missing number and 0 are shown as "1d", and 12 as "12d".
 */
export const DaysTag = ({ days, color }: { days?: number; color: string }) => (
  <View style={styles.days}>
    <Icon name="sparkles" size={10} color={color} />
    <Text style={[styles.daysText, { color }]}>{`${days || 1}d`}</Text>
  </View>
);

interface PlaceCardProps {
  icon: IconName;
  /**
   * One colour gives the whole card its look: full strength for the icon, and tints of 0.47 for
   * the border, 0.18 for the disc and 0.11 for the background.
   */
  color: HexColor;
  label: string;
  /**
   * A string is wrapped in a one-line `Text`, since React Native can't render bare strings in a
   * view. Other nodes are placed as they are and must bring their own `Text`.
   */
  note: ReactNode;
  /**
   * Also widens the border from 1 to 1.5, as the dashed style comes later in the list and
   * overrides the plain one.
   */
  isDashed?: boolean;
  /** Without it the card can't be pressed. */
  onPress?: () => void;
}

/** A free slot for a bond. */
export const PlaceCard = ({ icon, color, label, note, isDashed, onPress }: PlaceCardProps) => (
  <Pressable
    accessibilityRole={onPress && 'button'}
    accessibilityLabel={label}
    disabled={!onPress}
    onPress={onPress}
    style={[
      styles.place,
      { borderColor: tint(color, 0.47), backgroundColor: tint(color, 0.11) },
      isDashed && styles.dashed,
    ]}
  >
    <View style={[styles.disc, { backgroundColor: tint(color, 0.18) }]}>
      <Icon name={icon} size={20} color={color} />
    </View>
    <Text numberOfLines={1} style={styles.placeLabel}>
      {label}
    </Text>
    {typeof note === 'string' ? (
      <Text numberOfLines={1} style={styles.placeNote}>
        {note}
      </Text>
    ) : (
      note
    )}
  </Pressable>
);

/**
 * A radius of 99 is more than half the height of the tags, which gives them round ends at any text
 * size. `overflow: 'hidden'` makes the background of a `Text` follow that radius on iOS. Place
 * cards have `flex: 1`, so those in the same row share its width equally.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  sign: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  square: { borderRadius: 13 },
  grow: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 26, color: themeColors.text.bright },
  subtitle: { fontSize: 12.5, lineHeight: 18, color: themeColors.text.quiet },
  count: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 99,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '800',
    color: themeColors.text.link,
    backgroundColor: tint(themeColors.accent.purple, 0.3),
    overflow: 'hidden',
  },
  options: {
    position: 'absolute',
    top: 7,
    end: 7,
    zIndex: 1,
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: themeColors.surface.shade,
  },
  level: {
    paddingHorizontal: 7,
    borderRadius: 99,
    fontSize: 10,
    lineHeight: 15,
    fontWeight: '800',
    color: themeColors.onGold,
    backgroundColor: themeColors.accent.gold,
    overflow: 'hidden',
  },
  days: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  daysText: { fontSize: 11, lineHeight: 16, fontWeight: '700' },
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    padding: 6,
    borderRadius: 20,
    borderWidth: 1,
  },
  dashed: { borderStyle: 'dashed', borderWidth: 1.5 },
  disc: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19 },
  placeLabel: { fontSize: 13, lineHeight: 19, fontWeight: '800', color: themeColors.text.pale },
  placeNote: { fontSize: 11, lineHeight: 16, color: themeColors.text.quiet },
});
