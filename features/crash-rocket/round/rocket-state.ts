// The state of a round as a pure reducer. All times are converted to the phone's clock.
import type { RocketSnapshot, RoundHistoryEntry, RoundPhase, RoundPhaseEvent } from '@/shared/wire/minigames';

export interface CashOut {
  multiplier: number;
  payout: number;
}

export interface RocketState {
  /** "calculating" while the rocket flies, "result" after it has burst. */
  phase: RoundPhase;
  roundId: string;
  /** The phone's clock minus the server's, in milliseconds. */
  clockOffset: number;
  /** Server time of the latest phase event. Older ones are ignored. */
  newestServerTime: number;
  bettingEndsAt: number;
  flightStartMs: number;
  /** 0 if the server hasn't sent it. */
  flightEndsAt: number;
  exploded: boolean;
  crashMultiplier: number | null;
  /** The server should have reported the burst by now. */
  stalled: boolean;
  /** The burst is so late that the player may load the round again. */
  isTimeout: boolean;
  todayTotalWagered: number | null;
  /** Newest first. */
  historyMultipliers: number[];
  /** What players of this round were paid, newest first. */
  cashoutFeed: CashOut[];
  /** The accepted bets of this round. */
  confirmedBet: number;
  myCashout: CashOut | null;
  /** A payout that the player hasn't seen yet. It may be from a round that ended while the game was closed. */
  celebration: CashOut | null;
}

export type RocketEvent =
  | { type: 'snapshot'; snapshot: RocketSnapshot }
  | { type: 'phase'; phaseEvent: RoundPhaseEvent }
  | { type: 'burst'; multiplier?: number }
  /** Somebody in this round has cashed out. */
  | { type: 'notice'; cashOut: CashOut }
  | { type: 'overdue' | 'timeout' | 'retry' | 'collect' }
  /** `total` is everything that the server has accepted in this round. */
  | { type: 'staked'; roundId: string; total: number }
  | { type: 'cashedOut'; roundId: string; cashOut: CashOut; isCollected: boolean };

const FIRST_COUNTDOWN_MS = 10_000;
const MAX_BURSTS = 14;
const MAX_NOTICES = 5;

export const initialRocketState = (now: number, serverTime = now): RocketState => ({
  phase: 'betting',
  roundId: '',
  clockOffset: now - serverTime,
  newestServerTime: 0,
  bettingEndsAt: now + FIRST_COUNTDOWN_MS,
  flightStartMs: 0,
  flightEndsAt: 0,
  exploded: false,
  crashMultiplier: null,
  stalled: false,
  isTimeout: false,
  todayTotalWagered: null,
  historyMultipliers: [],
  cashoutFeed: [],
  confirmedBet: 0,
  myCashout: null,
  celebration: null,
});

const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);

function burstOf(entry: RoundHistoryEntry | undefined | null): number | null {
  const multiplier = typeof entry === 'object' ? entry?.multiplier : entry;
  const burst = typeof multiplier === 'string' ? Number.parseFloat(multiplier.replace('x', '')) : multiplier;
  return isNumber(burst) ? burst : null;
}

/** Resets everything about the burst of a rocket. */
const noBurst = { exploded: false, crashMultiplier: null, stalled: false, isTimeout: false } as const;

/** State that is reset for each new round. */
const noStake = { confirmedBet: 0, myCashout: null, celebration: null, cashoutFeed: [] };

interface Times {
  startsAt?: number;
  endsAt?: number;
}

function enterPhase(state: RocketState, phase: RoundPhase, { startsAt, endsAt }: Times, now: number) {
  if (phase === 'betting') return { ...state, ...noBurst, phase, bettingEndsAt: endsAt ?? now };
  if (phase === 'calculating')
    return { ...state, ...noBurst, phase, flightStartMs: startsAt ?? now, flightEndsAt: endsAt ?? 0 };
  return { ...state, phase };
}

/** The same phase was reported again. Only its end can have changed. */
function renew(state: RocketState, { endsAt }: Times): RocketState {
  if (endsAt === undefined || state.exploded) return state;
  if (state.phase === 'betting') return { ...state, bettingEndsAt: endsAt };
  return state.phase === 'calculating' ? { ...state, flightEndsAt: endsAt } : state;
}

