// The ten tiles round which the light runs, with the timer in the centre.

import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, Line, RadialGradient, Stop } from 'react-native-svg';
import { formatNumber } from '@/lib/formatters';
import type { Prize } from '@/shared/game-odds';
import type { RoundPhase } from '@/shared/wire/minigames';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { ChipArt, chipColorsForAmount, formatBet } from '../decor/bet-chips';
import { ArtImage } from '../frame/art-image';
import type { RunningLight } from '../frame/running-light';
import { useLight } from '../frame/use-light';
import { isPaidBy } from '../frame/winner';
import { WinnerHalo } from '../frame/winner-halo';
import { resolveTargetLandingIndex } from '../rounds/spin-landing';
import {
  LUCKY_FRUITS_BOTTOM,
  LUCKY_FRUITS_TOP,
  LUCKY_TILES,
  type LuckyKind,
  resolveFruitTile,
} from './fruits';
import { type FruitStyles, MIDDLE_ROW_HEIGHT, type StageLayout } from './layout';

/**
 * Gradient pairs by fruit or combo id, upper colour first. With string keys the compiler doesn't
 * ask for a missing entry, and the tiles read the table with `!`, so a new fruit needs a pair
 * here.
 */
const COLORS: Record<string, readonly [string, string]> = {
  orange: ['#ffb04a', '#b84a06'],
  lemon: ['#ffe95a', '#b88a06'],
  grapes: ['#b98af5', '#56209c'],
  cherry: ['#ff8aa8', '#a80f3e'],
  apple: ['#b4ee6a', '#3a8a16'],
  watermelon: ['#6adf8a', '#0f6a3a'],
  mango: ['#ffc85a', '#d05a12'],
  strawberry: ['#ff8a8a', '#b0122e'],
  star_lucky: ['#6ab8ff', '#1a3fae'],
  gold_lucky: ['#ffd95a', '#b06a06'],
};

/**
 * The index in paysOf, stakeOn and onBet is the fruit number, which runs on from the top row into
 * the bottom one.
 */
interface StageProps {
  layout: StageLayout;
  styles: FruitStyles;
  light: RunningLight;
  phase: RoundPhase;
  secondsLeft: number;
  canBet: boolean;
  paysOf: (index: number) => number | undefined;
  stakeOn: (index: number) => number;
  onBet: (index: number) => void;
}

/**
 * The caller owns the bets, odds and phase; the only state kept here is which combo is being
 * explained. A tap on a fruit just calls onBet with its number, and the stake shown is whatever
 * stakeOn returns at the next render.
 */
export function Stage(props: StageProps) {
  const { layout, styles, light, phase, secondsLeft, canBet, paysOf, stakeOn, onBet } = props;
  const [explainedKind, setExplainedKind] = useState<LuckyKind | null>(null);
  // `first` turns the place in a row into the fruit number: the second tile at the bottom is 4 + 1
  // = 5.
  const row = (fruits: readonly Prize[], first: number) => (
    <View style={styles.row}>
      {fruits.map((fruit, place) => (
        <FruitTile
          key={fruit.id}
          fruit={fruit}
          index={first + place}
          size={layout.tileSize}
          light={light}
          multiplier={paysOf(first + place)}
          betAmount={stakeOn(first + place)}
          disabled={!canBet}
          styles={styles}
          onPress={onBet}
        />
      ))}
    </View>
  );
  // A tap opens the explanation, a second tap on the same combo closes it and a tap on the other
  // one swaps it. canBet plays no part, so this works during the spin too.
  const luckyTile = (kind: LuckyKind) => (
    <LuckyTile
      kind={kind}
      light={light}
      width={layout.tileSize}
      isExplained={explainedKind === kind}
      styles={styles}
      onPress={() => setExplainedKind(explainedKind === kind ? null : kind)}
    />
  );
  // The backdrop comes first so that the tiles are painted over it. Its extra 36 is two paddings
  // of 12 and two gaps of 6: tiles of 85.5 give 171 + 62 + 36 = 269. The tooltip's key remounts it
  // when the other combo is chosen, which gives the new text its full time instead of the rest of
  // the first timer.
  return (
    <View style={[styles.stage, { width: layout.width }]}>
      <StageBackdrop width={layout.width} height={2 * layout.tileSize + MIDDLE_ROW_HEIGHT + 36} />
      {row(LUCKY_FRUITS_TOP, 0)}
      <View style={styles.row}>
        {luckyTile('star_lucky')}
        <LedTimer phase={phase} secondsLeft={secondsLeft} styles={styles} />
        {luckyTile('gold_lucky')}
      </View>
      {row(LUCKY_FRUITS_BOTTOM, 4)}
      {explainedKind && (
        <LuckyTooltip
          key={explainedKind}
          kind={explainedKind}
          top={layout.tileSize + MIDDLE_ROW_HEIGHT + 26}
          styles={styles}
          onClose={() => setExplainedKind(null)}
        />
      )}
    </View>
  );
}

interface FruitTileProps {
  fruit: Prize;
  index: number;
  size: number;
  light: RunningLight;
  /** Missing until the odds have loaded. */
  multiplier?: number;
  betAmount: number;
  disabled: boolean;
  styles: FruitStyles;
  onPress: (index: number) => void;
}

