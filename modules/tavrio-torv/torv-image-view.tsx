import { Image } from 'expo-image';
import { type ReactElement, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { findNativeView } from '../native-views/find-native-view';
import { openSealed } from './open-sealed';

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
  onLoad,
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
        onLoad={onLoad}
        onError={(event) => onError?.(payloadOf(event))}
      />
    );
  }
  return (
    <View style={style} pointerEvents={pointerEvents}>
      <OpenedPicture
        src={src}
        fallbackUri={fallbackUri}
        contentFit={CONTENT_FIT[resizeMode]}
        onLoad={onLoad}
        onError={onError}
      />
    </View>
  );
}

interface OpenedPictureProps extends Pick<TorvImageViewProps, 'src' | 'fallbackUri' | 'onLoad' | 'onError'> {
  contentFit: 'contain' | 'cover' | 'fill';
}

/** For builds without the native view. Shows the decrypted file, or the plain picture if that fails. */
function OpenedPicture({ src, fallbackUri, ...picture }: OpenedPictureProps) {
  const [opened, setOpened] = useState<{ src: string; uri: string | null }>();
  useEffect(() => {
    if (!src) return;
    let isCurrent = true;
    const show = (uri: string | null) => {
      if (isCurrent) setOpened({ src, uri });
    };
    openSealed(src).then(show, () => show(null));
    return () => {
      isCurrent = false;
    };
  }, [src]);

  const isOpening = Boolean(src) && opened?.src !== src;
  const shown = isOpening ? null : (src && opened?.uri) || fallbackUri || src;
  return shown ? <Image source={shown} style={StyleSheet.absoluteFill} {...picture} /> : null;
}
