import { isPagNativeAvailable } from './pag-view';
import { isSvgaNativeAvailable } from './svga-view';
import { isVapNativeAvailable } from './vap-view';

const players: Record<string, (() => boolean) | undefined> = {
  vap: isVapNativeAvailable,
  video: isVapNativeAvailable,
  pag: isPagNativeAvailable,
  svga: isSvgaNativeAvailable,
};

/** Whether this installation can play a format. Where it cannot, at best a still picture would show. */
export const hasPlayer = (format: string): boolean => players[format]?.() ?? true;
