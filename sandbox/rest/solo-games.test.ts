/*
 * Tests the solo games through HTTP requests, and the odds of Gem Cascade by drawing spins
 * directly. Most outcomes depend on chance, so a test first fixes the next round through
 * `/sandbox/rounds` and then plays it. Wallet, history and boards are read back afterwards to
 * compare them with the answer of the game.
 */
import type { GemCascadeSpinResult } from '@/shared/gem-cascade';
import type { GameBoard, LuckyBoard } from '@/shared/wire/minigames';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { drawSpin } from '../world/gem-cascade';
import { seededRandom } from '../world/random';

let sandbox: Sandbox;
// Each test gets a sandbox of its own, since the tests change balances and fix rounds. Port 0 lets
// the operating system choose a free port.
beforeEach(async () => {
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

test('charges a spin once, and pays what its cascades are worth', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const gold = async () => (await asha.call('GET', '/me/wallet')).body.goldCoins as number;
  const before = await gold();
  await asha.call('POST', '/sandbox/rounds', { game: 'gem-cascade', winner: 5 });
  const request = { stake: 500, requestId: 'one' };
  const { body } = await asha.call<GemCascadeSpinResult>('POST', '/games/gem-cascade/spin', request);
  expect(body.multiplier100).toBeGreaterThanOrEqual(500);
  // The multiplier is in hundredths: at 500, a stake of 500 pays 500 × 500 / 100 = 2,500.
  expect(body.netPayout).toBe((500 * body.multiplier100) / 100);
  // Repeating the requestId has to return the first result instead of drawing again. The balance
  // below then shows that the stake was taken, and the win paid, only once.
  expect((await asha.call('POST', '/games/gem-cascade/spin', request)).body).toEqual(body);
  expect(await gold()).toBe(before - 500 + body.netPayout);

  const odd = await asha.call('POST', '/games/gem-cascade/spin', { stake: 501 });
  expect(odd).toMatchObject({ status: 400, body: { code: 'INVALID_BET' } });
  // Leaves one coin less than the stake of 100 that follows.
  await asha.call('POST', '/sandbox/balances', { user: 'asha', goldCoins: 99 });
  const poor = await asha.call('POST', '/games/gem-cascade/spin', { stake: 100 });
  expect(poor).toMatchObject({ status: 402, body: { code: 'INSUFFICIENT_BALANCE' } });
});

test('pays back as much in Gem Cascade as its odds announce', () => {
  // A fixed seed gives the same 60,000 spins in every run, so this test can't fail by chance.
  const random = seededRandom('gem odds');
  const spins = Array.from({ length: 60_000 }, () => drawSpin(random).multiplier100);
  // Dividing by 100 turns hundredths into multiples of the stake, so `paid` is the share of all
  // stakes that comes back. It has to lie between 84% and 92%.
  const paid = spins.reduce((sum, multiplier) => sum + multiplier, 0) / 100 / spins.length;
  expect(paid).toBeGreaterThan(0.84);
  expect(paid).toBeLessThan(0.92);
  // With one digit, toBeCloseTo accepts a difference below 0.05, so the share of winning spins may
  // lie between about 0.252 and 0.352.
  expect(spins.filter((multiplier) => multiplier > 0).length / spins.length).toBeCloseTo(0.302, 1);
});

test('pays the win of a chest, and lists it in the history and on the board', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const board = async () =>
    (await asha.call<LuckyBoard>('GET', '/games/lucky-leaderboard?game=mystery-box&window=today')).body;
  // The score is missing as long as there is nothing to show, so it counts as 0, and the check at
  // the end compares the increase.
  const { myScore = 0 } = await board();
  await asha.call('POST', '/sandbox/rounds', { game: 'mystery-box', winner: 10 });
  const { body } = await asha.call('POST', '/games/mystery-box/open', { tier: 'green' });
  expect(body).toMatchObject({ isWin: true, multiplier: 10, netPayout: 1_000_000 });
  const { opens } = (await asha.call('GET', '/games/mystery-box/history/me?limit=10')).body;
  expect(opens).toMatchObject([{ tier: 'green', cost: 100_000, payout: 1_000_000, profit: 900_000 }]);
  // The board grows by the 100,000 that the chest cost, not by the 1,000,000 that it paid.
  expect((await board()).myScore).toBe(myScore + 100_000);
});

test('keeps users off the boards if they do not want to be seen there', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const hidden = [...sandbox.world().people.values()].find(({ username }) => username === 'faisal')!;
  const week = (await asha.call<LuckyBoard>('GET', '/games/lucky-leaderboard?window=7d')).body.entries ?? [];
  const pool = (await asha.call<GameBoard>('GET', '/games/leaderboard?game=pool&period=weekly')).body;
  const text = JSON.stringify([week, pool]);
  // Without this check, an empty board would pass the test below as well.
  expect(week.length).toBeGreaterThan(3);
  // Searching the serialised boards finds the id or the name in whichever field it might turn up.
  for (const trace of [hidden.id, hidden.displayName]) expect(text).not.toContain(trace);
});
