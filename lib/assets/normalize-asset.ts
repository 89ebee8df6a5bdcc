import type { AssetRecord } from '@/shared/wire/asset';

const PNG = /\.png(?=\?|$)/i;
const MP4 = /\.mp4/i;
const WEBP = /\.webp(?=\?|$)/i;
// These are published as WebP, but older records still name PNG files.
const PUBLISHED_AS_WEBP = /frames\/avatar_static\/|room\/backgrounds\/static\/|cp_couple\/rings\//;

/** Corrects what older records of the catalogue say about rides, couple art and still pictures. */
export function normalizeResolvedAsset(record: AssetRecord): AssetRecord {
  let asset = record;
  if (asset.url.includes('/v2/') && PNG.test(asset.url) && PUBLISHED_AS_WEBP.test(asset.url)) {
    asset = { ...asset, format: 'webp', url: asset.url.replace(PNG, '.webp'), encrypted: true };
  }
  const { id, url, format } = asset;

  const isRide = id.startsWith('rides/animations/') || url.includes('rides/animations/');
  if (isRide && (format === 'vap' || format === 'video' || MP4.test(url))) return asRide(asset);

  // Rings are published as animated WebP, which their address shows, or as SVGA.
  const isRing = /rings_animated/.test(id + url);
  const isMovingPicture = WEBP.test(url);
  const isCoupleArt = isRing || format === 'pag' || /cp_seat_link|cp_couple/.test(id);
  if (isCoupleArt && (isRing || format === 'pag' || format === 'svga' || id.includes('cp_seat_link'))) {
    return { ...asset, format: isRing && !isMovingPicture ? 'svga' : format, animated: true, loops: true };
  }
  return asset;
}

function asRide(asset: AssetRecord): AssetRecord {
  const width = asset.width || 536;
  const height = asset.height || 1280;
  return {
    ...asset,
    format: 'vap',
    animated: true,
    loops: true,
    width,
    height,
    vap: asset.vap ?? {
      videoWidth: width * 2,
      videoHeight: height,
      fps: 30,
      rgbFrame: [0, 0, width, height],
      alphaFrame: [width, 0, width, height],
    },
  };
}
