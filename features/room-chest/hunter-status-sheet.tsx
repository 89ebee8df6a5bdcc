/*
 * Shows a sheet with the current chest, the user's earnings of today, the ladder of chests and the
 * rules. The numbers come from the record in the hunter store, and the state and time left come
 * from the countdown hook. The sheet reads both once and hands them down, so the hero and the
 * ladder show the same state. Opening and closing are up to the parent.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { useHunterStore } from '@/features/rooms/hunter';
import { formatCompactNumber } from '@/lib/formatters';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { CHEST_MIN_SEATED } from './countdown/chest-countdown';
import { useChestCountdown } from './countdown/use-chest-countdown';
import { HUNTER_ASSETS } from './hunter-assets';
import { HunterChestArt } from './hunter-chest-art';
import { ChestHero } from './sheet/chest-hero';
import { ChestLadder } from './sheet/chest-ladder';
import { ChestRules } from './sheet/chest-rules';

interface HunterStatusSheetProps {
  visible: boolean;
  onClose: () => void;
}

/** Explains the room's chest, and shows today's progress. */
export function HunterStatusSheet({ visible, onClose }: HunterStatusSheetProps) {
  const { t } = useTranslation('rooms');
  const record = useHunterStore((s) => s.hunterState);
  const countdown = useChestCountdown();
  // Before a record arrives, the empty object lets every default apply. The defaults replace
  // undefined fields but not null ones. `slotIndex` also serves as the number of opened chests:
  // with 3, the slots 0 to 2 count as opened and slot 3 is the current one.
  const { seatedCount = 0, minSeated = CHEST_MIN_SEATED, slotIndex = 0 } = record ?? {};
  // `todayEarnings` wins even when it is 0, because `??` passes over null and undefined alone.
  // `myEarningsToday` is read when the first field is absent.
  const earnings = record?.todayEarnings ?? record?.myEarningsToday ?? 0;
  return (
    <RoomSheet
      visible={visible}
      onClose={onClose}
      title={t('hunter.sheetTitle')}
      headerRight={<HunterChestArt variant="normal" size={28} />}
      height="85%"
    >
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
        <ChestHero countdown={countdown} seated={seatedCount} minimum={minSeated} />
        <LinearGradient
          colors={['rgba(250, 204, 21, 0.16)', 'rgba(250, 204, 21, 0.05)']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.earnings}
        >
          <Image source={HUNTER_ASSETS.coin} style={styles.coin} />
          <Text numberOfLines={1} style={styles.label}>
            {t('hunter.myEarnings')}
          </Text>
          <Text numberOfLines={1} style={styles.amount}>{`${formatCompactNumber(earnings)} Gold`}</Text>
        </LinearGradient>
        <ChestLadder openedCount={slotIndex} state={countdown.state} />
        <ChestRules />
      </ScrollView>
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 14, padding: 16, paddingBottom: 28 },
  earnings: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 11,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(250, 204, 21, 0.25)',
  },
  coin: { width: 26, height: 26 },
  label: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', color: '#e9e2f8' },
  amount: { fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24, color: hues.gold[600] },
});
