import { setSyncedMusic } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { isMusicMixerAvailable } from '@/modules/tavrio-music-mixer';
import { useRoomStore } from '@/store/room.store';
import type { LocalMusicTrack } from '../local-music.store';

/** Tells the room what this phone plays. The sound is sent through the microphone, so there is no URL. */
export const announceSong = (roomId: string, song: LocalMusicTrack | undefined, isPlaying: boolean) =>
  setSyncedMusic(roomId, {
    url: '',
    isPlaying,
    ...(song?.title && { title: song.title }),
    ...(song?.durationMs && { durationMs: song.durationMs }),
  });

/** Tells users without a seat that the room can't hear their music. */
export function remindToSit(): void {
  if (useRoomStore.getState().isSeated || !isMusicMixerAvailable) return;
  AppAlert.alert(
    'Take a seat',
    'The room hears your music through your voice connection. Take a seat to play it for the room.',
  );
}

export const alertSyncError = (error: unknown, fallback: string): void =>
  showOutcome(error, 'Sync Error', fallback);
