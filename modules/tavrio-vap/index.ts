// Video with transparency.
import { findNativeView } from '../native-views/find-native-view';
import type { NativePlayerProps } from '../native-views/types';

export interface VapNativeProps extends NativePlayerProps {
  muted?: boolean;
}

export const getNativeVapView = () => findNativeView<VapNativeProps>('TavrioVap');
