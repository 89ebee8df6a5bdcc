// The still picture of a frame: most frames are animations, and only a few of them may move at a time.
import { getStaticThumbnail, isAnimationFile } from '@/lib/assets/cosmetic-poster';
import type { AssetRecord } from '@/shared/wire/asset';

export const isStillFormat = (format: string): boolean => ['webp', 'png', 'jpg'].includes(format);

/** Null for a frame that can only be seen moving. */
export function pickFramePoster(asset: AssetRecord, key?: string): string | null {
  const { posterUrl } = asset;
  const poster = posterUrl && !isAnimationFile(posterUrl) ? posterUrl : null;
  if (isStillFormat(asset.format)) return poster ?? asset.url;
  return getStaticThumbnail(key || asset.id, 'frame') ?? poster;
}
