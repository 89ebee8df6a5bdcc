/*
 * Draws one icon from a table of SVG paths in a given colour and size. The table is the single
 * source for the `Ornament` type and the `ORNAMENTS` list, so a new entry appears in both without
 * further changes. `OrnamentGlyph` looks up the path by name and either strokes or fills it,
 * depending on the entry.
 */
import { memo } from 'react';
import Svg, { Path } from 'react-native-svg';

/** Icons on a grid of 24 units. Those with `isOutline` are stroked, the others are filled. */
const GLYPHS = {
  star: { d: 'M12 1.8L15.1 8.6L22.5 9.5L17 14.6L18.5 21.9L12 18.2L5.5 21.9L7 14.6L1.5 9.5L8.9 8.6z' },
  gem: {
    d: 'M6.8 3.5H17.2L21.8 9.3L12 21L2.2 9.3zM2.2 9.3H21.8M9.8 3.5L7.9 9.3L12 21M14.2 3.5L16.1 9.3L12 21',
    isOutline: true,
  },
  heart: {
    d: 'M12 21.4C5 16 1.8 12.4 1.8 8.3C1.8 5.1 4.2 2.8 7.1 2.8C9.1 2.8 10.9 3.9 12 5.7C13.1 3.9 14.9 2.8 16.9 2.8C19.8 2.8 22.2 5.1 22.2 8.3C22.2 12.4 19 16 12 21.4z',
  },
  petal: {
    d: 'M12 1.5C17.4 5.4 17.4 10.8 12 14.6C6.6 10.8 6.6 5.4 12 1.5zM12 15.8C14.8 17.6 14.8 20.4 12 22.5C9.2 20.4 9.2 17.6 12 15.8z',
  },
  bolt: { d: 'M14.2 1.5L4 13.4H10.6L8.8 22.5L20 9.6H12.6z' },
  crown: { d: 'M3.6 16.6L2.4 6.8L7.6 10.9L12 3.4L16.4 10.9L21.6 6.8L20.4 16.6zM4 20.8H20', isOutline: true },
  leaf: {
    d: 'M3.4 20.6C1.6 10.4 8 3.2 20.8 3.2C20.8 16 13.6 22.4 3.4 20.6zM3.4 20.6L14 10',
    isOutline: true,
  },
  wave: {
    d: 'M2 9C5.3 3.6 8.7 3.6 12 9S18.7 14.4 22 9M2 16C5.3 10.6 8.7 10.6 12 16S18.7 21.4 22 16',
    isOutline: true,
  },
  sparkle: {
    d: 'M12 2C12.9 8.6 15.4 11.1 22 12C15.4 12.9 12.9 15.4 12 22C11.1 15.4 8.6 12.9 2 12C8.6 11.1 11.1 8.6 12 2z',
  },
  rocket: {
    d: 'M12 1.2C15.6 3.9 17 7.5 16.7 11.8L20.4 15.8V20.6L15.6 18.3H14L12 22.8L10 18.3H8.4L3.6 20.6V15.8L7.3 11.8C7 7.5 8.4 3.9 12 1.2zM12 7A2.1 2.1 0 1 0 12 11.2A2.1 2.1 0 1 0 12 7z',
  },
  diamond: { d: 'M12 2.4L20 9.6L12 22.2L4 9.6z' },
  flame: {
    d: 'M12.6 1.2C13.2 5.2 19.4 8.2 19.4 14.6C19.4 19.2 16.2 22.6 12 22.6S4.6 19.2 4.6 15C4.6 11.8 6.2 9.6 7.8 7.9C8 9.9 8.8 11.2 10.1 11.8C9.3 8 10.1 4 12.6 1.2z',
  },
  wings: {
    d: 'M12 8.6C9.7 5 5.6 3.4 .8 4C1 6.6 1.9 8.6 3.4 9.9C3.1 10 2.8 10 2.4 10C3.1 12.4 4.6 13.9 6.6 14.6C6.4 14.8 6 15 5.6 15.2C7.2 17.6 9.8 18.2 12 20.4C14.2 18.2 16.8 17.6 18.4 15.2C18 15 17.6 14.8 17.4 14.6C19.4 13.9 20.9 12.4 21.6 10C21.2 10 20.9 10 20.6 9.9C22.1 8.6 23 6.6 23.2 4C18.4 3.4 14.3 5 12 8.6z',
  },
  sun: {
    d: 'M12 7A5 5 0 1 0 12 17A5 5 0 1 0 12 7zM12 1.8V3.6M12 20.4V22.2M1.8 12H3.6M20.4 12H22.2M4.8 4.8L6 6M18 18L19.2 19.2M4.8 19.2L6 18M18 6L19.2 4.8',
    isOutline: true,
  },
} satisfies Record<string, { d: string; isOutline?: boolean }>;

/**
 * Works because `satisfies` checks the entries but keeps their exact names. An annotation with
 * `Record<string, ...>` would widen this type to any string.
 */
export type Ornament = keyof typeof GLYPHS;

interface OrnamentGlyphProps {
  type: Ornament | 'none';
  color: string;
  /**
   * Width and height alike. Strokes scale along: 2 units of 24 are 1 point at size 12.
   */
  size: number;
}

/** A small icon in one colour, for badges and bubbles. */
export const OrnamentGlyph = memo(function OrnamentGlyph({ type, color, size }: OrnamentGlyphProps) {
  // Takes up no space, unlike an unknown name, which still gives an empty drawing of the full
  // size.
  if (type === 'none') return null;
  // The wider type is needed to read `isOutline`, which many entries don't have. The check covers
  // names that come from data and aren't in the table.
  const glyph: { d: string; isOutline?: boolean } | undefined = Object.hasOwn(GLYPHS, type)
    ? GLYPHS[type]
    : undefined;
  // With `evenodd`, a shape inside another becomes a hole whichever way it is drawn, such as the
  // round window of the rocket.
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      {glyph?.isOutline ? (
        <Path
          d={glyph.d}
          fill="none"
          stroke={color}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ) : (
        glyph && <Path d={glyph.d} fill={color} fillRule="evenodd" />
      )}
    </Svg>
  );
});

/**
 * In the order of the table, without "none". The cast is needed because `Object.keys` returns
 * plain strings.
 */
export const ORNAMENTS = Object.keys(GLYPHS) as Ornament[];
