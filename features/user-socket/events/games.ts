// Passes game events on to the game that is open, and balances that come with them to the wallet.
import { applyWalletBalance } from '@/lib/balance-guard';
import {
  emitBlindDateEvent,
  emitGameMatchEvent,
  emitGameResult,
  emitLudoState,
  emitRoundGameEvent,
  emitTableGameEvent,
} from '@/lib/event-buses';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { EventEnvelope } from '@/shared/wire/event';
import { type Handler, type Handlers, type Payload, refresh } from './event';

/** Runs the listeners of a game later and catches their errors, so that they can't stop other handlers. */
function afterwards(deliver: () => void): void {
  Promise.resolve()
    .then(deliver)
    .catch((error) => console.error('[UserSocket] A game failed on an event:', error));
}

const tableGame: Handler = (payload, event) =>
  afterwards(() => emitTableGameEvent(event.type, payload, event.id || event._id));

const roundGame: Handler = (payload, { type }) => emitRoundGameEvent(type, payload);

const gameResult: Handler = (payload, event) => {
  emitGameResult(payload);
  tableGame(payload, event);
};

function applyBalance(
  balance: unknown,
  { balanceVersion }: Payload,
  options: { isSettlement: boolean },
): void {
  if (typeof balance !== 'number') return;
  applyWalletBalance(queryClient, balance, balanceVersion, options);
  refresh(APP_QUERY_KEYS.user.wallet);
}

export const gameHandlers: Handlers = {
  LUDO_STATE: ({ match }) => emitLudoState(match),
  GAME_RESULT: gameResult,
  LUDO_MATCH_FINISHED: gameResult,
  GAME_ROUND_PHASE: roundGame,
  GAME_ROUND_RESULT: roundGame,
  CRASH_USER_CASHOUT: roundGame,
  GAME_BET_CONFIRMED: (payload, event) => {
    roundGame(payload, event);
    applyBalance(payload.newBalanceCoins ?? payload.balance, payload, { isSettlement: false });
  },
  GAME_ROUND_SETTLED: (payload, event) => {
    roundGame(payload, event);
    applyBalance(payload.balance ?? payload.newBalanceCoins, payload, { isSettlement: true });
  },
};

// These events have their fields next to `type`, not in `payload`, so pass on the whole event.
const blindDate = (event: EventEnvelope) => afterwards(() => emitBlindDateEvent({ ...event }));
const gameMatch = (event: EventEnvelope) => afterwards(() => emitGameMatchEvent({ ...event }));

/** Handlers for all event types that begin with the given prefix. */
export const gameHandlersByPrefix: Handlers = {
  VIRU_: tableGame,
  CARROM_: tableGame,
  POOL_: tableGame,
  TRIVIA_: tableGame,
  TABLE_GAME_: tableGame,
  DRAW_: tableGame,
  TEEN_PATTI_: tableGame,
  SPY_: tableGame,
  BLIND_DATE_: (_, event) => blindDate(event),
  GAME_MATCH_: (_, event) => gameMatch(event),
  // The search for an opponent, or for a date.
  MATCHING_: (_, event) => {
    gameMatch(event);
    blindDate(event);
  },
};
