/*
 * Draws a crown as an SVG on a 24 by 24 grid that is scaled to the given size: a body with a
 * vertical gradient, a band below it and three jewels.
 */
import { Circle, Defs, LinearGradient, Path, Rect, Stop, Svg } from 'react-native-svg';

/**
 * Each entry is x, y, radius and fill on the 24-unit grid. x is also the React key, so no two
 * jewels may share it.
 */
const JEWELS = [
  [4.5, 8.5, 1.2, '#fef3c7'],
  [19.5, 8.5, 1.2, '#fef3c7'],
  [12, 5.5, 1.5, '#ffffff'],
] as const;

/** The small gold crown of the royal court. */
export function RoyalCourtCrestIcon({ size = 20 }: { size?: number }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Defs>
        <LinearGradient id="royal-court-crest" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#fef3c7" />
          <Stop offset="0.5" stopColor="#f59e0b" />
          <Stop offset="1" stopColor="#b45309" />
        </LinearGradient>
      </Defs>
      <Path
        d="M3 17 21 17 19.5 9 15 12.5 12 6 9 12.5 4.5 9Z"
        fill="url(#royal-court-crest)"
        stroke="#f59e0b"
        strokeWidth={0.8}
      />
      <Rect x={3} y={18.5} width={18} height={2.5} fill="#f59e0b" stroke="#b45309" strokeWidth={0.5} />
      {JEWELS.map(([x, y, radius, color]) => (
        <Circle key={x} cx={x} cy={y} r={radius} fill={color} />
      ))}
    </Svg>
  );
}
