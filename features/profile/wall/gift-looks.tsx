/*
 * Turns a gift into its label key and visual tokens by rarity, and draws its picture, or an icon
 * in a box of the same size if it has none.
 */
import { StyleSheet, View } from 'react-native';
import { GIFT_RARITIES, getGiftRarity, RARITY_VISUAL_TOKENS } from '@/shared/gift-rarity';
import type { GiftWallEntry } from '@/shared/wire/gift';
import { Icon } from '@/ui/icon';
import { AssetImage } from '@/ui/media/asset-image';
import { colors } from '@/ui/theme';

const TEXTS = {
  common: 'rarityCommon',
  rare: 'rarityRare',
  epic: 'rarityEpic',
  legendary: 'rarityLegendary',
} as const;

/** Uses the server's rarity, or else the price. Unknown rarities count as common. */
export function lookOf({ rarity: named, coinCost }: Pick<GiftWallEntry, 'rarity' | 'coinCost'>) {
  // The price counts only when no rarity is named: "mythic" at 9,000,000 coins is common, while an
  // unnamed gift at 1,000,000 is epic.
  const rarity = named
    ? (GIFT_RARITIES.find((known) => known === named) ?? 'common')
    : getGiftRarity(coinCost);
  return { textKey: TEXTS[rarity], ...RARITY_VISUAL_TOKENS[rarity] };
}

export function GiftPicture({ gift, size }: { gift: GiftWallEntry; size: number }) {
  // `||` lets an empty `iconUrl` fall through to `assetKey`; `??` would keep it.
  const picture = gift.iconUrl || gift.assetKey;
  if (picture) return <AssetImage uri={picture} width={size} height={size} animated={false} />;
  return (
    <View style={[styles.placeholder, { width: size, height: size }]}>
      <Icon name="gift-outline" size={size * 0.6} color={colors.text.faint} />
    </View>
  );
}

const styles = StyleSheet.create({ placeholder: { alignItems: 'center', justifyContent: 'center' } });
