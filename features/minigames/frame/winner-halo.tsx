import Animated from 'react-native-reanimated';

interface WinnerHaloProps {
  size: number;
  color: string;
  /** Of its corners; round without it. */
  radius?: number;
}

/** Beats around a tile that has won. Touches pass through. */
export const WinnerHalo = ({ size, color, radius = size / 2 }: WinnerHaloProps) => (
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
      beat,
    ]}
  />
);

const beat = {
  animationName: {
    from: { opacity: 0.95, transform: [{ scale: 1 }] },
    to: { opacity: 0, transform: [{ scale: 1.5 }] },
  },
  animationDuration: 900,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-out',
} as const;
