import { type DeviceSong, musicFiles } from '@/lib/platform/media-library';
import { randomText } from '@/lib/random-text';
import type { LocalMusicTrack } from '../local-music.store';

/** Larger files can't be played in a room. */
export const MAX_DEVICE_SONG_BYTES = 300 * 1_048_576;
/** Files up to this size are copied, so that they survive if the user deletes the original. */
export const DEVICE_SONG_COPY_MAX_BYTES = 15 * 1_048_576;

export const titleOf = ({ filename }: DeviceSong): string => filename?.replace(/\.[^./]+$/, '') || 'Song';

const newId = () => `trk_${Date.now()}_${randomText(6)}`;

const copyNameOf = (id: string, { filename }: DeviceSong) =>
  `${id}_${(filename || 'Track').replace(/[^\w\s.-]/g, '')}`;

async function takeSong(song: DeviceSong): Promise<LocalMusicTrack> {
  const id = newId();
  const size = (await musicFiles.size(song.uri).catch(() => 0)) || undefined;
  const isCopied = size !== undefined && size <= DEVICE_SONG_COPY_MAX_BYTES;
  const uri = isCopied
    ? await musicFiles.copy(song.uri, copyNameOf(id, song)).catch(() => song.uri)
    : song.uri;
  const durationMs = song.duration && song.duration > 0 ? Math.round(song.duration * 1000) : undefined;
  return { id, title: titleOf(song), uri, size, durationMs, addedAt: Date.now() };
}

/** Creates library entries for the chosen songs, in the order of the phone's ids. */
export async function takeSongs(chosen: readonly DeviceSong[]): Promise<LocalMusicTrack[]> {
  await musicFiles.prepareFolder();
  const songs: LocalMusicTrack[] = [];
  // One at a time: copying many songs at once could fill the memory of a small phone.
  for (const song of [...chosen].sort((a, b) => Number(a.id) - Number(b.id)))
    songs.push(await takeSong(song));
  return songs;
}
