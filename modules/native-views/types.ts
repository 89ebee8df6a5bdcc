import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface NativeEvent<Payload = unknown> {
  nativeEvent?: Payload;
}

/** Props of all native players of animations. */
export interface NativePlayerProps {
  /** A file of the asset cache, encrypted or plain. */
  src: string;
  style?: StyleProp<ViewStyle>;
  pointerEvents?: 'none' | 'auto' | 'box-none' | 'box-only';
  loop?: boolean;
  /** Shown when the animation can't be played, and in most places until it is visible. */
  still?: ReactNode;
  /** The player is inside a modal, which Android draws in a window of its own. */
  isInSheet?: boolean;
  onStart?: (event: NativeEvent) => void;
  /** Called at the end, unless the animation loops. */
  onComplete?: (event: NativeEvent) => void;
  onError?: (event: NativeEvent) => void;
}
