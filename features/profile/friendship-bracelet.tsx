/*
 * Draws a small bracelet as SVG: two mirrored waves, each stroked with its own horizontal
 * gradient, and a bead at either end. The drawing uses a fixed view box of 56 by 16, so width and
 * height only scale it.
 */
import { memo, useId } from 'react';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';

/** Closest friends share a bracelet from this intimacy level. */
export const FRIENDS_CP_LINK_MIN_LEVEL = 2;

/**
 * Both strands start at (6, 8), cross at (28, 8) and end at (50, 8); where one rises, the other
 * dips.
 */
const STRANDS = ['M6 8C14 0 20 0 28 8S42 16 50 8', 'M6 8C14 16 20 16 28 8S42 0 50 8'];
const VIOLET_TO_PINK = ['#c084fc', '#f472b6'];

interface FriendshipBraceletProps {
  width?: number;
  height?: number;
}

/** Two intertwined strands that swap colours. */
export const FriendshipBracelet = memo(function FriendshipBracelet({
  width = 56,
  height = 16,
}: FriendshipBraceletProps) {
  // On the web, SVG ids are shared by the whole page. The prefix keeps several bracelets from
  // using each other's gradients.
  const id = useId();
  return (
    <Svg width={width} height={height} viewBox="0 0 56 16">
      {STRANDS.map((line, strand) => {
        // Reverses a copy, because reverse() changes its array in place and would swap the shared
        // colours for later renders.
        const [from, to] = strand === 0 ? VIOLET_TO_PINK : [...VIOLET_TO_PINK].reverse();
        return [
          <Defs key={`colours${strand}`}>
            <LinearGradient id={`${id}${strand}`} x1="0" y1="0" x2="1" y2="0">
              <Stop offset="0" stopColor={from} />
              <Stop offset="1" stopColor={to} />
            </LinearGradient>
          </Defs>,
          <Path
            key={line}
            d={line}
            fill="none"
            stroke={`url(#${id}${strand})`}
            strokeWidth={2.4}
            strokeLinecap="round"
          />,
        ];
      })}
      {[5, 51].map((x) => (
        <Circle key={x} cx={x} cy={8} r={3} fill="#fde68a" />
      ))}
    </Svg>
  );
});
