// Sprite animations of the SVGA format.
import { canPlayEffects } from '../effect-stage/effect-stage';
import { StagePlayer } from '../effect-stage/stage-player';
import { findNativeView } from '../native-views/find-native-view';
import type { NativePlayerProps } from '../native-views/types';

export interface SvgaNativeProps extends NativePlayerProps {
  autoPlay?: boolean;
  /** Leaves nothing on screen after the last frame. */
  clearsAfterStop?: boolean;
}

const OnStage = (props: SvgaNativeProps) => <StagePlayer {...props} format="svga" />;

export const getNativeSvgaView = () =>
  findNativeView<SvgaNativeProps>('TavrioSvga') ?? (canPlayEffects() ? OnStage : null);
