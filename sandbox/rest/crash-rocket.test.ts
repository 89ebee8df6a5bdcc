import { burstPointOf, crashPayout, flightDurationForMultiplier } from '@/shared/crash-curve';
import type { CashOutAnswer, RoundSettlement, RoundSnapshot } from '@/shared/wire/minigames';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { seededRandom } from '../world/random';

let sandbox: Sandbox;
beforeEach(async () => {
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

test('pays players who cash out before the rocket bursts, and keeps the stakes of the others', async () => {
  const [asha, ravi] = [await signedIn(sandbox, 'asha'), await signedIn(sandbox, 'ravi')];
  const socket = await ravi.socket('/ws/me');
  const { clock } = sandbox.world();
  const round = async () => (await asha.call<RoundSnapshot>('GET', '/games/crash-rocket/round')).body;
  const goldOf = async (who: typeof asha) => (await who.call('GET', '/me/wallet')).body.goldCoins as number;
  const cashOut = (who: typeof asha, roundId?: string) =>
    who.call<CashOutAnswer>('POST', '/games/crash-rocket/cashout', { roundId });
  for (const who of [asha, ravi]) await who.call('POST', '/games/crash-rocket/round/subscribe');
  await asha.call('POST', '/sandbox/rounds', { game: 'crash-rocket', winner: '2' });
  const { roundId, endsAt = 0 } = await round();
  const before = await goldOf(asha);

  for (const who of [asha, asha, ravi])
    await who.call('POST', '/games/crash-rocket/bet', { bet: 5_000, roundId });
  expect((await cashOut(asha, roundId)).status).toBe(409);
  clock.set(endsAt + 1);
  expect((await asha.call('POST', '/games/crash-rocket/bet', { bet: 5_000, roundId })).status).toBe(409);
  expect(await round()).toMatchObject({ phase: 'calculating', myTotalBet: 10_000 });

  // Cashing out still works in the last half second.
  clock.set(((await round()).endsAt ?? 0) - 400);
  const { body } = await cashOut(asha, roundId);
  expect(body.multiplier).toBeGreaterThan(1.94);
  expect(body.payout).toBe(crashPayout(10_000, body.multiplier ?? 0));
  expect((await cashOut(asha, roundId)).status).toBe(409);

  clock.set(((await round()).endsAt ?? 0) + 1);
  expect((await cashOut(ravi, roundId)).status).toBe(409);
  const { payload } = await socket.next<RoundSettlement>('GAME_ROUND_SETTLED');
  expect(payload).toMatchObject({ roundId, netPayout: 0, totalBet: 5_000 });
  expect((await round()).recentHistory?.[0]).toBe(2);
  expect(await goldOf(asha)).toBe(before - 10_000 + (body.payout ?? 0));
});

test('keeps two percent for the house, at whatever multiplier players cash out', () => {
  const random = seededRandom('bursts');
  const bursts = Array.from({ length: 100_000 }, () => burstPointOf(random.next()));
  for (const aim of [1.01, 2, 10])
    expect((bursts.filter((burst) => burst >= aim).length / bursts.length) * aim).toBeCloseTo(0.98, 1);
});

test('reaches twice the stake after 11.6 seconds of flight', () => {
  expect(flightDurationForMultiplier(2)).toBe(11_552);
});
