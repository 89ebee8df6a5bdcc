// The rocket game that all players share. The next round only begins if somebody still watches.
import {
  burstPointOf,
  CRASH_MAX_MULTIPLIER,
  crashPayout,
  flightDurationForMultiplier,
  multiplierAtElapsedMs,
} from '@/shared/crash-curve';
import type { RoundPhase, RoundSettlement } from '@/shared/wire/minigames';
import { refuse } from '../http/refusal';
import { dateKey } from './calendar';
import { pay, payStake, walletOf } from './wallets';
import { type World, worldState } from './world';

const GAME = 'crash-rocket';
const BETTING_MS = 10_000;
const RESULT_MS = 4_000;
const SUBSCRIPTION_MS = 60_000;
const MAX_SHOWN = 14;
const MAX_KEPT = 40;
const MAX_STAKED = 10_000_000;
/** How many simulated people play each round. */
const CREW = 6;

/** A user's stake in a running round. */
interface Ride {
  /**
   * The sum of the user's stakes on this round, because each further stake before launch is added
   * to it.
   */
  stake: number;
  /**
   * Set at most once, during the flight. If it is still missing when the rocket bursts, the stake
   * is lost.
   */
  cashOut?: { multiplier: number; payout: number };
}

/**
 * One round object is changed in place through betting, flight and result. The clock callbacks
 * hold on to it, so replacing it between phases would split them from what the other functions
 * read.
 */
interface Round {
  id: string;
  number: number;
  phase: RoundPhase;
  /**
   * Start of the current phase, not of the round. During the flight it is the launch time, from
   * which cashOut measures the multiplier.
   */
  startsAt: number;
  endsAt: number;
  /**
   * Stays 1 during betting; launch fills in the real value.
   */
  burstMultiplier: number;
  rides: Map<string, Ride>;
}

/** A round in the history of a user who had a stake in it. */
export interface Flight {
  roundId: string;
  /**
   * Time of the last change, since each stake, cash-out and result writes the entry anew.
   */
  at: number;
  totalBet: number;
  payout: number;
  multiplier: number;
  isOver: boolean;
}

/**
 * The subscribers map holds the time at which each user's subscription runs out. Round numbers,
 * past bursts and settlements stay here while no round is running, so a later round continues from
 * them.
 */
const states = worldState(() => ({
  round: null as Round | null,
  lastNumber: 0,
  subscribers: new Map<string, number>(),
  /** Multipliers at which the next rockets burst, if ../controls.ts has set them. */
  nextBursts: [] as number[],
  /** Multipliers at which past rockets burst, the latest first. */
  bursts: [] as number[],
  settlements: new Map<string, RoundSettlement>(),
  flights: new Map<string, Flight[]>(),
  pool: { day: '', coins: 0 },
}));

/**
 * The random stream is named after the round number. Real rounds count up from 1, so the invented
 * history can use 0 and below without sharing a stream with them.
 */
const drawBurst = (world: World, number: number) => burstPointOf(world.random(`burst:${number}`).next());

function roundOf(world: World): Round {
  const state = states(world);
  if (!state.round) {
    // Only the very first round needs an invented history. After a pause the real bursts are still
    // there and are kept.
    if (state.bursts.length === 0)
      state.bursts = Array.from({ length: MAX_SHOWN }, (_, back) => drawBurst(world, -back));
    beginBetting(world);
  }
  return state.round!;
}

const lastResult = (world: World) => ({ multiplier: states(world).bursts[0] ?? 1 });

function beginBetting(world: World): void {
  const now = world.now();
  const state = states(world);
  // The counter is never reset, so a round after a pause gets a new id and can't be confused with
  // an entry in somebody's history.
  const number = ++state.lastNumber;
  const round: Round = {
    id: `${GAME}-${number}`,
    number,
    phase: 'betting',
    startsAt: now,
    endsAt: now + BETTING_MS,
    burstMultiplier: 1,
    rides: new Map(),
  };
  state.round = round;
  tellPhase(world, round);
  world.clock.after(round.endsAt - world.now(), () => launch(world, round));
}

function launch(world: World, round: Round): void {
  const { nextBursts } = states(world);
  // A burst set by hand goes first, in the order in which the values were queued, and each is used
  // for one round. Because the choice falls at launch, a value set during betting still affects
  // this round.
  round.burstMultiplier = nextBursts.shift() ?? drawBurst(world, round.number);
  // While the rocket flies, the phase has the name that all games in rounds use between the bets and the result.
  round.phase = 'calculating';
  round.startsAt = world.now();
  round.endsAt = round.startsAt + flightDurationForMultiplier(round.burstMultiplier);
  tellPhase(world, round);
  flyCrew(world, round);
  world.clock.after(round.endsAt - world.now(), () => burst(world, round));
}