const FruitTile = memo((props: FruitTileProps) => {
  const { fruit, index, size, light, multiplier, betAmount, disabled, styles, onPress } = props;
  // `place` is where the tile lies on the light's path and is compared with slot and trail.
  // `index` is the betting number, used for onPress and isPaidBy. Don't swap the two numberings.
  const place = resolveTargetLandingIndex('fruit-slot', fruit.id);
  // A winner overrides the running light: from then on a tile is won or dark, and where the light
  // stopped no longer counts. This way several fruits can be won at once after a combo. Before
  // that, slot is checked ahead of trail, so a tile that is both shows as lit.
  const state = useLight(light, ({ slot, trail, winner }) => {
    if (winner) return isPaidBy(winner, index) ? 'won' : 'dark';
    return slot === place ? 'lit' : trail === place ? 'trail' : 'dark';
  });
  const isLit = state === 'lit' || state === 'won';
  const { glyph, art } = resolveFruitTile(fruit.id);
  const pays = multiplier === undefined ? '...' : `×${multiplier}`;
  // Later styles win: lit and pressed both set transform, so a lit tile keeps its scale of 1.09
  // under the finger. A disabled tile fades unless it's lit, which keeps the light and the winners
  // bright while bets are closed.
  return (
    <Pressable
      accessibilityLabel={`${fruit.name} ${pays}${betAmount > 0 ? `, ${formatNumber(betAmount)} staked` : ''}`}
      accessibilityState={{ disabled, selected: isLit }}
      disabled={disabled}
      onPress={() => onPress(index)}
      style={({ pressed }) => [
        styles.tile,
        { width: size, height: size },
        disabled && !isLit && styles.off,
        pressed && styles.pressed,
        isLit && styles.lit,
      ]}
    >
      <LinearGradient colors={COLORS[fruit.id]!} style={styles.fill} />
      <View style={styles.gloss} />
      {isLit && <View style={[styles.fill, styles.litVeil]} />}
      {state === 'trail' && <View style={[styles.fill, styles.trailVeil]} />}
      <View style={styles.fruit}>
        <ArtImage source={art} glyph={glyph} size={size * 0.66} />
      </View>
      <View style={styles.ribbon}>
        <Text allowFontScaling={false} style={styles.pays}>
          {pays}
        </Text>
      </View>
      {state === 'won' && <WinnerHalo size={size} radius={16} color="#ffe07a" />}
      {betAmount > 0 && (
        <View style={styles.stake}>
          <ChipArt size={14} colors={chipColorsForAmount(betAmount)} />
          <Text allowFontScaling={false} style={styles.stakeText}>
            {formatBet(betAmount)}
          </Text>
        </View>
      )}
    </Pressable>
  );
});

interface LuckyTileProps {
  kind: LuckyKind;
  light: RunningLight;
  width: number;
  isExplained: boolean;
  styles: FruitStyles;
  onPress: () => void;
}

const LuckyTile = memo(({ kind, light, width, isExplained, styles, onPress }: LuckyTileProps) => {
  const place = resolveTargetLandingIndex('fruit-slot', kind);
  // Only slot counts here, with no trail and no won state. When a combo wins, its tile stays lit
  // while slot points at it, and the halos go to the fruits that isPaidBy picks.
  const isLit = useLight(light, ({ slot }) => slot === place);
  const { name, glyph, art } = resolveFruitTile(kind);
  return (
    <Pressable
      accessibilityLabel={name}
      accessibilityState={{ expanded: isExplained, selected: isLit }}
      onPress={onPress}
      onLongPress={onPress}
      style={[
        styles.tile,
        styles.luckyTile,
        { width },
        isExplained && styles.isExplained,
        isLit && styles.lit,
      ]}
    >
      <LinearGradient colors={COLORS[kind]!} style={styles.fill} />
      <View style={styles.gloss} />
      {isLit && <View style={[styles.fill, styles.litVeil]} />}
      <ArtImage source={art} glyph={glyph} size={34} />
      <Text allowFontScaling={false} numberOfLines={1} style={styles.luckyText}>
        {name.toUpperCase()}
      </Text>
    </Pressable>
  );
});

const TOOLTIP_MS = 4_500;

interface LuckyTooltipProps {
  kind: LuckyKind;
  top: number;
  styles: FruitStyles;
  onClose: () => void;
}

function LuckyTooltip({ kind, top, styles, onClose }: LuckyTooltipProps) {
  // Keeps the first callback, because a new one would restart the timer.
  const [close] = useState(() => onClose);
  // Closing early or swapping combos unmounts the tooltip and clears its timer. Otherwise a
  // tooltip opened at 0 s and swapped at 3 s would make the second one close at 4.5 s instead of
  // 7.5 s.
  useEffect(() => {
    const timer = setTimeout(close, TOOLTIP_MS);
    return () => clearTimeout(timer);
  }, [close]);
  // Must match the order in Stage, where star_lucky stands left of the timer, so that the box and
  // its pointer sit on the side of the tapped tile.
  const isLeft = kind === 'star_lucky';
  return (
    <Pressable onPress={onClose} style={[styles.tooltip, { top }, isLeft ? { left: 8 } : { right: 8 }]}>
      <View style={[styles.pointer, isLeft ? { left: 26 } : { right: 26 }]} />
      <Text style={styles.tooltipTitle}>{LUCKY_TILES[kind].title}</Text>
      <Text style={styles.tooltipText}>{LUCKY_TILES[kind].text}</Text>
    </Pressable>
  );
}

