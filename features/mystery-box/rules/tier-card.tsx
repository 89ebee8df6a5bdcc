/*
 * Draws one chest as a pressable card with picture, name and price. The card doesn't remember the
 * choice: a press goes to the parent, which answers with a new `isChosen`, and that adds the
 * badge, border, tint and shadow.
 */
import { Image } from 'expo-image';
import { View } from 'react-native';
import { formatShort } from '@/lib/format-compact';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { createMysteryBoxModalStyles } from './styles';
import type { BoxTier } from './tiers';

interface TierCardProps {
  tier: BoxTier;
  /**
   * The enlargement to 1.04 is a transform, which leaves the layout alone, so neighbouring cards
   * don't move when the choice changes.
   */
  isChosen: boolean;
  /**
   * Blocks presses but doesn't clear the highlight, so a chosen card still looks chosen while
   * disabled.
   */
  disabled: boolean;
  onPress: () => void;
}

export function TierCard({
  tier: { name, cost, color, iconAsset },
  isChosen,
  disabled,
  onPress,
}: TierCardProps) {
  // `color` must be six-digit hex, since the chosen look appends alpha to it: 30 is about 19% for
  // the fill, 77 about 47% for the shadow.
  const { scale, s } = useScale();
  const styles = createMysteryBoxModalStyles(scale);
  return (
    <Pressable
      isPlain
      accessibilityLabel={name}
      accessibilityState={{ selected: isChosen, disabled }}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.tier,
        isChosen && {
          borderColor: color,
          backgroundColor: `${color}30`,
          boxShadow: `0px 0px 18px ${color}77`,
          transform: [{ scale: 1.04 }],
        },
      ]}
    >
      {isChosen && <Text style={[styles.selected, { backgroundColor: color }]}>SELECTED</Text>}
      <Image source={iconAsset} contentFit="contain" style={styles.tierChest} />
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.tierName, isChosen && { color }]}>
        {name}
      </Text>
      <View style={styles.cost}>
        <CurrencyIcon type="gold" amount={cost} size={s(18)} />
        <Text style={styles.costText}>{formatShort(cost)}</Text>
      </View>
    </Pressable>
  );
}
