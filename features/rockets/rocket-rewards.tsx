// The artwork of a tier's prizes. It depends only on the tier: the asset keys that the server sends aren't used.
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ROCKET_STORE_RIDES, type RocketStoreRide } from '@/shared/room-rocket';
import { AssetImage } from '@/ui/media/asset-image';

export { ROCKET_STORE_RIDES, type RocketStoreRide };

export interface RocketTierCosmetics {
  frameUrl: string;
  /** The style of the chat bubble. */
  bubbleId: string;
  ride: RocketStoreRide;
}

const cosmetics: readonly RocketTierCosmetics[] = [1, 2, 3, 4, 5].map((tier) => ({
  frameUrl: `rocket/rewards/frames/${tier}.webp`,
  bubbleId: `rocket_${tier}`,
  ride: ROCKET_STORE_RIDES[tier]!,
}));

/** Clamps unknown tiers to the nearest existing one. */
export function rocketCosmeticAssets(tier?: number): RocketTierCosmetics {
  const wanted = Math.round(Number(tier)) || 1;
  return cosmetics[Math.min(5, Math.max(1, wanted)) - 1]!;
}

interface ExpIconProps {
  size?: number;
  style?: StyleProp<ViewStyle>;
}

export const ExpIcon = memo(function ExpIcon({ size = 18, style }: ExpIconProps) {
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <AssetImage
        uri="levels/exp_boost_tasks/usertask_ic_exp_boost"
        width={size}
        height={size}
        animated={false}
      />
    </View>
  );
});

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
