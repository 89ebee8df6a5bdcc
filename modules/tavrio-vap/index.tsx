// Plays videos with transparency.
import { canPlayEffects } from '../effect-stage/effect-stage';
import { StagePlayer } from '../effect-stage/stage-player';
import { findNativeView } from '../native-views/find-native-view';
import type { NativePlayerProps } from '../native-views/types';

export interface VapNativeProps extends NativePlayerProps {
  muted?: boolean;
  /** An ordinary video, without transparency. */
  opaque?: boolean;
}

const OnStage = (props: VapNativeProps) => <StagePlayer {...props} format="vap" />;

export const getNativeVapView = () =>
  findNativeView<VapNativeProps>('TavrioVap') ?? (canPlayEffects() ? OnStage : null);
