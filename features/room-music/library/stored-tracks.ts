// The list of songs that the user has added for rooms. It is saved in the key-value store, and as a backup in a file
// beside the songs.
import { remember, storage } from '@/lib/mmkv';
import { musicFiles } from '@/lib/platform/media-library';

export interface LocalMusicTrack {
  id: string;
  title: string;
  uri: string;
  /** In bytes. */
  size?: number;
  durationMs?: number;
  addedAt: number;
  /** Address of a copy on the server, valid for `URL_EXPIRY_MS`. */
  remoteUrl?: string;
  remoteUrlAt?: number;
}

export const LOCAL_MUSIC_STORAGE_KEY = '@tavrio_local_music_library';
export const URL_EXPIRY_MS = 20 * 3_600_000;

export const isRemoteUrlFresh = (
  { remoteUrl, remoteUrlAt }: Pick<LocalMusicTrack, 'remoteUrl' | 'remoteUrlAt'>,
  now = Date.now(),
): boolean => Boolean(remoteUrl && remoteUrlAt) && now - Number(remoteUrlAt) < URL_EXPIRY_MS;

/** Drops invalid entries and expired addresses. `isChanged` tells whether the list must be saved again. */
export function normalizeTracks(stored: unknown, now: number) {
  let isChanged = false;
  const records = Array.isArray(stored) ? stored : [];
  const tracks = records.flatMap((record: Partial<LocalMusicTrack> | null, place): LocalMusicTrack[] => {
    if (typeof record !== 'object' || record === null) return [];
    const { id, title, uri, size, durationMs, addedAt, remoteUrl, remoteUrlAt } = record;
    const isFresh = isRemoteUrlFresh({ remoteUrl, remoteUrlAt }, now);
    if (remoteUrl && !isFresh) isChanged = true;
    return [
      {
        id: id || `migrated_${place}_${now}`,
        title: title || 'Unknown Track',
        uri: uri ?? '',
        size,
        durationMs,
        addedAt: addedAt || now,
        ...(isFresh && { remoteUrl, remoteUrlAt }),
      },
    ];
  });
  return { tracks, isChanged };
}

/** The latest reading of the backup file. Writing waits for it, so that no songs of the file are lost. */
let fileRead: Promise<void> = Promise.resolve();
let lastWrite: Promise<void> = Promise.resolve();

const persistToKey = (tracks: LocalMusicTrack[]) => remember(LOCAL_MUSIC_STORAGE_KEY, JSON.stringify(tracks));

export function persistTracks(tracks: LocalMusicTrack[]): void {
  persistToKey(tracks);
  const text = JSON.stringify(tracks);
  // `() => fileRead` and not `fileRead`: at the start, this may be called before the reading has begun.
  lastWrite = lastWrite
    .then(() => fileRead)
    .then(() => musicFiles.writeQueue(text))
    .catch((error) => console.warn('[LocalMusicStore] Failed to write queue file:', error));
}

export function readStoredTracks(): LocalMusicTrack[] {
  try {
    const { tracks, isChanged } = normalizeTracks(
      JSON.parse(storage.getString(LOCAL_MUSIC_STORAGE_KEY) || '[]'),
      Date.now(),
    );
    if (isChanged) persistTracks(tracks);
    return tracks;
  } catch (error) {
    console.warn('[LocalMusicStore] Failed to read the queue:', error);
    return [];
  }
}

async function readBackupFile(): Promise<LocalMusicTrack[]> {
  const { tracks } = normalizeTracks(JSON.parse((await musicFiles.readQueue()) ?? '[]'), Date.now());
  const isPlayable = await Promise.all(
    tracks.map(({ uri }) => uri !== '' && musicFiles.exists(uri).catch(() => true)),
  );
  return tracks.filter((_, place) => isPlayable[place]);
}

/** Adds songs that are listed only in the backup file. */
export function mergeFromFile(
  getTracks: () => LocalMusicTrack[],
  setTracks: (tracks: LocalMusicTrack[]) => void,
) {
  fileRead = readBackupFile()
    .then((songs) => {
      const known = new Set(getTracks().map(({ id }) => id));
      const missing = songs.filter(({ id }) => !known.has(id));
      if (missing.length === 0) return;
      const merged = [...getTracks(), ...missing];
      setTracks(merged);
      persistToKey(merged);
    })
    .catch(() => {});
  return fileRead;
}
