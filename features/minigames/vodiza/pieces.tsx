// The tiles and buttons of the wheel.

import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { CHIP_COLORS, ChipArt, chipColorsForAmount, formatBet } from '../decor/bet-chips';
import { ArtImage, type ArtSource } from '../frame/art-image';
import { GlassBubbleSvg, PlateSvg } from '../frame/plates';
import type { RunningLight } from '../frame/running-light';
import type { GreedyPlate } from '../frame/skins';
import { useLight } from '../frame/use-light';
import { isPaidBy } from '../frame/winner';
import { WinnerHalo } from '../frame/winner-halo';
import { type BoardStyles, CHIP_SIZE, CHIP_Y, type Chip, TILE_CENTRES, TILE_SIZE } from './layout';

/**
 * What the pieces share: the conversion from canvas units and the styles that were built with it.
 * Both should belong to the same scale, because the pieces mix scaled styles with positions they
 * compute themselves.
 */
interface PieceProps {
  /**
   * Turns a length on the canvas into screen pixels.
   */
  u: (length: number) => number;
  styles: BoardStyles;
}

interface TopIconProps extends PieceProps {
  left: number;
  name: IconName;
  label: string;
  onPress: () => void;
}

export const TopIcon = memo(({ u, styles, left, name, label, onPress }: TopIconProps) => (
  <Pressable
    accessibilityLabel={label}
    hitSlop={hitSlopFor(u(40))}
    onPress={onPress}
    style={[styles.icon, { left: u(left) }]}
  >
    <Icon name={name} size={u(22)} />
  </Pressable>
));

/**
 * Everything except `light` arrives as plain props. The light's position is read inside the tile,
 * so the parent need not pass a changing "lit" flag to every tile.
 */
interface GreedyBubbleProps extends PieceProps {
  light: RunningLight;
  /**
   * Place in TILE_CENTRES, 0 to 7. The same number is compared with the light's slot and handed
   * back by `onPress`.
   */
  index: number;
  id: string;
  name: string;
  glyph?: string;
  art?: ArtSource;
  plate: GreedyPlate;
  multiplier: number;
  isHot: boolean;
  /**
   * Zero hides the stake badge and leaves the stake out of the spoken label.
   */
  betAmount: number;
  disabled: boolean;
  /**
   * Receives the index so that one function can serve all the tiles. A stable function also lets
   * `memo` skip tiles whose other props are unchanged.
   */
  onPress: (index: number) => void;
}

