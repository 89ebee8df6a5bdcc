// Rounds of the lucky games, in which users bet on tiles. Their times are computed from the world's clock, so nothing
// runs while nobody plays.

import { ROUND_PRIZES } from '@/shared/game-odds';
import {
  drawOutcome,
  FIRST_COMBO,
  outcomeNamed,
  payoutOf,
  ROUND_RULES,
  type RoundOutcome,
  type TileGame,
  tileKey,
} from '@/shared/round-rules';
import type { RoundPhase, RoundSettlement, SpinRank, TileBets, TopEarner } from '@/shared/wire/minigames';
import { refuse } from '../http/refusal';
import { dateKey, dayStart } from './calendar';
import { hidesFromBoards } from './rankings';
import { realPeople } from './real-people';
import { requireOpenGame } from './switches';
import { pay, payStake, tellBalance, walletOf } from './wallets';
import { type World, worldState } from './world';

/** A subscription ends if it is not renewed within this time. */
const SUBSCRIPTION_MS = 60_000;
/** How many rounds a game keeps, and how many of a player's own. */
const MAX_KEPT = 40;
/** How many past winners clients are sent. */
const MAX_SHOWN = 20;
/**
 * Applied after sorting by profit, so ranks run from 1 to 3. The list is shorter when fewer
 * players made a profit.
 */
const TOP_EARNERS = 3;
/** How many simulated players stake in each round. */
const CROWD = 12;
/** What a simulated player stakes on average. */
const CROWD_STAKE = 30_500;
/** The highest stake of a player on one tile. */
const MAX_ON_TILE = 10_000_000;

/**
 * One row of a player's history. `notePlayed` writes it when a stake is taken, and `settle` later
 * fills in `payout` and `isOver` on the same object.
 */
export interface PlayedRound {
  roundId: string;
  /**
   * Time of the player's latest stake in the round, not of its start or payment. It decides which
   * day the round counts for.
   */
  at: number;
  bets: TileBets;
  totalBet: number;
  payout: number;
  /**
   * Tells a lost round from one still waiting for its result, since both have a payout of 0.
   */
  isOver: boolean;
}

interface Round {
  id: string;
  /**
   * By user: everything staked in this round, with repeated bets on a tile added up.
   */
  bets: Map<string, TileBets>;
  /** By user and bet id: the response. A repeated bet gets the same one and counts once. */
  answered: Map<string, object>;
  /** By user. Filled when the round is paid. */
  settlements: Map<string, RoundSettlement>;
  /**
   * Set before any coins are paid, so that a second call of `settle` does nothing.
   */
  isSettled: boolean;
}

interface Game {
  /** By user: when their subscription ends. */
  subscribers: Map<string, number>;
  /**
   * By round id, in order of creation. `roundOf` relies on that order when it drops the oldest.
   */
  rounds: Map<string, Round>;
  /** Winners that ../controls.ts has chosen for the next rounds. */
  nextOutcomes: RoundOutcome[];
  /** By number of the round: its winner, once it is decided. */
  fixed: Map<number, RoundOutcome>;
  /**
   * By user, newest round first, with one row for each round.
   */
  played: Map<string, PlayedRound[]>;
  /** By user: the settlement of the last round they played. */
  settlements: Map<string, RoundSettlement>;
  /** True while `follow` waits for the next phase. */
  isFollowed: boolean;
}

const games = worldState(() => new Map<TileGame, Game>());

export const isTileGame = (game: string): game is TileGame => game in ROUND_RULES;

/**
 * Creates the state on first use and then returns the same object each time, so callers change its
 * maps directly.
 */
function gameIn(world: World, game: TileGame): Game {
  let found = games(world).get(game);
  if (!found) {
    found = {
      subscribers: new Map(),
      rounds: new Map(),
      nextOutcomes: [],
      fixed: new Map(),
      played: new Map(),
      settlements: new Map(),
      isFollowed: false,
    };
    games(world).set(game, found);
  }
  return found;
}

