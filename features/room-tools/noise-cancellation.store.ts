// Whether "super" noise cancellation is on: it removes more noise than the voice connection does by itself. The setting
// applies to all rooms.
import { create } from 'zustand';
import { remember, storage } from '@/lib/mmkv';

interface NoiseCancellationState {
  isSuperEnabled: boolean;
  setSuperEnabled: (isEnabled: boolean) => void;
  toggleSuper: () => void;
}

const STORAGE_KEY = 'room.noiseCancellation.v1';

function readStored(): boolean {
  try {
    return Boolean(JSON.parse(storage.getString(STORAGE_KEY) || 'null')?.isSuperEnabled);
  } catch {
    return false;
  }
}

export const useNoiseCancellationStore = create<NoiseCancellationState>()((set, get) => ({
  isSuperEnabled: readStored(),
  setSuperEnabled(isSuperEnabled) {
    set({ isSuperEnabled });
    remember(STORAGE_KEY, JSON.stringify({ isSuperEnabled }));
  },
  toggleSuper: () => get().setSuperEnabled(!get().isSuperEnabled),
}));
