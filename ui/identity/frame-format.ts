// The seam for serving every frame in one format. It is closed: frames come in the format they were made in.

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

/** Where a picture server that cuts to size would be asked. `size` is what the picture will be drawn at. */
export function getOptimizedImageUrl(
  url: string | null | undefined,
  _size: { width: number; height: number },
): string | undefined {
  return typeof url === 'string' && url ? url : undefined;
}