/**
 * Rounds lie end to end from time zero, so the time alone gives number and phase. If betting took
 * 20 s and the other phases 5 s each, a time of 100,000 ms would give round 3, which started at
 * 90,000 and takes bets until 110,000.
 */
function timesOf(world: World, game: TileGame, at = world.now()) {
  const { bettingMs, calculatingMs, resultMs } = ROUND_RULES[game];
  const length = bettingMs + calculatingMs + resultMs;
  const number = Math.floor(at / length);
  const start = number * length;
  const [betting, calculating, end] = [start + bettingMs, start + bettingMs + calculatingMs, start + length];
  const phases: [RoundPhase, number, number][] = [
    ['betting', start, betting],
    ['calculating', betting, calculating],
    ['result', calculating, end],
  ];
  // The end of a phase already belongs to the next one. The last phase ends with the round, so the
  // fallback mainly satisfies the type checker.
  const [phase, startsAt, endsAt] = phases.find(([, , until]) => at < until) ?? phases[2]!;
  return { number, roundId: `${game}-${number}`, phase, startsAt, endsAt };
}

/** The winner of a round. It is fixed before the wheel turns, and ../controls.ts can choose it. */
function outcomeOf(world: World, game: TileGame, number: number): RoundOutcome {
  const { fixed, nextOutcomes, rounds } = gameIn(world, game);
  // A decided winner must be returned before anything else happens. Otherwise each further
  // question about the round would use up another chosen winner.
  const known = fixed.get(number);
  if (known) return known;
  // Old rounds without bets are not stored in `fixed`, so a steady history depends on this key
  // giving the same draw again.
  const drawn = drawOutcome(game, world.random(`${game}:${number}`).next());
  // Reads the map directly, because `roundOf` would create a round just for being asked about and
  // might push out an older one.
  const isPlayed = (rounds.get(`${game}-${number}`)?.bets.size ?? 0) > 0;
  // The history also asks for old rounds that nobody played. They must not use up a chosen winner.
  if (!isPlayed && number < timesOf(world, game).number) return drawn;
  // Chosen winners are used in the order they were added, one for each round that gets decided
  // here.
  const outcome = nextOutcomes.shift() ?? drawn;
  fixed.set(number, outcome);
  return outcome;
}

/**
 * The choice goes to the next round to be decided. That can be the running round if its winner has
 * not been asked for yet. An unknown name is refused before it reaches the queue.
 */
export function setNextOutcome(world: World, game: TileGame, name: string): RoundOutcome {
  const outcome = outcomeNamed(game, name);
  if (!outcome) throw refuse(400, 'INVALID_TARGET', `Nothing called "${name}" can win there.`);
  gameIn(world, game).nextOutcomes.push(outcome);
  return outcome;
}

const winnerFields = (roundId: string, { symbol, sector }: RoundOutcome) => ({
  roundId,
  winningSymbol: symbol,
  winningSector: sector,
});

function roundOf(world: World, game: TileGame, roundId: string): Round {
  const { rounds } = gameIn(world, game);
  let round = rounds.get(roundId);
  if (!round) {
    round = {
      id: roundId,
      bets: new Map(),
      answered: new Map(),
      settlements: new Map(),
      isSettled: false,
    };
    rounds.set(roundId, round);
    // A Map lists its keys in order of insertion, so the first one is the round created earliest.
    // Adding a 41st round removes it.
    if (rounds.size > MAX_KEPT) rounds.delete([...rounds.keys()][0]!);
  }
  return round;
}

/**
 * The default lets callers pass the missing bets of a player who has not staked, which gives 0.
 */
const sum = (bets: TileBets = {}) => Object.values(bets).reduce((total, coins) => total + coins, 0);

/** The last winners, newest first: tiles by number or id, depending on the game, and combos by id. */
const historyOf = (world: World, game: TileGame, until: number) =>
  Array.from({ length: MAX_SHOWN }, (_, back) => {
    // With `until` at 50 this asks for rounds 50 down to 31. `until` must not be a round that
    // still takes bets, because asking would decide and reveal its winner.
    const { symbol, sector } = outcomeOf(world, game, until - back);
    const isNumbered = game !== 'spin77' && game !== 'fruit-slot';
    return isNumbered && sector < FIRST_COMBO ? sector : symbol;
  });

