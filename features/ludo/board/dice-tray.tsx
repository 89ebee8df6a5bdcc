/*
 * Shows the die in its tray with a line of text below that follows the state of the turn. A press
 * goes to the dice state and then to the parent. From there the tumbling flag and the value come
 * back as props, and the die spins or settles on a face accordingly. The die picture keeps its own
 * animation values and knows nothing about the match.
 */
import { Image, type ImageSource } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { listOf } from '@/lib/api/json';
import type { LudoMatch } from '@/shared/wire/table-games';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import type { Dice } from './use-dice';

/**
 * Side of the die, and also the width of one frame in the tumbling strip. The shift of the strip
 * relies on the two being equal.
 */
const SIZE = 64;
/** How many frames of the tumbling die are side by side in one image. */
const FRAMES = 16;
/**
 * One pass through all frames, so each is visible for roughly 39 ms.
 */
const TUMBLE_MS = 620;

const faces: Record<number, ImageSource> = {
  1: require('@/assets/games/ludo/sprites/icon/dice_1.png'),
  2: require('@/assets/games/ludo/sprites/icon/dice_2.png'),
  3: require('@/assets/games/ludo/sprites/icon/dice_3.png'),
  4: require('@/assets/games/ludo/sprites/icon/dice_4.png'),
  5: require('@/assets/games/ludo/sprites/icon/dice_5.png'),
  6: require('@/assets/games/ludo/sprites/icon/dice_6.png'),
};
const tumbling: ImageSource = require('@/assets/games/ludo/sprites/icon/dice_roll.webp');

/**
 * The six faces in ascending order, then the strip.
 */
export const DICE_PICTURES = [...Object.values(faces), tumbling];

interface DiceTrayProps {
  match: LudoMatch;
  isMyTurn: boolean;
  dice: Dice;
  onRoll: () => void;
}

/** The die in its tray, with a text that says what to do. */
export function DiceTray({ match, isMyTurn, dice, onRoll }: DiceTrayProps) {
  // Decides only about the glow. Whether a press is accepted depends on `dice.canTap`.
  const mayRoll = isMyTurn && !!match.canRoll;
  const roll = () => {
    dice.tap();
    onRoll();
  };
  return (
    <View style={styles.place}>
      <Pressable
        accessibilityLabel="Roll dice"
        disabled={!dice.canTap}
        onPress={roll}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <LinearGradient
          colors={['#FFF1B8', '#D9962B', '#8A4E12', '#F5C65A']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[styles.rim, mayRoll && !dice.isTumbling && styles.glow]}
        >
          <LinearGradient colors={['#1C0836', '#4A1F86']} style={styles.velvet}>
            <Ludo3DDice value={dice.value} isRolling={dice.isTumbling} />
          </LinearGradient>
        </LinearGradient>
      </Pressable>
      {/* Android drops views that only lay out others, and then reads no result. */}
      <View accessibilityLiveRegion="polite" collapsable={false} style={styles.slot}>
        <Prompt match={match} isMyTurn={isMyTurn} dice={dice} />
      </View>
    </View>
  );
}

/**
 * The order of the checks matters. Tumbling comes first so that the text doesn't give away the
 * result early, and a possible move comes before another roll. The last line also serves the
 * player's own turn when they can neither move nor roll.
 */
function Prompt({ match, isMyTurn, dice }: Omit<DiceTrayProps, 'onRoll'>) {
  // The slot below the die has a fixed height, so large system fonts may enlarge the text by no
  // more than 1.2.
  const line = { maxFontSizeMultiplier: 1.2, numberOfLines: 1 } as const;
  if (dice.isTumbling)
    return (
      <Text {...line} style={styles.call}>
        ROLLING...
      </Text>
    );
  if (isMyTurn && match.canMove)
    return (
      <>
        <View style={styles.row}>
          <Image source={faces[dice.value] ?? faces[6]} style={styles.small} />
          <Text {...line} style={styles.call}>{`You rolled ${dice.value}!`}</Text>
        </View>
        <Text {...line} style={styles.hint}>
          TAP A TOKEN TO MOVE
        </Text>
      </>
    );
  if (isMyTurn && match.canRoll)
    return (
      <Text {...line} style={styles.call}>
        TAP TO ROLL!
      </Text>
    );
  // Without a matching player or a display name, the text reads "Player's Turn".
  const player = listOf(match.players).find(({ userId }) => userId === match.currentTurnUserId);
  return <Text {...line} style={styles.turn}>{`${player?.displayName || 'Player'}'s Turn`}</Text>;
}

