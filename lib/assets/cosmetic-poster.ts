// Still pictures of cosmetics, for lists and cards. Most cosmetics are animations, which those don't play.
import { env } from '@/config/env';
import { logger } from '@/lib/logger';
import { COSMETIC_THUMBNAILS } from '@/shared/cosmetic-thumbnails';
import { STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import type { AssetRecord } from '@/shared/wire/asset';
import { resolveAssetRef, useAssetStore } from './manifest';
import { placeholderFor } from './typed-placeholders';

export { TYPED_PLACEHOLDER_SVGS } from './typed-placeholders';

/** "frame", "ride", "theme", "wave", "badge", "bubble" or "ring"; other words have no placeholder of their own. */
export type PosterCategory = string;

/** The fields of items in the store, the inventory and rewards in which a picture may be found. */
export interface PosterItem {
  key?: string | null;
  assetKey?: string | null;
  id?: string | null;
  assetUrl?: string | null;
  asset?: Partial<Pick<AssetRecord, 'id' | 'posterUrl'>> | null;
  category?: string | null;
  slot?: string | null;
  type?: string | null;
  posterUrl?: string | null;
  iconUrl?: string | null;
  thumbUrl?: string | null;
}

const ANIMATION_FILE = /\.(?:svga|pag|mp4)(?:\?|$)/i;
const PICTURE_FILE = /\.(?:png|jpe?g|webp)(?:\?|$)/i;

export const isAnimationFile = (address: string): boolean => ANIMATION_FILE.test(address);
const still = (address?: string | null) => (address && !isAnimationFile(address) ? address : null);
const onCdn = (path: string) => `${env.cdnBaseUrl}/v2/${path}`;

const CATEGORIES: Record<string, PosterCategory> = {
  entrance_animation: 'ride',
  mic_theme: 'wave',
  chat_bubble_skin: 'bubble',
  profile_theme: 'theme',
  room_theme: 'theme',
  rings: 'ring',
  cp_ring: 'ring',
};

/** Words in keys, with the category that they suggest. The first match counts. */
const WORDS: [RegExp, PosterCategory][] = [
  [/frame/, 'frame'],
  [/ride|chariot/, 'ride'],
  [/theme/, 'theme'],
  [/wave/, 'wave'],
  [/badge|medal/, 'badge'],
  [/bubble/, 'bubble'],
  [/ring|cp_couple/, 'ring'],
];
/** Items usually name their category. If one doesn't, only these words in its key are considered. */
const WORDS_OF_ITEMS = WORDS.filter(([, category]) => ['frame', 'ride', 'ring'].includes(category));

const guess = (key: string, words: typeof WORDS) => words.find(([word]) => word.test(key))?.[1] ?? 'frame';

interface PosterRequest {
  key: string;
  category: PosterCategory;
  poster: string | null;
}

function requestOf(
  item: string | PosterItem | null | undefined,
  category?: PosterCategory | null,
): PosterRequest {
  if (!item || typeof item === 'string') {
    const key = item ?? '';
    return { key, category: category || guess(key, WORDS), poster: null };
  }
  const key = item.key || item.assetKey || item.id || item.assetUrl || item.asset?.id || '';
  const named = category || item.category || item.slot || item.type;
  return {
    key,
    category: named
      ? Object.hasOwn(CATEGORIES, named)
        ? CATEGORIES[named]!
        : named
      : guess(key, WORDS_OF_ITEMS),
    poster: item.posterUrl || item.iconUrl || item.thumbUrl || item.asset?.posterUrl || null,
  };
}

function addressOf(poster: string): string {
  if (/^(?:https?|file|data):/.test(poster)) return poster;
  return resolveAssetRef(poster)?.url || onCdn(poster.replace(/^\/+/, '').replace(/^v2\//, ''));
}

/** Finds the ready-made thumbnail of a key or of its file name, with or without the brand in it. */
function thumbnailOf(key: string): string | null {
  const name = (key.split('?')[0] ?? '')
    .split('/')
    .at(-1)!
    .replace(/\.[a-z\d]{2,5}$/i, '');
  const keys = [key, name].flatMap((one) => [one, one.replace('zefa_frame_', 'frame_')]);
  const path = keys.map((one) => COSMETIC_THUMBNAILS[one]).find(Boolean);
  return path ? onCdn(`thumbs/${path}.webp`) : null;
}

function rideIconOf(key: string): string | null {
  const icon = STORE_RIDE_ICON_MAP[key];
  if (!icon) return null;
  // Some rides have no icon of their own; a picture of their animation stands in.
  return onCdn(`${icon.replace(/^rides\/animations\//, 'thumbs/rides/')}.webp`);
}

function ringPictureOf(key: string): string | null {
  const ring = resolveAssetRef(key);
  return still(ring?.url) ?? ring?.posterUrl ?? null;
}

function listedPictureOf(key: string): string | null {
  const asset = resolveAssetRef(key);
  if (asset?.posterUrl && PICTURE_FILE.test(asset.posterUrl)) return asset.posterUrl;
  return asset && ['webp', 'png', 'jpg'].includes(asset.format) ? asset.url : null;
}

const missing = new Set<string>();

function reportMissing(key: string, category: PosterCategory): void {
  if (!key || missing.has(key)) return;
  missing.add(key);
  logger.warn(
    `[getCosmeticPoster] Missing static poster for key '${key}' (${category}); using typed placeholder.`,
  );
}

/**
 * The address of a still picture. If there is none, that of the category's placeholder; null for a mic wave,
 * which its tile draws itself.
 */
export function getCosmeticPoster(
  item: string | PosterItem | null | undefined,
  ofCategory?: PosterCategory | null,
): string | null {
  const { key, category, poster } = requestOf(item, ofCategory);
  if (!key && !poster) return null;
  const given = still(poster);
  if (given) return addressOf(given);
  const known =
    key &&
    (thumbnailOf(key) ??
      (category === 'ride' ? rideIconOf(key) : null) ??
      (category === 'ring' ? ringPictureOf(key) : null) ??
      listedPictureOf(key));
  if (known) return known;
  if (category === 'wave') return null;
  reportMissing(key, category);
  return placeholderFor(category);
}

/** Like `getCosmeticPoster`, but null instead of a placeholder. */
export function getStaticThumbnail(
  item: string | PosterItem | null | undefined,
  category?: PosterCategory | null,
): string | null {
  const poster = getCosmeticPoster(item, category);
  return poster && !poster.startsWith('data:image/svg+xml') ? poster : null;
}

type PosterArguments = Parameters<typeof getCosmeticPoster>;

/** Follows the asset catalogue, which may arrive or change after the first render. */
export function useCosmeticPoster(...posterArguments: PosterArguments): string | null {
  'use no memo'; // The lookup reads the catalogue without React's knowledge.
  useAssetStore((s) => s.manifest);
  return getCosmeticPoster(...posterArguments);
}

export function useStaticThumbnail(...posterArguments: PosterArguments): string | null {
  'use no memo';
  useAssetStore((s) => s.manifest);
  return getStaticThumbnail(...posterArguments);
}
