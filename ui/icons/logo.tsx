/*
 * Draws the mark as an SVG: one glass-coloured shape with a row of bars on top, both filled from
 * gradients defined in the same drawing. The gold gradient is laid out in drawing units, y 23 to
 * 72, so the bars share one run of colour and a short bar shows just the part at its own height.
 * Bars are keyed by `x`, so no two may share it.
 */
import { useId } from 'react';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { LOGO_BARS, LOGO_BUBBLE, LOGO_GLASS, LOGO_GOLD } from './logo-shape';

/** The application's mark, crisp at any size. */
export function Logo({ size = 72 }: { size?: number }) {
  // Gradient ids must differ between logos on one screen, or one could pick up another's colours.
  // React's id may contain characters such as colons that do not suit a `url(#...)` reference,
  // hence the underscores.
  const id = useId().replace(/\W/g, '_');
  return (
    <Svg width={size} height={size} viewBox="4 4 92 92">
      <Defs>
        <LinearGradient id={`glass${id}`} x1="0.2" y1="0" x2="0.7" y2="1">
          <Stop offset="0" stopColor={LOGO_GLASS[0]} />
          <Stop offset="0.5" stopColor={LOGO_GLASS[1]} />
          <Stop offset="1" stopColor={LOGO_GLASS[2]} />
        </LinearGradient>
        <LinearGradient id={`gold${id}`} gradientUnits="userSpaceOnUse" x1="0" y1="23" x2="0" y2="72">
          <Stop offset="0" stopColor={LOGO_GOLD[0]} />
          <Stop offset="0.4" stopColor={LOGO_GOLD[1]} />
          <Stop offset="1" stopColor={LOGO_GOLD[2]} />
        </LinearGradient>
      </Defs>
      <Path
        d={LOGO_BUBBLE}
        fill={`url(#glass${id})`}
        stroke="#FFFFFF"
        strokeOpacity={0.45}
        strokeWidth={1.3}
      />
      {LOGO_BARS.map((bar) => (
        <Rect
          key={bar.x}
          x={bar.x}
          y={bar.y}
          width={bar.width}
          height={bar.height}
          rx={bar.radius}
          fill={`url(#gold${id})`}
        />
      ))}
    </Svg>
  );
}
