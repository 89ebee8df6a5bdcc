import { Image, type ImageProps } from 'expo-image';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { textOf } from '@/lib/api/json';
import { Icon } from '../icon';
import { colors, radii } from '../theme';
import { useFailedSource } from '../use-failed-source';

const PLACEHOLDER_ICON_SIZE = 22;

interface BrokenImagePlaceholderProps {
  width?: number;
  height?: number;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
  iconSize?: number;
}

/** Shown instead of a picture that can't be loaded. */
export function BrokenImagePlaceholder({
  width,
  height,
  borderRadius = radii.md,
  style,
  iconSize = PLACEHOLDER_ICON_SIZE,
}: BrokenImagePlaceholderProps) {
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel="Image unavailable"
      style={[styles.placeholder, { width, height, borderRadius }, style]}
    >
      <Icon name="image-outline" size={iconSize} color={colors.text.muted} />
      <View style={[styles.stroke, { width: iconSize * 1.1 }]} />
    </View>
  );
}

/** A number stands for a picture that ships with the application. */
type Source = string | number | { uri?: string | null; headers?: Record<string, string> } | null;

export interface SafeImageProps extends Omit<ImageProps, 'source'> {
  source?: Source;
  /** Shown if there is no picture, or if it can't be loaded. Null leaves the place empty. */
  fallback?: ReactNode;
  brokenPlaceholderStyle?: StyleProp<ViewStyle>;
  iconSize?: number;
}

function addressOf(source?: Source): string | number | null {
  if (typeof source === 'number') return source;
  if (typeof source === 'string') return source.trim() ? source : null;
  return textOf(source?.uri) || null;
}

/** A picture with a fallback. */
export function SafeImage({
  source,
  fallback,
  style,
  brokenPlaceholderStyle,
  iconSize,
  onError,
  ...imageProps
}: SafeImageProps) {
  const address = addressOf(source);
  const [progress, report] = useFailedSource(address);
  const place = style as StyleProp<ViewStyle>;
  const substitute =
    fallback === null ? (
      <View style={place} />
    ) : (
      (fallback ?? <BrokenImagePlaceholder style={[place, brokenPlaceholderStyle]} iconSize={iconSize} />)
    );
  if (!address || progress === 'failed') return substitute;
  const headers = typeof source === 'object' ? source?.headers : undefined;
  const request: ImageProps = {
    source: headers ? { uri: `${address}`, headers } : address,
    onError: (event) => {
      report(false);
      onError?.(event);
    },
  };
  if (progress === 'fine') return <Image {...imageProps} {...request} style={style} />;
  // The fallback stays until another attempt has succeeded. Otherwise it would blink if the picture is gone for good.
  return (
    <>
      {substitute}
      {/* Plain: in so small a view, Android can't load a picture with blur, or a wide one that has to fit. */}
      <Image {...request} onLoad={() => report(true)} style={styles.unseen} />
    </>
  );
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, opacity: 0 },
  placeholder: {
    backgroundColor: '#20202A',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  stroke: {
    position: 'absolute',
    height: 1.5,
    backgroundColor: colors.text.muted,
    transform: [{ rotate: '-45deg' }],
  },
});
