/*
 * Renders one host of the leader's target sheet as a card with identity, status, progress in the
 * current tier and earnings. The status is worked out by the host list's helper and looked up
 * once, and its colour then marks both the card's edge and the badge. The two rows of figures are
 * first built as small tables and then drawn by the same kind of loop.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatCompact } from '@/lib/format-compact';
import type { TargetSheetHost } from '@/shared/wire/agency';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { HostFace } from '../parts/host-face';
import { GOLD, GREEN, LILAC } from '../targets/colors';
import { nameOf, shownStatus } from './host-list';
import { STATUS_LOOKS } from './status-looks';

/**
 * With a target, 12 of 20 days reads "12 / 20d"; without one it is "12 d". The comparison with
 * null also covers undefined, but a target of 0 still counts as a target.
 */
const outOf = (done: number, needed: number | null | undefined, unit: string) =>
  needed == null ? `${done} ${unit}` : `${done} / ${needed}${unit}`;

/**
 * The memo spares a card in a long list from rendering again, as long as its host object stays the
 * same one.
 */
export const HostCard = memo(function HostCard({ host }: { host: TargetSheetHost }) {
  const { t } = useTranslation('agencies');
  const { currentTier, baseSdPaid } = host;
  const { color, icon, label } = STATUS_LOOKS[shownStatus(host)];
  // The first item of an entry is both the translation key and the React key, so it must be unique
  // within its table. Without a current tier, the first column shows a dash and the days and hours
  // appear without a target.
  const metrics = [
    ['currentTier', currentTier ? `T${currentTier.tier}` : '—'],
    ['totalGiftValue', formatCompact(host.giftValueSc)],
    ['validDays', outOf(host.validDays, currentTier?.minValidDays, 'd')],
    ['hours', outOf(host.totalHours, currentTier?.minTotalHours, 'h')],
  ] as const;
  // The fallbacks apply to null and undefined alone: cycle earnings of 0 stay 0 and aren't
  // replaced by the base pay.
  const earnings = [
    ['todayEarnings', host.todayEarningsSd ?? 0, GREEN],
    ['cycleEarnings', host.cycleEarningsSd ?? baseSdPaid, LILAC],
    ['projectedLeaderBonus', host.projectedOwnerShareSd, GOLD],
  ] as const;
  // The badge adds "26" to the status colour as alpha, about 15% opacity, so the looks need
  // six-digit hex colours.
  return (
    <View style={[styles.card, { borderStartColor: color }]}>
      <View style={styles.head}>
        <HostFace name={nameOf(host)} avatarUrl={host.avatarUrl} />
        <View style={styles.grow}>
          <Text numberOfLines={1} style={styles.name}>
            {nameOf(host)}
          </Text>
          <Text numberOfLines={1} style={styles.handle}>
            {`@${host.username}`}
          </Text>
        </View>
        <View style={[styles.badge, { backgroundColor: `${color}26` }]}>
          <Icon name={icon} size={13} color={color} />
          <Text style={[styles.badgeText, { color }]}>{t(label)}</Text>
        </View>
      </View>
      <View style={styles.columns}>
        {metrics.map(([key, value]) => (
          <View key={key} style={styles.column}>
            <Text numberOfLines={2} style={styles.label}>
              {t(key)}
            </Text>
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
              {value}
            </Text>
          </View>
        ))}
      </View>
      <View style={[styles.columns, styles.earnings]}>
        {earnings.map(([key, amount, tone], index) => (
          <View key={key} style={[styles.column, index > 0 && styles.divided]}>
            <Text numberOfLines={2} style={styles.label}>
              {t(key)}
            </Text>
            <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.value, { color: tone }]}>
              {`${formatCompact(amount)} SD`}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
});

/**
 * The start border has its own width of 3, which wins over the general 1 and leaves room for the
 * status colour. It follows the reading direction, so it changes sides in right-to-left layouts.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderStartWidth: 3,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(255, 255, 255, 0.055)',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1, minWidth: 0 },
  name: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  handle: { color: '#a797cf', fontSize: 12, lineHeight: 16 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 99,
  },
  badgeText: { fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  columns: { flexDirection: 'row' },
  column: { flex: 1, minWidth: 0, justifyContent: 'space-between', gap: 2, paddingHorizontal: 4 },
  divided: { borderStartWidth: 1, borderStartColor: 'rgba(255, 255, 255, 0.12)' },
  earnings: { paddingVertical: 8, borderRadius: 12, backgroundColor: 'rgba(0, 0, 0, 0.24)' },
  label: { color: '#a797cf', fontSize: 11, lineHeight: 15, textAlign: 'center' },
  value: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800', textAlign: 'center' },
});
