// Draws the wins of lucky gifts, separately for each unit, with the odds that the client shows.
import { BIG_WIN_MULTIPLIER, LUCKY_GIFT_DAY_CAP, LUCKY_GIFT_ODDS } from '@/shared/lucky-gift-odds';
import type { LuckyOutcome } from '@/shared/wire/gift';
import { dateKey } from './calendar';
import { type World, worldState } from './world';

const luck = worldState((world) => world.random('lucky-gifts'));

function multiplierFor(chance: number): number {
  let left = chance * 100;
  for (const { multiplier, percent } of LUCKY_GIFT_ODDS) {
    left -= percent;
    if (left < 0) return multiplier;
  }
  return 0;
}

/** By day and user: wins minus what the gifts cost. */
const winnings = worldState(() => new Map<string, number>());

export function drawLuck(world: World, userId: string, price: number, units: number): LuckyOutcome {
  const random = luck(world);
  const dayAndUser = `${dateKey(world.now())}:${userId}`;
  let net = (winnings(world).get(dayAndUser) ?? 0) - price * units;
  const draws = Array.from({ length: units }, () => {
    const multiplier = multiplierFor(random.next());
    const winCoins = Math.min(multiplier * price, LUCKY_GIFT_DAY_CAP - net);
    net += winCoins;
    return { multiplier, winCoins };
  });
  winnings(world).set(dayAndUser, net);
  return {
    draws,
    totalWinCoins: draws.reduce((sum, { winCoins }) => sum + winCoins, 0),
    isBigWin: draws.some(({ multiplier }) => multiplier >= BIG_WIN_MULTIPLIER),
  };
}
