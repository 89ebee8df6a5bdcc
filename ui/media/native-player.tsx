import type { FunctionComponent } from 'react';
import { View } from 'react-native';
import type { NativePlayerProps } from '@/modules/native-views/types';
import { PlayerErrorBoundary } from './player-error-boundary';
import { FittedImage, stillPicture } from './still-picture';

export type PlayerProps<NativeProps extends NativePlayerProps> = Omit<NativeProps, 'onError'> & {
  /** Shown by installations that cannot play the format. */
  fallbackUri?: string | null;
  onError?: (payload: unknown) => void;
};

interface Internals {
  getNativeView: () => FunctionComponent<never> | null;
  crashText: string;
}

/** A native view, or a still picture where there is none. */
export function NativePlayer({
  getNativeView,
  crashText,
  fallbackUri,
  onError,
  pointerEvents = 'none',
  ...props
}: PlayerProps<NativePlayerProps> & Internals) {
  const NativeView = getNativeView() as FunctionComponent<NativePlayerProps> | null;
  if (!NativeView) {
    const picture = stillPicture(fallbackUri);
    return (
      <View style={props.style} pointerEvents={pointerEvents}>
        {picture && <FittedImage uri={picture} />}
      </View>
    );
  }
  const report = onError && { onError: (event: { nativeEvent?: unknown }) => onError(event.nativeEvent) };
  return (
    <PlayerErrorBoundary crashText={crashText} onError={onError}>
      <NativeView {...props} {...report} pointerEvents={pointerEvents} />
    </PlayerErrorBoundary>
  );
}
