import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { shortClock } from '@/lib/time/duration';
import type { Gift } from '@/shared/wire/gift';
import { CurrencyIcon } from '@/ui/currency-icon';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { formatGiftDisplayName, giftFallbackEmoji, isSuperCoinGift, unitPrice } from './catalogue';
import { getGiftDrawerStyles } from './drawer-styles';

const PICTURE = 46;
/** For cards with an additional line. */
const SMALL_PICTURE = 34;

export function GiftItemIcon({ uri, emoji, isSmall }: { uri?: string; emoji: string; isSmall?: boolean }) {
  const styles = getGiftDrawerStyles(useScale().scale);
  const size = isSmall ? SMALL_PICTURE : PICTURE;
  return (
    <View style={[styles.icon, isSmall && styles.smallIcon]}>
      {uri ? (
        <AssetImage uri={uri} width={size} height={size} animated={false} />
      ) : (
        <Text style={styles.iconEmoji}>{emoji}</Text>
      )}
    </View>
  );
}

function Price({ gift, pause }: { gift: Gift; pause: number }) {
  const { t } = useTranslation('common');
  const styles = getGiftDrawerStyles(useScale().scale);
  const isSuper = isSuperCoinGift(gift);
  const price = unitPrice(gift, isSuper);
  if (price === 0)
    return (
      <View style={[styles.badge, pause > 0 ? styles.waitBadge : styles.freeBadge]}>
        <Text numberOfLines={1} style={[styles.badgeText, pause > 0 && styles.waitText]}>
          {pause > 0 ? `⏳ ${shortClock(pause)}` : t('freeBadge')}
        </Text>
      </View>
    );
  return (
    <View style={styles.price}>
      <CurrencyIcon type={isSuper ? 'superCoins' : 'coins'} amount={price} size={11} />
      <Text numberOfLines={1} style={[styles.priceText, isSuper && styles.superPrice]}>
        {formatNumber(price)}
      </Text>
    </View>
  );
}

interface GiftCellProps {
  gift: Gift;
  isSelected: boolean;
  /** Seconds until the free gift can be sent again. */
  pause: number;
  onSelect: (gift: Gift) => void;
}

export const GiftCell = memo(function GiftCell({ gift, isSelected, pause, onSelect }: GiftCellProps) {
  const styles = getGiftDrawerStyles(useScale().scale);
  const { name, displayName, iconUrl, assetKey, category, customizationMeta: customization } = gift;
  const isMadeToOrder = category === 'customization';
  const shownName = isMadeToOrder
    ? (customization?.displayName ?? displayName ?? name)
    : formatGiftDisplayName(name);
  return (
    <View style={styles.cell}>
      <Pressable
        accessibilityRole="radio"
        aria-checked={isSelected}
        onPress={() => onSelect(gift)}
        style={[styles.card, isSelected && styles.chosenCard]}
      >
        <GiftItemIcon uri={iconUrl || assetKey} emoji={giftFallbackEmoji(name)} isSmall={isMadeToOrder} />
        <Text numberOfLines={1} style={styles.giftName}>
          {shownName}
        </Text>
        {isMadeToOrder && (
          <Text numberOfLines={1} style={styles.profileId}>
            {`ID: ${customization?.profileId ?? gift.profileId ?? ''}`}
          </Text>
        )}
        <Price gift={gift} pause={pause} />
      </Pressable>
    </View>
  );
});
