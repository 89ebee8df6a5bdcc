import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { formatCompact } from '@/lib/format-compact';
import { SVIP_EXP_THRESHOLDS } from '@/shared/top-up-packs';
import type { VipStatus } from '@/shared/wire/vip';
import { CurrencyIcon } from '@/ui/currency-icon';
import { TierBadge } from '@/ui/identity/tier-badge';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Heading } from '../parts/heading';
import { perkTrackOf, tierNameOf } from '../perks';

const CARD = 110;

interface TierLadderProps {
  track: string;
  ladderArray: readonly number[];
  selectedLadderTier: number;
  currentTier: number;
  onSelectTier: (tier: number) => void;
  status: VipStatus;
}

/** The tiers side by side. Everything below shows the selected one. */
export const TierLadder = memo(function TierLadder({
  track,
  ladderArray,
  selectedLadderTier,
  currentTier,
  onSelectTier,
  status,
}: TierLadderProps) {
  const { t } = useTranslation('vip');
  const { row, notePlace } = useChosenInSight(selectedLadderTier);
  return (
    <View>
      <Heading title={t('tierLadder')} line={t('swipeTiers')} />
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        accessibilityRole="tablist"
        style={styles.scroll}
        contentContainerStyle={styles.row}
      >
        {ladderArray.map((tier) => {
          const isSelected = tier === selectedLadderTier;
          const isCurrent = tier === currentTier;
          return (
            <Pressable
              key={tier}
              accessibilityRole="tab"
              accessibilityLabel={tierNameOf(track, tier)}
              accessibilityState={{ selected: isSelected }}
              onPress={() => onSelectTier(tier)}
              onLayout={(event) => notePlace(tier, event)}
              style={[styles.card, isSelected && styles.selected, isCurrent && styles.current]}
            >
              {isCurrent && (
                <Text numberOfLines={1} style={styles.chip}>
                  {t('current')}
                </Text>
              )}
              <View style={styles.badge}>
                <TierBadge kind={perkTrackOf(track)} tier={tier} size="small" />
              </View>
              <Requirement track={track} tier={tier} status={status} />
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
});

function Requirement({ track, tier, status }: Pick<TierLadderProps, 'track' | 'status'> & { tier: number }) {
  if (track === 'svip') {
    const exp = status.svipExpThresholdsTable?.[tier] ?? SVIP_EXP_THRESHOLDS[tier];
    return <Text style={styles.need}>{exp === undefined ? '—' : `${formatCompact(exp)} EXP`}</Text>;
  }
  const price = status.vipPricesScTable?.[tier];
  return (
    <View style={styles.price}>
      <CurrencyIcon type="superCoin" tier={4} size={13} />
      <Text style={styles.need}>{price === undefined ? '—' : `${formatCompact(price)} SC`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // The row extends to the edges of the screen.
  scroll: { marginHorizontal: -16 },
  row: { gap: 10, paddingHorizontal: 16, paddingTop: 10, paddingBottom: 4 },
  card: {
    width: CARD,
    minHeight: 88,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(190, 140, 255, 0.22)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  selected: {
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
    boxShadow: '0px 0px 14px rgba(255, 200, 77, 0.3)',
  },
  current: { borderColor: '#4c8dff' },
  chip: {
    position: 'absolute',
    top: -9,
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 9,
    fontSize: 10,
    lineHeight: 17,
    fontWeight: '800',
    color: hues.white,
    backgroundColor: '#2f6fe8',
  },
  badge: { transform: [{ scale: 1.65 }] },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  need: { fontSize: 12, fontWeight: '700', color: '#e8ddf7' },
});
