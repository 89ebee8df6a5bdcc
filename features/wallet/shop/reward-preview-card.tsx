import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FramePreview } from '@/features/cosmetics/frame-preview';
import { getBundledRideThumb } from '@/features/cosmetics/ride-thumbs';
import { useCosmetic } from '@/lib/assets';
import type { RewardItem, RewardKind } from '@/shared/top-up-packs';
import { Icon, type IconName } from '@/ui/icon';
import { isEffectFormat } from '@/ui/media/animation-format';
import { AssetImage } from '@/ui/media/asset-image';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

export const REWARD_ICONS: Record<RewardKind, IconName> = {
  id: 'finger-print',
  frame: 'image',
  ride: 'car',
  bubble: 'chatbubble-ellipses',
  theme: 'color-palette',
  badge: 'shield-checkmark',
  voucher: 'gift',
  daily_gold: 'cube',
};

/** Shows "#••••" for an id with four characters. */
function IdPlate({ name }: { name: string }) {
  const signs = Number(/(\d+)-char/i.exec(name)?.[1] ?? 0);
  return (
    <View style={styles.plate}>
      <Text style={styles.plateTitle}>ID</Text>
      <Text numberOfLines={1} style={styles.plateText}>
        {signs ? `#${'•'.repeat(signs)}` : '★'}
      </Text>
    </View>
  );
}

function Picture({ item }: { item: RewardItem }) {
  const key = item.assetKey ?? item.id;
  const asset = useCosmetic(key)?.asset;
  if (item.type === 'id') return <IdPlate name={item.name} />;
  if (item.type === 'frame') return <FramePreview frameKey={key} size={64} />;
  const shipped = item.type === 'ride' && getBundledRideThumb(key);
  if (shipped) return <Image source={shipped} contentFit="contain" style={styles.ride} />;
  // Animated items may have no still image.
  if (asset && (asset.posterUrl || !isEffectFormat(asset.format)))
    return <AssetImage uri={asset.id} animated={false} width={76} height={76} />;
  return <Icon name={REWARD_ICONS[item.type] ?? 'gift'} size={38} color={hues.gold[500]} />;
}

interface RewardPreviewCardProps {
  item: RewardItem;
  style?: StyleProp<ViewStyle>;
}

/** An item that is included in a first purchase. */
export const RewardPreviewCard = ({ item, style }: RewardPreviewCardProps) => (
  <View style={[styles.tile, style]}>
    <View style={styles.picture}>
      <Picture item={item} />
    </View>
    <Text numberOfLines={2} style={styles.name}>
      {item.name}
    </Text>
    <Text numberOfLines={1} style={styles.duration}>
      {item.isPermanent ? 'Permanent' : item.duration}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  ride: { width: 76, height: 76 },
  tile: {
    width: '48%',
    alignItems: 'center',
    gap: 5,
    padding: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.subtle,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  picture: { width: 84, height: 84, alignItems: 'center', justifyContent: 'center' },
  name: {
    minHeight: 32,
    fontSize: 11.5,
    lineHeight: 16,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.text.bright,
  },
  duration: {
    paddingHorizontal: 8,
    borderRadius: 99,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 17,
    color: hues.gold[300],
    backgroundColor: 'rgba(255, 200, 77, 0.16)',
  },
  plate: {
    width: 78,
    paddingVertical: 8,
    alignItems: 'center',
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: colors.accent.gold,
    backgroundColor: '#2b1354',
  },
  plateTitle: { fontSize: 9, lineHeight: 13, fontWeight: '800', color: colors.accent.gold },
  plateText: { fontSize: 14, lineHeight: 20, fontWeight: '800', letterSpacing: 1, color: colors.text.bright },
});
