/*
 * Draws small shapes in a circle around the avatar as one SVG, whose wrapper is moved by CSS
 * keyframes. The wave's variant selects the shape, the number of copies and the motion, and its
 * three colours are dealt out in turn. A variant without a shape draws nothing.
 */
import { StyleSheet } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import type { MicWaveStyle, MicWaveVariant } from '../mic-wave-styles';

// Each shape is centred and about two units wide. It points up, which is away from the avatar.
const dot = 'M0 -1A1 1 0 1 1 0 1A1 1 0 1 1 0 -1Z';
const star = 'M0 -1.5L0.35 -0.35L1.5 0L0.35 0.35L0 1.5L-0.35 0.35L-1.5 0L-0.35 -0.35Z';
/**
 * The bubble consists of two circles. The even-odd fill rule used below leaves the inner one
 * empty, so only a rim is painted.
 */
const SHAPES: Partial<Record<MicWaveVariant, string>> = {
  fire: 'M0 -2C0.4 -1 1.2 -0.4 1.2 0.5A1.2 1.2 0 1 1 -1.2 0.5C-1.2 -0.1 -0.5 -0.4 0 -2Z',
  lightning: 'M0.5 -2L-1 0.3L0 0.3L-0.5 2L1 -0.4L0.1 -0.4Z',
  halo: star,
  heartbeat:
    'M0 1.4C-2.2 0 -1.5 -1.5 -0.6 -1.3C-0.2 -1.2 0 -0.8 0 -0.6C0 -0.8 0.2 -1.2 0.6 -1.3C1.5 -1.5 2.2 0 0 1.4Z',
  sakura: 'M0 1.5C-1.5 0.5 -1.2 -1.2 -0.4 -1.5L0 -1L0.4 -1.5C1.2 -1.2 1.5 0.5 0 1.5Z',
  gold: star,
  dual: dot,
  cosmic: star,
  bubbles: 'M0 -1.4A1.4 1.4 0 1 1 0 1.4A1.4 1.4 0 1 1 0 -1.4ZM0 -1A1 1 0 1 0 0 1A1 1 0 1 0 0 -1Z',
  equalizer: 'M-0.5 -2.4H0.5V1.4H-0.5Z',
  neon: dot,
};

/**
 * Variants that aren't listed get 6 particles, 60° apart; 8 are 45° apart and 12 are 30° apart.
 */
const COUNTS: Partial<Record<MicWaveVariant, number>> = { equalizer: 12, dual: 12, halo: 8, gold: 8 };
/** Side length of the drawing, relative to the avatar's size. */
const CANVAS = 2.05;
/** Where the particles start, relative to the avatar's size. */
const ORBIT = 0.6;

interface MicWaveParticlesProps {
  waveStyle: MicWaveStyle;
  size: number;
}

/** One drawing that moves as a whole, so a dozen particles cost no more than one. */
export function MicWaveParticles({ waveStyle, size }: MicWaveParticlesProps) {
  const { variant, cycleMs, primaryColor, secondaryColor, accentColor } = waveStyle;
  const shape = SHAPES[variant];
  if (!shape) return null;
  const count = COUNTS[variant] ?? 6;
  const colors = [accentColor, primaryColor, secondaryColor];
  // For a size of 100 the side is 205 and the inset -52.5, which keeps the drawing centred on the
  // avatar.
  const side = size * CANVAS;
  const unit = Math.max(1.8, Math.min(3.5, size * 0.04));
  // The view box has its origin in the centre. Each transform works from right to left: scale the
  // shape, push it up to the orbit, then turn it around the avatar.
  return (
    <Animated.View
      style={[
        styles.canvas,
        { inset: (size - side) / 2 },
        variant === 'equalizer' ? beating : drifting,
        { animationDuration: variant === 'equalizer' ? cycleMs / 2 : cycleMs * 1.5 },
      ]}
    >
      <Svg width={side} height={side} viewBox={`${-side / 2} ${-side / 2} ${side} ${side}`}>
        {Array.from({ length: count }, (_, i) => (
          <Path
            key={i}
            d={shape}
            fill={colors[i % colors.length]}
            fillRule="evenodd"
            transform={`rotate(${(360 / count) * i}) translate(0 ${-size * ORBIT}) scale(${i % 2 ? unit * 0.7 : unit})`}
          />
        ))}
      </Svg>
    </Animated.View>
  );
}

/**
 * Opacity is 0 at both ends, which hides the jump from 60° back to 0° when the loop restarts.
 */
const drifting = {
  animationName: css.keyframes({
    '0%': { opacity: 0, transform: [{ rotate: '0deg' }, { scale: 0.8 }] },
    '30%': { opacity: 1, transform: [{ rotate: '18deg' }, { scale: 0.98 }] },
    '70%': { opacity: 0.8, transform: [{ rotate: '42deg' }, { scale: 1.22 }] },
    '100%': { opacity: 0, transform: [{ rotate: '60deg' }, { scale: 1.4 }] },
  }),
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const;

/**
 * Alternates, so it needs no fade. Each direction takes half of `cycleMs`, and a full beat one
 * cycle.
 */
const beating = {
  animationName: css.keyframes({
    from: { opacity: 0.55, transform: [{ scale: 0.98 }] },
    to: { opacity: 1, transform: [{ scale: 1.12 }] },
  }),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

const styles = StyleSheet.create({ canvas: { position: 'absolute' } });
