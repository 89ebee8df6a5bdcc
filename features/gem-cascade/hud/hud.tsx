/*
 * Shows the player's Gold and stake above the stake chips and the buttons for turbo, auto spins,
 * skipping and spinning. The panel decides nothing about the game: values come in through the
 * props, and presses go back through the callbacks. Its only state of its own is whether the menu
 * with the auto spin counts is open. From the balance, the stake and `isSpinning` it works out
 * which buttons are locked and which hint appears.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { formatKnown } from '@/lib/formatters';
import { STAKE_CHIPS } from '@/shared/gem-cascade';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { StakeChip } from './stake-chip';

const AUTO_COUNTS = [10, 25, 50] as const;
/**
 * Upper limit for the diameter of a chip, so that wide screens don't blow the chips up.
 */
const LARGEST_CHIP = 54;

interface HudProps {
  /** Undefined until it has loaded. */
  balance?: number;
  stake: number;
  /**
   * Receives the value of the chip, not its position in the row.
   */
  onSelectStake: (chip: number) => void;
  onSpin: () => void;
  onSkip: () => void;
  /**
   * Locks the chips, Turbo, Auto and the spin button. Stopping auto spins and skipping stay
   * possible.
   */
  isSpinning: boolean;
  /**
   * The skip button exists only while this is true. The spin button gives up the width for it.
   */
  canSkip: boolean;
  /**
   * Above 0, the stop button takes the place of Auto and shows this number.
   */
  autoSpinsLeft: number;
  onStartAuto: (count: number) => void;
  onStopAuto: () => void;
  isTurbo: boolean;
  onToggleTurbo: () => void;
  /**
   * Space to keep free at the lower edge of the screen, added to the panel's own padding of 12.
   */
  bottomInset?: number;
}

export function GemCascadeHud(props: HudProps) {
  const { balance, stake, isSpinning, canSkip, autoSpinsLeft, isTurbo, bottomInset = 0 } = props;
  const { width } = useWindowDimensions();
  const [isAutoMenuOpen, setAutoMenuOpen] = useState(false);
  // All chips have to fit in one row. On a screen 390 wide they share 328, so five chips could
  // have 65 each and are capped at 54, while eight would shrink to 41.
  const diameter = Math.min(LARGEST_CHIP, Math.floor((width - 62) / STAKE_CHIPS.length));
  // A balance that hasn't loaded counts as enough, so no warning flashes up at the start. A
  // balance equal to the stake is enough too. During a spin the check is off, so the hint doesn't
  // appear while the reels turn.
  const isShortOfGold = !isSpinning && balance !== undefined && balance < stake;

  return (
    <View style={[styles.panel, { paddingBottom: bottomInset + 12 }]}>
      <View style={styles.readOuts}>
        <View style={[styles.readOut, { flex: 1.35 }]}>
          <CurrencyIcon type="gold" amount={balance} size={22} />
          <ReadOut label="Gold" value={balance} />
        </View>
        <View style={[styles.readOut, { flex: 1 }]}>
          <Icon name="layers" size={20} color={hues.amber[400]} />
          <ReadOut label="Stake" value={stake} color={hues.amber[400]} />
        </View>
      </View>
      {isShortOfGold && (
        <Text style={styles.hint}>
          {balance < STAKE_CHIPS[0]
            ? `You need at least ${STAKE_CHIPS[0]} Gold to spin.`
            : 'Not enough Gold for this stake. Pick a smaller chip.'}
        </Text>
      )}
      <View style={styles.chips}>
        {STAKE_CHIPS.map((chip) => (
          <StakeChip
            key={chip}
            value={chip}
            diameter={diameter}
            isChosen={chip === stake}
            isAffordable={balance === undefined || chip <= balance}
            disabled={isSpinning}
            onPress={props.onSelectStake}
          />
        ))}
      </View>
      <View style={styles.controls}>
        <Control
          icon="flash"
          label="Turbo"
          isLit={isTurbo}
          disabled={isSpinning}
          onPress={props.onToggleTurbo}
        />
        <View>
          {isAutoMenuOpen && (
            <View style={styles.menu}>
              {AUTO_COUNTS.map((count) => (
                <Pressable
                  key={count}
                  accessibilityLabel={`${count} auto spins`}
                  onPress={() => {
                    // The menu doesn't depend on `autoSpinsLeft`, so without this it would stay
                    // open above the stop button.
                    setAutoMenuOpen(false);
                    props.onStartAuto(count);
                  }}
                  style={styles.choice}
                >
                  <Text style={styles.choiceText}>{count}</Text>
                </Pressable>
              ))}
            </View>
          )}
          {autoSpinsLeft > 0 ? (
            <Control
              icon="stop"
              iconColor={hues.red[400]}
              label={String(autoSpinsLeft)}
              accessibilityLabel="Stop auto spins"
              isLit
              onPress={props.onStopAuto}
            />
          ) : (
            <Control
              icon="infinite"
              label="Auto"
              disabled={isSpinning}
              onPress={() => setAutoMenuOpen((isOpen) => !isOpen)}
            />
          )}
        </View>
        {canSkip && <Control icon="play-forward" label="Skip" look={styles.skip} onPress={props.onSkip} />}
        <SpinButton
          label={isSpinning ? 'SPINNING' : isShortOfGold ? 'LOW GOLD' : 'SPIN'}
          isSpinning={isSpinning}
          disabled={isSpinning || isShortOfGold}
          onPress={props.onSpin}
        />
      </View>
    </View>
  );
}