/** Simulated players of a round. Their stakes are not taken from any wallet. */
function crowdOf(world: World, game: TileGame, roundId: string): [userId: string, bets: TileBets][] {
  const people = [...world.people.values()];
  if (people.length === 0) return [];
  const real = realPeople(world);
  // Seeded by the round, so the leaderboards built in `settle`, `tell` and `resultOf` draw on the
  // same crowd while the list of people stays the same.
  const random = world.random(`crowd:${roundId}`);
  return Array.from({ length: CROWD }, (): [string, TileBets] => {
    const { id } = people[random.int(0, people.length - 1)]!;
    const tile = tileKey(game, random.int(0, ROUND_PRIZES[game].length - 1));
    // Stakes are whole thousands from 1,000 to 60,000. Their average, 30,500, is `CROWD_STAKE`, so
    // the two must change together.
    return [id, { [tile]: 1_000 * random.int(1, 60) }];
  }).filter(([userId]) => !real.has(userId));
}

function topEarners(world: World, game: TileGame, round: Round, outcome: RoundOutcome): TopEarner[] {
  // The real bets come last and so replace a simulated entry with the same user id. Somebody drawn
  // twice for the crowd also keeps only the later stake.
  const players = new Map([...crowdOf(world, game, round.id), ...round.bets]);
  return [...players]
    .map(([userId, bets]) => ({ userId, profit: payoutOf(game, bets, outcome) - sum(bets) }))
    .filter(({ profit }) => profit > 0)
    .sort((a, b) => b.profit - a.profit)
    .slice(0, TOP_EARNERS)
    .map(({ userId, profit }, place) => {
      const person = world.people.get(userId);
      const rank = place + 1;
      // Somebody who hides from the boards keeps the place and the profit, but the id and the name
      // are left out.
      if (!person || hidesFromBoards(person)) return { rank, profit, userId: null, anonymous: true };
      return { rank, profit, userId, displayName: person.displayName, avatarUrl: person.avatarUrl };
    });
}

/** All stakes of today. The simulated part grows with every round. */
function wageredToday(world: World, game: TileGame): number {
  const { played } = gameIn(world, game);
  const real = [...played.keys()].flatMap((userId) => playedToday(world, game, userId));
  // Counts the rounds since the one running at the start of the day. Ten rounds add 10 × 12 ×
  // 30,500 = 3,660,000 coins to the real stakes.
  const rounds = timesOf(world, game).number - timesOf(world, game, dayStart(world.now())).number;
  return real.reduce((total, { totalBet }) => total + totalBet, rounds * CROWD * CROWD_STAKE);
}

const playedToday = (world: World, game: TileGame, userId: string) => {
  const today = dateKey(world.now());
  return (gameIn(world, game).played.get(userId) ?? []).filter(({ at }) => dateKey(at) === today);
};

/** Players who have won more than they staked today, the highest win first. */
export function luckiestToday(world: World, game: TileGame): SpinRank[] {
  return [...gameIn(world, game).played.keys()]
    .flatMap((userId) => {
      const person = world.people.get(userId);
      // Open rounds still have a payout of 0 and would count as losses, so they are left out.
      const rounds = playedToday(world, game, userId).filter(({ isOver }) => isOver);
      // A round with 10,000 staked and 25,000 paid, then a lost stake of 5,000, gives a net win of
      // 10,000.
      const netWin = rounds.reduce((total, { payout, totalBet }) => total + payout - totalBet, 0);
      return person && !hidesFromBoards(person) && netWin > 0
        ? { userId, username: person.displayName, netWin }
        : [];
    })
    .sort((a, b) => b.netWin - a.netWin)
    .map((one, place) => ({ ...one, rank: place + 1 }));
}

