/*
 * Draws a ring that grows and fades over and over, or stands still if the phone asks for reduced
 * motion.
 */
import Animated, { useReducedMotion } from 'react-native-reanimated';

interface WinnerHaloProps {
  size: number;
  color: string;
  /** Corner radius. Round by default. */
  radius?: number;
}

/** A pulsing ring around a winning tile. Touches pass through. */
export function WinnerHalo({ size, color, radius = size / 2 }: WinnerHaloProps) {
  const isStill = useReducedMotion();
  return (
    <Animated.View
      style={[
        {
          position: 'absolute',
          width: size,
          height: size,
          borderRadius: radius,
          borderWidth: 4,
          borderColor: color,
          pointerEvents: 'none',
        },
        !isStill && beat,
      ]}
    />
  );
}

/**
 * Scaling to 1.5 makes a halo of size 60 reach 90 across, and opacity 0 at the end hides the jump
 * back to the start.
 */
const beat = {
  animationName: {
    from: { opacity: 0.95, transform: [{ scale: 1 }] },
    to: { opacity: 0, transform: [{ scale: 1.5 }] },
  },
  animationDuration: 900,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-out',
} as const;
