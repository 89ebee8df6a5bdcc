/*
 * Draws a single reward as a small cell with a picture, a short label and, for trials, a tag with
 * the number of days. A hook first turns the reward into a picture and label, going by its perk
 * and then its type. The cell wraps that pair in a button that hands the reward back for a
 * preview. A reward without a drawing leaves no cell at all.
 */
import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { FramePreview } from '@/features/cosmetics/frame-preview';
import { isPlainAsset } from '@/lib/assets';
import { getCosmeticPoster } from '@/lib/assets/cosmetic-poster';
import { formatCompact } from '@/lib/format-compact';
import type { LevelTrack } from '@/shared/wire/progression';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { CustomIdBadge } from '@/ui/identity/identity-chips';
import { LevelBadge } from '@/ui/identity/level-badges';
import { TierBadge } from '@/ui/identity/tier-badge';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { RewardItem } from './milestone-row';

/** These images are part of the application. */
export const MILESTONE_MEDAL_IMAGES: Readonly<Record<string, ImageSourcePropType>> = {
  badge_level_5: require('@/assets/badges/special/badge_level_5.png'),
  badge_level_10: require('@/assets/badges/special/badge_level_10.png'),
  badge_level_20: require('@/assets/badges/special/badge_level_20.png'),
  badge_level_30: require('@/assets/badges/special/badge_level_30.png'),
  badge_level_40: require('@/assets/badges/special/badge_level_40.png'),
};

/**
 * Shared by ride pictures, medals and frame previews, so that they look equally large in the row.
 */
const PICTURE_SIZE = 34;

interface RewardItemCellProps {
  item: RewardItem;
  level: number;
  track: LevelTrack;
  avatarUrl?: string | null;
  onPreview: (item: RewardItem) => void;
}

type Drawing = [picture: ReactNode, label: string];

/**
 * Tries three sources in turn: a poster found for the icon or asset key, then the raw reference
 * itself, and last a car icon when both are empty.
 */
function RideThumb({ item: { iconUrl, assetUrl } }: { item: RewardItem }) {
  // The icon key goes first, as for a trial ride it holds the key of the cosmetic while `assetUrl`
  // may be a plain address. Inline `data:` addresses and those that `isPlainAsset` rejects are
  // passed over, and the next key gets its chance.
  const poster = [iconUrl, assetUrl]
    .map((key) => key && getCosmeticPoster(key, 'ride'))
    .find((address) => !!address && !address.startsWith('data:') && isPlainAsset(address));
  if (poster) return <Image source={poster} cachePolicy="disk" contentFit="contain" style={styles.picture} />;
  const reference = iconUrl || assetUrl;
  return reference ? (
    <AssetImage uri={reference} width={PICTURE_SIZE} height={PICTURE_SIZE} animated={false} />
  ) : (
    <Icon name="car" size={28} color={colors.accent.gold} />
  );
}

/**
 * Perks are handled before the switch because their `type` equals the perk, such as "vip", and
 * would otherwise end in the default case and vanish. The translation hook stays above every
 * return, so that hooks run in the same order on each render.
 */
function useDrawing({ item, level, track, avatarUrl }: RewardItemCellProps): Drawing | null {
  const { t } = useTranslation('common');
  const { type, assetUrl, perk, perkLabel = '', amount } = item;
  if (perk === 'customId') return [<CustomIdBadge key="id" id="" size="large" showIcon />, perkLabel];
  // The tier is the first number in the label: "VIP 3" gives 3, and a label without digits gives
  // 0.
  if (perk)
    return [
      <TierBadge
        key="tier"
        kind={perk as 'vip' | 'svip'}
        tier={Number(/\d+/.exec(perkLabel)?.[0] ?? 0)}
        size="medium"
        animated={false}
      />,
      perkLabel,
    ];
  // Medals and level badges share the type "badge" and differ only in their key. `badge_level_10`
  // finds a bundled image here, whereas `level_blue_10` finds none and is drawn as a level badge.
  const medal = MILESTONE_MEDAL_IMAGES[assetUrl];
  switch (type) {
    case 'coins':
      return [<CurrencyIcon key="gold" type="gold" amount={amount} size={36} />, `+${formatCompact(amount)}`];
    case 'frame':
      return [
        <FramePreview key="frame" frameKey={assetUrl} avatarUri={avatarUrl} size={PICTURE_SIZE} />,
        'Frame',
      ];
    // The size in `bubbleText` comes after the bubble's own text style and so overrides it.
    case 'bubble':
      return [
        <ChatBubble key="bubble" bubble={assetUrl} animated={false} style={styles.bubble}>
          {(textStyle) => <Text style={[textStyle, styles.bubbleText]}>{t('hi')}</Text>}
        </ChatBubble>,
        'Bubble',
      ];
    case 'ride':
      return [<RideThumb key="ride" item={item} />, 'Ride'];
    case 'badge':
      return medal
        ? [<Image key="medal" source={medal} contentFit="contain" style={styles.picture} />, 'Medal']
        : [
            <LevelBadge
              key="badge"
              variant={track === 'blue' ? 'gifter' : 'performer'}
              level={level}
              size="xs"
              animated={false}
            />,
            'Badge',
          ];
    // The server can send cosmetics for other slots, and their slot becomes the type. Such a
    // reward is left out of the row until it gets a case here.
    default:
      return null;
  }
}

/** One reward of a milestone. A press opens its preview, if it has one. */
export function RewardItemCell(props: RewardItemCellProps) {
  // A perk has no preview, so its cell is disabled and is announced as text and not as a button.
  const { item, onPreview } = props;
  const drawing = useDrawing(props);
  if (!drawing) return null;
  const [picture, label] = drawing;
  return (
    <Pressable
      accessibilityRole={item.perk ? 'text' : 'button'}
      accessibilityLabel={item.title}
      disabled={!!item.perk}
      onPress={item.perk ? undefined : () => onPreview(item)}
      style={styles.cell}
    >
      <View style={styles.stage}>{picture}</View>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
        {label}
      </Text>
      {item.trialDays !== undefined && <Text style={styles.trial}>{`${item.trialDays}D TRIAL`}</Text>}
    </Pressable>
  );
}

/**
 * Five cells of 56 with four gaps of 6 take 304 points. `maxWidth` keeps a lone cell in the last
 * row from stretching across the card. The trial tag sticks out over the top edge, which the cell
 * allows because it doesn't clip.
 */
const styles = StyleSheet.create({
  cell: {
    // Five of them fit on the smallest phone.
    flexGrow: 1,
    flexBasis: 56,
    maxWidth: 78,
    alignItems: 'center',
    gap: 3,
    paddingTop: 8,
    paddingBottom: 6,
    paddingHorizontal: 3,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  stage: { height: 52, alignItems: 'center', justifyContent: 'center' },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE },
  bubble: { transform: [{ scale: 0.7 }] },
  bubbleText: { fontSize: 12 },
  label: { maxWidth: '100%', color: hues.slate[200], fontSize: 11, lineHeight: 15, fontWeight: '700' },
  trial: {
    position: 'absolute',
    top: -6,
    end: -3,
    paddingHorizontal: 4,
    paddingVertical: 1,
    borderRadius: 6,
    overflow: 'hidden',
    color: hues.brown[900],
    backgroundColor: colors.accent.gold,
    fontSize: 8,
    lineHeight: 11,
    fontWeight: '900',
  },
});
