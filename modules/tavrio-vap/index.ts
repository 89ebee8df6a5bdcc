// Video with transparency.
import { findNativeView } from '../native-views/find-native-view';
import type { NativePlayerProps } from '../native-views/types';

export interface VapNativeProps extends NativePlayerProps {
  muted?: boolean;
  /** An ordinary video. The phone's player sees it by itself, a browser must be told. */
  opaque?: boolean;
}

export const getNativeVapView = () => findNativeView<VapNativeProps>('TavrioVap');
