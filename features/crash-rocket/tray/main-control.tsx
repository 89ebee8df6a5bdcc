/*
 * Shows the one large control of the tray and swaps it as the round goes on. MainControl asks
 * mainControlOf which kind is due and renders a button for betting or cashing out, or else a plain
 * pill with a message. The buttons only call the rocket's methods and read its state, so the bet
 * itself is kept outside. While the rocket flies, the cash-out button runs its own pulse, and a
 * small child follows the live multiplier.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { TapGuard } from '@/features/minigames/tap-guard';
import { formatNumber } from '@/lib/formatters';
import { announce, readFrom } from '@/lib/platform/screen-reader';
import { usePressIsUrgent } from '@/lib/urgent-press';
import { crashPayout, formatMultiplier } from '@/shared/crash-curve';
import { Icon, type IconName } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { mainControlOf, type RocketState } from '../round/rocket-state';
import type { Rocket } from '../round/use-rocket';
import { useLiveMultiplier } from '../scene/use-live-multiplier';

type Look = 'green' | 'orange' | 'grey' | 'gold' | 'red';

/**
 * Gradient colours from start to end. The Record type makes the compiler ask for a pair for each
 * look.
 */
const LOOKS: Record<Look, readonly [string, string]> = {
  green: [hues.emerald[400], hues.emerald[600]],
  orange: ['#ffb02e', '#f0560e'],
  grey: ['#5b5480', '#3a3460'],
  gold: [hues.gold[400], '#e08a00'],
  red: ['#f0304f', '#8e1a3a'],
};

interface MainControlProps {
  rocket: Rocket;
  modalScale: number;
}

/** The large button. Its action depends on the phase of the round. */
export function MainControl({ rocket, modalScale }: MainControlProps) {
  const { state, pendingStake } = rocket;
  const { confirmedBet, myCashout } = state;
  const styles = stylesFor(modalScale);
  const confirmed = `BET CONFIRMED: ${formatNumber(confirmedBet)} GOLD`;
  // Runs again when the confirmed total changes, so raising a bet from 5,000 to 8,000 announces
  // the new total. A total of 0 stays silent. The effect sits here rather than in a pill, because
  // this component stays mounted while the controls below are swapped.
  useEffect(() => {
    if (confirmedBet > 0) announce(confirmed);
  }, [confirmedBet, confirmed]);
  // There is no default case, so a new kind needs a case of its own, or no control is drawn.
  const kind = mainControlOf(state, pendingStake);
  switch (kind) {
    // The key gives each round a fresh button, with a new tap guard and a new request for the
    // screen reader's focus.
    case 'cashOut':
      return <CashOutButton key={state.roundId} rocket={rocket} modalScale={modalScale} />;
    case 'bet':
      return <BetButton rocket={rocket} modalScale={modalScale} />;
    case 'confirmed':
      return (
        <Pill look="green" icon="checkmark-circle" text={confirmed} styles={styles}>
          <Text allowFontScaling={false} style={styles.small}>
            Waiting for blastoff... Tap chips above to add more
          </Text>
        </Pill>
      );
    case 'cashedOut': {
      // The assertion relies on mainControlOf choosing 'cashedOut' only when myCashout is set.
      // Without it, reading the two fields would throw.
      const { multiplier, payout } = myCashout!;
      const text = `CASHED OUT @ ${formatMultiplier(multiplier)} (+${formatNumber(payout)} COINS)`;
      return <Pill look="gold" icon="trophy" text={text} styles={styles} />;
    }
    case 'watching':
      return <Pill look="grey" text="ROCKET IN FLIGHT · BET NEXT ROUND" styles={styles} />;
    case 'over':
      return <Pill look="red" text="ROUND OVER · NEXT LAUNCH SOON" styles={styles} />;
  }
}

interface PillProps {
  look: Look;
  icon?: IconName;
  text: string;
  styles: ReturnType<typeof stylesFor>;
  children?: ReactNode;
}

const Pill = ({ look, icon, text, styles, children }: PillProps) => {
  // The gold gradient is light, so it gets dark text and a dark icon.
  const color = look === 'gold' ? hues.brown[800] : hues.white;
  return (
    <LinearGradient colors={LOOKS[look]} style={styles.control}>
      <View style={styles.line}>
        {icon && <Icon name={icon} size={18} color={color} />}
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          allowFontScaling={false}
          style={[styles.text, { color }]}
        >
          {text}
        </Text>
      </View>
      {children}
    </LinearGradient>
  );
};

function BetButton({ rocket, modalScale }: MainControlProps) {
  const { state, pendingStake, isBetting } = rocket;
  // Blocks the button while a bet is on its way, so that a second tap can't send the same chips
  // again.
  const isOff = pendingStake <= 0 || isBetting;
  const stake = formatNumber(pendingStake);
  // With 10,000 confirmed and 5,000 pending, the label offers to add 5,000, not the total of
  // 15,000. It is also the accessibility label, so both stay the same.
  const text =
    state.confirmedBet > 0
      ? `ADD TO BET (+${stake} GOLD)`
      : pendingStake > 0
        ? `PLACE BET (${stake} GOLD)`
        : 'SELECT CHIPS TO BET';
  return (
    <Pressable
      accessibilityLabel={text}
      accessibilityState={{ disabled: isOff, busy: isBetting }}
      disabled={isOff}
      onPress={() => void rocket.placeBet()}
      style={({ pressed }) => pressed && { opacity: 0.85 }}
    >
      <Pill
        look={pendingStake > 0 ? 'orange' : 'grey'}
        icon="rocket"
        text={text}
        styles={stylesFor(modalScale)}
      />
    </Pressable>
  );
}

