/*
 * Draws a chat text on the decorated background that belongs to its sender's cosmetic key.
 * `ChatBubble` resolves the key to a look; without one it draws a plain box. Otherwise it lays
 * `BubbleSkin` behind the text and passes the matching text style to `children`. The skin and the
 * minimum width take the crest's glyphs from the same helper, so the reserved space fits what is
 * drawn.
 */
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useAppActive } from '@/lib/app-activity';
import { useCosmetic } from '@/lib/assets';
import { Text } from '../text';
import { colors, radii } from '../theme';
import { Motion } from './bubble-motion';
import { type BubbleStyle, resolveBubbleStyle } from './bubble-styles';
import { diagonal, gradient, white } from './gradient';
import { OrnamentGlyph } from './ornament-glyph';

/** The look that the asset manifest assigns to a cosmetic key, or else the key's usual look. */
export function useBubbleStyle(key?: string | null): BubbleStyle | null {
  const cosmetic = useCosmetic(key);
  // An empty id in the manifest also falls back to the key. An id that matches no look gives null,
  // even if the key itself has one.
  return key ? resolveBubbleStyle(cosmetic?.bubbleStyleId || key) : null;
}

export const bubbleTextStyle = (style: BubbleStyle): TextStyle => ({
  color: style.text,
  fontWeight: '600',
  textShadowColor: 'rgba(0,0,0,0.75)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 2.5,
});

/** The side of the chat on which a message appears. The viewer's own messages are on the right. */
type Side = 'left' | 'right';

/**
 * The alpha is two hex digits appended to the glow colour: `80` is about 50%, `B8` 72% and `D9`
 * 85%.
 */
const GLOWS = {
  normal: { radius: 5, alpha: '80' },
  high: { radius: 8, alpha: 'B8' },
  ultra: { radius: 10, alpha: 'D9' },
};

const GLOSS = `linear-gradient(to bottom, ${white(0.22)}, ${white(0.04)} 23%, ${white(0)} 46%)`;

function crestGlyphs({ ornamentCount = 1 }: BubbleStyle) {
  // A pair shrinks from 10 to 8 units each, so it takes 16 units rather than 20.
  const count = Math.min(2, ornamentCount);
  return { count, size: count === 2 ? 8 : 10 };
}

/** Wide enough for the crest and the space beside it, even if the message is short. */
export function bubbleMinWidth(style: BubbleStyle): number {
  const { count, size } = crestGlyphs(style);
  const label = style.crestLabel ?? '';
  const parts = count + (label ? 1 : 0);
  // Adds letters, glyphs, the gaps between them, 8 for the crest's padding, 5 to the bubble's edge
  // and 20 of free space. "SVIP X" with two glyphs gives 31.2 + 16 + 5 + 33 = 85.2, so 86.
  // `length` counts an emoji as two letters.
  return Math.max(56, Math.ceil(label.length * 5.2 + count * size + 2.5 * (parts - 1) + 8 + 5 + 20));
}

interface BubbleSkinProps {
  def: BubbleStyle;
  animated?: boolean;
  side?: Side;
}

/** The background of a chat text. It fills its parent and ignores touches. */
export const BubbleSkin = memo(function BubbleSkin({ def, animated = true, side = 'left' }: BubbleSkinProps) {
  const isAppActive = useAppActive();
  const { border, glow, ornament, ornamentColor, crestLabel } = def;
  const { radius, alpha } = GLOWS[def.glowIntensity ?? 'normal'];
  const { count, size } = crestGlyphs(def);
  // The crest and the bottom accent sit at opposite ends, and both swap for the viewer's own
  // messages.
  const isOwn = side === 'right';
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        styles.frame,
        gradient(GLOSS, diagonal(def.fill)),
        {
          borderColor: border,
          boxShadow: `0px 1px ${radius}px ${glow}${alpha}, inset 0px 0px 0px 1px ${white(0.12)}`,
        },
      ]}
    >
      {animated && def.motion && <Motion def={def} isActive={isAppActive} />}
      <View
        style={[styles.crest, isOwn ? styles.atStart : styles.atEnd, { borderColor: `${ornamentColor}55` }]}
      >
        {!!crestLabel && (
          <Text
            allowFontScaling={false}
            style={[styles.crestLabel, { color: def.crestLabelColor || ornamentColor }]}
          >
            {crestLabel}
          </Text>
        )}
        {Array.from({ length: count }, (_, i) => (
          <OrnamentGlyph key={i} type={ornament} color={ornamentColor} size={size} />
        ))}
      </View>
      {def.hasBottomAccent && (
        <View style={[styles.accent, isOwn ? styles.accentAtEnd : styles.accentAtStart]}>
          <OrnamentGlyph type={ornament} color={ornamentColor} size={8} />
        </View>
      )}
    </View>
  );
});

interface ChatBubbleProps {
  /** The cosmetic key of the sender's bubble. */
  bubble?: string | null;
  animated?: boolean;
  side?: Side;
  style?: StyleProp<ViewStyle>;
  /** Receives the text style that suits the bubble. */
  children: (textStyle: StyleProp<TextStyle>) => ReactNode;
  /** Used if the sender has no bubble of their own. */
  fallbackStyle?: StyleProp<ViewStyle>;
  fallbackTextStyle?: StyleProp<TextStyle>;
}

/** A chat text in its sender's bubble. */
export const ChatBubble = memo(function ChatBubble({
  bubble,
  animated,
  side,
  style,
  children,
  fallbackStyle,
  fallbackTextStyle = styles.plainText,
}: ChatBubbleProps) {
  const def = useBubbleStyle(bubble);
  if (!def) {
    return <View style={[styles.plain, fallbackStyle, style]}>{children(fallbackTextStyle)}</View>;
  }
  // The skin comes first so that the text is drawn above it. `style` comes last, so a caller can
  // override the minimum width.
  return (
    <View style={[styles.skinned, { minWidth: bubbleMinWidth(def) }, style]}>
      <BubbleSkin def={def} animated={animated} side={side} />
      {children(bubbleTextStyle(def))}
    </View>
  );
});

/**
 * The top padding of 16 keeps the text below the crest, which ends about 14 units down: 0.5
 * offset, 10 line height, 2 padding and 1.6 border. This holds because the crest's label ignores
 * the system's font scaling.
 */
const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    inset: 0,
    borderWidth: 1.5,
    borderRadius: radii.chatBubbleRadius,
    pointerEvents: 'none',
  },
  crest: {
    position: 'absolute',
    top: 0.5,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2.5,
    paddingHorizontal: 4,
    paddingVertical: 1,
    borderRadius: 6,
    borderWidth: 0.8,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  // 5 points from the bubble's edge: the outline takes up the other 1.5.
  atStart: { start: 3.5 },
  atEnd: { end: 3.5 },
  crestLabel: {
    fontSize: 7.5,
    lineHeight: 10,
    fontWeight: '900',
    letterSpacing: 0.4,
    textShadowColor: 'rgba(0,0,0,0.85)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 1.5,
  },
  accent: { position: 'absolute', bottom: 0.5, opacity: 0.8 },
  accentAtStart: { start: 4.5 },
  accentAtEnd: { end: 4.5 },
  skinned: {
    borderRadius: radii.chatBubbleRadius,
    paddingHorizontal: 14,
    paddingTop: 16,
    paddingBottom: 8,
  },
  plain: {
    backgroundColor: 'rgba(35, 15, 55, 0.85)',
    borderRadius: radii.chatBubbleRadius,
    paddingHorizontal: 14,
    paddingVertical: 8,
  },
  plainText: { color: colors.text.bright, fontWeight: '600' },
});