/** Tumbles while `isRolling`, and stops at `value`. */
export function Ludo3DDice({ value, isRolling }: { value: number; isRolling: boolean }) {
  const frame = useSharedValue(0);
  const lift = useSharedValue(0);
  const scale = useSharedValue(1);
  const angle = useSharedValue(0);
  // Each change of `isRolling` switches between two sets of animations. The second one also runs
  // on the first mount, so a die that appears at rest makes a small settling turn.
  useEffect(() => {
    if (isRolling) {
      const hop = { duration: 170, easing: Easing.out(Easing.quad) };
      // The repeat starts each round from the value it found at the beginning. Without this reset,
      // a strip stopped at frame 7 would loop only from 7 to 16.
      frame.set(0);
      frame.set(withRepeat(withTiming(FRAMES, { duration: TUMBLE_MS, easing: Easing.linear }), -1, false));
      lift.set(withRepeat(withTiming(-9, hop), -1, true));
      scale.set(withTiming(0.92, { duration: 120, easing: Easing.out(Easing.quad) }));
      // These two repeat without end and must be cancelled. The scale finishes by itself, and the
      // next branch animates it onwards from where it is.
      return () => {
        cancelAnimation(frame);
        cancelAnimation(lift);
      };
    }
    // Jumps to -150 degrees and turns back to 0, so the face always ends upright.
    angle.set(-150);
    angle.set(withTiming(0, { duration: 420, easing: Easing.out(Easing.cubic) }));
    lift.set(withTiming(0, { duration: 240, easing: Easing.bounce }));
    // A short swell to 1.15, after which the die returns to its normal size with a slight
    // overshoot.
    scale.set(
      withSequence(
        withTiming(1.15, { duration: 180, easing: Easing.out(Easing.quad) }),
        withTiming(1, { duration: 220, easing: Easing.out(Easing.back(2)) }),
      ),
    );
    return undefined;
  }, [isRolling, frame, lift, scale, angle]);

  const body = useAnimatedStyle(() => ({
    transform: [
      { translateY: lift.get() },
      { rotate: isRolling ? '0deg' : `${angle.get()}deg` },
      { scale: scale.get() },
    ],
  }));
  // Rounding down shows whole frames only: 5.7 becomes frame 5, a shift of -320. The modulo is for
  // the end of a round, where the value reaches 16 and would push the strip out of view.
  const strip = useAnimatedStyle(() => ({
    transform: [{ translateX: -SIZE * (Math.floor(frame.get()) % FRAMES) }],
  }));
  // A value without a face, such as 0, shows the six. It is a string because `Object.entries`
  // gives string keys, and the strict comparison below would never match a number.
  const shown = String(faces[value] ? value : 6);
  return (
    <Animated.View style={[styles.die, body]}>
      {/* All faces stay mounted: a newly mounted image would leave the tray empty for a moment. */}
      <Animated.View style={[styles.strip, strip, !isRolling && styles.hidden]}>
        <Image
          source={tumbling}
          contentFit="fill"
          cachePolicy="memory-disk"
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      {Object.entries(faces).map(([face, source]) => (
        <Image
          key={face}
          source={source}
          cachePolicy="memory-disk"
          accessibilityLabel={!isRolling && shown === face ? face : undefined}
          style={[StyleSheet.absoluteFill, (isRolling || shown !== face) && styles.hidden]}
        />
      ))}
    </Animated.View>
  );
}

/**
 * The die clips the strip, which is 1,024 wide, down to one frame. The fixed height of `slot`
 * holds the two-line prompt of 20 and 17, so the tray doesn't move when the text changes. The
 * negative margin on `small` cancels the padding that `call` needs for its glow, which leaves the
 * visible gap at 5.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: 2 },
  pressed: { transform: [{ scale: 0.95 }] },
  rim: { padding: 3, borderRadius: 24, boxShadow: '0px 6px 14px rgba(0, 0, 0, 0.55)' },
  glow: { boxShadow: '0px 0px 26px 5px rgba(255, 214, 80, 0.85)' },
  velvet: { width: 72, height: 72, alignItems: 'center', justifyContent: 'center', borderRadius: 21 },
  die: { width: SIZE, height: SIZE, overflow: 'hidden' },
  hidden: { opacity: 0 },
  strip: { position: 'absolute', left: 0, top: 0, width: SIZE * FRAMES, height: SIZE },
  slot: { height: 40, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  small: { width: 14, height: 14, marginEnd: -8 },
  call: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 15,
    lineHeight: 20,
    color: '#FFE066',
    textShadowColor: 'rgba(255, 200, 60, 0.9)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 8,
    // Without padding, the text would clip its glow.
    padding: 8,
    marginVertical: -8,
  },
  hint: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: '#9AD8FF' },
  turn: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#C4BCD8' },
});
