// Downloads assets before they are needed. Waits while a room is open, the phone is offline or the user waits for another
// download.
import { onlineManager } from '@tanstack/react-query';
import { hasSpareSpace } from '@/lib/platform/files';
import { getNetworkStatus } from '@/lib/platform/network';
import type { AssetRecord } from '@/shared/wire/asset';
import { prefetchPictures } from '../prefetch-pictures';
import { sleep } from '../time/sleep';
import { activeRoom } from './active-room';
import {
  type AssetPriority,
  ensureAsset,
  ensureEffect,
  outdatedAssets,
  pruneEffects,
  renewAsset,
} from './cache';
import { CRITICAL_ASSETS } from './critical-assets';
import { PRIORITY_PREFETCH, priorityAssetQueue } from './download-queue';
import { fetchAssetKey } from './key-store';
import { getManifest, refreshAssetManifest, resolveAssetRef } from './manifest';
import { isEncryptedAsset } from './plain-assets';
import { TOP_20_GIFT_KEYS } from './top-gifts';

type Reference = string | null | undefined;

export interface PrefetchUser {
  avatarFrame?: Reference;
  entryRide?: Reference;
}

export interface PrefetchGift {
  assetKey?: Reference;
  animationAssetUrl?: Reference;
  iconUrl?: Reference;
}

const COSMETIC_PREFIXES = [
  'frames/avatar_animated_pag/',
  'entrance_bars/',
  'rides/icons/',
  'store_items/rides/',
  'vip/rides/',
  'svip/rides/',
];
const MAX_COSMETICS = 20;
const WIFI_PREFIXES = ['gifts/', 'entrance_bars/', 'store_items/rides/'];
const VISIBLE_GIFTS = 10;

const GAME_PREFIXES = new Map([
  ['ludo', ['ludo/', 'games/ludo/']],
  ['viru', ['viru/', 'games/viru/']],
  ['carrom', ['carrom/', 'games/carrom/']],
  ['pool', ['pool/', 'games/pool/']],
  ['greedy', ['greedy/', 'games/greedy/']],
  ['fruit_lucky77', ['games/fruit_lucky77/']],
  ['who-is-the-spy', ['games/spy/', 'spy/']],
  ['guess-my-drawing', ['games/draw/', 'draw/']],
]);

const ROOM_POLL_MS = 2000;
const WORKERS = 2;

const isEffect = ({ format }: AssetRecord) => format === 'vap' || format === 'pag' || format === 'svga';
const isStill = ({ format }: AssetRecord) => format === 'png' || format === 'webp';
const resolved = (references: readonly Reference[]) =>
  references.flatMap((reference) => resolveAssetRef(reference) ?? []);
const listed = (prefixes: readonly string[]) =>
  Object.values(getManifest()?.assets ?? {}).filter(({ id }) =>
    prefixes.some((prefix) => id.startsWith(prefix)),
  );

let isWeakNetwork = false;

/** Called when the voice connection is weak: it needs the whole bandwidth. */
export function setWeakNetworkPause(isPaused: boolean): void {
  isWeakNetwork = isPaused;
}
export const isWeakNetworkPaused = (): boolean => isWeakNetwork;
export const isRoomOrVoiceActive = (): boolean => activeRoom.isActive();

const mustWait = () => isWeakNetwork || isRoomOrVoiceActive() || !onlineManager.isOnline();

/** Without a network, every download would fail, and none is repeated. */
async function waitForFreeNetwork(): Promise<void> {
  while (mustWait()) await sleep(ROOM_POLL_MS);
}

let lastTurn: Promise<void> = Promise.resolve();

/** Lets one caller after the other go on. Hundreds may wait in a room, and each would need timers of its own. */
function yieldToTheUser(): Promise<void> {
  lastTurn = lastTurn.then(async () => {
    await waitForFreeNetwork();
    await priorityAssetQueue.waitWhileForegroundActive();
  });
  return lastTurn;
}

/** Runs the task for all items, two at a time, and awaits `gate` before each. A failed item is skipped. */
async function runLimited<T>(
  items: readonly T[],
  task: (item: T) => Promise<unknown>,
  gate: () => Promise<void> = yieldToTheUser,
): Promise<void> {
  const left = [...items];
  const work = async () => {
    while (left.length > 0) {
      await gate();
      const item = left.shift();
      if (item !== undefined) await task(item).catch(() => {});
    }
  };
  await Promise.all(Array.from({ length: Math.min(WORKERS, items.length) }, work));
}

