// Which assets can be played over a room.
import type { AssetRecord } from './wire/asset';

type Asset = Pick<AssetRecord, 'format' | 'animated'> | null | undefined;

export const isFilm = (asset: Asset): asset is AssetRecord =>
  !!asset && ['vap', 'svga', 'pag', 'video'].includes(asset.format);

/** Rides may also be animated pictures. */
export const isRide = (asset: Asset): asset is AssetRecord =>
  isFilm(asset) || (asset?.format === 'webp' && asset.animated);
