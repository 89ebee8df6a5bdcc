import { Image, type ImageSource } from 'expo-image';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text';

/** A bundled image, or a URL. */
export type ArtSource = number | string | ImageSource;

interface ArtImageProps {
  source?: ArtSource | null;
  glyph?: string;
  size: number;
  /** Size of the emoji that replaces a missing image, relative to `size`. */
  glyphScale?: number;
}

const keyOf = (source: ArtSource): string =>
  String(typeof source === 'object' ? (source.uri ?? source.cacheKey) : source);

/** The picture on a tile of the lucky games. */
export const ArtImage = memo(({ source, glyph, size, glyphScale = 0.7 }: ArtImageProps) =>
  source ? (
    <Image
      source={source}
      recyclingKey={keyOf(source)}
      contentFit="contain"
      cachePolicy="memory-disk"
      transition={0}
      style={{ width: size, height: size }}
    />
  ) : (
    <Text allowFontScaling={false} style={[styles.glyph, { fontSize: size * glyphScale }]}>
      {glyph}
    </Text>
  ),
);

const styles = StyleSheet.create({
  glyph: {
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.55)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
});
