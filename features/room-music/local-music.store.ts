// The songs on this phone that can be played in rooms, and the state of the player. They stay if another user signs in.
import { create } from 'zustand';
import { musicFiles } from '@/lib/platform/media-library';
import {
  type LocalMusicTrack,
  mergeFromFile,
  persistTracks,
  readStoredTracks,
} from './library/stored-tracks';

export {
  isRemoteUrlFresh,
  LOCAL_MUSIC_STORAGE_KEY,
  type LocalMusicTrack,
  URL_EXPIRY_MS,
} from './library/stored-tracks';

interface LocalMusicState {
  tracks: LocalMusicTrack[];
  currentIndex: number;
  /** Whether the current song should be playing on this phone. */
  isPlaying: boolean;
  /** The player is waiting for data. */
  isBuffering: boolean;
  /** Position in the current song. */
  positionMs: number;
  /** 0 when unknown. */
  durationMs: number;
  /** The latest request to seek. Each has a higher id. */
  seekRequest: { id: number; ms: number } | null;
  isRepeat: boolean;
  /** From 0 to 100. */
  volume: number;
  allowCellularPreload: boolean;

  addTracks: (songs: LocalMusicTrack[]) => void;
  removeTrack: (id: string) => void;
  moveTrack: (from: number, to: number) => void;
  reorderTracks: (tracks: LocalMusicTrack[]) => void;
  updateTrackRemoteUrl: (id: string, remoteUrl: string, remoteUrlAt?: number) => void;
  clearTracks: () => void;
  loadTracks: () => void;
  setCurrentIndex: (index: number) => void;
  setIsPlaying: (isPlaying: boolean) => void;
  toggleRepeat: () => void;
  setVolume: (volume: number) => void;
  playNext: () => void;
  playPrevious: () => void;
  requestSeek: (positionMs: number) => void;
  setAllowCellularPreload: (isAllowed: boolean) => void;
}

const FROM_START = { positionMs: 0, durationMs: 0 };

/** Two songs with the same title and size are the same song, whatever their ids. */
const keyOf = ({ title, size }: LocalMusicTrack) => `${title}:${size ?? 0}`;

/** The index of the current song after a song was moved. */
function afterMove(current: number, from: number, to: number): number {
  if (current === from) return to;
  if (from < current && current <= to) return current - 1;
  return to <= current && current < from ? current + 1 : current;
}

export const useLocalMusicStore = create<LocalMusicState>()((set, get) => {
  const keep = (tracks: LocalMusicTrack[], change: Partial<LocalMusicState> = {}) => {
    set({ tracks, ...change });
    persistTracks(tracks);
  };
  const step = (by: 1 | -1) => {
    const { tracks, currentIndex, isRepeat, requestSeek } = get();
    if (tracks.length === 0) return;
    const next = isRepeat ? currentIndex : (currentIndex + by + tracks.length) % tracks.length;
    set({ currentIndex: next, isPlaying: true, ...(!isRepeat && FROM_START) });
    // The players only react to a new song, so the same one must be rewound.
    if (next === currentIndex) requestSeek(0);
  };
  return {
    tracks: readStoredTracks(),
    currentIndex: 0,
    isPlaying: false,
    isBuffering: false,
    ...FROM_START,
    seekRequest: null,
    isRepeat: false,
    volume: 80,
    allowCellularPreload: false,

    addTracks(songs) {
      const { tracks } = get();
      const ids = new Set(tracks.map(({ id }) => id));
      const keys = new Set(tracks.map(keyOf));
      keep([...tracks, ...songs.filter((song) => !ids.has(song.id) && !keys.has(keyOf(song)))]);
    },
    removeTrack(id) {
      const { tracks, currentIndex, isPlaying } = get();
      const place = tracks.findIndex((song) => song.id === id);
      const removed = tracks[place];
      if (!removed) return;
      const rest = tracks.filter((_, index) => index !== place);
      const last = Math.max(0, rest.length - 1);
      keep(rest, {
        currentIndex: place < currentIndex ? currentIndex - 1 : Math.min(currentIndex, last),
        isPlaying: isPlaying && rest.length > 0,
        ...(place === currentIndex && FROM_START),
      });
      // Nothing else would ever delete it, and a copy has up to 15 MB.
      musicFiles.removeCopy(removed.uri);
    },
    moveTrack(from, to) {
      const { tracks, currentIndex } = get();
      const song = tracks[from];
      if (!song || !tracks[to]) return;
      const moved = tracks.filter((_, index) => index !== from);
      moved.splice(to, 0, song);
      keep(moved, { currentIndex: afterMove(currentIndex, from, to) });
    },
    reorderTracks: (tracks) => keep(tracks),
    updateTrackRemoteUrl(id, remoteUrl, remoteUrlAt = Date.now()) {
      keep(get().tracks.map((song) => (song.id === id ? { ...song, remoteUrl, remoteUrlAt } : song)));
    },
    clearTracks() {
      const { tracks } = get();
      keep([], { currentIndex: 0, isPlaying: false });
      for (const { uri } of tracks) musicFiles.removeCopy(uri);
    },
    loadTracks() {
      set({ tracks: readStoredTracks() });
      void hydrateLocalMusicFromFile();
    },
    setCurrentIndex(index) {
      const { tracks, currentIndex } = get();
      if (!tracks[index]) return;
      set({ currentIndex: index, isPlaying: true, ...(index !== currentIndex && FROM_START) });
    },
    setIsPlaying: (isPlaying) => set({ isPlaying }),
    toggleRepeat: () => set({ isRepeat: !get().isRepeat }),
    setVolume: (volume) => set({ volume: Math.min(100, Math.max(0, volume)) }),
    playNext: () => step(1),
    playPrevious: () => step(-1),
    requestSeek(position) {
      const ms = Math.max(0, position);
      set({ positionMs: ms, seekRequest: { id: (get().seekRequest?.id ?? 0) + 1, ms } });
    },
    setAllowCellularPreload: (allowCellularPreload) => set({ allowCellularPreload }),
  };
});

/** Restores songs that are listed only in the backup file. Never rejects. */
export const hydrateLocalMusicFromFile = (): Promise<void> =>
  mergeFromFile(
    () => useLocalMusicStore.getState().tracks,
    (tracks) => useLocalMusicStore.setState({ tracks }),
  );

void hydrateLocalMusicFromFile();