/**
 * The time for one direction. Growing and shrinking again takes 700 ms.
 */
const BEAT = { duration: 350, easing: Easing.inOut(Easing.ease) };

function CashOutButton({ rocket, modalScale }: MainControlProps) {
  const { state, isCashingOut } = rocket;
  const styles = stylesFor(modalScale);
  // Screen reader users have no time to search for the button, so it gets the focus.
  const button = useRef<View>(null);
  // The first taps may be meant for the bet button, which was in the same place.
  const [guard] = useState(() => new TapGuard());
  // Carries the verdict from onPressIn to onPress. It starts as false, so that a screen reader,
  // which only causes onPress, can cash out at once.
  const isTooEarly = useRef(false);
  // Refs are set before effects run, so the button is there to be focused. What readFrom returns
  // is used as the cleanup.
  useEffect(() => {
    guard.start();
    return readFrom(button.current);
  }, [guard]);
  // This flag lives outside the component, so the cleanup has to lower it again once the button is
  // gone.
  useEffect(() => {
    usePressIsUrgent.setState(true, true);
    return () => usePressIsUrgent.setState(false, true);
  }, []);
  const size = useSharedValue(1);
  // Repeats without end (-1) and in reverse (true), so the size swings between 1 and 1.06. When
  // cashing out begins, the cleanup cancels the swing first, and then the size is set back to 1.
  // If the attempt ends while the button is still here, the pulse starts again.
  useEffect(() => {
    if (isCashingOut) return size.set(1);
    size.set(withRepeat(withTiming(1.06, BEAT), -1, true));
    return () => cancelAnimation(size);
  }, [size, isCashingOut]);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: size.get() }] }));
  return (
    <Animated.View style={pulse}>
      <Pressable
        isPlain
        ref={button}
        accessibilityLabel="CASH OUT"
        accessibilityState={{ disabled: isCashingOut, busy: isCashingOut }}
        disabled={isCashingOut}
        // Reacts to the touch itself, as the rocket may burst before the finger is lifted.
        onPressIn={() => {
          // Decided once, when the finger lands. The guard may be off by the time it is lifted,
          // and the tap must not count then either.
          isTooEarly.current = guard.isOn();
          if (!isTooEarly.current) void rocket.cashOut();
        }}
        // Screen readers only cause this event.
        onPress={() => {
          if (!isTooEarly.current) void rocket.cashOut();
        }}
        style={isCashingOut && { opacity: 0.7 }}
      >
        <LinearGradient colors={LOOKS.green} style={[styles.control, styles.cashOut]}>
          {isCashingOut ? (
            // Hides the rising amount: the payout was fixed when the button was pressed.
            <Text numberOfLines={1} allowFontScaling={false} style={[styles.text, styles.large]}>
              CASHING OUT…
            </Text>
          ) : (
            <LivePayout state={state} styles={styles} />
          )}
        </LinearGradient>
      </Pressable>
    </Animated.View>
  );
}

interface LivePayoutProps {
  state: RocketState;
  styles: ReturnType<typeof stylesFor>;
}

/** A component of its own, because this text changes with nearly every frame. */
function LivePayout({ state, styles }: LivePayoutProps) {
  // The hook sets its state here, so the pulse and the Pressable above aren't rendered again with
  // each new value.
  const multiplier = useLiveMultiplier(state);
  return (
    <>
      <Text numberOfLines={1} allowFontScaling={false} style={[styles.text, styles.large]}>
        {`CASH OUT (+${formatNumber(crashPayout(state.confirmedBet, multiplier))})`}
      </Text>
      <Text allowFontScaling={false} style={styles.small}>
        {`At ${formatMultiplier(multiplier)} multiplier`}
      </Text>
    </>
  );
}

/**
 * The control keeps a height of at least 46. If px(78) comes to 39 on a small screen, 46 is used.
 */
const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    control: {
      height: Math.max(46, px(78)),
      alignItems: 'center',
      justifyContent: 'center',
      marginHorizontal: px(16),
      paddingHorizontal: px(14),
      borderRadius: px(39),
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.35)',
      boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.4), inset 0px 1.5px 1px rgba(255, 255, 255, 0.4)',
    },
    cashOut: { boxShadow: '0px 0px 22px rgba(52, 211, 153, 0.75)' },
    line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 7 },
    text: {
      flexShrink: 1,
      fontFamily: fonts.displayExtraBold,
      fontSize: font(20, 14),
      lineHeight: font(26, 19),
      fontVariant: ['tabular-nums'],
      color: hues.white,
    },
    large: { fontSize: font(24, 17), lineHeight: font(30, 22) },
    small: { fontSize: font(12, 10), lineHeight: font(16, 13), fontWeight: '700', color: hues.white },
  }),
);
