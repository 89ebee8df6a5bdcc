// Who plays how much. It follows what people stake and win; those of the demo world have a week behind them.
import { dateKey } from './calendar';
import { onMoneyMoved } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;

export interface Played {
  staked: number;
  matches: number;
  wins: number;
}

const nothing = (): Played => ({ staked: 0, matches: 0, wins: 0 });
const played = worldState(() => new Map<string, Played>());

onMoneyMoved((world, userId, { goldCoins = 0 }, type, game) => {
  if (!type.startsWith('game_') || typeof game !== 'string') return;
  const sum = dayOf(world, world.now(), game, userId);
  if (type === 'game_bet') sum.staked -= goldCoins;
  if (type === 'game_buy_in') sum.matches += 1;
  if (type === 'game_payout') sum.wins += 1;
});

/** About every second person of the demo world plays a game on a day. */
function habit(world: World, key: string): Played {
  const { next, int } = world.random(`games:${key}`);
  if (next() < 0.5) return nothing();
  const matches = int(1, 9);
  return { staked: Math.round(1_000 * 400 ** next()) * 10, matches, wins: int(0, matches) };
}

function dayOf(world: World, at: number, game: string, userId: string): Played {
  const key = `${dateKey(at)}:${game}:${userId}`;
  let day = played(world).get(key);
  if (!day) {
    const joined = world.people.get(userId)?.createdAt ?? world.now();
    day = joined < at - DAY_MS ? habit(world, key) : nothing();
    played(world).set(key, day);
  }
  return day;
}

/** What somebody has played in the last days, today included. */
export function playedBy(world: World, userId: string, game: string, days: number): Played {
  const sum = nothing();
  for (let back = 0; back < days; back++) {
    const day = dayOf(world, world.now() - back * DAY_MS, game, userId);
    sum.staked += day.staked;
    sum.matches += day.matches;
    sum.wins += day.wins;
  }
  return sum;
}