export function snapshotOf(world: World, game: TileGame, userId: string) {
  const { number, roundId, phase, startsAt, endsAt } = timesOf(world, game);
  // While bets are taken, the current winner must stay undecided, so the last result is that of
  // the round before. In round 57 that means 56 during betting and 57 afterwards, while
  // `recentHistory` moves on to 57 only in the result phase.
  const lastNumber = phase === 'betting' ? number - 1 : number;
  const last = outcomeOf(world, game, lastNumber);
  const lastRoundId = `${game}-${lastNumber}`;
  const round = roundOf(world, game, roundId);
  const today = playedToday(world, game, userId);
  return {
    roundId,
    phase,
    startsAt,
    endsAt,
    serverNow: world.now(),
    balance: walletOf(world, userId).goldCoins,
    myBets: { ...round.bets.get(userId) },
    myTotalBet: sum(round.bets.get(userId)),
    previousRoundId: `${game}-${number - 1}`,
    lastResult: {
      game,
      ...winnerFields(lastRoundId, last),
      multiplier: last.multiplier,
      history: historyOf(world, game, lastNumber),
    },
    lastSettlement: gameIn(world, game).settlements.get(userId),
    todayWinnings: today.reduce((total, { payout }) => total + payout, 0),
    todayTotalWagered: wageredToday(world, game),
    hotTarget: hotTargetOf(world, game, number),
    recentHistory: historyOf(world, game, phase === 'result' ? number : number - 1),
  };
}

/** The tile with a special prize, which the hot wheel has in every round. */
function hotTargetOf(world: World, game: TileGame, number: number) {
  if (game !== 'hot-greedy') return undefined;
  // Seeded by the round number, so snapshots and pushed events name the same tile.
  const index = world.random(`hot:${number}`).int(0, 7);
  return { index, id: ROUND_PRIZES[game][index]?.id };
}

export function subscribe(world: World, game: TileGame, userId: string): void {
  // Calling again replaces the end time, which renews the subscription. Expired ones are removed
  // only when `follow` wakes at the end of a phase, so they can last a little longer.
  gameIn(world, game).subscribers.set(userId, world.now() + SUBSCRIPTION_MS);
  follow(world, game);
}

export const unsubscribe = (world: World, game: TileGame, userId: string): void =>
  void gameIn(world, game).subscribers.delete(userId);

/** Takes stakes for the current round. */
export function bet(
  world: World,
  game: TileGame,
  userId: string,
  { roundId, betId, bets }: { roundId?: string; betId?: string; bets: TileBets },
) {
  const now = timesOf(world, game);
  const round = roundOf(world, game, now.roundId);
  // Repeats are answered before the phase is checked, so a client that retries after betting has
  // closed still gets its confirmation. The user id in the key keeps equal bet ids of two users
  // apart.
  const answered = betId && round.answered.get(`${userId}:${betId}`);
  if (answered) return answered;
  requireOpenGame(world, game);
  // A stake meant for an earlier round is refused instead of slipping into the current one.
  if (now.phase !== 'betting' || (roundId && roundId !== now.roundId))
    throw refuse(409, 'PHASE_LOCKED', 'Round is locking! Please wait for the next round.');
  const known = ROUND_PRIZES[game].map((_, place) => tileKey(game, place));
  // `!(coins > 0)` also catches NaN, which `coins <= 0` would let through. The sum catches an
  // empty bet.
  if (sum(bets) <= 0 || Object.entries(bets).some(([tile, coins]) => !known.includes(tile) || !(coins > 0)))
    throw refuse(400, 'INVALID_BET', 'Choose a tile and a stake.');
  // Works on a copy, so a refusal further down leaves the stored bets as they were.
  const ownBets = { ...round.bets.get(userId) };
  for (const [tile, coins] of Object.entries(bets)) ownBets[tile] = (ownBets[tile] ?? 0) + coins;
  const { maxTiles } = ROUND_RULES[game];
  // Counts the tiles of the whole round, not just of this request. More coins on a tile already
  // held do not use up another place.
  if (Object.keys(ownBets).length > maxTiles)
    throw refuse(400, 'MAX_TILES_EXCEEDED', `You can stake on ${maxTiles} tiles.`);
  if (Object.values(ownBets).some((coins) => coins > MAX_ON_TILE))
    throw refuse(409, 'ROUND_EXPOSURE_FULL', 'This tile takes no more stakes in this round.');
  const total = sum(bets);
  // Charges only the new coins, after all the checks and before anything is recorded. If the
  // payment throws, the round stays unchanged.
  const wallet = payStake(world, userId, total, game);
  round.bets.set(userId, ownBets);
  // Must follow the line that stores the bets, because the row is built from them.
  notePlayed(world, game, userId, round);
  // Starts the timer even if the player never subscribed, so that the round gets paid.
  follow(world, game);
  const money = { newBalanceCoins: wallet.goldCoins, balanceVersion: wallet.balanceVersion };
  const answer = { confirmedBets: ownBets, totalBet: total, ...money };
  if (betId) round.answered.set(`${userId}:${betId}`, answer);
  world.pushToUser(userId, {
    type: 'GAME_BET_CONFIRMED',
    payload: { game, roundId: now.roundId, userBets: ownBets, ...money },
  });
  return answer;
}

