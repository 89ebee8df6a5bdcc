/*
 * Draws a level badge out of plain views. The level becomes a step index from 0 to 18;
 * `resolveStep` supplies the colours for it, and the same index decides which decorations appear.
 * `faceMeasures` derives the sizes from the same props and is exported so that moving light can be
 * fitted to the same height. The layers stack in source order: body and rim, hairline, diamonds,
 * gem, overlay, text.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getScale } from '../scale';
import { Text } from '../text';
import { hues } from '../theme';
import { counterDiagonal, diagonal, gradient, white } from './gradient';
import {
  getLevelTier,
  isGifterVariant,
  type LevelVariant,
  normalizeLevelBadgeSurface,
  resolveStep,
  SIZE_CONFIG,
  SURFACE_SIZES,
  sizeNameOf,
} from './level-rules';

export interface BadgeFaceProps {
  variant?: LevelVariant;
  level: number;
  size?: string;
  surface?: string;
  /**
   * Multiplies the sizes. Missing, zero or negative values fall back to `getScale()`.
   */
  scale?: number;
  showLabel?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Drawn over the badge, but under its text. */
  overlay?: ReactNode;
}

/** Width of the rim and strength of the gloss on the first four steps. Later steps use a formula. */
const RIM_WIDTHS = [0.8, 1.2, 1.4, 1.6];
/**
 * Opacity of the white at the top edge. It fades to nothing at 52% of the height.
 */
const GLOSS = [0, 0.3, 0.42, 0.5];
const SHEEN = counterDiagonal([white(0), white(0.28), white(0), white(0.18)]);

/**
 * Rounds to one decimal, so 7.04 becomes 7.
 */
const tenth = (value: number) => Math.round(value * 10) / 10;

/** The badge's measurements in points. */
export function faceMeasures({ level, size, surface, scale }: BadgeFaceProps) {
  // A known surface decides the sizes and `size` is ignored. For the surface "chat" at scale 1 and
  // level 120, the height is 16, the minimum width 50 (16 × 3.1 = 49.6), the font size 7 (8 ×
  // 0.88) and the label margin 4.
  const place = normalizeLevelBadgeSurface(surface);
  const named = SIZE_CONFIG[sizeNameOf(size)];
  const factor = scale && scale > 0 ? scale : getScale();
  const height = Math.round((place ? SURFACE_SIZES[place].pillHeight : named.height) * factor);
  const hasThreeDigits = level >= 100;
  // The floor of 5.5 applies before the reduction for three digits, so such a label can still go
  // down to 4.8.
  const fontSize = Math.max(5.5, tenth((place ? SURFACE_SIZES[place].fontSize : named.fontSize) * factor));
  return {
    height,
    minWidth: Math.round(height * (hasThreeDigits ? 3.1 : 2.8)),
    fontSize: hasThreeDigits ? tenth(fontSize * 0.88) : fontSize,
    labelMargin: Math.round(height * (hasThreeDigits ? 0.28 : 0.42)),
  };
}

/** The drawn badge, for levels without a picture. */
export function BadgeFace(props: BadgeFaceProps) {
  const { variant, level, showLabel, style, overlay } = props;
  const isGifter = isGifterVariant(variant);
  const stepIndex = getLevelTier(level) - 1;
  const { step, colors } = resolveStep(isGifter, stepIndex);
  const { height: h, minWidth, fontSize, labelMargin } = faceMeasures(props);

  const radius = Math.round(h * 0.32);
  // From level 110 the rim is a gradient. A border takes a single colour, so the outer view is
  // painted with the rim and the body lies inset on top of it. Below that, the outer view is the
  // body and a bordered view is laid over it.
  const hasGradientRim = stepIndex >= 11;
  // The widths are meant for a height of 22 and scale with it. At height 16, step 3 gets 1.6 × 16
  // / 22 = 1.16, while step 0 would get 0.58 and is raised to 0.6.
  const rimWidth = Math.max(0.6, ((RIM_WIDTHS[stepIndex] ?? (stepIndex < 9 ? 1.2 : 1.6)) * h) / 22);
  const gloss = GLOSS[stepIndex] ?? 0.28 + (stepIndex / 18) * 0.3;
  const light = `linear-gradient(to bottom, ${white(Number(gloss.toFixed(2)))}, ${white(0)} 52%)`;
  const body = hasGradientRim ? gradient(SHEEN, diagonal(colors)) : gradient(light, diagonal(colors));
  const middle = step.c[Math.floor(step.c.length / 2)]!;
  // Takes the ladder's own colours instead of the darkened ones, as no text lies on the rim.
  const rim = diagonal([step.rim, middle, step.rim, step.c[step.c.length - 1]!]);

  const inset = Math.max(1.5, Math.round(h * 0.14));
  const notch = Math.max(2, Math.round(h * 0.23));
  const gem = Math.max(2, Math.round(h * 0.27));
  const edge = Math.round(h * 0.14);
  // A square turned by 45 degrees. The gem shares it and is centred on the top edge, where the
  // body's `overflow` cuts off its upper half.
  const mark = { backgroundColor: step.rim, position: 'absolute', transform: [{ rotate: '45deg' }] } as const;
  const diamond = { ...mark, width: notch, height: notch, top: (h - notch) / 2, opacity: 0.9 };
  const word = showLabel ? (isGifter ? 'Gifter ' : 'Performer ') : '';
  return (
    <View
      style={[
        styles.body,
        { height: h, minWidth, borderRadius: radius },
        hasGradientRim ? gradient(rim) : body,
        style,
      ]}
    >
      {hasGradientRim ? (
        <View
          style={[styles.over, { inset: rimWidth + 0.4, borderRadius: Math.max(2, radius - rimWidth) }, body]}
        />
      ) : (
        <View style={[styles.over, { borderRadius: radius, borderWidth: rimWidth, borderColor: step.rim }]} />
      )}
      {stepIndex >= 2 && stepIndex <= 10 && (
        <View style={[styles.over, styles.hairline, { inset, borderRadius: Math.max(2, radius - inset) }]} />
      )}
      {stepIndex >= 2 && (
        <>
          <View style={[diamond, { left: edge }]} />
          <View style={[diamond, { right: edge }]} />
        </>
      )}
      {stepIndex >= 9 && (
        <View style={[mark, styles.gem, { width: gem, height: gem, top: -gem / 2, marginLeft: -gem / 2 }]} />
      )}
      {overlay}
      <Text
        style={[
          styles.label,
          { fontSize, lineHeight: Math.round(fontSize * 1.2), marginHorizontal: labelMargin },
        ]}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        allowFontScaling={false}
      >
        {`${word}Lv.${level}`}
      </Text>
    </View>
  );
}

export const StaticLevelBadge = (props: Omit<BadgeFaceProps, 'overlay'>) => <BadgeFace {...props} />;

const styles = StyleSheet.create({
  body: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  over: { position: 'absolute', inset: 0 },
  hairline: { borderWidth: 0.6, borderColor: white(0.35) },
  gem: { left: '50%', borderRadius: 1 },
  label: {
    color: hues.white,
    fontWeight: '900',
    includeFontPadding: false,
    letterSpacing: 0.3,
    fontVariant: ['tabular-nums'],
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
