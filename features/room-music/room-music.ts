// Plays the phone's songs in a room. Each function first changes the local player, then tells the room.
import { AppAlert } from '@/lib/alert';
import { useLocalMusicStore } from './local-music.store';
import { alertSyncError, announceSong, remindToSit } from './playback/announce';

export { takeQueue } from './playback/queue-holder';

const library = () => useLocalMusicStore.getState();
const currentSong = () => library().tracks[library().currentIndex];

/** Plays or pauses the current song, even if another user is playing music. */
export async function toggleRoomMusicPlayback(roomId: string): Promise<void> {
  const song = currentSong();
  if (!song || !roomId) return;
  const shouldPlay = !library().isPlaying;
  library().setIsPlaying(shouldPlay);
  try {
    await announceSong(roomId, song, shouldPlay);
    if (shouldPlay) remindToSit();
  } catch (error) {
    library().setIsPlaying(!shouldPlay);
    alertSyncError(error, 'Failed to change room playback.');
  }
}

/** Starts the next song, or the same one again on repeat. */
export async function advanceRoomMusic(roomId: string, _userId?: string | null): Promise<void> {
  const { tracks, currentIndex, isRepeat, setCurrentIndex, requestSeek } = library();
  if (tracks.length === 0) return;
  const next = isRepeat ? currentIndex : (currentIndex + 1) % tracks.length;
  setCurrentIndex(next);
  useLocalMusicStore.setState({ positionMs: 0, durationMs: 0, isPlaying: true });
  // The players only react to a new song, so the same one must be rewound.
  if (next === currentIndex) requestSeek(0);
  await announceSong(roomId, tracks[next], true);
}

/** Handles a song that this phone can't play. */
export async function handleMusicPlaybackFailure(
  roomId: string,
  _userId?: string | null,
  reason?: string,
): Promise<false> {
  const song = currentSong();
  if (!song || !roomId) return false;
  library().setIsPlaying(false);
  announceSong(roomId, song, false).catch(() => {});
  const why = reason ? ` (${reason})` : '';
  AppAlert.alert(
    "Can't play this song",
    `"${song.title}" could not be played from your phone${why}. Try another track.`,
  );
  return false;
}
