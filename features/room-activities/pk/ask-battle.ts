import type { PkState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/** Asks about the room's battle. The answer counts unless an event has told something newer, or the room was left. */
export async function askBattle(roomId: string, ask: () => Promise<PkState | undefined>): Promise<void> {
  const { pk: asked } = useRoomStore.getState();
  const answer = await ask();
  const { pk, activeRoomId, setPk } = useRoomStore.getState();
  if (answer?.status && activeRoomId === roomId && pk === asked) setPk(answer);
}
