import { router } from 'expo-router';
import { leaveCurrentRoomForGame } from '@/features/matching/leave-room-for-game';
import { openRoom } from '@/features/room-session/open-room';
import { useRoomStore } from '@/store/room.store';

interface TablePlace {
  gameType: string;
  matchId: string;
  /** Ludo and Teen Patti are also played outside the rooms, on screens of their own. */
  roomId?: string | null;
}

/** Opens the table where it stands. */
export async function goToTable(
  { gameType, matchId, roomId }: TablePlace,
  wishes?: { autoJoinSeat: number },
): Promise<void> {
  if (!roomId) return router.push(`/${gameType}?matchId=${encodeURIComponent(matchId)}`);
  const enter = async () => void openRoom(roomId, { autoGame: gameType, matchId, ...wishes });
  // Nobody gives up their seat and voice to come to the room that they are in.
  if (useRoomStore.getState().activeRoomId === roomId) await enter();
  else await leaveCurrentRoomForGame(enter);
}