export const GreedyBubble = memo((props: GreedyBubbleProps) => {
  const { u, styles, light, index, id, name, glyph, art, plate, multiplier, isHot, betAmount } = props;
  // A winner takes precedence over the running light: once there is one, `slot` is ignored and the
  // tile is either paid or dark. With no winner and slot 3, tile 3 is 'lit' and the rest are
  // 'dark'. The choice goes through `isPaidBy` and not a plain index comparison, since a winner
  // can also be a combo sector (8 or 9).
  const state = useLight(light, ({ slot, winner }) =>
    winner ? (isPaidBy(winner, index) ? 'won' : 'dark') : slot === index ? 'lit' : 'dark',
  );
  // True for 'lit' and for 'won'. Such a tile skips the dimming of disabled tiles, so it stays
  // bright while betting is closed. Its scale of 1.06 comes last in the style array and therefore
  // replaces the pressed scale of 0.94.
  const isLit = state !== 'dark';
  const size = u(TILE_SIZE);
  // Centre of the tile; the style subtracts half the size to get its corner. At a scale of 1, the
  // top tile starts at 288 - 55.44 = 232.56 from the left. An index outside 0 to 7 would throw
  // here, as the `!` is not checked at run time.
  const { x, y } = TILE_CENTRES[index]!;
  // Begins with a comma because it is appended directly to the name and multiplier in the
  // accessibility label.
  const stake = betAmount > 0 ? `, ${formatNumber(betAmount)} staked` : '';
  return (
    <Pressable
      accessibilityLabel={`${name} x${multiplier}${stake}`}
      accessibilityState={{ disabled: props.disabled, selected: isLit }}
      disabled={props.disabled}
      hitSlop={hitSlopFor(size)}
      onPress={() => props.onPress(index)}
      style={({ pressed }) => [
        styles.tile,
        { left: u(x) - size / 2, top: u(y) - size / 2, width: size, height: size, borderRadius: size / 2 },
        props.disabled && !isLit && own.disabled,
        pressed && own.pressed,
        isLit && [own.lit, { boxShadow: `0px 0px ${u(46)}px ${u(8)}px ${plate.glow}` }],
      ]}
    >
      <GlassBubbleSvg id={id} size={size} />
      <View style={styles.tilePicture}>
        <ArtImage source={art} glyph={glyph} size={size * 0.56} glyphScale={0.72} />
      </View>
      <Text
        allowFontScaling={false}
        style={[styles.multiplier, { fontSize: size * 0.17, lineHeight: size * 0.26 }]}
      >
        x{multiplier}
      </Text>
      {isLit && (
        <View
          style={[StyleSheet.absoluteFill, own.ring, { borderRadius: size / 2, borderColor: plate.glow }]}
        />
      )}
      {state === 'won' && <WinnerHalo size={size} color={plate.glow} />}
      {isHot && !isLit && <View style={[StyleSheet.absoluteFill, own.hotRing, { borderRadius: size / 2 }]} />}
      {isHot && (
        <View style={styles.hot}>
          <Text allowFontScaling={false} style={styles.hotText}>
            🔥 HOT
          </Text>
        </View>
      )}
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

interface ComboButtonProps extends PieceProps {
  light: RunningLight;
  /** The sector that means this combo. */
  sector: 8 | 9;
  left: number;
  id: string;
  label: string;
  glyph: string;
  art?: ArtSource;
  plate: GreedyPlate;
  disabled: boolean;
  /**
   * Takes no index, unlike a tile's handler, so the parent decides which combo the button bets on.
   */
  onPress: () => void;
}

/** Bets on the four tiles of one half. */
export const ComboButton = memo((props: ComboButtonProps) => {
  const { u, styles, light, sector, left, id, label, glyph, art, plate, disabled, onPress } = props;
  // Lights up only for a winner with this sector. The running light does not light it in passing,
  // and without a winner the comparison is with undefined and gives false.
  const isLit = useLight(light, ({ winner }) => winner?.sector === sector);
  return (
    <Pressable
      accessibilityLabel={`${label} combo`}
      accessibilityState={{ disabled, selected: isLit }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.combo,
        { left: u(left) },
        disabled && !isLit && own.disabled,
        pressed && own.pressed,
      ]}
    >
      <View style={[styles.comboDisc, isLit && { boxShadow: `0px 0px ${u(40)}px ${u(8)}px #fde047` }]}>
        <PlateSvg id={id} size={u(70)} plate={plate} />
        <ArtImage source={art} glyph={glyph} size={u(44)} glyphScale={0.8} />
        {isLit && <WinnerHalo size={u(70)} color={hues.yellow[300]} />}
      </View>
      <View style={styles.comboLabel}>
        <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} style={styles.comboText}>
          {label}
        </Text>
      </View>
    </Pressable>
  );
});

interface ChipButtonProps extends PieceProps {
  chip: Chip;
  isSelected: boolean;
  disabled: boolean;
  /**
   * Reports the amount and not the position, so the type rules out values that have no chip.
   */
  onSelect: (value: Chip['value']) => void;
}

export const ChipButton = memo(({ u, chip, isSelected, disabled, onSelect }: ChipButtonProps) => {
  const size = u(CHIP_SIZE);
  // The button always has the size of the ring, whether or not the chip is selected. For a chip of
  // 66 that is 76.56, about 5 units on each side, so selecting a chip adds the gold behind it
  // without shifting it.
  const ring = size * 1.16;
  return (
    <Pressable
      isPlain
      accessibilityRole="radio"
      accessibilityLabel={`Chip ${chip.label}`}
      accessibilityState={{ disabled, checked: isSelected }}
      disabled={disabled}
      onPress={() => onSelect(chip.value)}
      style={[
        own.chip,
        { left: u(chip.x) - ring / 2, top: u(CHIP_Y) - ring / 2, width: ring, height: ring },
        disabled && own.faded,
      ]}
    >
      {isSelected && (
        <LinearGradient
          colors={[hues.gold[100], '#ffc21f', hues.amber[600]]}
          style={[StyleSheet.absoluteFill, own.gold, { borderRadius: ring / 2 }]}
        />
      )}
      <ChipArt size={size} colors={CHIP_COLORS[chip.value]} label={chip.label} />
    </Pressable>
  );
});

/**
 * Styles that do not depend on the scale, which is why they are created once here and not in the
 * board's scaled styles. `lit` also raises the tile with `zIndex`, so that its enlarged edge and
 * glow are drawn over its neighbours.
 */
const own = StyleSheet.create({
  disabled: { opacity: 0.7 },
  faded: { opacity: 0.6 },
  pressed: { transform: [{ scale: 0.94 }] },
  lit: { zIndex: 2, transform: [{ scale: 1.06 }] },
  ring: { borderWidth: 4, backgroundColor: 'rgba(255, 214, 74, 0.22)', pointerEvents: 'none' },
  hotRing: {
    borderWidth: 3.5,
    borderColor: '#ff8a1f',
    boxShadow: '0px 0px 16px #ff6a00',
    pointerEvents: 'none',
  },
  chip: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  gold: { boxShadow: '0px 0px 14px rgba(255, 200, 50, 0.9)' },
});
