// One queue for every asset that is not on the phone yet. Small pictures have a lane of their own, so that icons
// never wait behind a gift's video.
import { env } from '@/config/env';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import type { FileFolder } from '@/lib/platform/files';
import type { AssetRecord } from '@/shared/wire/asset';
import { sleep } from '../time/sleep';

export const PRIORITY_CRITICAL = 200;
export const PRIORITY_HIGH = 150;
export const PRIORITY_FOREGROUND = 100;
export const PRIORITY_PREFETCH = 10;

export const MAIN_LANE_SLOTS = 3;
export const SMALL_LANE_SLOTS = 6;

/** A response this small can't be an asset. */
export const MAX_BROKEN_BYTES = 512;

const PAUSES_MS = [1000, 2000];
/** How long a file that the server doesn't have isn't requested again. Some are shown every few seconds. */
const MISSING_MS = 5 * 60_000;
/** The end of the error that `FileFolder.download` throws for a missing file, on phones and in browsers. */
const MISSING_STATUS = /(?:status:|answered) 4(?:04|10)\s*$/;
const FOREGROUND_POLL_MS = 200;

type Lane = 'main' | 'small';

interface Item {
  asset: AssetRecord;
  lane: Lane;
  priority: number;
  screenId?: string;
  complete: (uri: string | null) => void;
}

/** What the queue needs from the cache, which registers itself here. */
export interface CacheDelegate {
  fileNameFor: (asset: AssetRecord) => string;
  getEffectsCacheDir: () => FileFolder;
  getCachedAssetUri: (asset: AssetRecord) => string | null;
  getCurrentAssetUri: (asset: AssetRecord) => string | null;
  registerCachedAsset: (fileName: string) => void;
}

const MOVING = new Set(['svga', 'pag', 'vap', 'video', 'audio', 'lottie', 'spine']);
const STILL = new Set(['webp', 'png', 'jpg']);
const SMALL_PICTURE = /\.poster\.|\/thumbs\/|\/icons\/|\/ui_icons\/|\/currency\//i;

export function laneFor({ animated, format, url, id }: AssetRecord): Lane {
  if (animated || MOVING.has(format) || !STILL.has(format)) return 'main';
  return SMALL_PICTURE.test(url || id) ? 'small' : 'main';
}

/** Older records name a host that has moved to the CDN. */
function currentAddress(url: string): string {
  const { legacyAssetHost, cdnBaseUrl } = env;
  const moved = legacyAssetHost
    ? url
        .replaceAll(`https://${legacyAssetHost}`, `${cdnBaseUrl}/v2`)
        .replaceAll(`http://${legacyAssetHost}`, `${cdnBaseUrl}/v2`)
    : url;
  return moved.replaceAll('/v2/v2/', '/v2/');
}

export class AssetPriorityQueue {
  /** Waiting items, the next one first. */
  private queue: Item[] = [];
  private readonly active: Record<Lane, number> = { main: 0, small: 0 };
  private readonly inFlightMap = new Map<string, Promise<string | null>>();
  /** By address, until when (`performance.now()`) a file counts as missing. */
  private readonly missingUntil = new Map<string, number>();
  private foregroundActiveCount = 0;
  private isPaused = currentAppState() !== 'active';
  private cache: CacheDelegate | undefined;

  constructor() {
    onAppStateChange((state) => {
      this.isPaused = state !== 'active';
      this.processNext();
    });
  }

  setCacheDelegate(cache: CacheDelegate): void {
    this.cache = cache;
  }

  /**
   * Resolves with the address of the asset's file, or null if it can't be downloaded. Requests for one asset
   * share one download. With `onlyCurrent`, an older version in the cache doesn't count.
   */
  enqueue(
    asset: AssetRecord,
    priority = PRIORITY_FOREGROUND,
    screenId?: string,
    onlyCurrent = false,
  ): Promise<string | null> {
    const cached = onlyCurrent ? this.cache?.getCurrentAssetUri(asset) : this.cache?.getCachedAssetUri(asset);
    if (cached) return Promise.resolve(cached);
    const pending = this.inFlightMap.get(asset.id);
    if (pending) return pending;
    // Previews have a button to retry, which must always work.
    if (priority < PRIORITY_HIGH && performance.now() < (this.missingUntil.get(asset.url) ?? 0))
      return Promise.resolve(null);

    const request = new Promise<string | null>((complete) => {
      const next = this.queue.findIndex((item) => item.priority < priority);
      const item = { asset, lane: laneFor(asset), priority, screenId, complete };
      this.queue.splice(next < 0 ? this.queue.length : next, 0, item);
    });
    this.inFlightMap.set(asset.id, request);
    this.processNext();
    return request;
  }

  /** Gives the remaining downloads of a closed screen the lowest priority. */
  cancelScreen(screenId: string): void {
    for (const item of this.queue) {
      if (item.screenId === screenId) item.priority = Math.min(item.priority, PRIORITY_PREFETCH);
    }
    this.queue.sort((a, b) => b.priority - a.priority);
  }

  /** Whether the user is waiting for a download. Prefetching doesn't count. */
  isForegroundActive(): boolean {
    return this.foregroundActiveCount > 0 || this.queue.some((item) => item.priority >= PRIORITY_FOREGROUND);
  }

  async waitWhileForegroundActive(): Promise<void> {
    while (this.isForegroundActive()) await sleep(FOREGROUND_POLL_MS);
  }

  private processNext(): void {
    if (this.isPaused) return;
    for (const lane of ['main', 'small'] as const) {
      for (let item = this.nextOf(lane); item; item = this.nextOf(lane)) this.start(item);
    }
  }

  private nextOf(lane: Lane): Item | undefined {
    const next = this.queue.find((item) => item.lane === lane);
    if (!next) return undefined;
    // An urgent download gets an extra slot, so that it needn't wait for three videos.
    const extra = next.priority >= PRIORITY_HIGH ? 1 : 0;
    const slots = lane === 'main' ? MAIN_LANE_SLOTS + extra : SMALL_LANE_SLOTS;
    return this.active[lane] < slots ? next : undefined;
  }

  private async start(item: Item): Promise<void> {
    const weight = item.priority >= PRIORITY_FOREGROUND ? 1 : 0;
    this.queue.splice(this.queue.indexOf(item), 1);
    this.active[item.lane] += 1;
    this.foregroundActiveCount += weight;
    const uri = await this.download(item.asset).catch(() => null);
    this.active[item.lane] -= 1;
    this.foregroundActiveCount -= weight;
    this.inFlightMap.delete(item.asset.id);
    item.complete(uri);
    this.processNext();
  }

  private async download(asset: AssetRecord): Promise<string | null> {
    if (!this.cache) return null;
    const folder = this.cache.getEffectsCacheDir();
    const name = this.cache.fileNameFor(asset);
    const address = currentAddress(asset.url);
    for (let attempt = 0; ; attempt++) {
      let isMissing = false;
      const isStored = await folder.download(address, name, MAX_BROKEN_BYTES).catch((error) => {
        isMissing = MISSING_STATUS.test(String(error));
        return false;
      });
      if (isStored) break;
      const pause = PAUSES_MS[attempt];
      if (pause) await sleep(pause);
      else {
        if (isMissing) this.missingUntil.set(asset.url, performance.now() + MISSING_MS);
        return null;
      }
    }
    this.cache.registerCachedAsset(name);
    return folder.uri(name);
  }
}

export const priorityAssetQueue = new AssetPriorityQueue();