interface LedTimerProps {
  phase: RoundPhase;
  secondsLeft: number;
  styles: FruitStyles;
}

/**
 * Only 'calculating' counts as spinning; in every other phase the display shows secondsLeft.
 */
const LedTimer = memo(({ phase, secondsLeft, styles }: LedTimerProps) => {
  const isSpinning = phase === 'calculating';
  // `true` lights places 1, 3, 5 and 7, `false` the five even ones. The lower row gets the
  // opposite of the upper, and both swap when the spin starts or ends.
  const bulbs = (isOdd: boolean) => (
    <View style={styles.bulbs}>
      {Array.from({ length: 9 }, (_, place) => (
        <View key={place} style={[styles.bulb, (place % 2 === 1) === isOdd && styles.shining]} />
      ))}
    </View>
  );
  return (
    <View style={styles.led}>
      {bulbs(isSpinning)}
      <View style={styles.display}>
        <Text allowFontScaling={false} style={styles.caption}>
          {isSpinning ? 'SPINNING' : 'PLACE BETS'}
        </Text>
        <Text allowFontScaling={false} style={[styles.digits, isSpinning && { fontSize: 24 }]}>
          {isSpinning ? 'SPIN' : secondsLeft}
        </Text>
      </View>
      {bulbs(!isSpinning)}
    </View>
  );
});

/**
 * Left and top as shares of the width and height: on a stage of 384 by 269, the first one lands
 * near (38, 38). The pairs also serve as React keys, so each must be unique.
 */
const SPARKLES = [
  [0.1, 0.14],
  [0.9, 0.2],
  [0.14, 0.86],
  [0.88, 0.82],
  [0.5, 0.06],
  [0.5, 0.94],
] as const;

/**
 * Both props are numbers, so memo spares the whole drawing a redraw on a countdown tick. Later
 * shapes cover earlier ones: rays and rings, then the glow, then the sparkles.
 */
const StageBackdrop = memo(({ width, height }: { width: number; height: number }) => {
  // Half the diagonal is the distance to a corner, so the rays fill the whole stage: 384 by 269
  // gives a reach of about 234.
  const [x, y, reach] = [width / 2, height / 2, Math.hypot(width, height) / 2];
  return (
    <View style={[StyleSheet.absoluteFill, own.backdrop]}>
      <LinearGradient colors={['#6a2008', '#3a0f04', '#1a0602']} style={StyleSheet.absoluteFill} />
      <Svg width={width} height={height}>
        <Defs>
          <RadialGradient id="stage-glow" cx="50%" cy="50%" r="50%">
            <Stop offset="0" stopColor="#ffc933" stopOpacity={0.42} />
            <Stop offset="0.45" stopColor="#ff7a1f" stopOpacity={0.16} />
            <Stop offset="1" stopColor="#ff7a1f" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <G stroke="#ffe7a0">
          {Array.from({ length: 28 }, (_, ray) => {
            // A full turn in 28 steps, starting at the right: ray 7 is a quarter turn and points
            // down, because y grows downwards. As 28 is even, wide and thin rays also alternate
            // between ray 27 and ray 0.
            const turn = (ray / 28) * 2 * Math.PI;
            const isWide = ray % 2 === 0;
            return (
              <Line
                key={ray}
                x1={x}
                y1={y}
                x2={x + reach * Math.cos(turn)}
                y2={y + reach * Math.sin(turn)}
                strokeWidth={isWide ? 10 : 6}
                strokeOpacity={isWide ? 0.1 : 0.04}
              />
            );
          })}
          {[0.28, 0.46, 0.64, 0.82].map((share, ring) => (
            <Circle
              key={share}
              cx={x}
              cy={y}
              r={share * reach}
              fill="none"
              strokeWidth={ring === 0 ? 2 : 1.2}
              strokeOpacity={0.22 - 0.035 * ring}
              strokeDasharray={ring % 2 === 1 ? '3 6' : undefined}
            />
          ))}
        </G>
        <Circle cx={x} cy={y} r={0.95 * reach} fill="url(#stage-glow)" />
        {SPARKLES.map(([left, top]) => (
          <Circle
            key={`${left}-${top}`}
            cx={left * width}
            cy={top * height}
            r={2.2}
            fill="#fff"
            fillOpacity={0.55}
          />
        ))}
      </Svg>
    </View>
  );
});

/**
 * The rays run past the edges, so overflow cuts them off at the rounded corners. pointerEvents
 * keeps the decoration from taking taps.
 */
const own = StyleSheet.create({
  backdrop: { borderRadius: 26, overflow: 'hidden', pointerEvents: 'none' },
});
