// The sound files of the pads on this phone. They are downloaded in advance, because a late sound is not played.
import { env } from '@/config/env';
import { resolveAssetRef } from '@/lib/assets';
import { logger } from '@/lib/logger';
import { type FileFolder, openFolder } from '@/lib/platform/files';
import { sleep } from '@/lib/time/sleep';
import { ATMOSPHERE_PAD_IDS, STARTER_PAD_IDS } from './pads';

/** Smaller files are error pages, not sounds. */
const MIN_CLIP_BYTES = 512;
const RETRY_PAUSE_MS = 400;

let folder: FileFolder | undefined;
const inFlight = new Map<string, Promise<string | null>>();

function clips(): FileFolder {
  if (folder) return folder;
  folder = openFolder('soundboard', 'cache');
  try {
    folder.open();
  } catch {
    // The download will report the error.
  }
  return folder;
}

export function getPadCdnUrl(padId: string): string {
  const path = `sounds/soundboard/${padId}.mp3`;
  return resolveAssetRef(path)?.url || `${env.cdnBaseUrl}/v2/${path}`;
}

async function fetchClip(padId: string, name: string): Promise<string | null> {
  for (const pauseMs of [0, RETRY_PAUSE_MS]) {
    if (pauseMs) await sleep(pauseMs);
    const isStored = await clips()
      .download(getPadCdnUrl(padId), name, MIN_CLIP_BYTES)
      .catch(() => false);
    if (isStored) return clips().uri(name);
  }
  return null;
}

/** The local address of a pad's clip, or null if it could not be downloaded. */
export async function ensurePadCached(padId: string): Promise<string | null> {
  try {
    const name = `${padId}.mp3`;
    await clips().ready;
    if (clips().size(name) > MIN_CLIP_BYTES) return clips().uri(name);
    const running = inFlight.get(padId) ?? fetchClip(padId, name).finally(() => inFlight.delete(padId));
    inFlight.set(padId, running);
    return await running;
  } catch (error) {
    logger.error(`[Soundboard] ensurePadCached error for ${padId}:`, error);
    return null;
  }
}

const prefetch = (padIds: readonly string[]) => {
  for (const padId of padIds) void ensurePadCached(padId);
};

export const prefetchStarterPads = (): void => prefetch(STARTER_PAD_IDS);
export const prefetchAtmospherePads = (): void => prefetch(ATMOSPHERE_PAD_IDS);
