import { create } from 'zustand';

export interface ActiveMatching {
  kind: 'game' | 'blind_date';
  game?: string;
  mode?: string;
  buyIn?: number;
  ticketId?: string;
  joinedAt: number;
}

interface MatchingState {
  status: 'idle' | 'searching';
  active: ActiveMatching | null;
  /** Why the previous search was cancelled. */
  cancelNotice: string | null;
  setActiveMatching: (active: ActiveMatching) => void;
  clearActiveMatching: () => void;
  setCancelNotice: (cancelNotice: string | null) => void;
  reset: () => void;
}

const IDLE = { status: 'idle', active: null } as const;

/** The user's only running search, for a game or a blind date. */
export const useMatchingStore = create<MatchingState>((set) => ({
  ...IDLE,
  cancelNotice: null,
  setActiveMatching: (active) => set({ status: 'searching', active }),
  clearActiveMatching: () => set(IDLE),
  setCancelNotice: (cancelNotice) => set({ cancelNotice }),
  reset: () => set({ ...IDLE, cancelNotice: null }),
}));
