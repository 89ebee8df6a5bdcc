// From an offered match to its table. Works whether or not the offer is on screen.
import { openRoom } from '@/features/room-session/open-room';
import { remember, storage } from '@/lib/mmkv';
import { session } from '@/lib/session';
import { useGameMatchStore } from '../game-match.store';
import { leaveCurrentRoomForGame } from '../leave-room-for-game';

interface MatchedTable {
  matchId?: string | null;
  game?: string | null;
  roomId?: string | null;
  tableMatchId?: string | null;
}

/** A match is told of over two sockets and by the answer to "accept": its table opens once. */
const entered = new Set<string>();
let lastFound: string | null = null;
/** Kept apart from the offer, whose time may run out while the other one still accepts. */
let accepted: string | null = null;
/** The same for the next start of the application, which is offered the match again. */
const acceptedKey = () => `matching.accepted.${session.userId()}`;

export function noteFound(matchId: string): void {
  if (matchId === lastFound) return;
  lastFound = matchId;
  entered.delete(matchId);
  if (storage.getString(acceptedKey()) === matchId) accepted = matchId;
}

/** Offered on this phone, whether or not the yes was said here. */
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
  const autoGame = game || held.game || 'pool';
  await leaveCurrentRoomForGame(async () => {
    if (roomId && tableMatchId) void openRoom(roomId, { autoGame, matchId: tableMatchId, autoJoinSeat: 1 });
  });
  const now = useGameMatchStore.getState();
  if (now.matchId === key) now.reset();
}

export function forgetTables(): void {
  entered.clear();
  lastFound = null;
  accepted = null;
}
