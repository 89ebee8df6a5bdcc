// How each kind of reaction moves on a seat: dice roll, coins turn, and the others pop up.
import { Easing, withRepeat, withSequence, withSpring, withTiming } from 'react-native-reanimated';
import { SETTLING } from '@/ui/spring';

interface ReactionMotion {
  scale: number;
  degrees?: number;
}

const to = (value: number, duration: number) => withTiming(value, { duration });
const steadily = (value: number, duration: number) => withTiming(value, { duration, easing: Easing.linear });
const spring = (value: number, damping: number, stiffness: number) =>
  withSpring(value, { ...SETTLING, damping, stiffness });

const rollingDie = (): ReactionMotion => ({
  degrees: withRepeat(withSequence(steadily(-16, 60), steadily(16, 60)), 10, true),
  scale: withSequence(to(1.18, 150), to(0.95, 300), to(1.1, 300), to(1, 450)),
});

const ROLLING: Record<string, () => ReactionMotion> = {
  'emojis/lucky/dice': rollingDie,
  'emojis/dice/dice_roll': rollingDie,
  'emojis/dice/dice_purple_static': rollingDie,
  'emojis/lucky/coin': () => ({
    degrees: withRepeat(steadily(360, 240), 5),
    scale: withRepeat(withSequence(to(1.2, 120), to(0.9, 120)), 5, true),
  }),
  'emojis/lucky/hotcold': () => ({ scale: withRepeat(withSequence(to(1.25, 120), to(0.9, 120)), 5, true) }),
  'emojis/lucky/rps': () => ({
    degrees: withRepeat(withSequence(to(-12, 180), to(12, 180)), 3, true),
    scale: withRepeat(withSequence(to(1.25, 180), to(0.85, 180)), 3),
  }),
  'emojis/lucky/number': () => ({ scale: withRepeat(withSequence(to(1.15, 100), to(0.95, 100)), 6, true) }),
};

const LUCKY_RESULT = /^(emojis\/dice\/dice_[1-6]$|lucky-number:|emojis\/lucky\/(coin_|hot|cold|rps_))/;

export function reactionMotion(reaction: string): ReactionMotion {
  if (Object.hasOwn(ROLLING, reaction)) return ROLLING[reaction]!();
  return LUCKY_RESULT.test(reaction)
    ? { scale: withSequence(to(0.7, 40), spring(1.22, 10, 220), spring(1, 14, 180)) }
    : { scale: withSequence(to(0.7, 50), spring(1.15, 10, 200), spring(1, 14, 160)) };
}
