import type { PkState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/** Changes when a battle is found, starts or ends, but not with its scores. */
const phaseOf = (pk: PkState): string =>
  pk.status === 'battle' ? `${pk.battle.battleId} ${pk.battle.status}` : pk.status;

/**
 * Sends a request about the room's battle. Ignores the response if an event has changed the battle meanwhile,
 * or the user has left the room.
 */
export async function askBattle(roomId: string, ask: () => Promise<PkState | undefined>): Promise<void> {
  const { pk: pkBefore } = useRoomStore.getState();
  let answer: PkState | undefined;
  try {
    answer = await ask();
  } catch (error) {
    // Both hosts may press "Start" at the same time. The second request is refused, but the battle has started.
    if (phaseOf(useRoomStore.getState().pk) !== phaseOf(pkBefore)) return;
    throw error;
  }
  const { pk, activeRoomId, setPk } = useRoomStore.getState();
  if (answer?.status && activeRoomId === roomId && pk === pkBefore) setPk(answer);
}
