// A switch for showing all frames in one format. It is off: frames keep their original format.

export const USE_UNIFIED_FRAME_FORMAT: boolean = false;
export const UNIFIED_FRAME_FORMAT = 'pag';

interface FrameFile {
  id: string;
  url: string;
  format: string;
}

export function resolveUnifiedFrameFormat<T extends FrameFile>(asset: T | null | undefined): T | null {
  if (!asset) return null;
  const isFrame = asset.id.includes('frame') || asset.url.includes('frame');
  if (!USE_UNIFIED_FRAME_FORMAT || !isFrame || asset.format === UNIFIED_FRAME_FORMAT) return asset;
  return { ...asset, format: UNIFIED_FRAME_FORMAT };
}

/**
 * Returns the URL unchanged. Meant for requesting a picture in the size at which it is drawn, once a server can do
 * that.
 */
export function getOptimizedImageUrl(
  url: string | null | undefined,
  _size: { width: number; height: number },
): string | undefined {
  return typeof url === 'string' && url ? url : undefined;
}
