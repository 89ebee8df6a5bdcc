// Turns any kind of reference to an asset into a record that the cache can download and players can show.
import { env } from '@/config/env';
import type { AssetFormat, AssetManifest, AssetRecord } from '@/shared/wire/asset';
import { normalizeResolvedAsset } from './normalize-asset';
import { isPlainAsset, pathOnCdn } from './plain-assets';
import { SHORT_FORMS } from './short-forms';

/**
 * `key` is the current name, after an alias has been replaced. `asset` is null if the cosmetic
 * names no asset or the manifest lacks that asset, so a found cosmetic may still have nothing to
 * show.
 */
export interface ResolvedCosmetic {
  key: string;
  slot: string;
  asset: AssetRecord | null;
  bubbleStyleId?: string;
}

type Reference = string | null | undefined;

/**
 * The text "none" counts as no reference, just like null, undefined and the empty string.
 */
const isNamed = (reference: Reference): reference is string =>
  typeof reference === 'string' && reference !== '' && reference !== 'none';

const EXTENSION = /\.(?:png|webp|jpe?g|mp4|pag|svga)(?:\?.*)?$/i;

/** Ignores inherited properties: references come from outside, and one could be "constructor". */
export const entry = <T>(map: Record<string, T> | undefined, key: string): T | null =>
  map && Object.hasOwn(map, key) ? (map[key] ?? null) : null;

/**
 * Follows one alias only: the name that an alias leads to is not looked up among the aliases
 * again.
 */
export function findCosmetic(key: Reference, manifest: AssetManifest | null): ResolvedCosmetic | null {
  if (!isNamed(key) || !manifest) return null;
  const current = entry(manifest.aliases, key) ?? key;
  const cosmetic = entry(manifest.cosmetics, current);
  if (!cosmetic) return null;
  const { slot, assetId, bubbleStyleId } = cosmetic;
  return { key: current, slot, asset: assetId ? entry(manifest.assets, assetId) : null, bubbleStyleId };
}

/**
 * Works without a manifest, too: an address or a path with a slash still gets a record built from
 * its text, while a bare name gives null.
 */
export function findAsset(reference: Reference, manifest: AssetManifest | null): AssetRecord | null {
  if (!isNamed(reference)) return null;
  const id = expand(reference);
  const asset = /^(?:https?|file|data):/.test(id) ? atAddress(id, manifest) : byName(id, manifest);
  return asset && normalizeResolvedAsset(asset);
}

