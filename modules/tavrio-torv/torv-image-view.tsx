import { Image } from 'expo-image';
import type { ReactElement } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { findNativeView } from '../native-views/find-native-view';

export interface TorvImageViewProps extends ViewProps {
  /** The cached encrypted file. */
  src?: string | null;
  /** A plain picture for phones without the native view. */
  fallbackUri?: string | null;
  resizeMode?: 'contain' | 'cover' | 'stretch';
  onLoad?: (event: unknown) => void;
  onError?: (error: unknown) => void;
}

const nativeView = () => findNativeView<Omit<TorvImageViewProps, 'fallbackUri'>>('TavrioTorv');

let isAvailable: boolean | undefined;

export function isTorvNativeAvailable(): boolean {
  isAvailable ??= nativeView() !== null;
  return isAvailable;
}

const CONTENT_FIT = { contain: 'contain', cover: 'cover', stretch: 'fill' } as const;

const payloadOf = (event: unknown) => (event as { nativeEvent?: unknown } | undefined)?.nativeEvent ?? event;

/** Shows an encrypted picture. */
export function TorvImageView({
  src,
  fallbackUri,
  resizeMode = 'contain',
  style,
  pointerEvents = 'none',
  onError,
  ...rest
}: TorvImageViewProps): ReactElement {
  const NativeView = isTorvNativeAvailable() ? nativeView() : null;
  if (NativeView) {
    return (
      <NativeView
        {...rest}
        src={src}
        style={style}
        pointerEvents={pointerEvents}
        resizeMode={resizeMode}
        onError={(event) => onError?.(payloadOf(event))}
      />
    );
  }
  const picture = fallbackUri || src;
  return (
    <View style={style} pointerEvents={pointerEvents}>
      {picture ? (
        <Image source={picture} style={StyleSheet.absoluteFill} contentFit={CONTENT_FIT[resizeMode]} />
      ) : null}
    </View>
  );
}
