/*
 * Picks the small picture for a season reward. It first reduces the reward to its main item, so a
 * bundle is shown by one thing. Currencies and SVIP vouchers are drawn straight from that item;
 * anything else goes through `resolveSeasonCosmetic`, whose `type` selects the component and whose
 * `assetUrl` feeds it.
 */
import { StyleSheet, View } from 'react-native';
import { FramePreview } from '@/features/cosmetics/frame-preview';
import { MicWaveStoreThumb } from '@/features/cosmetics/mic-wave-store-thumb';
import type { SeasonReward } from '@/shared/wire/season';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { TierBadge } from '@/ui/identity/tier-badge';
import { AssetImage } from '@/ui/media/asset-image';
import { Text } from '@/ui/text';
import { mainItemOf, resolveSeasonCosmetic } from '../season-cosmetic';

interface SeasonRewardIconProps {
  reward?: SeasonReward | null;
  /** The colour of the icon that replaces a missing image. */
  color: string;
  userAvatarUri?: string | null;
  /**
   * Passed on to the resolver, where some numbers force a fixed reward. It has to be 0 for seasons
   * other than the first.
   */
  tier: number;
}

/**
 * Several spellings lead to one currency. `undefined` is part of the value type so that the lookup
 * of an unknown type has to be checked.
 */
const CURRENCY: Record<string, 'gold' | 'superCoins' | 'diamonds' | undefined> = {
  coins: 'gold',
  gold: 'gold',
  superCoins: 'superCoins',
  super_coins: 'superCoins',
  diamond: 'diamonds',
  diamonds: 'diamonds',
};

export function SeasonRewardIcon({ reward, color, userAvatarUri, tier }: SeasonRewardIconProps) {
  const mainItem = mainItemOf(reward);
  if (!reward || !mainItem) return null;
  const currency = CURRENCY[mainItem.type];
  if (currency) {
    const { amount, count, coins, superCoins, diamonds } = mainItem;
    // Some records keep the amount in a field named after the currency. `||` also skips a zero:
    // with `amount: 0` and `coins: 50`, the icon gets 50.
    const ownAmount = { gold: coins, superCoins, diamonds }[currency];
    return <CurrencyIcon type={currency} amount={amount || ownAmount || count} size={32} />;
  }
  if (mainItem.type === 'svip_voucher')
    return <TierBadge kind="svip" tier={mainItem.svipTier ?? 2} size="medium" />;

  // Takes the whole reward, as the resolver finds the main item by itself. Its currency results
  // can't occur here, because those types have returned above.
  const cosmetic = resolveSeasonCosmetic(reward, tier);
  const { type, assetUrl = '', iconUrl } = cosmetic ?? {};
  switch (type) {
    case 'frame':
      return (
        <View style={styles.frame}>
          <FramePreview frameKey={assetUrl} avatarUri={userAvatarUri} size={36} />
        </View>
      );
    case 'bubble':
      return (
        <ChatBubble bubble={assetUrl} animated={false} style={styles.bubble}>
          {(textStyle) => <Text style={textStyle}>Hi ✨</Text>}
        </ChatBubble>
      );
    case 'ride':
      // Prefers the still icon, since the asset of a ride may be an animation.
      return <AssetImage uri={iconUrl ?? assetUrl} width={42} height={42} animated={false} />;
    case 'background':
      return (
        <View style={styles.theme}>
          <AssetImage uri={assetUrl} resizeMode="cover" animated={false} />
        </View>
      );
    case 'emoji':
      return <AssetImage uri={assetUrl} width={36} height={36} animated={false} />;
    case 'mic_wave':
      return <MicWaveStoreThumb styleKey={assetUrl} />;
    default:
      return <Icon name="gift" size={28} color={color} />;
  }
}

/**
 * The scale shrinks only the drawing of the bubble; its place in the layout keeps the full size.
 */
const styles = StyleSheet.create({
  frame: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center' },
  bubble: { transform: [{ scale: 0.78 }] },
  theme: {
    width: 44,
    height: 44,
    overflow: 'hidden',
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(0, 240, 255, 0.6)',
  },
});
