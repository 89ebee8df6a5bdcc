// The catalogue of the CDN's assets, called manifest in the code. The last one is kept on the phone and updated in the
// background.
import { create } from 'zustand';
import { env } from '@/config/env';
import { isSuccess } from '@/lib/api/error';
import { fetchWithTimeout } from '@/lib/api/http';
import { isRecord } from '@/lib/api/json';
import { remember, storage } from '@/lib/mmkv';
import type { AssetManifest, AssetRecord } from '@/shared/wire/asset';
import { entry, findAsset, findCosmetic, type ResolvedCosmetic } from './resolve-asset';

export { PLAIN_ASSET_PREFIXES } from '@/shared/plain-assets';
export type { AssetFormat, AssetManifest, AssetRecord } from '@/shared/wire/asset';
export { normalizeResolvedAsset } from './normalize-asset';
export { isEncryptedAsset, isPlainAsset } from './plain-assets';

const MANIFEST_KEY = 'assets.manifest.v1';
const ETAG_KEY = 'assets.manifest.etag.v1';
/** This limit is long, because the catalogue has hundreds of kilobytes and some connections are slow. */
const TIMEOUT_MS = 60_000;

type Reference = string | null | undefined;

const isAsset = (value: unknown): boolean =>
  isRecord(value) && [value.id, value.url, value.format].every((field) => typeof field === 'string');

function readStored(): AssetManifest | null {
  try {
    const stored: unknown = JSON.parse(storage.getString(MANIFEST_KEY) ?? 'null');
    return isRecord(stored) && isRecord(stored.assets) && isRecord(stored.cosmetics)
      ? (stored as unknown as AssetManifest)
      : null;
  } catch {
    return null;
  }
}

export const useAssetStore = create<{ manifest: AssetManifest | null }>(() => ({ manifest: readStored() }));

export const getManifest = (): AssetManifest | null => useAssetStore.getState().manifest;

let refresh: Promise<AssetManifest | null> | undefined;

/** Updates the catalogue and resolves with the current one. Never rejects. */
export function refreshAssetManifest(): Promise<AssetManifest | null> {
  refresh ??= fetchManifest()
    .catch(() => {})
    .then(getManifest)
    .finally(() => {
      refresh = undefined;
    });
  return refresh;
}

async function fetchManifest(): Promise<void> {
  const known = getManifest() && storage.getString(ETAG_KEY);
  const headers = { 'x-asset-version': 'v2', ...(known && { 'If-None-Match': known }) };
  const answer = await fetchWithTimeout(`${env.apiBaseUrl}/assets/manifest?v=2`, { headers }, TIMEOUT_MS);
  if (!isSuccess(answer)) return;
  const body: unknown = JSON.parse(answer.text);
  if (!isRecord(body) || !isRecord(body.assets)) return;
  // Drops invalid records: every room shows dozens of assets, and a single invalid one would break it.
  const assets = Object.entries(body.assets).filter(([, asset]) => isAsset(asset));
  const manifest = {
    ...body,
    // Some servers write an empty map as null.
    cosmetics: body.cosmetics ?? {},
    aliases: body.aliases ?? {},
    assets: Object.fromEntries(assets),
  } as unknown as AssetManifest;
  keep(JSON.stringify(manifest), answer.headers?.get('etag'));
  useAssetStore.setState({ manifest });
}

function keep(text: string, etag: string | null | undefined): void {
  // The old ETag is removed first, because it must never be stored with another catalogue.
  storage.remove(ETAG_KEY);
  if (remember(MANIFEST_KEY, text) && etag) remember(ETAG_KEY, etag);
}

/** The catalogue's record of an asset id, without the corrections and guesses of `resolveAssetRef`. */
export const getAsset = (id: Reference, manifest = getManifest()): AssetRecord | null =>
  id ? entry(manifest?.assets, id) : null;

/** The assets whose ids start with `prefix`; "level 2" comes before "level 10". */
export function listAssets(prefix: string, manifest = getManifest()): AssetRecord[] {
  const naturally = new Intl.Collator(undefined, { numeric: true });
  return Object.values(manifest?.assets ?? {})
    .filter(({ id }) => id.startsWith(prefix))
    .sort((a, b) => naturally.compare(a.id, b.id));
}

export const getEventThumbnailUrl = (type: string): string =>
  `${env.cdnBaseUrl}/v2/events/thumbnails/${type}.webp`;

/** Finds a cosmetic by its key or a former key. */
export const resolveCosmetic = (key: Reference, manifest = getManifest()): ResolvedCosmetic | null =>
  findCosmetic(key, manifest);

/**
 * The asset that a reference names: an asset id, a cosmetic, a path with or without extension, an address, or one
 * of the short forms.
 */
export const resolveAssetRef = (reference: Reference, manifest = getManifest()): AssetRecord | null =>
  findAsset(reference, manifest);

export const resolveAsset = resolveAssetRef;

export function useAsset(id: Reference): AssetRecord | null {
  const manifest = useAssetStore((s) => s.manifest);
  return getAsset(id, manifest);
}

export function useAssetRef(reference: Reference): AssetRecord | null {
  const manifest = useAssetStore((s) => s.manifest);
  return resolveAssetRef(reference, manifest);
}

/** Once the catalogue is loaded, null for an asset that it doesn't list: the download would fail. */
export function useListedAsset(reference: Reference): AssetRecord | null {
  const manifest = useAssetStore((s) => s.manifest);
  const asset = resolveAssetRef(reference, manifest);
  return asset && (!manifest || getAsset(asset.id, manifest)) ? asset : null;
}

export function useCosmetic(key: Reference): ResolvedCosmetic | null {
  const manifest = useAssetStore((s) => s.manifest);
  return resolveCosmetic(key, manifest);
}
