// Still pictures of cosmetics. They are not stored: each is the poster or icon of the design itself.
import { COSMETIC_THUMBNAILS } from '@/shared/cosmetic-thumbnails';
import { STORE_RIDE_ANIM_MAP, STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import { manifest } from './manifest';

/** Keys of the cosmetics that use this thumbnail. */
const keysOf = (thumbnail: string) =>
  Object.keys(COSMETIC_THUMBNAILS).filter((key) => COSMETIC_THUMBNAILS[key] === thumbnail);

function frameOf(name: string): string | undefined {
  const { cosmetics, aliases } = manifest();
  // The catalogue's keys don't have the prefix "zefa_".
  const keys = [name, ...keysOf(`frames/${name}`)].map((key) => key.replace(/^zefa_/, ''));
  const id = keys.map((key) => cosmetics[aliases[key] ?? key]?.assetId).find(Boolean);
  return id && `${id}.poster.webp`;
}

function rideOf(name: string): string {
  const icon = STORE_RIDE_ICON_MAP[name];
  const own = icon?.startsWith('rides/icons/') ? icon : undefined;
  const animation = (STORE_RIDE_ANIM_MAP[name] ?? name).split('/').at(-1);
  return `${own ?? `rides/icons/${animation}`}.webp`;
}

function backdropOf(name: string): string | undefined {
  const id = keysOf(`themes/${name}`).find((key) => key.includes('/'));
  return id && `${id}.webp`;
}

/** The file for "thumbs/rides/starter_ride.webp"; undefined if the path is no thumbnail. */
export function thumbnailSource(path: string): string | undefined {
  const [, folder, name = ''] = /^thumbs\/(frames|rides|themes)\/([^/]+)\.webp$/.exec(path) ?? [];
  if (folder === 'frames') return frameOf(name);
  if (folder === 'rides') return rideOf(name);
  return folder && backdropOf(name);
}
