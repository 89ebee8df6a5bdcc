/*
 * Recognises the pumpkin frame by its key and draws it as vector art around a picture. The ring is
 * laid absolutely over the picture, is larger than it and sticks out on each side, so the parent
 * must not clip it. All shapes share a viewBox of 100 by 100 and scale with the picture.
 */
import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, ClipPath, Defs, Ellipse, G, LinearGradient, Path, Stop } from 'react-native-svg';
import { textOf } from '@/lib/api/json';

export const HALLOWEEN_FRAME_KEY = 'halloween_pumpkin_frame';

/**
 * Looks for the key anywhere in the text, so a longer value such as a path that contains it counts
 * as well.
 */
export const isHalloweenFrame = (value?: string | null): boolean =>
  textOf(value).includes(HALLOWEEN_FRAME_KEY);

/**
 * Coordinates in the viewBox. The lines run from top to bottom across the whole pumpkin, and the
 * clip leaves just their ends on the ring. The path doubles as React key, so each must differ.
 */
const RIBS = [
  { d: 'M50 14C44 30 44 74 50 90', width: 1.4, opacity: 0.55 },
  { d: 'M24 22C34 34 34 70 24 82', width: 1.2, opacity: 0.4 },
  { d: 'M76 22C66 34 66 70 76 82', width: 1.2, opacity: 0.4 },
];

/** The area of the ring. The ribs are clipped to it, or they would run across the face. */
const RIND = 'M7 52a43 43 0 1 0 86 0a43 43 0 1 0 -86 0zM16 52a34 34 0 1 0 68 0a34 34 0 1 0 -68 0z';

/** The ring alone, around a picture of this size. */
export function HalloweenPumpkinRing({ size }: { size: number }) {
  // Several rings can be on one page, and in a browser SVG ids are shared by the whole document. A
  // fixed id could make one ring use the gradient or clip of another.
  const id = useId();
  // The ring is 1.36 times the picture, rounded to whole units: a picture of 72 gives 97.92, so
  // 98.
  const side = Math.round(size * 1.36);
  // Negative, since the ring is larger than the picture: (72 - 98) / 2 = -13 centres it. The inner
  // edge has radius 34 of 100, here about 33, which is less than the picture's 36, so no gap shows
  // between them.
  const offset = (size - side) / 2;
  return (
    <View style={[styles.ring, { left: offset, top: offset, width: side, height: side }]}>
      <Svg width={side} height={side} viewBox="0 0 100 100">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor="#FFB347" />
            <Stop offset="0.55" stopColor="#FF7A00" />
            <Stop offset="1" stopColor="#C2410C" />
          </LinearGradient>
          <ClipPath id={`${id}rind`}>
            <Path d={RIND} clipRule="evenodd" />
          </ClipPath>
        </Defs>
        <Circle cx="50" cy="52" r="38" fill="none" stroke={`url(#${id})`} strokeWidth="8" />
        <Circle cx="50" cy="52" r="42.5" fill="none" stroke="#7C2D12" strokeWidth="1.2" opacity="0.7" />
        <Circle cx="50" cy="52" r="33.5" fill="none" stroke="#7C2D12" strokeWidth="1.2" opacity="0.6" />
        <G clipPath={`url(#${id}rind)`}>
          {RIBS.map(({ d, width, opacity }) => (
            <Path key={d} d={d} fill="none" stroke="#9A3412" strokeWidth={width} opacity={opacity} />
          ))}
        </G>
        <Path d="M46 15L48 6L54 6L55 15z" fill="#3F6212" />
        <Path d="M55 11C64 4 72 8 70 14C64 15 59 14 55 11z" fill="#65A30D" />
        <Ellipse cx="22" cy="86" rx="3" ry="2.2" fill="#FDE047" />
        <Ellipse cx="78" cy="86" rx="3" ry="2.2" fill="#FDE047" />
      </Svg>
    </View>
  );
}

/** A pumpkin ring around its child, which is a picture of this size. Not used yet. */
export function HalloweenPumpkinFrame({ size, children }: { size: number; children?: ReactNode }) {
  return (
    <View style={[styles.box, { width: size, height: size }]}>
      {children}
      <HalloweenPumpkinRing size={size} />
    </View>
  );
}

/**
 * The ring covers the picture, so pointerEvents "none" is needed to let touches reach what lies
 * below.
 */
const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'visible' },
  ring: { position: 'absolute', pointerEvents: 'none' },
});
