// Finds the still picture of a frame. Most frames are animations, but only a few may play at a time.
import { getStaticThumbnail, isAnimationFile } from '@/lib/assets/cosmetic-poster';
import type { AssetRecord } from '@/shared/wire/asset';

export const isStillFormat = (format: string): boolean => ['webp', 'png', 'jpg'].includes(format);

/** Null if the frame has no still picture. */
export function pickFramePoster(asset: AssetRecord, key?: string): string | null {
  const { posterUrl } = asset;
  const poster = posterUrl && !isAnimationFile(posterUrl) ? posterUrl : null;
  if (isStillFormat(asset.format)) return poster ?? asset.url;
  return getStaticThumbnail(key || asset.id, 'frame') ?? poster;
}
