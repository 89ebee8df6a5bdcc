import { PlayerCanvas } from '../browser-media/player-canvas';
import { openMediaUri } from '../tavrio-torv/open-media';
import { playAlphaVideo } from './alpha-video';
import type { VapNativeProps } from './index';

export function VapCanvas(props: VapNativeProps) {
  const { src, loop = false, muted = false, opaque = false } = props;
  return (
    <PlayerCanvas
      {...props}
      play={(canvas, events) =>
        playAlphaVideo(canvas, { open: () => openMediaUri(src), loop, muted, opaque, ...events })
      }
    />
  );
}
