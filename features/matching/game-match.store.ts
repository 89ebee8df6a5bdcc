import { create } from 'zustand';
import { serverNow } from '@/lib/time/server-clock';
import type { GameTicket, MatchedPlayer } from '@/shared/wire/matching';
import type { ServerTime } from '@/shared/wire/table-games';

interface GameMatch {
  status: 'idle' | 'searching' | 'found' | 'ready';
  ticketId: string | null;
  game: string | null;
  mode: string | null;
  /** In gold; 0 for a free match. */
  buyIn: number;
  joinedAt: number | null;
  /** Id of the offered match. Its table has an id of its own: `tableMatchId`. */
  matchId: string | null;
  acceptUntil: ServerTime | null;
  players: MatchedPlayer[];
  roomId: string | null;
  tableMatchId: string | null;
  isAccepted: boolean;
}

interface Terms {
  mode?: string | null;
  buyIn?: number | null;
}

export interface FoundMatch extends Terms {
  matchId: string;
  game: string;
  acceptUntil?: ServerTime | null;
  players?: MatchedPlayer[];
}

export interface ReadyMatch extends Terms {
  matchId: string;
  game: string;
  tableMatchId: string;
  roomId: string;
}

interface Actions {
  setSearching: (ticket: Omit<GameTicket, 'status'>) => void;
  setFound: (match: FoundMatch) => void;
  setAccepted: () => void;
  setReady: (match: ReadyMatch) => void;
  setCancelled: (reason?: string) => void;
  reset: () => void;
}

const IDLE: GameMatch = {
  status: 'idle',
  ticketId: null,
  game: null,
  mode: null,
  buyIn: 0,
  joinedAt: null,
  matchId: null,
  acceptUntil: null,
  players: [],
  roomId: null,
  tableMatchId: null,
  isAccepted: false,
};

const termsOf = ({ mode, buyIn }: Terms) => ({ mode: mode || 'standard', buyIn: buyIn || 0 });

/** The user's search for a game and the offered match, as last reported by the server. */
export const useGameMatchStore = create<GameMatch & Actions>((set) => ({
  ...IDLE,
  setSearching: ({ ticketId, game, joinedAt, ...terms }) =>
    set({
      status: 'searching',
      ticketId,
      game,
      ...termsOf(terms),
      joinedAt: joinedAt || serverNow(),
      matchId: null,
      acceptUntil: null,
      isAccepted: false,
    }),
  setFound: ({ matchId, game, acceptUntil = null, players = [], ...terms }) =>
    set({ status: 'found', matchId, game, ...termsOf(terms), acceptUntil, players, isAccepted: false }),
  setAccepted: () => set({ isAccepted: true }),
  setReady: ({ matchId, game, tableMatchId, roomId, ...terms }) =>
    set({ status: 'ready', matchId, game, tableMatchId, roomId, ...termsOf(terms) }),
  setCancelled: () => set(({ joinedAt }) => ({ ...IDLE, joinedAt })),
  reset: () => set(IDLE),
}));

/**
 * Call this before a request whose response may say "searching", and pass the ticket to the returned
 * function. That function returns false, and changes nothing, if a match was found while the request was running.
 */
export function prepareSearchUpdate(): (ticket: Omit<GameTicket, 'status'>) => boolean {
  const before = useGameMatchStore.getState().matchId;
  return (ticket) => {
    const { matchId, setSearching } = useGameMatchStore.getState();
    if (matchId && matchId !== before) return false;
    setSearching(ticket);
    return true;
  };
}
