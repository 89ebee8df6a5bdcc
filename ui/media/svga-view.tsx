import { getNativeSvgaView, type SvgaNativeProps } from '@/modules/tavrio-svga';
import { NativePlayer, type PlayerProps } from './native-player';

export const isSvgaNativeAvailable = (): boolean => getNativeSvgaView() !== null;

export function SvgaView(props: PlayerProps<SvgaNativeProps>) {
  return (
    <NativePlayer
      autoPlay
      loop={false}
      clearsAfterStop={false}
      {...props}
      getNativeView={getNativeSvgaView}
      crashText="SvgaView render crash"
    />
  );
}