function notePlayed(world: World, game: TileGame, userId: string, { id, bets }: Round): void {
  const { played } = gameIn(world, game);
  // Drops the earlier row of this round, so a second stake replaces it with the new total.
  const rows = (played.get(userId) ?? []).filter(({ roundId }) => roundId !== id);
  const own = { ...bets.get(userId) };
  const row = { roundId: id, at: world.now(), bets: own, totalBet: sum(own), payout: 0, isOver: false };
  played.set(userId, [row, ...rows].slice(0, MAX_KEPT));
}

/** Pays a round, but only once. Both the timer and a request for the result call it. */
function settle(world: World, game: TileGame, number: number): void {
  const { rounds, played, settlements, subscribers } = gameIn(world, game);
  const round = rounds.get(`${game}-${number}`);
  if (!round || round.isSettled) return;
  round.isSettled = true;
  const outcome = outcomeOf(world, game, number);
  // Worked out once, and the same list goes into every player's settlement.
  const leaderboard = topEarners(world, game, round, outcome);
  for (const [userId, bets] of round.bets) {
    // The stake is not subtracted here: 5,000 staked and 25,000 paid gives 25,000, while the
    // leaderboard shows a profit of 20,000.
    const netPayout = payoutOf(game, bets, outcome);
    const wallet =
      netPayout > 0
        ? pay(world, userId, 'goldCoins', netPayout, 'game_payout', game)
        : walletOf(world, userId);
    const row = played.get(userId)?.find(({ roundId }) => roundId === round.id);
    if (row) Object.assign(row, { payout: netPayout, isOver: true });
    const settlement: RoundSettlement = {
      ...winnerFields(round.id, outcome),
      netPayout,
      totalBet: sum(bets),
      multiplier: outcome.multiplier,
      newBalanceCoins: wallet.goldCoins,
      balanceVersion: wallet.balanceVersion,
      leaderboard,
    };
    round.settlements.set(userId, settlement);
    settlements.set(userId, settlement);
    // Players who have closed the game get no event about the round.
    if (netPayout > 0 && !subscribers.has(userId)) tellBalance(world, userId);
  }
}

export function resultOf(world: World, game: TileGame, roundId: string, userId: string) {
  const now = timesOf(world, game);
  // Cuts off the game's name and the hyphen, so "hot-greedy-57" gives 57.
  const number = Number(roundId.slice(game.length + 1));
  const isOver = number < now.number || (number === now.number && now.phase === 'result');
  if (!roundId.startsWith(`${game}-`) || !Number.isInteger(number) || !isOver)
    throw refuse(404, 'ROUND_NOT_FINISHED', 'This round has no result yet.');
  // The timer may not have reached this round yet, so asking for the result pays it first.
  settle(world, game, number);
  const round = roundOf(world, game, roundId);
  const outcome = outcomeOf(world, game, number);
  return {
    ...winnerFields(roundId, outcome),
    multiplier: outcome.multiplier,
    userSettlement: round.settlements.get(userId),
    leaderboard: topEarners(world, game, round, outcome),
  };
}

