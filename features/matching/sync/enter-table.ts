// Opens the table of an accepted match, whether or not the offer is still on screen.
import { openRoom } from '@/features/room-session/open-room';
import { remember, storage } from '@/lib/mmkv';
import { session } from '@/lib/session';
import { useGameMatchStore } from '../game-match.store';
import { enterRoomForGame } from '../leave-room-for-game';
import { useMatchingStore } from '../matching.store';

interface MatchedTable {
  matchId?: string | null;
  game?: string | null;
  roomId: string;
  tableMatchId: string;
}

/** Matches whose table was opened. Two sockets and the response to "accept" may all report the same start. */
const entered = new Set<string>();
let lastFound: string | null = null;
/**
 * The match that the user accepted. Kept apart from the offer, which may expire before the opponent accepts.
 */
let accepted: string | null = null;
/** Storage key of the accepted match. The server may offer the match again after a restart. */
const acceptedKey = () => `matching.accepted.${session.userId()}`;

export function noteFound(matchId: string): void {
  if (matchId === lastFound) return;
  lastFound = matchId;
  entered.delete(matchId);
  if (storage.getString(acceptedKey()) === matchId) accepted = matchId;
}

/** Whether the match was offered on this phone. It may have been accepted on another one. */
export const wasOffered = (matchId: string): boolean => lastFound === matchId;

export const noteAccepted = (matchId: string): void => {
  accepted = matchId;
  remember(acceptedKey(), matchId);
};

export const forgetAccepted = (matchId: string): void => {
  if (accepted !== matchId) return;
  accepted = null;
  storage.remove(acceptedKey());
};

export const wasAccepted = (matchId: string): boolean => accepted === matchId;

export async function enterTable({ matchId, game, roomId, tableMatchId }: MatchedTable): Promise<void> {
  const held = useGameMatchStore.getState();
  const key = matchId || held.matchId;
  if (!key || entered.has(key)) return;
  entered.add(key);
  useMatchingStore.getState().clearActiveMatching();
  const autoGame = game || held.game || 'pool';
  await enterRoomForGame(
    roomId,
    async () => void openRoom(roomId, { autoGame, matchId: tableMatchId, autoJoinSeat: 1 }),
  );
  const latest = useGameMatchStore.getState();
  if (latest.matchId === key) latest.reset();
}

export function forgetTables(): void {
  entered.clear();
  lastFound = null;
  accepted = null;
}
