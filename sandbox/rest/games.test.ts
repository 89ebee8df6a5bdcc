/** @jest-environment node */
import type { GameOdds } from '@/shared/wire/minigames';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

/**
 * One sandbox serves the test, which asks for the odds by several names and compares the parts of
 * the answer that differ between kinds of games.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

it('gives the odds of a game under each name that clients use', async () => {
  const asha = await signedIn(sandbox, 'asha', 'games');
  const odds = async (game: string) => (await asha.call<GameOdds>('GET', `/games/${game}/odds`)).body;

  // The order matters here too, because toEqual compares the arrays item by item.
  expect((await odds('spin77')).targets?.map(({ id, netMultiplier }) => [id, netMultiplier])).toEqual([
    ['watermelon', 2.3],
    ['plum', 2.3],
    ['77', 7],
  ]);
  expect((await odds('mystery_box')).rewardTable).toContainEqual({
    name: '50×',
    multiplier: 50,
    percentage: '0.2%',
  });
  expect(await odds('pk')).toEqual({ pk: { durationSec: 300 } });
  // Games between players have no table of prizes, only a share that is paid out.
  expect((await odds('teen-patti')).rewardTable).toBeUndefined();
  expect((await asha.call('GET', '/games/roulette/odds')).status).toBe(404);
});
