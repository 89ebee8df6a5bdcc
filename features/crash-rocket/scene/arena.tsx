/*
 * Draws the round: the sky, trail and rocket at the back, one block of words for the current phase
 * above them, then the newest cash-out and the explosion. The round state picks what is mounted,
 * while the movement comes from the `progress` and `seconds` of one `useFlight` call, which the
 * moving parts share so that they stay in step. Only the scenery is inside the shaken view, so the
 * words stay readable when the rocket bursts.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import type { CanvasLayout } from '@/features/minigames/round-game-parts';
import { formatNumber } from '@/lib/formatters';
import { announce } from '@/lib/platform/screen-reader';
import { crashPayout, formatMultiplier, multiplierAtElapsedMs } from '@/shared/crash-curve';
import { Icon } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { RocketState } from '../round/rocket-state';
import { Explosion } from './explosion';
import { Rocket } from './rocket';
import { Sky } from './sky';
import { liveColor } from './tiers';
import { GuideLines, Trail } from './trail';
import { useFlight } from './use-flight';
import { useLiveMultiplier } from './use-live-multiplier';
import { useSecondsToLaunch } from './use-seconds-to-launch';

interface ArenaProps {
  layout: CanvasLayout;
  state: RocketState;
  /** The request to cash out is running. */
  isCashingOut: boolean;
}

export function Arena({ layout: { u, modalScale }, state, isCashingOut }: ArenaProps) {
  const { phase, flightStartMs, flightEndsAt, stalled, roundId, cashoutFeed } = state;
  const styles = stylesFor(modalScale);
  // When the burst is overdue, the phase is still 'calculating'. `stalled` is therefore passed on
  // separately, and it also takes the speed lines out of the sky.
  const { progress, seconds } = useFlight({ phase, flightStartMs, flightEndsAt, isStopped: stalled });
  const isOver = phase === 'result';
  // The start time is 0 in the initial state and is set on entering the flight phase. If it's
  // still 0 at the result, no flight has been entered since the state was created, so there is no
  // shake and the explosion shows its final fire at once.
  const hasSeenFlight = flightStartMs > 0;
  const shake = useShake(isOver && hasSeenFlight);
  // The feed is newest first. It's emptied when one round follows another, which makes this
  // undefined and hides the notice.
  const notice = cashoutFeed[0];
  return (
    <View style={styles.arena}>
      <Animated.View style={[StyleSheet.absoluteFill, shake]}>
        <Sky u={u} seconds={seconds} isFlying={phase === 'calculating' && !stalled} />
        <LinearGradient
          colors={['rgba(20, 6, 60, 0.5)', 'rgba(20, 6, 60, 0.38)', 'rgba(20, 6, 60, 0)']}
          locations={[0, 0.6, 1]}
          style={StyleSheet.absoluteFill}
        />
        <GuideLines />
        {phase !== 'betting' && <Trail u={u} progress={progress} />}
        <Rocket u={u} progress={progress} phase={phase} isGone={isOver} />
      </Animated.View>
      <View style={styles.center}>
        {phase === 'betting' ? (
          <Countdown state={state} styles={styles} />
        ) : phase === 'calculating' ? (
          <LiveNumber key={roundId} state={state} isCashingOut={isCashingOut} styles={styles} />
        ) : (
          <Burst state={state} styles={styles} />
        )}
      </View>
      {notice && (
        <View style={styles.notice}>
          <Icon name="flash" size={u(15)} color={hues.sky[400]} />
          <Text numberOfLines={1} allowFontScaling={false} style={styles.noticeText}>
            {`Player cashed out @ ${formatMultiplier(notice.multiplier)} (+${formatNumber(notice.payout)})`}
          </Text>
        </View>
      )}
      {isOver && <Explosion u={u} progress={progress} hasSeenFlight={hasSeenFlight} />}
    </View>
  );
}

/** Shakes the arena when the rocket bursts. */
function useShake(isHit: boolean) {
  // The sideways offset, which is 0 at rest. The vertical offset is derived from it, so one
  // animation drives both directions.
  const offset = useSharedValue(0);
  useEffect(() => {
    // Leaving the result phase needs no reset, because the last blow has already brought the
    // offset back to 0.
    if (!isHit) return;
    const blows = [9, -8, 6, -5, 3, -2, 0];
    // Seven steps of 55 ms take 385 ms in total. The list must end with 0, or the arena would stay
    // displaced after the shake.
    offset.set(withSequence(...blows.map((to) => withTiming(to, { duration: 55 }))));
  }, [isHit, offset]);
  // The negative factor makes the movement diagonal: an offset of 9 moves the arena 9 to the right
  // and 5.4 up, and -8 moves it 8 to the left and 4.8 down.
  return useAnimatedStyle(() => ({
    transform: [{ translateX: offset.get() }, { translateY: -0.6 * offset.get() }],
  }));
}

interface WordsProps {
  state: RocketState;
  styles: ReturnType<typeof stylesFor>;
}

/**
 * The number takes the urgent colour at 3 seconds and below. The hint depends on the confirmed
 * bet, so chips that are only picked don't change it.
 */
