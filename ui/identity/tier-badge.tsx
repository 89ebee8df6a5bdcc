import { memo } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Text } from '../text';
import { badgeStyle } from './bubble-styles';
import { diagonal, gradient } from './gradient';
import { OrnamentGlyph } from './ornament-glyph';

const SIZES = {
  small: { height: 16, fontSize: 9, ornament: 11, padding: 5, artwork: { height: 18, width: 46 } },
  medium: { height: 22, fontSize: 11, ornament: 14, padding: 7, artwork: { height: 24, width: 64 } },
  large: { height: 26, fontSize: 13, ornament: 16, padding: 8, artwork: { height: 28, width: 76 } },
};

/** Pictures by level. They are bundled with the application. */
const ARTWORK: Record<'vip' | 'svip', Record<number, ImageSourcePropType>> = {
  vip: {
    1: require('@/assets/vip/vip_medal_vip1.png'),
    2: require('@/assets/vip/vip_medal_vip2.png'),
    3: require('@/assets/vip/vip_medal_vip3.png'),
    4: require('@/assets/vip/vip_medal_vip4.png'),
    5: require('@/assets/vip/vip_medal_vip5.png'),
    6: require('@/assets/vip/vip_medal_vip6.png'),
  },
  svip: {
    1: require('@/assets/svip/svip1_label.png'),
    2: require('@/assets/svip/svip2_label.png'),
    3: require('@/assets/svip/svip3_label.png'),
    4: require('@/assets/svip/svip4_label.png'),
    5: require('@/assets/svip/svip5_label.png'),
    6: require('@/assets/svip/svip6_label.png'),
    7: require('@/assets/svip/svip7_label.png'),
    8: require('@/assets/svip/svip8_label.png'),
    9: require('@/assets/svip/svip9_label.png'),
    10: require('@/assets/svip/svip10_label.png'),
    11: require('@/assets/svip/svip11_tag.webp'),
  },
};

interface TierBadgeProps {
  kind: 'vip' | 'svip';
  tier?: number | null;
  size?: keyof typeof SIZES;
  /** Ignored, because this badge is not animated. Accepted because callers pass it to all badges. */
  animated?: boolean;
}

/** A user's VIP or SVIP level. */
export const TierBadge = memo(function TierBadge({ kind, tier, size = 'small' }: TierBadgeProps) {
  if (typeof tier !== 'number' || !(tier > 0)) return null;
  const { artwork, ...chip } = SIZES[size];
  const name = `${kind === 'svip' ? 'SVIP' : 'VIP'} ${tier}`;
  const picture = ARTWORK[kind]?.[tier];
  if (picture) {
    return (
      <Image
        source={picture}
        style={[styles.artwork, artwork]}
        resizeMode="contain"
        accessibilityLabel={name}
      />
    );
  }
  const style = badgeStyle(kind, tier);
  if (!style) return null;
  return (
    <View
      style={[
        styles.chip,
        gradient(diagonal(style.fill)),
        {
          height: chip.height,
          paddingHorizontal: chip.padding,
          borderRadius: chip.height / 2,
          borderColor: style.border,
        },
      ]}
    >
      <OrnamentGlyph
        type={kind === 'svip' ? 'crown' : style.ornament}
        color={style.ornamentColor}
        size={chip.ornament}
      />
      <Text allowFontScaling={false} style={[styles.name, { fontSize: chip.fontSize, color: style.text }]}>
        {name}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  artwork: { alignSelf: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 3,
    borderWidth: 1,
    overflow: 'hidden',
  },
  name: { fontWeight: '800', includeFontPadding: false, letterSpacing: 0.3 },
});