/** Replaces short forms, and corrects paths of older records. */
function expand(reference: string): string {
  // The leading slashes go first because the later patterns anchored with `^` would not match
  // behind them. Both ring patterns and the folder patterns keep a query: `(?=\?|$)` only looks
  // ahead.
  const path = reference
    .replace(/^\/+/, '')
    .replace(/^tavrio_new_assets\//i, '')
    .replace(
      /(\/v2\/(?:frames\/avatar_static|room\/backgrounds\/static|cp_couple\/rings)\/[^.?]+)\.png(?=\?|$)/i,
      '$1.webp',
    )
    .replace(/^(?:v2\/)?(cp_couple\/rings\/[^?]*)\.png(?=\?|$)/i, '$1.webp');
  // Looked up once, after the cleaning, so "/emojis/lucky/coin" also becomes
  // "currency/gold_coin_1".
  return entry(SHORT_FORMS, path) ?? path;
}

/**
 * A web address whose path is in the manifest yields the listed record, with its real size and
 * format. Other addresses, including `file:` and `data:`, get a built record that has the whole
 * address as its id.
 */
function atAddress(address: string, manifest: AssetManifest | null): AssetRecord | null {
  if (/^https?:/.test(address)) {
    const id = pathOnCdn(address)
      .replace(/[?#].*$/, '')
      .replace(EXTENSION, '');
    const listed = entry(manifest?.assets, id);
    if (listed) return listed;
  }
  // For addresses, the `/v2/` folder marks encrypted files, except those that `isPlainAsset`
  // names.
  const encrypted = address.includes('/v2/') && !isPlainAsset(address);
  return build(address, address, encrypted, /\/thumbs\//i.test(address));
}

/**
 * Tries the cosmetic first, then the exact name, then the name without its extension, and last the
 * name with each extension added. The first hit wins, so a listed "x.webp" is preferred to
 * "x.png". A cosmetic without an asset falls through to the other names.
 */
function byName(id: string, manifest: AssetManifest | null): AssetRecord | null {
  const listed = (name: string) => entry(manifest?.assets, name);
  const found =
    findCosmetic(id, manifest)?.asset ??
    listed(id) ??
    listed(id.replace(EXTENSION, '')) ??
    listed(`${id}.webp`) ??
    listed(`${id}.png`) ??
    listed(`${id}.mp4`) ??
    listed(`${id}.svga`) ??
    listed(`${id}.pag`);
  // Without a slash it is a name and not a path, so no address can be made from it.
  if (found || !id.includes('/')) return found;

  // The prefixes are removed here because `v2/` is put back below for encrypted files only;
  // otherwise it could appear twice in the address.
  const path = withExtension(
    id
      .replace(/^\/+/, '')
      .replace(/^v2\//, '')
      .replace(/^tavrio_new_assets\//, ''),
  );
  const plain = isPlainAsset(path);
  return build(
    path,
    `${env.cdnBaseUrl}/${plain ? '' : 'v2/'}${path}`,
    !plain,
    /(?:^|\/)thumbs\//i.test(path),
  );
}

/** Adds the extension that a path lacks. The CDN's folders tell which one. */
function withExtension(path: string): string {
  if (/\.[a-z\d]+(?:\?|$)/i.test(path)) return path;
  // Splits off the query so that the extension lands before it: "rides/car?v=2" becomes
  // "rides/car.mp4?v=2".
  const [, name = path, query = ''] = /^([^?]*)(.*)$/s.exec(path) ?? [];
  return name + extensionOf(name) + query;
}

/**
 * The order of the tests decides where several match: "rides/icons/car" gets .webp because icons
 * are tested before `^rides/`, which would give .mp4.
 */
function extensionOf(path: string): string {
  if (/\/svga\/|_svga|^svga\/|rings_animated/.test(path)) return '.svga';
  if (/\/icons\/|cp_couple\/rings\//.test(path)) return '.webp';
  if (/\/animations\/|launch|idle|^rides\/|^badges\/special\//.test(path)) return '.mp4';
  return path.includes('/pag/') ? '.pag' : '.webp';
}

/** An MP4 counts as VAP: a video whose colours and transparency lie side by side. */
const FORMATS: Record<string, AssetFormat> = { mp4: 'vap', pag: 'pag', svga: 'svga', png: 'png' };

/** A record for a file that the catalogue does not list. */
function build(id: string, url: string, encrypted: boolean, isThumbnail: boolean): AssetRecord {
  // The format is read from the id, not from the address. Names with any other extension, such as
  // .jpg, or with none count as WebP.
  const format = FORMATS[/\.(mp4|pag|svga|png)(?:\?|$)/i.exec(id)?.[1]?.toLowerCase() ?? ''] ?? 'webp';
  const loops = format === 'pag' || format === 'svga';
  return {
    id,
    format,
    url,
    posterUrl: guessPoster(url, isThumbnail),
    width: 240,
    height: 240,
    animated: loops || format === 'vap',
    durationMs: null,
    loops,
    encrypted,
  };
}

/**
 * `replace` returns the same text if nothing matched, which is how the comparisons detect the
 * type: "a.mp4?v=1" gives "a.poster.webp?v=1". PAG, SVGA and PNG files get no poster, nor do WebP
 * thumbnails.
 */
function guessPoster(url: string, isThumbnail: boolean): string | null {
  const video = url.replace(/\.mp4(?=\?|$)/i, '.poster.webp');
  if (video !== url) return video;
  const still = url.replace(/\.webp(?=\?|$)/i, '.poster.png');
  return still === url || isThumbnail ? null : still;
}
