// Every unit of a lucky gift draws for itself, with the odds that the client shows.
import { BIG_WIN_MULTIPLIER, LUCKY_GIFT_ODDS } from '@/shared/lucky-gift-odds';
import type { LuckyOutcome } from '@/shared/wire/gift';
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

export function drawLuck(world: World, price: number, units: number): LuckyOutcome {
  const random = luck(world);
  const draws = Array.from({ length: units }, () => {
    const multiplier = multiplierFor(random.next());
    return { multiplier, winCoins: multiplier * price };
  });
  return {
    draws,
    totalWinCoins: draws.reduce((sum, { winCoins }) => sum + winCoins, 0),
    isBigWin: draws.some(({ multiplier }) => multiplier >= BIG_WIN_MULTIPLIER),
  };
}
