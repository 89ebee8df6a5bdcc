import { getNativeVapView, type VapNativeProps } from '@/modules/tavrio-vap';
import { NativePlayer, type PlayerProps } from './native-player';

export const isVapNativeAvailable = (): boolean => getNativeVapView() !== null;

export function VapView(props: PlayerProps<VapNativeProps>) {
  return <NativePlayer {...props} getNativeView={getNativeVapView} crashText="VapView render crash" />;
}