/** Lets the simulated players cash out on the way up. */
function flyCrew(world: World, round: Round): void {
  const random = world.random(`crew:${round.number}`);
  for (let seat = 0; seat < CREW; seat++) {
    // Squaring the draw makes early exits more frequent: a draw of 0.5 gives 1.1 + 0.25 * 4 = 2.1,
    // not 3.1. The result is rounded to two decimals.
    const multiplier = Math.round((1.1 + random.next() ** 2 * 4) * 100) / 100;
    const stake = random.pick([1_000, 5_000, 10_000, 50_000, 100_000]);
    // Counts towards the day's total whether or not this player gets out in time. The crew is not
    // in the round's rides, so it has no wallet, settlement or history.
    poolOf(world).coins += stake;
    // Must be strictly below the burst point. A player who aimed for exactly that point or higher
    // goes down silently.
    if (multiplier < round.burstMultiplier)
      world.clock.after(flightDurationForMultiplier(multiplier), () =>
        tell(world, 'CRASH_USER_CASHOUT', { multiplier, payout: crashPayout(stake, multiplier) }),
      );
  }
}

function burst(world: World, round: Round): void {
  const { bursts, settlements, subscribers } = states(world);
  // Has to change before noteFlight runs below, because that function marks a flight as over by
  // looking at the phase.
  round.phase = 'result';
  round.startsAt = world.now();
  round.endsAt = round.startsAt + RESULT_MS;
  bursts.unshift(round.burstMultiplier);
  bursts.splice(MAX_SHOWN);
  tell(world, 'GAME_ROUND_RESULT', { roundId: round.id, multiplier: round.burstMultiplier });
  // No coins move here. Winners were paid in cashOut and stakes were taken in stakeOnRocket, so
  // this only reports the outcome, with a payout of 0 for those still on board. It goes to
  // everybody with a stake, even if they stopped watching.
  for (const [userId, { stake, cashOut }] of round.rides) {
    const wallet = walletOf(world, userId);
    const settlement: RoundSettlement = {
      roundId: round.id,
      netPayout: cashOut?.payout ?? 0,
      totalBet: stake,
      multiplier: cashOut?.multiplier ?? 0,
      newBalanceCoins: wallet.goldCoins,
      balanceVersion: wallet.balanceVersion,
    };
    // Replaces the settlement of the user's previous round; only the latest is kept.
    settlements.set(userId, settlement);
    noteFlight(world, userId, round);
    world.pushToUser(userId, { type: 'GAME_ROUND_SETTLED', payload: { game: GAME, ...settlement } });
  }
  tellPhase(world, round);
  world.clock.after(RESULT_MS, () => {
    // Expired subscriptions are removed only here, so a viewer whose minute ran out during a
    // flight still gets its messages up to the result. With nobody left the round becomes null,
    // and the next call of roundOf starts a new one.
    for (const [userId, until] of subscribers) if (until <= world.now()) subscribers.delete(userId);
    if (subscribers.size > 0) beginBetting(world);
    else states(world).round = null;
  });
}

function tell(world: World, type: string, payload: object): void {
  for (const userId of states(world).subscribers.keys())
    world.pushToUser(userId, { type, payload: { game: GAME, ...payload } });
}

const tellPhase = (world: World, { id, phase, startsAt, endsAt }: Round) =>
  tell(world, 'GAME_ROUND_PHASE', { roundId: id, phase, startsAt, endsAt, serverNow: world.now() });

/** The total of today's stakes. */
function poolOf(world: World) {
  const state = states(world);
  const day = dateKey(world.now());
  // On the first use each day the total starts anew from a random base in the millions, drawn from
  // a stream named after the day.
  if (state.pool.day !== day)
    state.pool = { day, coins: world.random(`pool:${day}`).int(8_000, 24_000) * 1_000 };
  // This is the stored object itself, so callers raise the total by adding to its coins.
  return state.pool;
}

/** Adds the round to the user's history, or updates it there. */
function noteFlight(world: World, userId: string, { id, phase, rides }: Round): void {
  const { flights } = states(world);
  const { stake = 0, cashOut } = rides.get(userId) ?? {};
  const flight: Flight = {
    roundId: id,
    at: world.now(),
    totalBet: stake,
    payout: cashOut?.payout ?? 0,
    multiplier: cashOut?.multiplier ?? 0,
    isOver: phase === 'result',
  };
  // Drops the older entry of this round, so that a stake, a cash-out and a result leave one entry,
  // not three.
  const earlier = (flights.get(userId) ?? []).filter(({ roundId }) => roundId !== id);
  flights.set(userId, [flight, ...earlier].slice(0, MAX_KEPT));
}

