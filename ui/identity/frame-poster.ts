// The still picture of a frame: most frames are animations, and only a few of them may move at a time.
import { resolveAssetRef } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';

const ANIMATION_FILE = /\.(?:svga|pag|mp4)(?:\?|$)/i;
const PICTURE_FILE = /\.(?:png|jpe?g|webp)(?:\?|$)/i;

export const isStillFormat = (format: string): boolean => ['webp', 'png', 'jpg'].includes(format);

function thumbnailOf(key: string): string | null {
  const asset = resolveAssetRef(key);
  if (!asset) return null;
  if (asset.posterUrl && PICTURE_FILE.test(asset.posterUrl)) return asset.posterUrl;
  return isStillFormat(asset.format) ? asset.url : null;
}

/** Null for a frame that can only be seen moving. */
export function pickFramePoster(asset: AssetRecord, key?: string): string | null {
  const { posterUrl } = asset;
  const poster = posterUrl && !ANIMATION_FILE.test(posterUrl) ? posterUrl : null;
  if (isStillFormat(asset.format)) return poster ?? asset.url;
  const thumbnail = thumbnailOf(key || asset.id);
  return thumbnail && !thumbnail.startsWith('data:') ? thumbnail : poster;
}
