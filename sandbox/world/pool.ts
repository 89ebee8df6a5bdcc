/*
 * Plugs the pool rules into the shared shot-game registration and supplies candidate strokes for a
 * state.
 */
import type { PoolState } from '@/shared/wire/table-games';
import { beginPool, type CalledStroke, judgePool, poolPots, poolSafeties } from './pool-rules';
import { registerShotGame } from './shot-matches';

export const pool = registerShotGame<PoolState, CalledStroke>({
  gameType: 'pool',
  seats: [2, 2],
  begin: beginPool,
  judge: judgePool,
  pass: (state, to) => ({ ...state, currentTurnIndex: to }),
  standing: ({ players }) => players.map(({ userId }) => userId),
  ideas(state, isPro, random) {
    if (state.phase === 'break') {
      return [{ angle: 0, power: 0.5, ...(isPro && { calledPocketIndex: 2 }) }];
    }
    // At most two pots come first, then the safeties; the called pocket is stripped from each
    // stroke unless `isPro` is set.
    return [...poolPots(state).slice(0, 2), ...poolSafeties(state, random)].map(
      ({ calledPocketIndex, ...stroke }) => ({ ...stroke, ...(isPro && { calledPocketIndex }) }),
    );
  },
  maxAimError: 0.022,
});
