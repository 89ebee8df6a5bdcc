// Most files of the CDN are encrypted; these rules tell which are not.
import { env } from '@/config/env';
import type { AssetRecord } from '@/shared/wire/asset';

export const PLAIN_ASSET_PREFIXES = [
  'currency/',
  'ui_icons/',
  'branding/',
  'flags/',
  'store_items/',
  'rocket/rewards/',
  'room_themes/',
  'gifter/',
  'performer/',
  'emojis/',
  'frames/level_frames_svga/',
  'frames/popularity_frames_svga/',
  'sounds/soundboard/',
  'events/thumbnails/',
  'thumbs/',
];

const ENCRYPTED_PREFIXES = [
  'emojis/dice/',
  'emojis/static/',
  'emojis/cp/',
  'emojis/rock_paper_scissors/',
  'rides/animations/',
  'gifts/animations/',
  'entrance_bars/',
  'vip/rides/',
  'rocket/animations/',
];

const withoutVersion = (path: string) => path.replace(/^v2\//, '');

/** The path that an address has on the CDN, or on any other host; a path stays as it is. */
export function pathOnCdn(reference: string): string {
  const base = `${env.cdnBaseUrl}/`;
  const path = reference.startsWith(base)
    ? reference.slice(base.length)
    : reference.replace(/^https?:\/\/[^/]*\/?/, '');
  return withoutVersion(path);
}

/** Whether the asset named by a path or an address is served as it is. */
export function isPlainAsset(reference: string): boolean {
  // The text of embedded data can contain anything, even what looks like a path.
  if (reference.startsWith('data:')) return true;
  const path = withoutVersion(pathOnCdn(reference).replace(/^\/+/, ''));
  const startsWith = (prefix: string) => path.startsWith(prefix);
  if (ENCRYPTED_PREFIXES.some(startsWith)) return false;
  return (
    startsWith('banners/') ||
    startsWith('room/backgrounds/static/theme_') ||
    /frame_crystal_fire_palace|frame_pink_crystal_royal|\.poster\./.test(path) ||
    PLAIN_ASSET_PREFIXES.some(startsWith)
  );
}

/** An encrypted asset is never shown from its address: the cache fetches it and a player opens it. */
export const isEncryptedAsset = ({ encrypted, url, id }: AssetRecord): boolean =>
  encrypted || (url.includes('/v2/') && !isPlainAsset(id));