/** `isLaunch`: the rocket starts right now. Otherwise the flight may have begun earlier. */
function takePhase(
  state: RocketState,
  phaseEvent: RoundPhaseEvent,
  now: number,
  isLaunch: boolean,
): RocketState {
  const { phase = state.phase, roundId = '', serverTime, serverNow = serverTime } = phaseEvent;
  // A late response must not restart an earlier phase.
  if (serverNow !== undefined && serverNow < state.newestServerTime) return state;
  const clockOffset = serverNow === undefined ? state.clockOffset : now - serverNow;
  const toPhoneTime = (time?: number) => (isNumber(time) ? time + clockOffset : undefined);
  const isNew = roundId !== state.roundId;
  const updated = {
    ...state,
    ...(isNew && state.roundId !== '' && noStake),
    roundId,
    clockOffset,
    newestServerTime: serverNow ?? state.newestServerTime,
  };
  const times = {
    startsAt: isLaunch ? now : toPhoneTime(phaseEvent.startsAt),
    endsAt: toPhoneTime(phaseEvent.endsAt),
  };
  if (!isNew && phase === state.phase) return renew(updated, times);
  return enterPhase(updated, phase, times, now);
}

function takeSnapshot(state: RocketState, snapshot: RocketSnapshot, now: number): RocketState {
  const { lastResult, myTotalBet, todayTotalWagered } = snapshot;
  const isLaunch = false;
  let next = { ...takePhase(state, snapshot, now, isLaunch), stalled: false, isTimeout: false };
  // Before the first burst, `lastResult` may be null.
  const history =
    snapshot.recentHistory ??
    snapshot.history ??
    (typeof lastResult === 'object' ? lastResult?.history : undefined);
  if (Array.isArray(history)) {
    const bursts = history.map(burstOf).filter((burst) => burst !== null);
    next = { ...next, historyMultipliers: bursts };
  }
  if (isNumber(todayTotalWagered)) next = { ...next, todayTotalWagered };
  if (isNumber(myTotalBet) && myTotalBet > 0 && snapshot.roundId === next.roundId)
    // The snapshot may be older than the confirmation of the last stake.
    next = { ...next, confirmedBet: Math.max(next.confirmedBet, myTotalBet) };
  // The event of the burst was missed.
  if (next.phase === 'result' && !next.exploded)
    next = { ...next, ...noBurst, exploded: true, crashMultiplier: burstOf(lastResult) ?? 1 };
  return next;
}

export function rocketReducer(state: RocketState, event: RocketEvent, now: number): RocketState {
  switch (event.type) {
    case 'snapshot':
      return takeSnapshot(state, event.snapshot, now);
    case 'phase':
      return takePhase(state, event.phaseEvent, now, event.phaseEvent.phase === 'calculating');
    case 'burst': {
      const multiplier = event.multiplier ?? 1;
      const historyMultipliers = [multiplier, ...state.historyMultipliers].slice(0, MAX_BURSTS);
      const burst = { exploded: true, crashMultiplier: multiplier, phase: 'result' } as const;
      return { ...state, ...noBurst, ...burst, historyMultipliers };
    }
    case 'notice':
      return { ...state, cashoutFeed: [event.cashOut, ...state.cashoutFeed].slice(0, MAX_NOTICES) };
    case 'overdue':
      return { ...state, stalled: true };
    case 'timeout':
      return state.stalled ? { ...state, isTimeout: true } : state;
    case 'retry':
      return { ...state, isTimeout: false };
    case 'staked':
      return event.roundId === state.roundId
        ? { ...state, confirmedBet: Math.max(state.confirmedBet, event.total) }
        : state;
    case 'cashedOut': {
      const { roundId, cashOut, isCollected } = event;
      const isOfThisRound = roundId === state.roundId;
      if (isCollected && !isOfThisRound) return state;
      return {
        ...state,
        myCashout: isOfThisRound ? cashOut : state.myCashout,
        celebration: isCollected ? state.celebration : cashOut,
      };
    }
    case 'collect':
      return { ...state, celebration: null };
  }
}

export type MainControl = 'confirmed' | 'bet' | 'cashOut' | 'cashedOut' | 'watching' | 'over';

/** What the large button does. */
export function mainControlOf(
  { phase, confirmedBet, myCashout }: Pick<RocketState, 'phase' | 'confirmedBet' | 'myCashout'>,
  pendingStake: number,
): MainControl {
  if (phase === 'betting') return confirmedBet > 0 && pendingStake === 0 ? 'confirmed' : 'bet';
  if (phase !== 'calculating') return 'over';
  if (myCashout) return 'cashedOut';
  return confirmedBet > 0 ? 'cashOut' : 'watching';
}
