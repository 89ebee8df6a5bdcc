// Backgrounds of the wheel's tiles (glass bubbles) and combo buttons (plates).
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  ClipPath,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Stop,
} from 'react-native-svg';
import type { GreedyPlate } from './skins';

/**
 * Both drawings use a viewBox of 100 by 100, so their shapes are placed in hundredths of the size
 * and keep their proportions at any size.
 */
interface DrawnProps {
  /** Makes the ids of the gradients unique on the screen. */
  id: string;
  /**
   * Width and height of the square drawing. Strokes scale with it: at a size of 60, a stroke of
   * 2.4 comes out 1.44 wide.
   */
  size: number;
}

/**
 * SVG paints in source order, so the order of the shapes is the depth of the picture. The liquid
 * is clipped to a radius of 47 because its path runs to the corners of the box. The rim must come
 * after it: a stroke of 2.4 on the same radius covers 45.8 to 48.2 and hides the cut edge. The
 * surface of the liquid is 66 at the sides and 74 at its lowest, since a quadratic curve gets only
 * halfway to its control point at 82. Its curve is written twice, for the fill and the bright
 * line, and both must match.
 */
export const GlassBubbleSvg = memo(({ id, size }: DrawnProps) => (
  <View style={styles.layer}>
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <RadialGradient id={`gb-body-${id}`} cx="50%" cy="38%" r="70%">
          <Stop offset="0" stopColor="#3b3bb0" />
          <Stop offset="0.55" stopColor="#1a1566" />
          <Stop offset="1" stopColor="#0b0838" />
        </RadialGradient>
        <RadialGradient id={`gb-glow-${id}`} cx="50%" cy="50%" r="50%">
          <Stop offset="0" stopColor="#7fb8ff" stopOpacity={0} />
          <Stop offset="0.72" stopColor="#7fb8ff" stopOpacity={0} />
          <Stop offset="1" stopColor="#9fd0ff" stopOpacity={0.55} />
        </RadialGradient>
        <LinearGradient id={`gb-liquid-${id}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#8fd0ff" />
          <Stop offset="0.45" stopColor="#3f8cf0" />
          <Stop offset="1" stopColor="#1f4fc4" />
        </LinearGradient>
        <RadialGradient id={`gb-shade-${id}`} cx="50%" cy="50%" r="50%">
          <Stop offset="0" stopColor="#000000" stopOpacity={0.45} />
          <Stop offset="1" stopColor="#000000" stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={`gb-rim-${id}`} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#ffffff" stopOpacity={0.95} />
          <Stop offset="0.5" stopColor="#9db4ff" stopOpacity={0.35} />
          <Stop offset="1" stopColor="#6fa8ff" stopOpacity={0.8} />
        </LinearGradient>
        <ClipPath id={`gb-clip-${id}`}>
          <Circle cx={50} cy={50} r={47} />
        </ClipPath>
      </Defs>
      <Circle cx={50} cy={50} r={48} fill={`url(#gb-body-${id})`} />
      <Circle cx={50} cy={50} r={47} fill={`url(#gb-glow-${id})`} />
      <G clipPath={`url(#gb-clip-${id})`}>
        <Path d="M0 66Q50 82 100 66V100H0z" fill={`url(#gb-liquid-${id})`} />
        <Path d="M0 66Q50 82 100 66" fill="none" stroke="#d4ecff" strokeOpacity={0.85} strokeWidth={1.6} />
        <Ellipse cx={50} cy={96} rx={34} ry={7} fill="#ffffff" fillOpacity={0.18} />
      </G>
      <Ellipse cx={50} cy={60} rx={24} ry={5} fill={`url(#gb-shade-${id})`} />
      <Circle cx={50} cy={50} r={47} fill="none" stroke={`url(#gb-rim-${id})`} strokeWidth={2.4} />
      <Ellipse
        cx={31}
        cy={20}
        rx={17}
        ry={7}
        fill="#ffffff"
        fillOpacity={0.55}
        transform="rotate(-32 31 20)"
      />
      <Circle cx={19} cy={34} r={2.2} fill="#ffffff" fillOpacity={0.7} />
      <Path
        d="M82 28Q92 42 88 58"
        fill="none"
        stroke="#ffffff"
        strokeOpacity={0.3}
        strokeWidth={2.2}
        strokeLinecap="round"
      />
    </Svg>
  </View>
));

/**
 * The plate takes its colours from the skin, while the bubble has fixed ones.
 */
interface PlateProps extends DrawnProps {
  /**
   * Its rim and body need three colours each. memo compares this object by reference, so a new but
   * equal plate is drawn again.
   */
  plate: GreedyPlate;
  /**
   * Leaving this out means true. Pass false to draw the plate without the dark ellipse.
   */
  foodShadow?: boolean;
}

/**
 * The rings come from stacked discs, each covering the middle of the one before. The rim disc of
 * 49 lies under a black one of 45.5, which leaves a ring 3.5 wide, and the body of 44.5 goes on
 * top. The rim gradient uses its colours in the order 0, 1, 2, 1, 0, so both ends of the diagonal
 * match.
 */
export const PlateSvg = memo(({ id, size, plate: { rim, body }, foodShadow = true }: PlateProps) => (
  <View style={styles.layer}>
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <LinearGradient id={`rim-${id}`} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={rim[0]} />
          <Stop offset="0.35" stopColor={rim[1]} />
          <Stop offset="0.6" stopColor={rim[2]} />
          <Stop offset="0.85" stopColor={rim[1]} />
          <Stop offset="1" stopColor={rim[0]} />
        </LinearGradient>
        <RadialGradient id={`body-${id}`} cx="50%" cy="38%" r="72%">
          <Stop offset="0" stopColor={body[0]} />
          <Stop offset="0.55" stopColor={body[1]} />
          <Stop offset="1" stopColor={body[2]} />
        </RadialGradient>
        <RadialGradient id={`vig-${id}`} cx="50%" cy="50%" r="50%">
          <Stop offset="0.6" stopColor="#000000" stopOpacity={0} />
          <Stop offset="1" stopColor="#000000" stopOpacity={0.55} />
        </RadialGradient>
        <RadialGradient id={`sh-${id}`} cx="50%" cy="50%" r="50%">
          <Stop offset="0" stopColor="#000000" stopOpacity={0.55} />
          <Stop offset="1" stopColor="#000000" stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={`spec-${id}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#ffffff" stopOpacity={0.38} />
          <Stop offset="1" stopColor="#ffffff" stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Circle cx={50} cy={50} r={49} fill={`url(#rim-${id})`} />
      <Circle cx={50} cy={50} r={45.5} fill="#000000" fillOpacity={0.55} />
      <Circle cx={50} cy={50} r={44.5} fill={`url(#body-${id})`} />
      <Circle cx={50} cy={50} r={44.5} fill={`url(#vig-${id})`} />
      <Circle cx={50} cy={50} r={44.5} fill="none" stroke="#000000" strokeOpacity={0.5} strokeWidth={1.6} />
      {foodShadow && <Ellipse cx={50} cy={66} rx={26} ry={6} fill={`url(#sh-${id})`} />}
      <Ellipse cx={50} cy={19} rx={30} ry={11} fill={`url(#spec-${id})`} />
    </Svg>
  </View>
));

/**
 * The layer fills its parent without taking part in the layout, and touches pass through it to
 * whatever lies below.
 */
const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
