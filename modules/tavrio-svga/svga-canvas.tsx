import { PlayerCanvas } from '../browser-media/player-canvas';
import type { SvgaNativeProps } from './index';
import { playMovie } from './play-movie';

export function SvgaCanvas(props: SvgaNativeProps) {
  const { src, loop = false, autoPlay = true, clearsAfterStop = false } = props;
  return (
    <PlayerCanvas
      {...props}
      play={(canvas, events) => playMovie(canvas, { src, loop, autoPlay, clearsAfterStop, ...events })}
    />
  );
}
