/*
 * Shows a country's flag as an image if the country has one, otherwise as an emoji, and reads the
 * country's name to screen readers.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { getCountryMeta } from '@/lib/countries';
import { Text } from '@/ui/text';

interface CountryFlagProps {
  /** A country's code or name. */
  country?: string | null;
  /**
   * The width of the image or the font size of the emoji. With 16, the image is 16 by 11 and the
   * emoji's line is 23 high.
   */
  size?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export const CountryFlag = memo(function CountryFlag({
  country,
  size = 16,
  style,
  testID = 'country-flag',
}: CountryFlagProps) {
  const meta = country ? getCountryMeta(country) : undefined;
  // A missing or unknown country leaves no empty box behind.
  if (!meta) return null;
  return (
    <View accessible accessibilityLabel={`Country: ${meta.name}`} style={style} testID={testID}>
      {meta.flagAsset ? (
        <Image
          source={meta.flagAsset}
          contentFit="contain"
          style={{ width: size, height: Math.round(size * 0.7), borderRadius: 2 }}
        />
      ) : (
        <Text style={{ fontSize: size, lineHeight: Math.ceil(size * 1.4) }}>{meta.flagEmoji}</Text>
      )}
    </View>
  );
});
