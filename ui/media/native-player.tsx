import type { FunctionComponent } from 'react';
import { View } from 'react-native';
import type { NativePlayerProps } from '@/modules/native-views/types';
import { useWithin } from '../modal-window';
import { PlayerErrorBoundary } from './player-error-boundary';
import { FittedImage, stillPicture } from './still-picture';

export type PlayerProps<NativeProps extends NativePlayerProps> = Omit<NativeProps, 'onError'> & {
  /** Shown if this installation can't play the format. */
  fallbackUri?: string | null;
  onError?: (payload: unknown) => void;
};

interface Internals {
  getNativeView: () => FunctionComponent<never> | null;
  crashText: string;
}

/** A native view, or a still picture if there is none. */
export function NativePlayer({
  getNativeView,
  crashText,
  fallbackUri,
  onError,
  pointerEvents = 'none',
  ...props
}: PlayerProps<NativePlayerProps> & Internals) {
  const isInSheet = useWithin().length > 0;
  const NativeView = getNativeView() as FunctionComponent<NativePlayerProps> | null;
  const picture = stillPicture(fallbackUri);
  const still = picture && <FittedImage uri={picture} />;
  if (!NativeView) {
    return (
      <View style={props.style} pointerEvents={pointerEvents}>
        {still}
      </View>
    );
  }
  const report = onError && { onError: (event: { nativeEvent?: unknown }) => onError(event.nativeEvent) };
  return (
    <PlayerErrorBoundary crashText={crashText} onError={onError}>
      <NativeView {...props} {...report} still={still} isInSheet={isInSheet} pointerEvents={pointerEvents} />
    </PlayerErrorBoundary>
  );
}
