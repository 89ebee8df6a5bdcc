/*
 * Draws the bottle as layered vector shapes in a box of 44 by 100 units, scaled to the wanted
 * height. Later shapes cover earlier ones: the glass comes first, then cap and label, and the
 * white reflections last. The drawing is upright and doesn't turn itself, so the parent has to
 * rotate it.
 */
import Svg, { Defs, Ellipse, G, LinearGradient, Path, Rect, Stop, Text } from 'react-native-svg';

/**
 * The outline is symmetrical about x = 22, the middle of the box, so the neck stays on the axis
 * when the bottle turns about its centre. The neck is 10 units wide and the body 32, from x = 6 to
 * 38, which the label matches exactly. It starts at y = 12, under the cap that reaches down to 14.
 */
const GLASS = 'M17 12V30C17 38 6 42 6 54V90Q6 97 13 97H31Q38 97 38 90V54C38 42 27 38 27 30V12z';

/** The bottle's neck points at the chosen person. */
export const BottleGraphic = ({ size = 90 }: { size?: number }) => (
  <Svg width={0.44 * size} height={size} viewBox="0 0 44 100" style={{ overflow: 'visible' }}>
    <Defs>
      <LinearGradient id="bottleGlass" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor="#7a3208" />
        <Stop offset="0.35" stopColor="#d9791c" />
        <Stop offset="0.6" stopColor="#b85a10" />
        <Stop offset="1" stopColor="#5a2206" />
      </LinearGradient>
      <LinearGradient id="bottleCap" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor="#e9a312" />
        <Stop offset="0.45" stopColor="#fff0b0" />
        <Stop offset="1" stopColor="#c87f08" />
      </LinearGradient>
      <LinearGradient id="bottleLabel" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor="#e7d3ac" />
        <Stop offset="0.4" stopColor="#fffaf0" />
        <Stop offset="1" stopColor="#dcc190" />
      </LinearGradient>
    </Defs>
    <Path d={GLASS} fill="url(#bottleGlass)" stroke="#ffcf7a" strokeOpacity={0.65} strokeWidth={1} />
    <Rect x={15.5} y={3} width={13} height={11} rx={2.5} fill="url(#bottleCap)" />
    <Path d="M18.5 5V12M22 5V12M25.5 5V12" stroke="#a86a06" strokeWidth={0.8} strokeOpacity={0.6} />
    <Rect x={16} y={17} width={12} height={3} rx={1.5} fill="url(#bottleCap)" />
    <Rect x={6} y={58} width={32} height={22} fill="url(#bottleLabel)" />
    <Path d="M6 60.5H38M6 77.5H38" stroke="#c2183a" strokeWidth={1.2} />
    <Text x={22} y={73} fontSize={10.5} fontWeight="900" textAnchor="middle" fill="#a31535">
      SPIN
    </Text>
    <G fill="#ffffff">
      <Path d="M10 56Q10 47 17 42Q13 49 13 56V90Q10 90 10 87z" fillOpacity={0.42} />
      <Rect x={19} y={22} width={2.2} height={14} rx={1.1} fillOpacity={0.5} />
      <Ellipse cx={22} cy={94} rx={11} ry={1.4} fillOpacity={0.2} />
    </G>
  </Svg>
);