const fetchEffects = (assets: readonly AssetRecord[], priority?: AssetPriority) =>
  runLimited(assets.filter(isEffect), (asset) => ensureEffect(asset, priority));

/**
 * Starts downloading pictures. Encrypted ones wait while the user is in a room or other downloads are running, unless
 * `isUrgent` is set.
 */
function prefetchImages(assets: readonly AssetRecord[], { isUrgent = false } = {}): void {
  const stills = assets.filter((asset) => !isEffect(asset));
  const plain = stills.filter((asset) => !isEncryptedAsset(asset));
  void prefetchPictures(
    plain.map(({ url }) => url),
    'disk',
  );
  const encrypted = new Map(stills.filter(isEncryptedAsset).map((asset) => [asset.id, asset]));
  runLimited(
    [...encrypted.values()],
    (asset) => ensureAsset(asset, PRIORITY_PREFETCH),
    isUrgent ? async () => {} : undefined,
  );
}

let isRunning = false;

/** Downloads everything worth having on the phone, the most urgent first. Only one run at a time. */
export async function startBackgroundPrefetch(user?: PrefetchUser | null): Promise<void> {
  if (isRunning) return;
  isRunning = true;
  try {
    await prefetchAll(user);
  } catch {
    // The next start tries again.
  } finally {
    isRunning = false;
  }
}

async function prefetchAll(user?: PrefetchUser | null): Promise<void> {
  fetchAssetKey();
  const manifest = await refreshAssetManifest();
  if (!manifest) return;

  pruneEffects(manifest);
  // An older version is used as long as it is cached, so a corrected asset has to be fetched explicitly.
  await runLimited(outdatedAssets(manifest), renewAsset);

  const critical = resolved(CRITICAL_ASSETS);
  prefetchImages(critical.filter(isStill));
  await fetchEffects(critical, PRIORITY_PREFETCH);

  const gifts = resolved(TOP_20_GIFT_KEYS);
  await fetchEffects(gifts, PRIORITY_PREFETCH);
  prefetchImages(gifts.filter(isStill));

  if (user) await prefetchUsers([user]);

  const cosmetics = listed(COSMETIC_PREFIXES).slice(0, MAX_COSMETICS);
  await fetchEffects(cosmetics, PRIORITY_PREFETCH);
  prefetchImages(cosmetics.filter(isStill));

  prefetchEffectsOnWifi();
}

export async function prefetchOnAppStart(user?: PrefetchUser | null): Promise<void> {
  startBackgroundPrefetch(user);
}
export const prefetchLoginEssentials = prefetchOnAppStart;

let isWifiRunning = false;

/** Downloads all gifts and rides if the network costs nothing, until the phone is almost full. */
export async function prefetchEffectsOnWifi(): Promise<void> {
  if (isWifiRunning || !getManifest()) return;
  isWifiRunning = true;
  try {
    if (!(await getNetworkStatus()).isUnmetered) return;
    const effects = listed(WIFI_PREFIXES).filter(isEffect);
    await runLimited(effects, async (asset) => hasSpareSpace() && ensureEffect(asset));
  } catch {
    // An unknown network may cost money.
  } finally {
    isWifiRunning = false;
  }
}

/** Downloads still avatar frames, and each user's entry ride, or the animated frame of those without one. */
export async function prefetchUsers(users: readonly PrefetchUser[]): Promise<void> {
  prefetchImages(resolved(users.map(({ avatarFrame }) => avatarFrame)), { isUrgent: true });
  await fetchEffects(
    users.flatMap(
      ({ entryRide, avatarFrame }) => resolveAssetRef(entryRide) ?? resolveAssetRef(avatarFrame) ?? [],
    ),
  );
}

export function prefetchGameAssets(gameId: string): void {
  prefetchImages(listed(GAME_PREFIXES.get(gameId) ?? []).filter(isStill));
}

export function prefetchGift(reference: Reference): void {
  const asset = resolveAssetRef(reference);
  if (!asset) return;
  if (isEffect(asset)) ensureEffect(asset);
  else prefetchImages([asset]);
}

export function prefetchVisibleGiftTab(gifts: readonly PrefetchGift[]): void {
  const visible = gifts.slice(0, VISIBLE_GIFTS);
  for (const { assetKey, animationAssetUrl } of visible) prefetchGift(assetKey || animationAssetUrl);
  void prefetchPictures(
    visible.flatMap(({ iconUrl }) => iconUrl || []),
    'disk',
  );
}
