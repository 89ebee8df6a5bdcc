import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { RoomLevelBadge } from '@/features/rooms';
import { formatCompactNumber } from '@/lib/formatters';
import type { RoomInfo } from '@/shared/wire/room-administration';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Card } from '../settings/card';
import { levelFigures } from './level-figures';

const TOP_LEVEL = 20;

export function LevelCard({ info, roomId }: { info: RoomInfo; roomId: string }) {
  const { t } = useTranslation('rooms');
  const live = useRoomStore(({ roomLevelStats }) =>
    roomLevelStats?.roomId === roomId ? roomLevelStats : null,
  );
  const { level, gifted, nextThreshold, admins, adminSlots, remaining, percent } = levelFigures(info, live);
  const isTop = level >= TOP_LEVEL;
  const perk = isTop
    ? t('maxLevelUnlocked')
    : level === TOP_LEVEL - 1
      ? t('unlockL20Perk')
      : t('unlockNextPerk', { next: level + 1, slots: adminSlots + 1 });
  return (
    <Card title={`🏆 ${t('roomLevelTitle')}`}>
      <View style={styles.head}>
        <RoomLevelBadge level={level} size="md" />
        <Text numberOfLines={1} style={styles.level}>
          {`${t('levelNumber', { level })}${isTop ? ` (${t('levelMax')})` : ''}`}
        </Text>
        <View style={styles.chip}>
          <Icon name="shield" size={13} color="#9be7ff" />
          <Text style={styles.chipText}>{t('adminsCount', { count: admins, total: adminSlots })}</Text>
        </View>
      </View>
      <Text style={styles.line}>{t('goldGifted', { amount: formatCompactNumber(gifted) })}</Text>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={t('roomLevelTitle')}
        accessibilityValue={{ min: 0, max: 100, now: percent }}
        style={styles.track}
      >
        <View
          style={[
            styles.bar,
            { width: `${percent}%` },
            gradient(across([hues.amber[500], hues.yellow[300]])),
          ]}
        />
      </View>
      <View style={styles.ends}>
        <Text style={styles.line}>
          {`${formatCompactNumber(gifted)} / ${nextThreshold ? formatCompactNumber(nextThreshold) : t('levelMax')}`}
        </Text>
        {nextThreshold !== null && (
          <Text style={styles.line}>
            {t('remainingToNextLevel', { remaining: formatCompactNumber(remaining), next: level + 1 })}
          </Text>
        )}
      </View>
      <Text style={styles.perk}>{`✨ ${perk}`}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  level: { flex: 1, fontSize: 15.5, lineHeight: 22, fontWeight: '800', color: hues.white },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: 'rgba(125, 211, 252, 0.14)',
  },
  chipText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: '#c5f0ff' },
  line: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  track: { height: 10, overflow: 'hidden', borderRadius: 5, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  bar: { height: 10, borderRadius: 5 },
  ends: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  perk: {
    overflow: 'hidden',
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 14,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '600',
    color: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
});
