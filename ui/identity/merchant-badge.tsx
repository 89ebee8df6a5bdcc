/*
 * Draws the merchant mark as SVG, either as a lone coin or as a pill with a coin and a word. Both
 * forms share `Gold`, which defines the gradient, and `Coin`, which refers to it by id, so the two
 * must be in the same drawing. The pill is laid out in the fixed units of its `box` and then
 * stretched to the size shown.
 */
import { useId } from 'react';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop, Text } from 'react-native-svg';
import { leftToRight } from './left-to-right';

const PILLS = {
  chat: {
    height: 24,
    // Keeps the proportions of `box`: a height of 24 gives 103 (103.4 rounded).
    widthOf: (height: number) => Math.round((height * 112) / 26),
    box: { width: 112, height: 26 },
    radius: 13,
    rimOpacity: 0.6,
    coin: { x: 15, y: 13, scale: 0.85 },
    word: { x: 37, y: 17, fontSize: 11, letterSpacing: 0, textLength: 65 },
  },
  profile: {
    height: 32,
    // 4.05 is 162 / 40, the proportions of `box`. A height of 32 gives 130.
    widthOf: (height: number) => Math.round(height * 4.05),
    box: { width: 162, height: 40 },
    radius: 20,
    rimOpacity: 0.7,
    coin: { x: 22, y: 20, scale: 1 },
    word: { x: 50, y: 25.5, fontSize: 15, letterSpacing: 0.5, textLength: 95 },
  },
};
const ICON_SIZE = 20;

interface MerchantBadgeProps {
  mode?: 'chat' | 'profile' | 'icon';
  height?: number;
}

/** Marks users who sell coins. */
export function MerchantBadge({ mode = 'chat', height }: MerchantBadgeProps) {
  // Gradients are found by id, and on the web ids are shared by the whole page. A separate id for
  // each badge keeps one from using another's gradient.
  const id = useId();
  const gold = `gold${id}`;
  if (mode === 'icon') {
    const size = height ?? ICON_SIZE;
    return (
      <Svg width={size} height={size} viewBox="-10 -10 20 20">
        <Gold id={gold} />
        <Coin gold={gold} />
      </Svg>
    );
  }
  // An unknown mode is drawn as the chat pill.
  const pill = PILLS[mode] ?? PILLS.chat;
  const { box, coin } = pill;
  const shownHeight = height ?? pill.height;
  const dark = `dark${id}`;
  // `preserveAspectRatio` is off so that the drawing fills the rounded width without a gap. The
  // rectangle is inset by half its stroke, which would otherwise be cut off at the edges.
  // `textLength` fixes the width of the word whatever font the device has.
  return (
    <Svg
      width={pill.widthOf(shownHeight)}
      height={shownHeight}
      viewBox={`0 0 ${box.width} ${box.height}`}
      preserveAspectRatio="none"
      style={leftToRight}
    >
      <Gold id={gold} />
      <Defs>
        <LinearGradient id={dark} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0" stopColor="#4A3A10" />
          <Stop offset="1" stopColor="#2B2108" />
        </LinearGradient>
      </Defs>
      <Rect
        x={0.5}
        y={0.5}
        width={box.width - 1}
        height={box.height - 1}
        rx={pill.radius - 0.5}
        fill={`url(#${dark})`}
        stroke="#F5B82E"
        strokeOpacity={pill.rimOpacity}
      />
      <G transform={`translate(${coin.x} ${coin.y}) scale(${coin.scale})`}>
        <Coin gold={gold} />
      </G>
      <Text
        {...pill.word}
        lengthAdjust="spacingAndGlyphs"
        fontFamily="sans-serif"
        fontWeight="800"
        fill="#F5C242"
      >
        MERCHANT
      </Text>
    </Svg>
  );
}

function Gold({ id }: { id: string }) {
  return (
    <Defs>
      <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#FFE58A" />
        <Stop offset="0.5" stopColor="#F5B82E" />
        <Stop offset="1" stopColor="#B7791F" />
      </LinearGradient>
    </Defs>
  );
}

/**
 * Drawn around the origin, so the caller places it with a translation or a centred `viewBox`. With
 * its stroke it reaches 9.5 units, just inside the icon's 10.
 */
function Coin({ gold }: { gold: string }) {
  return (
    <>
      <Circle r={9} fill={`url(#${gold})`} stroke="#7A4E0B" />
      <Circle r={6.4} fill="none" stroke="#FFF3B8" strokeOpacity={0.85} />
      <Path
        d="M-3.4 -3.6V3.6L0 -1L3.4 3.6V-3.6"
        fill="none"
        stroke="#7A4E0B"
        strokeWidth={1.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </>
  );
}
