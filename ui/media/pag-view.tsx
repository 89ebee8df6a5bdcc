import { getNativePagView, type PagNativeProps } from '@/modules/tavrio-pag';
import { NativePlayer, type PlayerProps } from './native-player';

export const isPagNativeAvailable = (): boolean => getNativePagView() !== null;

export function PagView(props: PlayerProps<PagNativeProps>) {
  return (
    <NativePlayer
      autoPlay
      loop={false}
      {...props}
      getNativeView={getNativePagView}
      crashText="PagView render crash"
    />
  );
}
