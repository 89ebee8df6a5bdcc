/*
 * Draws the card at the top of the status sheet: the chest on a glow, the countdown or a text for
 * its state, and a meter of occupied seats. Everything arrives as props, and the component holds
 * no state and starts no timer. The countdown state selects the art, the glow and the main text.
 * The seat numbers are judged separately, so the colour of the meter depends on them and not on
 * the state.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { type ChestCountdown, variantOf } from '../countdown/chest-countdown';
import { HunterChestArt } from '../hunter-chest-art';

interface ChestHeroProps {
  countdown: ChestCountdown;
  seated: number;
  minimum: number;
}

/** The current chest, with its countdown and the seats that it requires. */
export function ChestHero({ countdown: { state, formatted }, seated, minimum }: ChestHeroProps) {
  const { t } = useTranslation('rooms');
  // Reaching the minimum is enough. With 2 of 5 the seats are yellow, and with 5 of 5 they turn
  // green.
  const isEnough = seated >= minimum;
  const seatColor = isEnough ? hues.green[400] : hues.yellow[400];
  // Every state needs an entry here, since the lookup has no fallback. All the texts are built on
  // each render and one is picked.
  const value = {
    ready: t('hunter.openingSoon'),
    counting: formatted,
    done: t('hunter.done'),
    off: t('hunter.disabled'),
    waiting: t('hunter.paused'),
  }[state];
  // The meter has one segment for each required seat, and at least one even if the minimum is 0.
  // Seats beyond the minimum add no segment: 7 of 5 fills five segments, while the text still says
  // "7/5". Only `counting` and `ready` enlarge and colour the main text, and the other states keep
  // the muted style.
  return (
    <LinearGradient
      colors={['rgba(250, 204, 21, 0.2)', 'rgba(124, 58, 237, 0.24)']}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={styles.card}
    >
      <View style={styles.chest}>
        <View
          style={[styles.glow, state === 'counting' && styles.green, state === 'ready' && styles.amber]}
        />
        <HunterChestArt variant={variantOf(state)} size={96} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.label}>
          {t('hunter.currentSlot')}
        </Text>
        <Text
          numberOfLines={2}
          style={[
            styles.value,
            state === 'counting' && [styles.large, { color: hues.green[400] }],
            state === 'ready' && [styles.large, { color: hues.amber[400] }],
          ]}
        >
          {value}
        </Text>
        <View style={styles.seats}>
          <View style={styles.meter}>
            {Array.from({ length: Math.max(1, minimum) }, (_, i) => (
              <View key={i} style={[styles.segment, i < seated && { backgroundColor: seatColor }]} />
            ))}
          </View>
          <Text numberOfLines={1} style={[styles.seatText, { color: seatColor }]}>
            {`${seated}/${minimum} ${t('hunter.seatedRequired')}`}
          </Text>
        </View>
      </View>
    </LinearGradient>
  );
}

/**
 * Later entries in a style array win, so `green` and `amber` replace the faint background of
 * `glow`, and `large` replaces the font and size of `value`. The glow is a circle because its
 * radius of 42 is half its side of 84.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(250, 204, 21, 0.35)',
  },
  chest: { width: 96, height: 96, alignItems: 'center', justifyContent: 'center' },
  glow: {
    position: 'absolute',
    width: 84,
    height: 84,
    borderRadius: 42,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  green: { backgroundColor: 'rgba(74, 222, 128, 0.18)', boxShadow: '0px 0px 18px rgba(74, 222, 128, 0.35)' },
  amber: { backgroundColor: 'rgba(251, 191, 36, 0.26)', boxShadow: '0px 0px 26px rgba(251, 191, 36, 0.6)' },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  label: {
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '700',
    letterSpacing: 0.8,
    textTransform: 'uppercase',
    color: '#cbbfe6',
  },
  value: {
    fontFamily: fonts.displaySemiBold,
    fontSize: 16,
    lineHeight: 22,
    color: 'rgba(255, 255, 255, 0.72)',
  },
  large: { fontFamily: fonts.displayExtraBold, fontSize: 28, lineHeight: 36 },
  seats: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 2 },
  meter: { flex: 1, flexDirection: 'row', gap: 3 },
  segment: { flex: 1, height: 7, borderRadius: 4, backgroundColor: 'rgba(255, 255, 255, 0.14)' },
  seatText: { fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
