// The cache of asset files. Animations, encrypted pictures and sounds are played from here, never streamed.
import { type FileFolder, openFolder } from '@/lib/platform/files';
import { isTorvContainer, TORV_HEAD_BYTES } from '@/modules/tavrio-torv/container';
import type { AssetManifest, AssetRecord } from '@/shared/wire/asset';
import {
  MAX_BROKEN_BYTES,
  PRIORITY_CRITICAL,
  PRIORITY_FOREGROUND,
  PRIORITY_HIGH,
  PRIORITY_PREFETCH,
  priorityAssetQueue,
} from './download-queue';
import { isEncryptedAsset } from './plain-assets';

export { PRIORITY_CRITICAL, PRIORITY_FOREGROUND, PRIORITY_HIGH, PRIORITY_PREFETCH } from './download-queue';

export type AssetPriority =
  number | { priority?: 'critical' | 'high' | 'prefetch' | number; screenId?: string };

/** A shorter manifest is broken, and no reason to delete cached files. */
const MIN_MANIFEST_ASSETS = 10;

const folder = openFolder('effects');
/** Names of the files believed to be in the folder, in the order they became known. */
const knownNames = new Set<string>();
const validated = new Set<string>();
let isPrepared = false;

function ensureDir(): void {
  if (isPrepared || !folder.isReady()) return;
  isPrepared = true;
  try {
    for (const name of folder.open()) knownNames.add(name);
  } catch {
    // Without a folder nothing is cached: every asset is downloaded when it is needed.
  }
}

export function getEffectsCacheDir(): FileFolder {
  ensureDir();
  return folder;
}

/** Stands for the version of files whose address contains none. */
const NO_VERSION = 'nov';

const EXTENSIONS: Partial<Record<AssetRecord['format'], string>> = { vap: 'mp4', video: 'mp4' };

/** Signed addresses are too long for a file name. Only the end is used, which differs for each asset. */
const LONGEST_ID = 200;

/** The file names of all versions of an asset begin with this. */
const prefixOf = ({ id }: AssetRecord) => `${id.replace(/[^a-z\d]+/gi, '_').slice(-LONGEST_ID)}.`;
const suffixOf = ({ format }: AssetRecord) => `.${EXTENSIONS[format] ?? format}`;

export function fileNameFor(asset: AssetRecord): string {
  const version = /[?&]v=([\da-f]+)/i.exec(asset.url)?.[1] ?? NO_VERSION;
  return prefixOf(asset) + version + suffixOf(asset);
}

export function registerCachedAsset(name: string): void {
  knownNames.add(name);
}

function forget(name: string): void {
  knownNames.delete(name);
  validated.delete(name);
  folder.remove(name);
}

const isUsable = (name: string) => folder.size(name) > MAX_BROKEN_BYTES;

/** The cached file of the asset's current version. */
function currentName(asset: AssetRecord): string | null {
  ensureDir();
  try {
    const name = fileNameFor(asset);
    if (isUsable(name)) {
      knownNames.add(name);
      return name;
    }
    if (folder.size(name) > 0 || knownNames.has(name)) forget(name);
  } catch {
    // An unreadable file counts as missing.
  }
  return null;
}

/** The cached file of an older version. It has the same format, as players can't show another one. */
function olderName(asset: AssetRecord): string | null {
  const [prefix, suffix] = [prefixOf(asset), suffixOf(asset)];
  try {
    return (
      [...knownNames].find((name) => name.startsWith(prefix) && name.endsWith(suffix) && isUsable(name)) ??
      null
    );
  } catch {
    return null;
  }
}

const cachedName = (asset: AssetRecord) => currentName(asset) ?? olderName(asset);
const uriOf = (name: string | null) => (name ? folder.uri(name) : null);

/** The address of the asset's file, an older version if need be; null when there is none. */
export const getCachedAssetUri = (asset: AssetRecord): string | null => uriOf(cachedName(asset));
export const getCachedEffectUri = getCachedAssetUri;

priorityAssetQueue.setCacheDelegate({
  fileNameFor,
  getEffectsCacheDir,
  getCachedAssetUri,
  getCurrentAssetUri: (asset) => uriOf(currentName(asset)),
  registerCachedAsset,
});

