import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type DerivedValue,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import Svg, { Circle, Line } from 'react-native-svg';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import type { PoolPocketDrop } from '@/shared/pool/impacts';
import { BALL_R, POCKET_R, POCKETS, TABLE_H, TABLE_W, worldAngleToScreen } from '@/shared/pool/table';
import type { Point } from '@/shared/shots/record';
import { FRAME, type TableLayout } from '../scene/layout';
import type { PoolStage } from '../scene/use-pool-stage';
import { CueStick } from './cue-stick';
import { type AimGuides, guidesOf, type Trace } from './guides';
import { cueBallOf } from './rules';
import type { Aim } from './use-aim';

interface AimOverlayProps {
  layout: TableLayout;
  stage: PoolStage;
  motion: ShotMotion<PoolPocketDrop>;
  theta: Aim['theta'];
  power: Aim['power'];
  strike: Aim['strike'];
  /** The ids of balls that the user must not strike first. */
  illegal: Record<string, boolean>;
  /** Whether the user can aim: it is their turn, and the cue ball has been placed. */
  isAiming: boolean;
  /** Whether the user can place the cue ball, and whether its present place is allowed. */
  isInHand: boolean;
  isPlaceable: boolean;
}

/** The guide lines of an aim, and the cue. */
export const AimOverlay = memo(function AimOverlay({
  layout,
  stage,
  motion,
  theta,
  power,
  strike,
  illegal,
  isAiming,
  isInHand,
  isPlaceable,
}: AimOverlayProps) {
  const { k } = layout;
  const r = BALL_R * k;
  const { board, handPos } = stage;
  const { isPlaying } = motion;
  const guides = useDerivedValue(() => {
    const balls = board.get();
    return guidesOf(handPos.get() ?? cueBallOf(balls), theta.get(), balls, illegal);
  });
  // Reads `isPlaying` here, so that the lines disappear in the frame in which the shot starts.
  const lines = useAnimatedStyle(() => ({ opacity: isAiming && !isPlaying.get() ? 1 : 0 }));
  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.layer, lines]}>
        <Beam k={k} guides={guides} part="aim" dashes="6 4" width={1.6} color="rgba(255, 255, 255, 0.9)" />
        <Beam
          k={k}
          guides={guides}
          part="deflection"
          dashes="3 4"
          width={1.4}
          color="rgba(255, 255, 255, 0.55)"
        />
        <Beam k={k} guides={guides} part="object" width={2} color="#facc15" />
        <Mark k={k} guides={guides} part="ghost" r={r} width={1.4} color="rgba(255, 255, 255, 0.95)" />
        <Mark k={k} guides={guides} part="pocket" r={POCKET_R * k * 1.25} width={3} color="#4ade80" />
        <Mark k={k} guides={guides} part="blocked" r={1.35 * r} width={3.2} color="#ef4444" />
        <CueStick layout={layout} guides={guides} theta={theta} power={power} strike={strike} />
      </Animated.View>
      {isInHand && <PlaceRing k={k} r={2.2 * r} handPos={handPos} isValid={isPlaceable} />}
    </View>
  );
});

interface PartProps {
  /** Pixels per metre. */
  k: number;
  guides: DerivedValue<AimGuides>;
  width: number;
  color: string;
}

type BeamPart = 'aim' | 'object' | 'deflection';

function traceOf({ cue, ghost, object, deflection }: AimGuides, part: BeamPart): Trace | null {
  'worklet';
  if (part === 'aim') return { from: cue, to: ghost };
  return part === 'object' ? object : deflection;
}

/** A line that is rotated and clipped to its length. */
function Beam({ k, guides, part, width, color, dashes }: PartProps & { part: BeamPart; dashes?: string }) {
  const longest = Math.hypot(TABLE_W, TABLE_H) * k;
  const place = useAnimatedStyle(() => {
    const trace = traceOf(guides.get(), part);
    if (!trace) return { opacity: 0 };
    const { from, to } = trace;
    return {
      opacity: 1,
      transform: [
        { translateX: (FRAME + from.y) * k },
        { translateY: (FRAME + TABLE_W - from.x) * k },
        { rotate: `${worldAngleToScreen(Math.atan2(to.y - from.y, to.x - from.x))}rad` },
      ],
    };
  });
  const cut = useAnimatedStyle(() => {
    const trace = traceOf(guides.get(), part);
    return { width: trace ? Math.hypot(trace.to.x - trace.from.x, trace.to.y - trace.from.y) * k : 0 };
  });
  return (
    <Animated.View style={[styles.point, place]}>
      <Animated.View style={[styles.beam, { height: width, top: -width / 2 }, cut]}>
        <Svg width={longest} height={width}>
          <Line
            x1={0}
            y1={width / 2}
            x2={longest}
            y2={width / 2}
            stroke={color}
            strokeWidth={width}
            strokeDasharray={dashes}
          />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
}

type MarkProps = PartProps & { part: 'ghost' | 'pocket' | 'blocked'; r: number };

function Mark({ k, guides, part, r: radius, width, color }: MarkProps) {
  // A border lies inside its view.
  const r = radius + width / 2;
  const place = useAnimatedStyle(() => {
    const { ghost, pocket, blocked } = guides.get();
    const at: Point | null | undefined =
      part === 'ghost' ? ghost : part === 'pocket' ? POCKETS[pocket] : blocked;
    if (!at) return { opacity: 0 };
    return {
      opacity: 1,
      transform: [{ translateX: (FRAME + at.y) * k - r }, { translateY: (FRAME + TABLE_W - at.x) * k - r }],
    };
  });
  const size = 2 * r;
  return (
    <Animated.View
      style={[
        styles.mark,
        { width: size, height: size, borderRadius: r, borderWidth: width, borderColor: color },
        part === 'blocked' && styles.blocked,
        place,
      ]}
    >
      {part === 'blocked' && <View style={[styles.slash, { width: size - width, backgroundColor: color }]} />}
    </Animated.View>
  );
}

interface PlaceRingProps {
  k: number;
  r: number;
  handPos: SharedValue<Point | null>;
  isValid: boolean;
}

/** A ring around the cue ball while the player can place it. */
function PlaceRing({ k, r, handPos, isValid }: PlaceRingProps) {
  const place = useAnimatedStyle(() => {
    const at = handPos.get();
    if (!at) return { opacity: 0 };
    return {
      opacity: 1,
      transform: [{ translateX: (FRAME + at.y) * k - r }, { translateY: (FRAME + TABLE_W - at.x) * k - r }],
    };
  });
  return (
    <Animated.View style={[styles.mark, place]}>
      <Svg width={2 * r} height={2 * r}>
        <Circle
          cx={r}
          cy={r}
          r={r - 1}
          fill="none"
          stroke={isValid ? 'rgba(255, 255, 255, 0.85)' : 'rgba(239, 68, 68, 0.95)'}
          strokeWidth={1.8}
          strokeDasharray="4 3"
        />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  point: { position: 'absolute', left: 0, top: 0, width: 0, height: 0 },
  beam: { position: 'absolute', left: 0, overflow: 'hidden' },
  mark: { position: 'absolute', left: 0, top: 0, alignItems: 'center', justifyContent: 'center' },
  blocked: { backgroundColor: 'rgba(10, 10, 16, 0.5)' },
  slash: { height: 3.4, borderRadius: 2, transform: [{ rotate: '-45deg' }] },
});