export const playedRounds = (world: World, game: TileGame, userId: string): PlayedRound[] =>
  gameIn(world, game).played.get(userId) ?? [];

/**
 * Unlike `resultOf`, this does not check that the round is over. Asking about an undecided current
 * round decides it.
 */
export const outcomeOfRound = (world: World, game: TileGame, roundId: string): RoundOutcome =>
  outcomeOf(world, game, Number(roundId.slice(game.length + 1)));

/** Sends every phase to the subscribers, as long as there are any or a stake is open. */
function follow(world: World, game: TileGame): void {
  const state = gameIn(world, game);
  // Each game has a single chain of timers. A second one would send every event twice.
  if (state.isFollowed) return;
  state.isFollowed = true;
  const wait = () => {
    // Remembered from before the wait, so that the callback knows from which round to start
    // paying.
    const { number, phase, endsAt } = timesOf(world, game);
    world.clock.after(Math.max(1, endsAt - world.now()), () => {
      // Moving the clock can skip several phases at once.
      if (phase !== 'result') settleUntilNow(world, game, number);
      // Comes after the payment, because the events carry the settlements and today's winnings.
      tell(world, game);
      for (const [userId, until] of state.subscribers)
        if (until <= world.now()) state.subscribers.delete(userId);
      // A round with unpaid bets keeps the timer going even when nobody is subscribed any more.
      const isAwaited = [...state.rounds.values()].some(({ bets, isSettled }) => bets.size > 0 && !isSettled);
      if (state.subscribers.size > 0 || isAwaited) wait();
      else state.isFollowed = false;
    });
  };
  wait();
}

function settleUntilNow(world: World, game: TileGame, from: number): void {
  const now = timesOf(world, game);
  // The current round is paid only once its result phase has begun. If the clock jumps from round
  // 57 to the betting of round 60, rounds 57 to 59 are paid.
  const last = now.phase === 'result' ? now.number : now.number - 1;
  for (let number = from; number <= last; number++) settle(world, game, number);
}

function tell(world: World, game: TileGame): void {
  const { subscribers, settlements } = gameIn(world, game);
  const { number, roundId, phase, startsAt, endsAt } = timesOf(world, game);
  // Asking during betting would decide the round too early.
  const outcome = phase === 'betting' ? null : outcomeOf(world, game, number);
  const round = roundOf(world, game, roundId);
  for (const userId of subscribers.keys()) {
    const push = (type: string, payload: object) =>
      world.pushToUser(userId, { type, payload: { game, roundId, ...payload } });
    const settlement = settlements.get(userId);
    // The stored settlement is from the last round the user played, which may be an older one.
    const own = settlement?.roundId === roundId ? settlement : undefined;
    if (outcome && phase === 'result') {
      push('GAME_ROUND_RESULT', {
        ...winnerFields(roundId, outcome),
        multiplier: outcome.multiplier,
        history: historyOf(world, game, number),
        leaderboard: topEarners(world, game, round, outcome),
        userResult: own,
      });
      if (own) {
        const today = playedToday(world, game, userId);
        const todayWinnings = today.reduce((total, { payout }) => total + payout, 0);
        push('GAME_ROUND_SETTLED', { ...own, todayWinnings });
      }
    }
    // Sent in every phase, and in the result phase after the result itself. The winner is included
    // only while calculating.
    push('GAME_ROUND_PHASE', {
      phase,
      startsAt,
      endsAt,
      serverNow: world.now(),
      todayTotalWagered: wageredToday(world, game),
      hotTarget: hotTargetOf(world, game, number),
      ...(outcome && phase === 'calculating' && { outcome: winnerFields(roundId, outcome) }),
    });
  }
}
