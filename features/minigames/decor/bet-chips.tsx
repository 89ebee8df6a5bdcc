import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse } from 'react-native-svg';
import { Text } from '@/ui/text';

/** Outer and inner colour. */
export type ChipColors = readonly [outer: string, inner: string];

export const CHIP_COLORS = {
  100: ['#d6338a', '#8d1456'],
  1000: ['#e03a3a', '#8e1a1a'],
  10000: ['#1f9aa8', '#0e5560'],
  50000: ['#2f6fe0', '#17358a'],
  100000: ['#2fa84f', '#176b2e'],
  500000: ['#f0a21c', '#a35a05'],
  1000000: ['#8b3fd9', '#4c1d95'],
} as const satisfies Record<number, ChipColors>;

/** Largest first. */
const DENOMINATIONS = [1_000_000, 500_000, 100_000, 50_000, 10_000, 1_000] as const;

/** The colours of the largest chip that is not above the amount. */
export const chipColorsForAmount = (coins: number): ChipColors =>
  CHIP_COLORS[DENOMINATIONS.find((value) => coins >= value) ?? 100];

/** Formats an amount to fit on a chip: "1.5M", "50K". */
export function formatBet(coins: number): string {
  if (coins >= 1_000_000) return `${(coins / 1_000_000).toFixed(1)}M`;
  return coins >= 1_000 ? `${Math.round(coins / 1_000)}K` : String(coins);
}

interface ChipArtProps {
  size: number;
  colors: ChipColors;
  label?: string;
}

export const ChipArt = memo(({ size, colors: [outer, inner], label }: ChipArtProps) => (
  <View style={{ width: size, height: size }}>
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Circle cx={50} cy={52} r={47} fill="#000000" fillOpacity={0.28} />
      <Circle cx={50} cy={50} r={47} fill={outer} />
      <Circle
        cx={50}
        cy={50}
        r={40}
        fill="none"
        stroke="#ffffff"
        strokeOpacity={0.92}
        strokeWidth={9}
        strokeDasharray="11 9.2"
      />
      <Circle cx={50} cy={50} r={31} fill={inner} stroke="#ffffff" strokeOpacity={0.85} strokeWidth={2} />
      <Ellipse
        cx={38}
        cy={26}
        rx={18}
        ry={7}
        fill="#ffffff"
        fillOpacity={0.28}
        transform="rotate(-28 38 26)"
      />
    </Svg>
    {label ? (
      <View style={[StyleSheet.absoluteFill, styles.place]}>
        <Text
          numberOfLines={1}
          allowFontScaling={false}
          style={[styles.label, { fontSize: size * (label.length >= 4 ? 0.205 : 0.25) }]}
        >
          {label}
        </Text>
      </View>
    ) : null}
  </View>
));

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center' },
  label: {
    fontWeight: '900',
    color: '#ffffff',
    textShadowColor: 'rgba(0, 0, 0, 0.55)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
