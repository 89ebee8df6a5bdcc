// Rankings of players, by what they stake and win. People of the demo world begin with a week of play. Prizes
// go to the best of each day in the lucky games, and of each week at the tables.
import { LUCKY_DAY_PRIZES, MIN_STAKE_FOR_PRIZE, TABLE_WEEK_PRIZES } from '@/shared/board-prizes';
import { LUCKY_GAME_NAMES } from '@/shared/game-names';
import { dateKey, dayEnd, dayStart, weekEnd, weekStart } from './calendar';
import { notify } from './notifications';
import { whenOver } from './periods';
import { realPeople } from './real-people';
import type { Person } from './records';
import { onMoneyMoved, pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
const POINTS_PER_WIN = 120;
const POINTS_PER_MATCH = 20;

const TABLE_GAMES = { pool: '8-Ball Pool', viru: 'Viru', carrom: 'Carrom', ludo: 'Ludo Party' };

const PRIZES_AFTER_MIDNIGHT_MS = 5_000;

interface Played {
  staked: number;
  matches: number;
  wins: number;
}

const nothing = (): Played => ({ staked: 0, matches: 0, wins: 0 });
/** By day, game and user. */
const played = worldState(() => new Map<string, Played>());

onMoneyMoved((world, userId, { goldCoins = 0 }, type, game) => {
  if (!type.startsWith('game_') || typeof game !== 'string') return;
  const sum = dayOf(world, world.now(), game, userId);
  if (type === 'game_bet') sum.staked -= goldCoins;
  if (type === 'game_buy_in') sum.matches += 1;
  if (type === 'game_payout') sum.wins += 1;
});

/** What a simulated person plays on a usual day. About half of them play at all. */
function habit(world: World, key: string): Played {
  const { next, int } = world.random(`games:${key}`);
  if (next() < 0.5) return nothing();
  const matches = int(1, 9);
  return { staked: Math.round(1_000 * 400 ** next()) * 10, matches, wins: int(0, matches) };
}

/**
 * True if simulated play counts for this person. For real people it ends with the day
 * on which the world began.
 */
function hasHabits(world: World, userId: string, at: number): boolean {
  const joined = world.people.get(userId)?.createdAt ?? world.now();
  if (joined >= at - DAY_MS) return false;
  return at < dayEnd(world.beganAt) || !realPeople(world).has(userId);
}

function dayOf(world: World, at: number, game: string, userId: string): Played {
  const key = `${dateKey(at)}:${game}:${userId}`;
  let day = played(world).get(key);
  if (!day) {
    day = hasHabits(world, userId, at) ? habit(world, key) : nothing();
    played(world).set(key, day);
  }
  return day;
}

function playedBy(world: World, userId: string, game: string, from: number, to: number): Played {
  const sum = nothing();
  for (let day = from; day < to; day += DAY_MS) {
    const { staked, matches, wins } = dayOf(world, day, game, userId);
    sum.staked += staked;
    sum.matches += matches;
    sum.wins += wins;
  }
  return sum;
}

/** Everybody with points, the best first. */
function ranked<Score extends { points: number }>(world: World, scoreOf: (person: Person) => Score) {
  return [...world.people.values()]
    .filter(({ banned }) => !banned)
    .map((person) => ({ person, ...scoreOf(person) }))
    .filter(({ points }) => points > 0)
    .sort((a, b) => b.points - a.points)
    .map((entry, place) => ({ ...entry, rank: place + 1 }));
}

/** The ranking of a table game between two times. */
export const tableRanks = (world: World, game: string, from: number, to = world.now()) =>
  ranked(world, ({ id }) => {
    const { matches, wins } = playedBy(world, id, game, from, to);
    return { matches, wins, points: wins * POINTS_PER_WIN + matches * POINTS_PER_MATCH };
  });

/** The ranking of a lucky game, or of all of them, by stakes. */
export const luckyRanks = (world: World, game: string | null, from: number, to = world.now()) => {
  const games = game ? [game] : Object.keys(LUCKY_GAME_NAMES);
  return ranked(world, ({ id }) => ({
    points: games.reduce((sum, one) => sum + playedBy(world, id, one, from, to).staked, 0),
  }));
};

/** Pays the prizes of a ranking, and notifies the winners. */
export function award(
  world: World,
  winners: { person: Person }[],
  prizes: readonly number[],
  boardName: string,
) {
  for (const [index, prize] of prizes.entries()) {
    const winner = winners[index];
    if (!winner) return;
    pay(world, winner.person.id, 'goldCoins', prize, 'event_reward', boardName);
    tellBalance(world, winner.person.id);
    notify(world, winner.person.id, {
      category: 'reward',
      title: `#${index + 1} in ${boardName}!`,
      body: `Your prize of ${prize.toLocaleString('en-IN')} Gold is in your wallet.`,
    });
  }
}

export function beginGamePrizes(world: World): void {
  whenOver(world, weekStart, weekEnd, (from, to) => {
    for (const [game, name] of Object.entries(TABLE_GAMES))
      award(world, tableRanks(world, game, from, to), TABLE_WEEK_PRIZES, name);
  });
  const payLuckyPrizes = (from: number, to: number) => {
    for (const [game, name] of Object.entries(LUCKY_GAME_NAMES)) {
      const qualified = luckyRanks(world, game, from, to).filter(
        ({ points }) => points >= MIN_STAKE_FOR_PRIZE,
      );
      award(world, qualified, LUCKY_DAY_PRIZES, name);
    }
  };
  whenOver(world, dayStart, dayEnd, payLuckyPrizes, PRIZES_AFTER_MIDNIGHT_MS);
}
