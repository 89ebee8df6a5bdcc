import { router } from 'expo-router';
import { openRoom } from '@/features/room-session/open-room';
import { useRoomStore } from '@/store/room.store';
import { leaveCurrentRoomForGame } from './leave-room-for-game';

interface TablePlace {
  gameType: string;
  matchId: string;
  /** Ludo and Teen Patti are also played outside the rooms, on screens of their own. */
  roomId?: string | null;
  /** Of a table with a free seat. Who comes to a free table sits down at once; any other one first names its price. */
  buyIn?: number;
}

/** Opens the table where it stands. */
export async function goToTable({ gameType, matchId, roomId, buyIn }: TablePlace): Promise<void> {
  if (!roomId) return router.push(`/${gameType}?matchId=${encodeURIComponent(matchId)}`);
  const wish = buyIn === 0 ? { autoJoinSeat: 1 } : {};
  const enter = async () => void openRoom(roomId, { autoGame: gameType, matchId, ...wish });
  // Nobody gives up their seat and voice to come to the room that they are in.
  if (useRoomStore.getState().activeRoomId === roomId) await enter();
  else await leaveCurrentRoomForGame(enter);
}
