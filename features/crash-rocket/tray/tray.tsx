/*
 * Lays out the lower part of the game: chips, quick buttons, the two totals and the main control,
 * with a loading overlay for a stalled round. Nothing is stored here. A chip or quick button hands
 * the rocket a function that turns the old stake into the new one, and the new stake comes back as
 * pendingStake. The phase decides whether these buttons can be pressed.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { CHIP_COLORS, ChipArt } from '@/features/minigames/round-decor';
import { type CanvasLayout, RoundGameLoadingOverlay } from '@/features/minigames/round-game-parts';
import { formatKnown } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import type { Rocket } from '../round/use-rocket';
import { MainControl } from './main-control';
import { addition, CHIPS, chipLabel, QUICK_BAR } from './stake';

interface TrayProps {
  layout: CanvasLayout;
  rocket: Rocket;
  /**
   * Extra space at the bottom edge. It is added to the height and again as padding, so the
   * background reaches the edge but the content stays above it. With a modalHeight of 800, u(520)
   * equal to 520 and an inset of 34, the tray is 314 high and 280 remain above the padding.
   */
  inset: number;
}

/** Chips, totals and the large button. */
export function Tray({ layout: { u, modalScale, modalHeight }, rocket, inset }: TrayProps) {
  const styles = stylesFor(modalScale);
  // pendingStake holds chips that are not sent yet, and state.confirmedBet what was accepted. With
  // 10,000 confirmed and 5,000 pending, the wager reads 15,000 during betting and 10,000 in any
  // other phase.
  const { state, pendingStake, selectedChip, walletCoins } = rocket;
  // Locks the chips and quick buttons outside the betting phase. They stay visible, and the main
  // control has its own rules.
  const isClosed = state.phase !== 'betting';
  return (
    <LinearGradient
      colors={[hues.violet[950], '#140638']}
      style={[styles.tray, { height: modalHeight + inset - u(520), paddingBottom: inset }]}
    >
      <View style={styles.chips}>
        {CHIPS.map((value) => (
          <Pressable
            key={value}
            accessibilityLabel={`${chipLabel(value)} chip`}
            accessibilityState={{ selected: value === selectedChip, disabled: isClosed }}
            disabled={isClosed}
            hitSlop={hitSlopFor(u(54))}
            onPress={() => rocket.selectChip(value, addition(value))}
            style={[styles.chip, value === selectedChip && styles.selected]}
          >
            <ChipArt size={u(54)} colors={CHIP_COLORS[value]} label={chipLabel(value)} />
          </Pressable>
        ))}
      </View>

      <View style={styles.quickBar}>
        {QUICK_BAR.map(({ label, color, change }) => {
          // Recognised by its label, so renaming the entry in QUICK_BAR needs the same change
          // here. The rocket is also told, as the second argument of changeStake.
          const isClear = label === 'CLEAR';
          // CLEAR needs pending chips. A confirmed bet alone doesn't enable it. The other buttons
          // work from a stake of 0, too.
          const isOff = isClosed || (isClear && pendingStake <= 0);
          return (
            <Pressable
              key={label}
              disabled={isOff}
              hitSlop={{ top: 4, bottom: 4 }}
              onPress={() => rocket.changeStake(change, isClear)}
              style={styles.quick}
            >
              <Text numberOfLines={1} allowFontScaling={false} style={[styles.quickText, color && { color }]}>
                {label}
              </Text>
            </Pressable>
          );
        })}
      </View>

      <View style={styles.wager}>
        <Figure
          label="TOTAL WAGER"
          // Chips that were chosen but not sent don't count during a flight.
          amount={state.confirmedBet + (state.phase === 'betting' ? pendingStake : 0)}
          unit="Gold"
          color={hues.amber[400]}
          styles={styles}
        />
        <Figure label="WALLET" amount={walletCoins} unit="Coins" styles={styles} />
      </View>

      <MainControl rocket={rocket} modalScale={modalScale} />

      <RoundGameLoadingOverlay
        isLoading={state.stalled && !state.isTimeout}
        isTimeout={state.isTimeout}
        onRetry={() => void rocket.retry()}
      />
    </LinearGradient>
  );
}

interface FigureProps {
  label: string;
  /**
   * May be undefined, as for a wallet that isn't known yet. The row is still drawn, and
   * formatKnown supplies the text.
   */
  amount?: number;
  unit: string;
  color?: string;
  styles: ReturnType<typeof stylesFor>;
}

const Figure = ({ label, amount, unit, color = hues.white, styles }: FigureProps) => (
  <View>
    <Text allowFontScaling={false} style={styles.label}>
      {label}
    </Text>
    <View style={styles.amount}>
      <CurrencyIcon type="gold" amount={amount} size={14} />
      <Text allowFontScaling={false} style={[styles.figure, { color }]}>
        {`${formatKnown(amount)} ${unit}`}
      </Text>
    </View>
  </View>
);

/**
 * The top of 520 belongs together with the u(520) that Tray subtracts from its height, so change
 * both or the tray no longer ends at the bottom. Each chip has a transparent border of 2.5, so
 * that selecting it only changes the colour and doesn't shift the row. A quick button is at least
 * 28 high, and its hitSlop of 4 above and below makes that 36 to the touch.
 */
const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    tray: {
      position: 'absolute',
      left: 0,
      right: 0,
      top: px(520),
      borderTopLeftRadius: px(28),
      borderTopRightRadius: px(28),
      overflow: 'hidden',
      borderTopWidth: 1,
      borderColor: 'rgba(196, 181, 253, 0.35)',
      justifyContent: 'space-evenly',
    },
    chips: {
      height: px(80),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-evenly',
      marginHorizontal: px(16),
      borderRadius: px(18),
      backgroundColor: 'rgba(8, 3, 32, 0.5)',
    },
    chip: { padding: px(3), borderRadius: px(32), borderWidth: 2.5, borderColor: 'transparent' },
    selected: { borderColor: hues.amber[400], boxShadow: '0px 0px 10px rgba(251, 191, 36, 0.7)' },
    quickBar: { flexDirection: 'row', gap: px(6), marginHorizontal: px(16) },
    quick: {
      flex: 1,
      minHeight: Math.max(28, px(48)),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: px(10),
      borderWidth: 1,
      borderColor: 'rgba(196, 181, 253, 0.3)',
      backgroundColor: 'rgba(139, 92, 246, 0.22)',
    },
    quickText: { fontSize: font(11, 10), fontWeight: '800', color: hues.white },
    wager: {
      height: px(58),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginHorizontal: px(16),
      paddingHorizontal: px(18),
      borderRadius: px(14),
      backgroundColor: 'rgba(8, 3, 32, 0.5)',
    },
    label: {
      // A stretched text would be aligned to the wrong side in Arabic.
      alignSelf: 'flex-start',
      fontSize: font(10, 9),
      lineHeight: font(13, 11),
      fontWeight: '800',
      letterSpacing: 0.5,
      color: hues.violet[300],
    },
    amount: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    figure: {
      fontSize: font(17, 12),
      lineHeight: font(22, 16),
      fontWeight: '800',
      fontVariant: ['tabular-nums'],
    },
  }),
);
