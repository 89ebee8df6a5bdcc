// Who plays how much. It follows what people stake and win; those of the demo world have a week behind them.
import { dateKey } from './room-gifts';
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
const keyOf = (day: string, game: string, userId: string) => `${day}:${game}:${userId}`;

onMoneyMoved((world, userId, { goldCoins = 0 }, type, game) => {
  if (!type.startsWith('game_') || typeof game !== 'string') return;
  const key = keyOf(dateKey(world.now()), game, userId);
  const sum = played(world).get(key) ?? nothing();
  if (type === 'game_bet') sum.staked -= goldCoins;
  if (type === 'game_buy_in') sum.matches += 1;
  if (type === 'game_payout') sum.wins += 1;
  played(world).set(key, sum);
});

/** About every second person of the demo world plays a game on a day. */
function habit(world: World, day: string, game: string, userId: string): Played {
  const { next, int } = world.random(`games:${keyOf(day, game, userId)}`);
  if (next() < 0.5) return nothing();
  const matches = int(1, 9);
  return { staked: Math.round(1_000 * 400 ** next()) * 10, matches, wins: int(0, matches) };
}

/** What somebody has played in the last days, today included. */
export function playedBy(world: World, userId: string, game: string, days: number): Played {
  const sum = nothing();
  const joined = world.people.get(userId)?.createdAt ?? world.now();
  for (let back = 0; back < days; back++) {
    const at = world.now() - back * DAY_MS;
    const day = dateKey(at);
    const usual = joined < at - DAY_MS ? habit(world, day, game, userId) : nothing();
    for (const part of [usual, played(world).get(keyOf(day, game, userId)) ?? nothing()]) {
      sum.staked += part.staked;
      sum.matches += part.matches;
      sum.wins += part.wins;
    }
  }
  return sum;
}
