import type { PkState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/**
 * Sends a request about the room's battle. Ignores the response if an event has changed the battle meanwhile,
 * or the user has left the room.
 */
export async function askBattle(roomId: string, ask: () => Promise<PkState | undefined>): Promise<void> {
  const { pk: pkBefore } = useRoomStore.getState();
  const answer = await ask();
  const { pk, activeRoomId, setPk } = useRoomStore.getState();
  if (answer?.status && activeRoomId === roomId && pk === pkBefore) setPk(answer);
}