/**
 * Keeps the value on one line by shrinking the text, so a large balance doesn't break the layout.
 * An undefined value goes to `formatKnown` as it is.
 */
const ReadOut = ({ label, value, color = hues.white }: { label: string; value?: number; color?: string }) => (
  <View style={styles.fill}>
    <Text style={styles.readOutLabel}>{label}</Text>
    <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.readOutValue, { color }]}>
      {formatKnown(value)}
    </Text>
  </View>
);

interface ControlProps {
  icon: IconName;
  /**
   * Colors the icon only. The label keeps the color that follows from `isLit`.
   */
  iconColor?: string;
  label: string;
  /**
   * Needed where the visible label says too little: the stop button shows just a number such as
   * 25. Otherwise the label is read out.
   */
  accessibilityLabel?: string;
  /**
   * Highlights the button in amber and also reports it as selected to screen readers.
   */
  isLit?: boolean;
  disabled?: boolean;
  /**
   * Extra style that is applied after the lit look, so it wins where both set the same property.
   */
  look?: object;
  onPress: () => void;
}

/**
 * A square button with an icon above its label. The styles build on each other from left to right:
 * basic look, lit, `look`, then dimming when disabled and shrinking when pressed.
 */
const Control = ({
  icon,
  iconColor,
  label,
  accessibilityLabel,
  isLit,
  disabled,
  look,
  onPress,
}: ControlProps) => {
  const color = isLit ? hues.amber[400] : '#ddd6fe';
  return (
    <Pressable
      accessibilityLabel={accessibilityLabel ?? label}
      accessibilityState={{ selected: !!isLit, disabled: !!disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.control,
        isLit && styles.lit,
        look,
        disabled && { opacity: 0.5 },
        pressed && { transform: [{ scale: 0.94 }] },
      ]}
    >
      <Icon name={icon} size={24} color={iconColor ?? color} />
      <Text numberOfLines={1} style={[styles.controlText, { color }]}>
        {label}
      </Text>
    </Pressable>
  );
};

/**
 * The gradients don't depend on props, so they are built once rather than on each render.
 */
const green = gradient(down(['#6ee7b7', hues.emerald[500], '#047857']));
const grey = gradient(down([hues.slate[500], hues.slate[600], hues.slate[700]]));

interface SpinButtonProps {
  label: string;
  isSpinning: boolean;
  /**
   * True during a spin and also when the Gold is short. Both turn the button grey, and only the
   * label and the icon tell them apart.
   */
  disabled: boolean;
  onPress: () => void;
}

function SpinButton({ label, isSpinning, disabled, onPress }: SpinButtonProps) {
  // The icon turns only while this is true, so the endless animation doesn't run without need.
  const isActive = useActive({ allowWithSheet: true });
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.spin,
        disabled ? grey : [green, styles.ready],
        pressed && { transform: [{ scale: 0.97 }] },
      ]}
    >
      <Animated.View style={isSpinning && isActive && turning}>
        <Icon name={isSpinning ? 'sync' : 'diamond'} size={isSpinning ? 18 : 24} />
      </Animated.View>
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.spinText, isSpinning && styles.spinning]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * One turn takes 800 ms. The linear timing and the equal look at 0 and 360 degrees hide the point
 * where it repeats. The constant stands below `SpinButton` but is read only at render, when it
 * already exists.
 */
const turning = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 800,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const;

/**
 * Some sizes belong together: the menu is as wide as a control (64) and starts 72 above the lower
 * edge, which leaves a gap of 8 over the button. The spin button shares the height of 64 to line
 * up with the row.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  panel: {
    width: '100%',
    gap: 12,
    paddingTop: 14,
    paddingHorizontal: 16,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: 'rgba(196, 181, 253, 0.25)',
    backgroundColor: 'rgba(20, 14, 52, 0.92)',
  },
  readOuts: { flexDirection: 'row', gap: 10 },
  readOut: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 46,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  readOutLabel: { fontSize: 11, lineHeight: 13, color: hues.lilac[700] },
  readOutValue: { fontSize: 16, lineHeight: 20, fontWeight: '900' },
  hint: { fontSize: 12, fontWeight: '600', color: hues.red[300], textAlign: 'center' },
  chips: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', minHeight: 60 },
  controls: { flexDirection: 'row', gap: 9 },
  control: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  lit: { borderColor: hues.amber[500], backgroundColor: 'rgba(245, 158, 11, 0.18)' },
  skip: { borderColor: hues.blue[400], backgroundColor: 'rgba(37, 99, 235, 0.5)' },
  controlText: { fontSize: 11, fontWeight: '800' },
  menu: {
    position: 'absolute',
    bottom: 72,
    left: 0,
    width: 64,
    gap: 4,
    padding: 5,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(196, 181, 253, 0.5)',
    backgroundColor: '#2a1a66',
    zIndex: 2,
  },
  choice: {
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  choiceText: { fontSize: 16, fontWeight: '900', color: hues.amber[200] },
  spin: {
    flex: 1,
    height: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 6,
    borderRadius: 32,
  },
  ready: { boxShadow: '0px 0px 22px rgba(16, 185, 129, 0.65), inset 0px 2px 0px rgba(255, 255, 255, 0.5)' },
  spinning: { fontSize: 13 },
  spinText: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 29,
    color: hues.white,
  },
});
