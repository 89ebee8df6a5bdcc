// Short sounds. All of them are silent while the user has the room's speaker muted.
import { currentAppState } from '@/lib/platform/app-state';
import { TavrioTorv } from '@/modules/tavrio-torv';
import { activeRoom } from './active-room';
import { ensureAsset, getCachedAssetUri } from './cache';
import { resolveAssetRef } from './manifest';

/** Plays a short sound: at once if it was preloaded, else when it is downloaded. */
export function playSfx(reference: string, volume = 1): void {
  if (activeRoom.isSpeakerMuted()) return;
  const asset = resolveAssetRef(reference);
  const uri = asset && getCachedAssetUri(asset);
  if (uri && startPreloaded(uri, volume)) return;
  playEncryptedSound(reference, { volume });
  if (uri) preload(uri);
}

/** For games, which go on while the user is in another application: `playSfx` that is silent there. */
export function playGameSfx(reference: string, volume?: number): void {
  if (currentAppState() === 'active') playSfx(reference, volume);
}

function startPreloaded(uri: string, volume: number): boolean {
  try {
    return TavrioTorv?.playSfx?.(uri, volume) === true;
  } catch {
    return false;
  }
}

async function preload(uri: string): Promise<boolean> {
  try {
    return (await TavrioTorv?.preloadSfx?.(uri)) ?? false;
  } catch {
    return false;
  }
}

async function fileOf(reference: string): Promise<string | null> {
  const asset = resolveAssetRef(reference);
  return asset && (getCachedAssetUri(asset) ?? ensureAsset(asset));
}

/** Makes a sound ready for `playSfx`; false when that cannot be done. */
export async function preloadSfx(reference: string): Promise<boolean> {
  if (!TavrioTorv?.preloadSfx) return false;
  const uri = await fileOf(reference);
  return uri ? preload(uri) : false;
}

/** Like `preloadSfx`, but also downloads the sound where nothing can be preloaded. */
export async function prepareSfx(reference: string): Promise<void> {
  const asset = resolveAssetRef(reference);
  if (!asset) return;
  await ensureAsset(asset);
  await preloadSfx(reference);
}

/** Resolves to the id by which the sound can be stopped, or to null when nothing plays. */
export async function playEncryptedSound(
  reference: string,
  { loop = false, volume = 1 }: { loop?: boolean; volume?: number } = {},
): Promise<string | null> {
  if (activeRoom.isSpeakerMuted()) return null;
  const uri = await fileOf(reference);
  // The user may have muted the room while the sound was on its way.
  if (!uri || activeRoom.isSpeakerMuted()) return null;
  try {
    return (await TavrioTorv?.playEncryptedAudio?.(uri, loop, volume)) ?? null;
  } catch (error) {
    console.warn('[AUDIO] Failed to play encrypted audio:', error);
    return null;
  }
}

export async function stopEncryptedSound(playerId: string): Promise<boolean> {
  try {
    return (await TavrioTorv?.stopEncryptedAudio?.(playerId)) ?? false;
  } catch {
    return false;
  }
}
