/*
 * Shows the day's chests as a counter, a progress bar and a grid of slots. All three derive from
 * the number of opened chests, which splits the slots into opened ones, one current one and locked
 * ones. The countdown state affects only the art of the current slot. `Slot` picks its styles,
 * label and icon by its kind, so the names of the kinds tie the label table and the style sheet
 * together.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { CHEST_SLOTS, type ChestCountdown, variantOf } from '../countdown/chest-countdown';
import { HunterChestArt } from '../hunter-chest-art';

interface ChestLadderProps {
  /** How many chests were opened today. */
  openedCount: number;
  /** The state of the countdown to the next chest. */
  state: ChestCountdown['state'];
}

/** All chests of the day, in their order. */
export function ChestLadder({ openedCount, state }: ChestLadderProps) {
  const { t } = useTranslation('rooms');
  // The counter and the bar use this limited number, so -1 shows as 0 and a count that is too high
  // shows as a full bar, not a wider one.
  const progress = Math.min(CHEST_SLOTS, Math.max(0, openedCount));
  // The slots compare their index with the count as it was passed. With 3 opened chests, the slots
  // 0 to 2 are opened, slot 3 is current and the rest are locked. Once the count reaches
  // `CHEST_SLOTS`, no slot is current.
  return (
    <View style={styles.section}>
      <View style={styles.header}>
        <Text numberOfLines={1} style={styles.title}>
          {t('hunter.ladderTitle')}
        </Text>
        <Text style={styles.count}>{`${progress}/${CHEST_SLOTS}`}</Text>
      </View>
      <View style={styles.track}>
        <LinearGradient
          colors={[hues.gold[600], hues.amber[500]]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.bar, { width: `${(100 * progress) / CHEST_SLOTS}%` }]}
        />
      </View>
      <View style={styles.grid}>
        {Array.from({ length: CHEST_SLOTS }, (_, i) => (
          <Slot
            key={i}
            kind={i < openedCount ? 'opened' : i === openedCount ? 'current' : 'locked'}
            state={state}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The keys define the kinds that `Slot` accepts. `as const` keeps the values as exact translation
 * keys instead of plain strings.
 */
const LABELS = {
  opened: 'hunter.slotOpened',
  current: 'hunter.slotCurrent',
  locked: 'hunter.slotLocked',
} as const;

/**
 * Each slot receives the state, but an opened slot shows the open chest and a locked one the
 * waiting chest whatever it is.
 */
function Slot({ kind, state }: { kind: keyof typeof LABELS; state: ChestCountdown['state'] }) {
  const { t } = useTranslation('rooms');
  const variant = { opened: 'open', current: variantOf(state), locked: 'waiting' } as const;
  // A new kind needs a style of its own name and a second one ending in `Text`. The corner icon is
  // left out for the current slot, which stands out by its thicker border and glow.
  return (
    <View style={[styles.slot, styles[kind]]}>
      <View style={kind === 'locked' && styles.faint}>
        <HunterChestArt variant={variant[kind]} size={36} />
      </View>
      {kind !== 'current' && (
        <View style={[styles.corner, kind === 'opened' && styles.done]}>
          <Icon name={kind === 'opened' ? 'checkmark' : 'lock-closed'} size={9} color={hues.white} />
        </View>
      )}
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.status, styles[`${kind}Text`]]}>
        {t(LABELS[kind])}
      </Text>
    </View>
  );
}

/**
 * Five slots of 18% fill 90% of a row, and a sixth would need 108%, so the grid wraps after five.
 * `space-between` shares out the remaining 10% as four gaps of 2.5%. A different slot width
 * changes the number per row.
 */
const styles = StyleSheet.create({
  section: {
    gap: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 22, color: hues.white },
  count: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: hues.gold[600] },
  track: { height: 6, borderRadius: 3, backgroundColor: 'rgba(255, 255, 255, 0.1)', overflow: 'hidden' },
  bar: { height: 6, borderRadius: 3 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 9 },
  slot: {
    width: '18%',
    alignItems: 'center',
    gap: 4,
    paddingTop: 9,
    paddingBottom: 6,
    paddingHorizontal: 2,
    borderRadius: 13,
    borderWidth: 1,
  },
  opened: { borderColor: 'rgba(74, 222, 128, 0.45)', backgroundColor: 'rgba(74, 222, 128, 0.12)' },
  current: {
    borderWidth: 2,
    borderColor: hues.yellow[400],
    backgroundColor: 'rgba(250, 204, 21, 0.16)',
    boxShadow: '0px 0px 10px rgba(250, 204, 21, 0.4)',
  },
  locked: { borderColor: 'rgba(255, 255, 255, 0.06)', backgroundColor: 'rgba(255, 255, 255, 0.03)' },
  faint: { opacity: 0.4 },
  corner: {
    position: 'absolute',
    top: 3,
    end: 3,
    width: 15,
    height: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#3a3450',
  },
  done: { backgroundColor: hues.green[600] },
  status: { fontSize: 10, lineHeight: 14, fontWeight: '700' },
  openedText: { color: hues.green[400] },
  currentText: { color: hues.gold[600] },
  lockedText: { color: '#9a93ad' },
});
