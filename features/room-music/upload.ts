// Uploads songs to the server, which keeps each copy for some hours.
import { getNetworkStateAsync, NetworkStateType } from 'expo-network';
import { uploadRoomMusic } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/api/server-error';
import { musicFiles } from '@/lib/platform/media-library';
import { isRemoteUrlFresh, type LocalMusicTrack, useLocalMusicStore } from './local-music.store';

export const MAX_MUSIC_FILE_BYTES = 15 * 1_048_576;

/**
 * `at` is the time in milliseconds at which the upload finished on this phone.
 */
type OnUploaded = (songId: string, url: string, at: number) => void;

interface UploadOptions {
  onProgress?: (stage: string, fraction?: number) => void;
  /** Shows no dialog if the upload fails. */
  isSilent?: boolean;
  signal?: AbortSignal;
  /** Uploads the song again, even if the server has a copy. */
  isForced?: boolean;
}

/**
 * Running uploads by song id. A second request for the same song shares the promise instead of
 * sending the file again, unless it is forced.
 */
const uploads = new Map<string, Promise<string | null>>();
/**
 * Belongs to the latest preload, so that a new one or `cancelInFlightPreload` can stop it.
 */
let preload: AbortController | null = null;

async function upload(
  roomId: string,
  song: LocalMusicTrack,
  onUploaded: OnUploaded,
  { onProgress, isSilent, signal }: UploadOptions,
): Promise<string | null> {
  // Returns null so that a failing branch can show its dialog and end the upload in one statement.
  const say = (title: string, message: string) => {
    if (!isSilent) AppAlert.alert(title, message);
    return null;
  };
  // An unknown size counts as 0 and passes. The length of the data then decides after reading.
  if (signal?.aborted || (song.size ?? 0) > MAX_MUSIC_FILE_BYTES) return null;
  try {
    onProgress?.('Reading audio file...');
    const data = await musicFiles.readBase64(song.uri);
    if (signal?.aborted) return null;
    // Base64 needs 4 characters for 3 bytes: 20,971,520 characters stand for 15,728,640 bytes,
    // which is exactly the limit and still allowed.
    if (Math.round((data.length * 3) / 4) > MAX_MUSIC_FILE_BYTES)
      return say('File Too Large', `"${song.title}" exceeds the 15 MB upload limit.`);
    onProgress?.('Uploading', 0);
    const report =
      onProgress && ((fraction: number) => onProgress(fraction < 1 ? 'Uploading' : 'Finalizing', fraction));
    const { url } = await uploadRoomMusic(roomId, data, song.title, report);
    // The signal isn't handed to `uploadRoomMusic`, so an abort during the transfer takes effect
    // only here. The URL is then dropped without calling `onUploaded`.
    if (signal?.aborted) return null;
    if (!url) return say('Upload Failed', 'Could not upload song to room.');
    onUploaded(song.id, url, Date.now());
    return url;
  } catch (error) {
    // An error after an abort is neither logged nor shown, since nobody waits for the result.
    if (signal?.aborted) return null;
    console.warn('[RoomMusic] Upload error:', error);
    return say('Upload Error', failureText(error, 'Failed to upload song to room.'));
  }
}

/** Returns the song's URL on the server, or null if the upload fails. */
export function ensureTrackUploaded(
  roomId: string,
  song: LocalMusicTrack,
  onUploaded: OnUploaded,
  options: UploadOptions = {},
): Promise<string | null> {
  const running = uploads.get(song.id);
  if (!options.isForced) {
    if (song.remoteUrl && isRemoteUrlFresh(song)) return Promise.resolve(song.remoteUrl);
    // Only the callbacks and options of the first caller apply to a shared upload.
    if (running) return running;
  }
  const started = upload(roomId, song, onUploaded, options).finally(() => uploads.delete(song.id));
  uploads.set(song.id, started);
  return started;
}

export function cancelInFlightPreload(): void {
  preload?.abort();
  preload = null;
}

async function isOnCellular(): Promise<boolean> {
  try {
    return (await getNetworkStateAsync()).type === NetworkStateType.CELLULAR;
  } catch {
    // If the network state can't be read, the preload goes ahead as if it were not on cellular.
    return false;
  }
}

/** Uploads the next song in advance. Not used yet. */
export async function preloadNextTrackUpload(
  roomId: string,
  currentIndex: number,
  songs: LocalMusicTrack[],
  onUploaded: OnUploaded,
): Promise<void> {
  if (songs.length < 2) return;
  cancelInFlightPreload();
  // The controller is also kept locally, because a later call may replace `preload` while this one
  // waits for the network state.
  const handle = new AbortController();
  preload = handle;
  const mayUseCellular = useLocalMusicStore.getState().allowCellularPreload;
  if (!mayUseCellular && (await isOnCellular())) return;
  // Wraps around at the end: with 2 songs, index 1 leads to index 0.
  const next = songs[(currentIndex + 1) % songs.length];
  if (handle.signal.aborted || !next || isRemoteUrlFresh(next)) return;
  void ensureTrackUploaded(roomId, next, onUploaded, { isSilent: true, signal: handle.signal });
}