export function setNextBurst(world: World, multiplier: number): { multiplier: number } {
  // Written as a negated range so that NaN is refused too.
  if (!(multiplier >= 1 && multiplier <= CRASH_MAX_MULTIPLIER))
    throw refuse(400, 'INVALID_TARGET', `A rocket bursts between 1 and ${CRASH_MAX_MULTIPLIER}.`);
  states(world).nextBursts.push(multiplier);
  return { multiplier };
}

export function watchRocket(world: World, userId: string): void {
  // Subscribe before asking for the round: if that starts one, its first phase message already
  // reaches this user. Each call extends the subscription to a full minute from now.
  states(world).subscribers.set(userId, world.now() + SUBSCRIPTION_MS);
  roundOf(world);
}

export const stopWatchingRocket = (world: World, userId: string): void =>
  void states(world).subscribers.delete(userId);

export function rocketSnapshot(world: World, userId: string) {
  // Reading the state also starts a round if none is running, even for a user who has not
  // subscribed.
  const { id, number, phase, startsAt, endsAt, rides } = roundOf(world);
  const stake = rides.get(userId)?.stake ?? 0;
  return {
    roundId: id,
    phase,
    startsAt,
    endsAt,
    serverNow: world.now(),
    myTotalBet: stake,
    myBets: stake ? { rocket: stake } : {},
    previousRoundId: `${GAME}-${number - 1}`,
    todayTotalWagered: poolOf(world).coins,
    recentHistory: states(world).bursts,
    lastResult: lastResult(world),
    lastSettlement: states(world).settlements.get(userId),
  };
}

export function stakeOnRocket(world: World, userId: string, stake: number, roundId?: string) {
  const round = roundOf(world);
  // The optional round id stops a delayed request from landing in a later round than the user saw.
  if (round.phase !== 'betting' || (roundId && roundId !== round.id))
    throw refuse(409, 'PHASE_LOCKED', 'The rocket has left. Please wait for the next one.');
  if (!(stake > 0)) throw refuse(400, 'INVALID_BET', 'Choose a stake.');
  const held = round.rides.get(userId)?.stake ?? 0;
  // The limit applies to all stakes of one user in a round. With 9,000,000 held, another 1,000,000
  // just fits.
  if (held + stake > MAX_STAKED)
    throw refuse(409, 'ROUND_EXPOSURE_FULL', 'You cannot stake more on this flight.');
  // Payment comes first: if it throws, neither the ride nor the day's total has changed.
  const { goldCoins, balanceVersion } = payStake(world, userId, stake, GAME);
  round.rides.set(userId, { stake: held + stake });
  poolOf(world).coins += stake;
  noteFlight(world, userId, round);
  return { success: true, actualTotalBet: stake, newBalanceCoins: goldCoins, balanceVersion };
}

export function cashOut(world: World, userId: string, roundId: string) {
  const round = roundOf(world);
  const ride = round.rides.get(userId);
  // The time is checked as well as the phase, because the flight may have reached its end before
  // the clock has run burst.
  if (round.id !== roundId || round.phase !== 'calculating' || world.now() >= round.endsAt)
    throw refuse(409, 'PHASE_LOCKED', 'The rocket does not fly.');
  if (!ride) throw refuse(404, 'BET_NOT_FOUND', 'You are not on board.');
  if (ride.cashOut) throw refuse(409, 'ALREADY_CASHED_OUT', 'You have left this rocket already.');
  const multiplier = multiplierAtElapsedMs(world.now() - round.startsAt);
  const payout = crashPayout(ride.stake, multiplier);
  // Recorded before the payment, so that a repeated call finds it and is refused.
  ride.cashOut = { multiplier, payout };
  noteFlight(world, userId, round);
  const { goldCoins } = pay(world, userId, 'goldCoins', payout, 'game_payout', GAME);
  tell(world, 'CRASH_USER_CASHOUT', { multiplier, payout });
  // The stake left the wallet before launch, so a payout of 2,500 on a stake of 1,000 is a profit
  // of 1,500.
  return { success: true, multiplier, payout, profit: payout - ride.stake, newBalanceCoins: goldCoins };
}

export function flightResult(world: World, userId: string, roundId: string) {
  // Works only for rounds in which the user had a stake and which are among their latest MAX_KEPT.
  // The balance returned below is the current one, not the one at the time of the burst.
  const flight = flightsOf(world, userId).find((one) => one.roundId === roundId);
  if (!flight?.isOver) throw refuse(404, 'ROUND_NOT_FINISHED', 'This round has no result yet.');
  const { goldCoins, balanceVersion } = walletOf(world, userId);
  const { payout: netPayout, totalBet, multiplier } = flight;
  return {
    roundId,
    multiplier,
    userSettlement: { roundId, netPayout, totalBet, multiplier, newBalanceCoins: goldCoins, balanceVersion },
  };
}

export const flightsOf = (world: World, userId: string): Flight[] => states(world).flights.get(userId) ?? [];
