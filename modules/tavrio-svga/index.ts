// Sprite animations of the SVGA format.
import { findNativeView } from '../native-views/find-native-view';
import type { NativePlayerProps } from '../native-views/types';

export interface SvgaNativeProps extends NativePlayerProps {
  autoPlay?: boolean;
  /** Leaves nothing on screen after the last frame. */
  clearsAfterStop?: boolean;
}

export const getNativeSvgaView = () => findNativeView<SvgaNativeProps>('TavrioSvga');
