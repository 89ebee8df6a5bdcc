import { twoDigits } from '@/lib/time/duration';
import type { LocalMusicTrack } from '../local-music.store';

/** Minutes and seconds: 3:07, or 75:03 for more than an hour. */
export function clockText(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}

/** With hours if needed: 4:07 or 1:05:09. */
function durationText(ms: number): string {
  const seconds = Math.round(ms / 1000);
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  return hours > 0
    ? `${hours}:${twoDigits(minutes)}:${twoDigits(seconds % 60)}`
    : `${minutes}:${twoDigits(seconds % 60)}`;
}

export const songDetails = ({ durationMs, size }: LocalMusicTrack): string =>
  [durationMs && durationText(durationMs), size && size > 0 && `${(size / 1_048_576).toFixed(1)} MB`]
    .filter(Boolean)
    .join(' · ');

/** The number of songs and, if it is known for all, their total length. */
export function librarySummary(songs: readonly LocalMusicTrack[]): string {
  const count = `${songs.length} ${songs.length === 1 ? 'song' : 'songs'}`;
  const isKnown = songs.length > 0 && songs.every(({ durationMs }) => durationMs && durationMs > 0);
  if (!isKnown) return count;
  return `${count} · ${durationText(songs.reduce((sum, { durationMs = 0 }) => sum + durationMs, 0))}`;
}
