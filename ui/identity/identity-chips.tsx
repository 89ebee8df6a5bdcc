/*
 * Draws three small chips for a person: gender with age, a custom id made of digit pictures, and
 * the country. Each takes loose values as they come in a user record, first reduces them to
 * something it can draw, and falls back or renders nothing if that fails. They are wrapped in
 * memo, so a chip is skipped when its props are unchanged; a style object created anew on each
 * render defeats that.
 */
import { memo } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getCountryMeta } from '@/lib/countries';
import { Icon, type IconName } from '../icon';
import { AssetImage } from '../media/asset-image';
import { Text } from '../text';
import { hues, radii, colors as themeColors } from '../theme';
import { diagonal, gradient } from './gradient';
import { leftToRight } from './left-to-right';

export { formatCountry, formatLastSeen } from './last-seen';

/**
 * Looked up with the raw gender text, so the keys are matched exactly, including their case.
 */
const GENDERS: Record<string, { colors: string[]; icon: IconName }> = {
  female: { colors: [hues.pink[500], hues.pink[600]], icon: 'female' },
  male: { colors: [hues.blue[500], hues.blue[600]], icon: 'male' },
};
/**
 * Stands in for a gender that is given but has no entry above, such as "other".
 */
const OTHER_GENDER = { colors: [themeColors.accent.purple, hues.violet[600]], icon: 'sparkles' } as const;

/**
 * Box, icon and text shrink together. The line height stays below the height of the box, so the
 * age fits without being cut.
 */
const GENDER_SIZES = {
  md: { box: { height: 20, paddingHorizontal: 7, gap: 3 }, icon: 11, age: { fontSize: 11, lineHeight: 13 } },
  sm: { box: { height: 17, paddingHorizontal: 5, gap: 2 }, icon: 10, age: { fontSize: 10, lineHeight: 12 } },
};

interface GenderBadgeProps {
  /** Without it, the badge is that of a man. So callers don't render the badge if the gender is unknown. */
  gender?: string | null;
  /**
   * Text is shown as given. Null and undefined leave just the icon.
   */
  age?: number | string | null;
  size?: 'md' | 'sm';
}

export const GenderBadge = memo(function GenderBadge({ gender, age, size }: GenderBadgeProps) {
  // An empty text counts as missing too, because of || instead of ??.
  const name = gender || 'male';
  // Object.hasOwn keeps inherited names such as "toString" from being taken for an entry; they
  // would yield no colors and gradient building would fail.
  const { colors, icon } = Object.hasOwn(GENDERS, name) ? GENDERS[name]! : OTHER_GENDER;
  // Whatever is not "sm" becomes "md", so an unexpected size still finds its measures.
  const measures = GENDER_SIZES[size === 'sm' ? 'sm' : 'md'];
  // Turned into text first, so that an age of 0 gives "0", which is not empty and is shown. The !!
  // below matters as well: a bare empty string inside a View is an error in React Native.
  const years = String(age ?? '');
  return (
    <View style={[styles.gender, measures.box, gradient(diagonal(colors))]}>
      <Icon name={icon} size={measures.icon} color={themeColors.text.bright} />
      {!!years && (
        <Text allowFontScaling={false} style={[styles.age, measures.age]}>
          {years}
        </Text>
      )}
    </View>
  );
});

/**
 * The icon uses the height for both of its sides, so it lines up with the digits: 18 by 18 for
 * medium.
 */
const DIGIT_SIZES = {
  small: { width: 11, height: 14 },
  medium: { width: 14, height: 18 },
  large: { width: 18, height: 24 },
};

interface CustomIdBadgeProps {
  /**
   * A long id is better passed as text, since numbers above 2^53 lose digits.
   */
  id?: string | number | null;
  size?: keyof typeof DIGIT_SIZES;
  showIcon?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Ignored. Callers may pass a whole record, and decide themselves whether to show the badge. */
  isCustomId?: boolean;
}

/** A custom user id, with one picture for each digit. */
export const CustomIdBadge = memo(function CustomIdBadge({
  id,
  size = 'medium',
  showIcon = true,
  style,
}: CustomIdBadgeProps) {
  // The types rule out other sizes, but a value from untyped data falls back to medium.
  const digit = DIGIT_SIZES[size] ?? DIGIT_SIZES.medium;
  // Each remaining character becomes part of an asset name, so just 0 to 9 may pass: "ID 70-07"
  // becomes "7007". Leading zeros survive if the id is text.
  const digits = String(id ?? '').replace(/\D/g, '');
  // With the icon switched on, an id without digits still renders the icon, but without an
  // accessibility label.
  if (!digits && !showIcon) return null;
  return (
    <View
      accessible
      accessibilityLabel={digits ? `ID ${digits}` : undefined}
      style={[styles.id, leftToRight, style]}
    >
      {showIcon && (
        <View style={[styles.idIcon, { width: digit.height, height: digit.height }]}>
          <AssetImage uri="badges/special_id/common_customized_id_ic" animated={false} />
        </View>
      )}
      {[...digits].map((value, i) => (
        <View key={i} style={digit}>
          <AssetImage uri={`badges/special_id/good_id_glyphs/room_good_id_${value}`} animated={false} />
        </View>
      ))}
    </View>
  );
});

interface CountryChipProps {
  country?: string | null;
  hidden?: boolean;
  tone?: 'dark' | 'glass';
}

export const CountryChip = memo(function CountryChip({ country, hidden = false, tone }: CountryChipProps) {
  // A hidden country is not even looked up, so neither name, flag nor the spoken label can give it
  // away. The globe replaces the flag.
  const meta = hidden ? { name: 'UNKNOWN', flagEmoji: '🌐', flagAsset: undefined } : getCountryMeta(country);
  // Without an entry for the country there is nothing to name, so the chip disappears instead of
  // showing an empty pill.
  if (!meta) return null;
  return (
    <View
      accessible
      accessibilityLabel={`Country: ${hidden ? 'unknown' : meta.name}`}
      style={[styles.country, tone === 'glass' ? styles.glass : styles.dark]}
    >
      {meta.flagAsset ? (
        <Image source={meta.flagAsset} style={styles.flag} resizeMode="contain" />
      ) : (
        <Text style={styles.flagEmoji}>{meta.flagEmoji}</Text>
      )}
      <Text numberOfLines={1} style={styles.countryName}>
        {meta.name}
      </Text>
    </View>
  );
});

/**
 * The country chip is at most 160 wide. flexShrink lets the name give way, so a long one is cut on
 * its single line while the flag keeps its size.
 */
const styles = StyleSheet.create({
  gender: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', borderRadius: radii.pill },
  age: { color: themeColors.text.bright, fontWeight: '800', includeFontPadding: false },
  id: { flexDirection: 'row', alignItems: 'center' },
  idIcon: { marginRight: 4 },
  country: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    maxWidth: 160,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1,
  },
  dark: { backgroundColor: themeColors.surface.soft, borderColor: themeColors.border.bright },
  glass: { backgroundColor: themeColors.surface.shade, borderColor: themeColors.border.bright },
  flag: { width: 16, height: 11, borderRadius: 2 },
  flagEmoji: { fontSize: 12, lineHeight: 14 },
  countryName: {
    flexShrink: 1,
    color: themeColors.text.bright,
    fontSize: 11,
    fontWeight: '800',
    letterSpacing: 0.4,
  },
});
