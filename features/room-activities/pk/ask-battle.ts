import type { PkBattle, PkState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/** Changes when a battle is found, starts or ends, but not with its scores. */
const phaseOf = (pk: PkState): string =>
  pk.status === 'battle' ? `${pk.battle.battleId} ${pk.battle.status}` : pk.status;

type Answer = PkState | { status: 'battle'; battle?: PkBattle | null } | null | undefined;

/** Without its battle, the state can't be shown. An event brings it. */
const isComplete = (answer: Answer): answer is PkState =>
  answer?.status === 'battle' ? !!answer.battle : !!answer?.status;

/**
 * Sends a request about the room's battle. Ignores the response if an event has changed the battle meanwhile,
 * or the user has left the room.
 */
export async function askBattle(roomId: string, ask: () => Promise<Answer>): Promise<void> {
  const { pk: pkBefore } = useRoomStore.getState();
  let answer: Answer;
  try {
    answer = await ask();
  } catch (error) {
    // Both hosts may press "Start" at the same time. The second request is refused, but the battle has started.
    if (phaseOf(useRoomStore.getState().pk) !== phaseOf(pkBefore)) return;
    throw error;
  }
  const { pk, activeRoomId, setPk } = useRoomStore.getState();
  if (isComplete(answer) && activeRoomId === roomId && pk === pkBefore) setPk(answer);
}