/**
 * Checks each file once per run. The file of an encrypted asset must be a TORV container, which the players decrypt. If
 * it is not, it is deleted, and the caller downloads it again.
 */
async function isValid(name: string, asset: AssetRecord): Promise<boolean> {
  if (validated.has(name)) return true;
  try {
    if (isEncryptedAsset(asset) && !isTorvContainer(await folder.start(name, TORV_HEAD_BYTES))) {
      forget(name);
      return false;
    }
    validated.add(name);
    return true;
  } catch {
    return false;
  }
}

const PRIORITIES: Record<string, number> = {
  critical: PRIORITY_CRITICAL,
  high: PRIORITY_HIGH,
  prefetch: PRIORITY_PREFETCH,
};

export function parsePriority(
  priority?: AssetPriority,
  screenId?: string,
): { numeric: number; screenId?: string } {
  if (typeof priority === 'number') return { numeric: priority, screenId };
  if (typeof priority !== 'object' || !priority) return { numeric: PRIORITY_FOREGROUND, screenId };
  const { priority: name } = priority;
  const numeric = typeof name === 'number' ? name : (PRIORITIES[name ?? ''] ?? PRIORITY_FOREGROUND);
  return { numeric, screenId: priority.screenId ?? screenId };
}

/** Returns the address of the asset's file, and downloads it first if it is missing. Null if that fails. */
export async function ensureAsset(
  asset: AssetRecord,
  priority?: AssetPriority,
  screenId?: string,
): Promise<string | null> {
  const request = parsePriority(priority, screenId);
  if (!folder.isReady()) await folder.ready;
  const name = cachedName(asset);
  if (name && (await isValid(name, asset))) return folder.uri(name);
  return priorityAssetQueue.enqueue(asset, request.numeric, request.screenId);
}

const EFFECTS = new Set<string>(['vap', 'pag', 'svga', 'video']);

/** `ensureAsset` for animations; null for everything else. */
export const ensureEffect = async (
  asset: AssetRecord | null | undefined,
  priority?: AssetPriority,
  screenId?: string,
): Promise<string | null> =>
  asset && EFFECTS.has(asset.format) ? ensureAsset(asset, priority, screenId) : null;

/** The address to read a picture or sound from: a local file if it is encrypted, else the original one. */
export const loadDecryptedAssetDataUri = async (asset: AssetRecord): Promise<string | null> =>
  isEncryptedAsset(asset) ? ensureAsset(asset) : asset.url;

/** The manifest's assets by the beginning of their file names. */
const byPrefix = (manifest: AssetManifest | null) =>
  new Map(Object.values(manifest?.assets ?? {}).map((asset) => [prefixOf(asset), asset]));

/** The asset of which this file is an older version, as long as the current one isn't cached. */
function outdatedAssetOf(name: string, assets: Map<string, AssetRecord>): AssetRecord | null {
  const asset = assets.get(name.slice(0, name.indexOf('.') + 1));
  return asset && !currentName(asset) ? asset : null;
}

/** Deletes the files of assets that are gone, and older versions once the current one is here. */
export function pruneEffects(manifest: AssetManifest | null): void {
  ensureDir();
  if (knownNames.size === 0) return;
  const assets = byPrefix(manifest);
  if (assets.size < MIN_MANIFEST_ASSETS) return;
  // The phone stores a recording of an animation beside it, as WebP.
  const currentNames = new Set(
    [...assets.values()].map(fileNameFor).flatMap((name) => [name, `${name}.webp`]),
  );
  for (const name of [...knownNames]) {
    if (currentNames.has(name) || outdatedAssetOf(name, assets)) continue;
    try {
      forget(name);
    } catch {
      // The file is deleted next time.
    }
  }
}

/** The assets that this phone has in an older version only. */
export function outdatedAssets(manifest: AssetManifest | null): AssetRecord[] {
  ensureDir();
  if (knownNames.size === 0) return [];
  const assets = byPrefix(manifest);
  return [...new Set([...knownNames].flatMap((name) => outdatedAssetOf(name, assets) ?? []))];
}

/** Downloads the current version of an asset, even if an older one is cached. */
export const renewAsset = (asset: AssetRecord): Promise<string | null> =>
  priorityAssetQueue.enqueue(asset, PRIORITY_PREFETCH, undefined, true);
