import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { apiFetch } from '@/lib/api/client';
import { queryOf } from '@/lib/api/methods';
import { formatNumber } from '@/lib/formatters';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import type { GiftDrawerStyles } from './drawer-styles';

interface RechargePrompt {
  recommendedPack?: { displayName: string; baseCoins: number; inrPrice: number };
}

const FRESH_MS = 60_000;

interface RechargeBannerProps {
  shortfall: number;
  isSuperCoin: boolean;
  onRecharge: () => void;
  styles: GiftDrawerStyles;
}

/** Shows how many coins are missing, and a pack that covers them. */
export function RechargeBanner({ shortfall, isSuperCoin, onRecharge, styles }: RechargeBannerProps) {
  const { t } = useTranslation('common');
  const currency = isSuperCoin ? 'super_coin' : 'gold';
  const { data } = useQuery({
    queryKey: ['recharge-prompt', shortfall, currency],
    queryFn: async () =>
      (await apiFetch<RechargePrompt | undefined>(
        `/payments/recharge-prompt${queryOf({ shortfall, currency })}`,
      )) ?? null,
    staleTime: FRESH_MS,
  });
  const pack = data?.recommendedPack;
  const press = () => {
    tapLightly();
    onRecharge();
  };
  return (
    <View style={styles.short}>
      <View style={styles.shortTexts}>
        <Text numberOfLines={2} style={styles.shortTitle}>
          {t(isSuperCoin ? 'giftNeedSuperCoins' : 'giftNeedGold', { amount: formatNumber(shortfall) })}
        </Text>
        {pack && (
          <Text numberOfLines={1} style={styles.shortLine}>
            {t('giftPackOffer', {
              pack: pack.displayName,
              coins: formatNumber(pack.baseCoins),
              price: formatNumber(pack.inrPrice),
            })}
          </Text>
        )}
      </View>
      <Pressable hitSlop={hitSlopFor(34)} onPress={press} style={styles.rechargeButton}>
        <Text
          style={styles.rechargeText}
        >{`${t('giftRecharge')}${pack ? ` ₹${formatNumber(pack.inrPrice)}` : ''}`}</Text>
      </Pressable>
    </View>
  );
}
