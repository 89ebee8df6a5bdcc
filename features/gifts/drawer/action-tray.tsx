import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { tick } from '@/lib/platform/haptics';
import { shortClock } from '@/lib/time/duration';
import type { Gift } from '@/shared/wire/gift';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { gradients, hues } from '@/ui/theme';
import type { GiftDrawerStyles } from './drawer-styles';

export const GIFT_QUANTITY_PRESETS = [1, 5, 10, 66, 99];
const MAX_QUANTITY = 99;

export interface Bill {
  gift?: Gift;
  people: number;
  quantity: number;
  total: number;
  isSuperCoin: boolean;
  isFree: boolean;
  canAfford: boolean;
  /** Seconds until the free gift can be sent again. */
  pause: number;
}

type Look = 'gold' | 'green' | 'amber';

const LOOKS: Record<Look, readonly [string, string, ...string[]]> = {
  gold: gradients.gold,
  green: [hues.green[500], hues.green[600]],
  amber: [hues.amber[500], hues.amber[600]],
};

interface SendButtonProps {
  bill: Bill;
  onSend: () => void;
  onRecharge: () => void;
  styles: GiftDrawerStyles;
}

function useFace({ gift, people, total, isFree, canAfford, pause }: Bill) {
  const { t } = useTranslation('common');
  const face = (label: string, look: Look = 'gold', isDisabled = false, price?: string) => ({
    label,
    look,
    isDisabled,
    price,
  });
  if (people === 0) return face(t('giftSelectRecipient'), 'gold', true);
  if (!gift) return face(t('giftSend'), 'gold', true);
  if (isFree && pause > 0) return face(t('giftWait', { time: shortClock(pause) }), 'green', true);
  if (isFree) return face(t('giftSendFree'), 'green');
  if (canAfford) return face(t('giftSend'), 'gold', false, formatNumber(total));
  return face(t('giftRecharge'), 'amber');
}

function SendButton({ bill, onSend, onRecharge, styles }: SendButtonProps) {
  const { label, look, isDisabled, price } = useFace(bill);
  const { isFree, canAfford, isSuperCoin, total } = bill;
  const text = [styles.sendText, look !== 'gold' && styles.lightText];
  return (
    <Pressable
      accessibilityLabel={isFree ? 'Send free gift' : canAfford ? 'Send gift' : 'Recharge balance'}
      aria-disabled={isDisabled}
      disabled={isDisabled}
      hitSlop={hitSlopFor(46)}
      onPress={canAfford ? onSend : onRecharge}
      style={styles.send}
    >
      <LinearGradient
        colors={LOOKS[look]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.sendFace}
      >
        {price ? (
          <>
            <Text numberOfLines={1} style={text}>{`${label} (`}</Text>
            {/* The coin has a dark circle behind it, because gold is hard to see on the gold button. */}
            <View style={styles.sendCoin}>
              <CurrencyIcon type={isSuperCoin ? 'superCoins' : 'coins'} amount={total} size={18} />
            </View>
            <Text numberOfLines={1} adjustsFontSizeToFit style={text}>{`${price})`}</Text>
          </>
        ) : (
          <Text numberOfLines={1} adjustsFontSizeToFit style={text}>
            {label}
          </Text>
        )}
      </LinearGradient>
    </Pressable>
  );
}

interface ActionTrayProps extends SendButtonProps {
  onQuantity: (quantity: number) => void;
}

export function ActionTray({ bill, onQuantity, styles, ...actions }: ActionTrayProps) {
  const { t } = useTranslation('common');
  const { people, quantity, total } = bill;
  const choose = (next: number) => {
    tick();
    onQuantity(next);
  };
  return (
    <View style={styles.tray}>
      <View style={styles.counts}>
        <Text numberOfLines={1} style={styles.trayLabel}>
          {t('countLabel')}
        </Text>
        {GIFT_QUANTITY_PRESETS.map((preset) => (
          <Pressable
            key={preset}
            accessibilityRole="radio"
            aria-checked={preset === quantity}
            hitSlop={hitSlopFor(30)}
            onPress={() => choose(preset)}
            style={[styles.count, preset === quantity && styles.chosenCount]}
          >
            <Text
              numberOfLines={1}
              style={[styles.countText, preset === quantity && styles.chosenCountText]}
            >{`x${preset}`}</Text>
          </Pressable>
        ))}
      </View>
      <View style={styles.sendRow}>
        <View style={styles.total}>
          <Text numberOfLines={1} style={styles.trayLabel}>
            {`${t('totalDeducted')} `}
            <Text style={styles.totalSum}>{formatNumber(total)}</Text>
          </Text>
          <Pressable
            hitSlop={hitSlopFor(24)}
            onPress={() => choose(quantity >= MAX_QUANTITY ? 1 : quantity + 1)}
            style={styles.totalPill}
          >
            <Text numberOfLines={1} style={styles.totalText}>
              {people === 1 ? t('giftToOne', { quantity }) : t('giftToMany', { people, quantity })}
            </Text>
          </Pressable>
        </View>
        <SendButton bill={bill} styles={styles} {...actions} />
      </View>
    </View>
  );
}