function Countdown({ state: { bettingEndsAt, confirmedBet }, styles }: WordsProps) {
  const seconds = useSecondsToLaunch(bettingEndsAt);
  return (
    <>
      <Text allowFontScaling={false} style={styles.caption}>
        BLASTOFF IN
      </Text>
      <Text allowFontScaling={false} style={[styles.countdown, seconds <= 3 && styles.urgent]}>
        {`${seconds}s`}
      </Text>
      <Text allowFontScaling={false} style={styles.line}>
        {confirmedBet > 0 ? 'Add to your bet or wait for launch' : 'Configure and place your bet'}
      </Text>
    </>
  );
}

/**
 * Mounted with the round id as its key, so a new round starts with fresh hook state instead of the
 * last number of the old one. The live payout needs a confirmed bet, no cash-out yet and no
 * running request. Otherwise the amount would keep rising after the player has pressed the button.
 */
function LiveNumber({ state, isCashingOut, styles }: WordsProps & Pick<ArenaProps, 'isCashingOut'>) {
  const { confirmedBet, myCashout } = state;
  const multiplier = useLiveMultiplier(state);
  const color = liveColor(multiplier);
  return (
    <>
      <Text allowFontScaling={false} style={[styles.live, { color }]}>
        {formatMultiplier(multiplier)}
      </Text>
      <Text allowFontScaling={false} style={styles.line}>
        {confirmedBet > 0 && !myCashout && !isCashingOut
          ? `Live Payout: +${formatNumber(crashPayout(confirmedBet, multiplier))} Coins`
          : 'Rocket Accelerating...'}
      </Text>
    </>
  );
}

/**
 * A phase event can switch to the result without a multiplier, which leaves `crashMultiplier`
 * null. The number shown until a burst event brings one is worked out from the length of the
 * flight: a start at 10,000 and an end at 18,000 give the multiplier at 8,000 ms.
 */
function Burst({ state: { crashMultiplier, flightStartMs, flightEndsAt }, styles }: WordsProps) {
  // If the event of the burst was missed, the multiplier is computed from the end of the flight.
  const multiplier = crashMultiplier ?? multiplierAtElapsedMs(flightEndsAt - flightStartMs);
  const words = `EXPLODED AT ${formatMultiplier(multiplier)}`;
  // Depends on the text, so rendering the same multiplier again isn't announced twice, but a
  // changed number is read out.
  useEffect(() => announce(words), [words]);
  return (
    <>
      <Text allowFontScaling={false} style={[styles.caption, styles.red]}>
        EXPLODED AT
      </Text>
      <Text allowFontScaling={false} style={[styles.live, styles.red]}>
        {formatMultiplier(multiplier)}
      </Text>
    </>
  );
}

/**
 * Shared by the texts over the sky. It has no colour, so a style that spreads it also sets
 * `textShadowColor`.
 */
const shadow = { textShadowOffset: { width: 0, height: 2 }, textShadowRadius: 10 } as const;

/**
 * The arena's 544 by 350 must match `ARENA` in flight-path.ts, because the rocket, trail and
 * explosion are placed in those units. With 16 units at the left, 16 + 544 leaves another 16 at
 * the right of the 576-unit window. Touches pass through the arena, and the notice never gets
 * lower than 20, even at a small scale.
 */
const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    arena: {
      position: 'absolute',
      left: px(16),
      top: px(160),
      width: px(544),
      height: px(350),
      borderRadius: px(20),
      overflow: 'hidden',
      backgroundColor: '#1a0b4a',
      pointerEvents: 'none',
    },
    center: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      paddingBottom: px(40),
    },
    caption: {
      fontFamily: fonts.displayExtraBold,
      fontSize: font(18),
      letterSpacing: px(3),
      color: hues.gold[200],
      textShadowColor: 'rgba(20, 6, 60, 0.9)',
      ...shadow,
    },
    countdown: {
      fontFamily: fonts.displayExtraBold,
      fontSize: px(56),
      lineHeight: px(70),
      color: hues.white,
      textShadowColor: 'rgba(20, 6, 60, 0.9)',
      ...shadow,
    },
    urgent: { color: hues.amber[400] },
    line: {
      fontSize: font(15),
      fontWeight: '700',
      color: hues.white,
      textShadowColor: 'rgba(20, 6, 60, 0.95)',
      ...shadow,
    },
    live: {
      fontFamily: fonts.displayExtraBold,
      fontSize: px(64),
      lineHeight: px(78),
      fontVariant: ['tabular-nums'],
      textShadowColor: '#14063c',
      ...shadow,
    },
    red: { color: '#ff5c6c' },
    notice: {
      position: 'absolute',
      left: px(14),
      bottom: px(10),
      maxWidth: px(480),
      height: Math.max(20, px(28)),
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(6),
      paddingHorizontal: px(12),
      borderRadius: px(14),
      borderWidth: 1,
      borderColor: hues.sky[400],
      backgroundColor: 'rgba(10, 6, 36, 0.82)',
    },
    noticeText: { flexShrink: 1, fontSize: font(12), fontWeight: '700', color: '#e0f2fe' },
  }),
);
