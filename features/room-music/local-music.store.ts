// The music that this phone plays into a room.
import { create } from 'zustand';

interface LocalMusicState {
  /** Of the current song, in milliseconds. */
  positionMs: number;
  /** 0 when unknown. */
  durationMs: number;
  /** The player waits for the song's data. */
  isBuffering: boolean;
  /** The latest wish to go to another place of the song; each has a higher number than the one before. */
  seekRequest: { id: number; ms: number } | null;
  requestSeek: (positionMs: number) => void;
}

export const useLocalMusicStore = create<LocalMusicState>()((set, get) => ({
  positionMs: 0,
  durationMs: 0,
  isBuffering: false,
  seekRequest: null,
  requestSeek(position) {
    const ms = Math.max(0, position);
    set({ positionMs: ms, seekRequest: { id: (get().seekRequest?.id ?? 0) + 1, ms } });
  },
}));
