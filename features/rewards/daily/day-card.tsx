import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RewardDay, TrialItem } from '@/shared/wire/rewards';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Spoken } from '@/ui/spoken';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { type DayState, itemsLabel, shortAmount } from './reward-days';

interface DayCardProps {
  reward: RewardDay;
  state: DayState;
  /** Highlights the last day. */
  isGrand: boolean;
  /** The user on whom the preview of a frame is shown. */
  wearer?: Pick<UserIdentity, 'userId' | 'displayName' | 'username' | 'avatarUrl'>;
  onPreview: (item: TrialItem) => void;
}

export function DayCard({ reward, state, isGrand, wearer, onPreview }: DayCardProps) {
  const { t } = useTranslation('common');
  const { s, fs } = useScale();
  const { day, amount, items = [] } = reward;
  const [first] = items;
  const label = itemsLabel(reward);
  const thumbnail = items.length > 1 ? 22 : 28;
  return (
    // Without the button role, because it contains buttons.
    <Pressable
      accessibilityRole={undefined}
      disabled={!first}
      onPress={() => first && onPreview(first)}
      style={({ pressed }) => [
        styles.card,
        { minHeight: s(136), flex: isGrand ? 2 : 1 },
        isGrand && styles.grand,
        state === 'current' && styles.current,
        state === 'claimed' && styles.claimed,
        pressed && styles.pressed,
      ]}
    >
      <Text numberOfLines={1} style={[styles.day, { fontSize: fs(13) }, state === 'current' && styles.gold]}>
        {t('dayNumber', { day })}
      </Text>
      <View style={styles.icons}>
        {items.map((item) => (
          <Pressable
            key={item.key}
            accessibilityLabel={item.name}
            hitSlop={4}
            onPress={() => onPreview(item)}
          >
            {item.slot === 'frame' ? (
              <Avatar
                uri={wearer?.avatarUrl}
                label={wearer?.displayName || wearer?.username}
                size={thumbnail}
                frame={item.key}
                animated={false}
              />
            ) : (
              <AssetImage uri={item.key} animated={false} width={thumbnail} height={thumbnail} />
            )}
          </Pressable>
        ))}
        {!first && <CurrencyIcon type="gold" amount={amount} size={isGrand ? 44 : 34} />}
      </View>
      {!!amount && (
        <View style={styles.amount}>
          <CurrencyIcon type="gold" size={12} />
          <Text
            numberOfLines={1}
            style={[styles.amountText, { fontSize: fs(15) }, state === 'current' && styles.gold]}
          >
            {shortAmount(amount)}
          </Text>
          <Spoken text={t('wallet:gold')} />
        </View>
      )}
      {label !== '' && (
        <Text numberOfLines={1} style={[styles.items, state === 'current' && styles.gold]}>
          {label}
        </Text>
      )}
      {state === 'claimed' && (
        <View style={styles.check}>
          <Icon name="checkmark" size={11} color={hues.white} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 3,
    paddingVertical: 8,
    paddingHorizontal: 3,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    ...gradient(down(['rgba(139, 92, 246, 0.3)', 'rgba(76, 29, 149, 0.16)'])),
  },
  grand: {
    borderColor: 'rgba(255, 200, 77, 0.45)',
    ...gradient(down(['rgba(255, 200, 77, 0.3)', 'rgba(180, 83, 9, 0.18)'])),
  },
  current: {
    borderColor: colors.accent.gold,
    boxShadow: '0px 0px 14px rgba(255, 200, 77, 0.5)',
    ...gradient(down(['rgba(255, 200, 77, 0.36)', 'rgba(139, 92, 246, 0.2)'])),
  },
  claimed: { opacity: 0.62 },
  pressed: { opacity: 0.8 },
  day: { color: '#cdbff0', fontWeight: '700' },
  gold: { color: hues.gold[300] },
  // Leaves room for avatar frames, which are larger than the picture.
  icons: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 5,
  },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  amountText: { color: hues.white, fontFamily: fonts.displayBold },
  items: { color: hues.violet[300], fontSize: 10, fontWeight: '700' },
  check: {
    position: 'absolute',
    top: -5,
    end: -4,
    width: 19,
    height: 19,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: '#1b0b38',
    backgroundColor: hues.green[500],
  },
});
