import { Image } from 'expo-image';
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openMediaUri } from './open-media';
import type { TorvImageViewProps } from './torv-image-view';

export const isTorvNativeAvailable = (): boolean => true;

const CONTENT_FIT = { contain: 'contain', cover: 'cover', stretch: 'fill' } as const;

/** Shows an encrypted picture, decrypted by the browser. */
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
  const [picture, setPicture] = useState<{ src: string; uri: string }>();

  const fail = useEffectEvent((error: unknown) => onError?.(error));

  useEffect(() => {
    if (!src) return;
    let isCurrent = true;
    openMediaUri(src).then(
      (uri) => isCurrent && setPicture({ src, uri }),
      (error) => isCurrent && fail(error),
    );
    return () => {
      isCurrent = false;
    };
  }, [src]);

  const shown = src ? picture?.src === src && picture.uri : fallbackUri;
  return (
    <View {...rest} style={style} pointerEvents={pointerEvents}>
      {shown ? (
        <Image
          source={shown}
          style={StyleSheet.absoluteFill}
          contentFit={CONTENT_FIT[resizeMode]}
          onLoad={onLoad}
          onError={onError}
        />
      ) : null}
    </View>
  );
}
