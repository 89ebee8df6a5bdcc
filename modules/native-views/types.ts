import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface NativeEvent<Payload = unknown> {
  nativeEvent?: Payload;
}

/** What the native players of animations have in common. */
export interface NativePlayerProps {
  /** A file of the asset cache, encrypted or plain. */
  src: string;
  style?: StyleProp<ViewStyle>;
  pointerEvents?: 'none' | 'auto' | 'box-none' | 'box-only';
  loop?: boolean;
  /** Shows where the player cannot play, or not this file. */
  still?: ReactNode;
  /** The place stands in a window of its own above the screens. */
  isInSheet?: boolean;
  onStart?: (event: NativeEvent) => void;
  /** The end of a play that does not repeat. */
  onComplete?: (event: NativeEvent) => void;
  onError?: (event: NativeEvent) => void;
}
