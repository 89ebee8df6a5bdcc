import { drawOutcome, payoutOf } from '@/shared/round-rules';
import type { BetAnswer, RoundResultAnswer, RoundSettlement, RoundSnapshot } from '@/shared/wire/minigames';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { seededRandom } from '../world/random';

let sandbox: Sandbox;
beforeEach(async () => {
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

const ROUND = '/games/greedy/round';

test('takes each stake once, lets "/sandbox/rounds" choose the winning tile, and pays the exact win', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const socket = await asha.socket('/ws/me');
  const { clock } = sandbox.world();
  const roundIn = async () => (await asha.call<RoundSnapshot>('GET', ROUND)).body;
  const nextPhase = async () => clock.set(((await roundIn()).endsAt ?? 0) + 1);
  await nextPhase();
  while ((await roundIn()).phase !== 'betting') await nextPhase();
  await asha.call('POST', `${ROUND}/subscribe`);
  await asha.call('POST', '/sandbox/rounds', { game: 'greedy', winner: 'corn' });
  const { roundId, balance = 0 } = await roundIn();

  const stake = { bet: 300, sectorBets: { '2': 100, '7': 200 }, roundId, betId: 'b1' };
  const first = await asha.call<BetAnswer>('POST', '/games/greedy/bet', stake);
  expect(first.body).toMatchObject({ confirmedBets: { '2': 100, '7': 200 }, newBalanceCoins: balance - 300 });
  expect((await asha.call('POST', '/games/greedy/bet', stake)).body).toEqual(first.body);

  await nextPhase();
  const late = await asha.call('POST', '/games/greedy/bet', { ...stake, betId: 'b2' });
  expect(late).toMatchObject({ status: 409, body: { code: 'PHASE_LOCKED' } });
  expect((await asha.call('GET', `${ROUND}/${roundId}/result`)).status).toBe(404);

  await nextPhase();
  const { payload } = await socket.next<RoundSettlement>('GAME_ROUND_SETTLED');
  const payout = { winningSymbol: 'corn', winningSector: 2, netPayout: 500, totalBet: 300 };
  expect(payload).toMatchObject({ roundId, ...payout, newBalanceCoins: balance + 200 });
  const result = await asha.call<RoundResultAnswer>('GET', `${ROUND}/${roundId}/result`);
  expect(result.body).toMatchObject({ winningSector: 2, userSettlement: payout });
  expect((await roundIn()).balance).toBe(balance + 200);

  // Players who have closed the game are paid, too.
  await nextPhase();
  await asha.call('POST', '/sandbox/rounds', { game: 'greedy', winner: 'corn' });
  await asha.call('POST', '/games/greedy/bet', { sectorBets: { '2': 100 }, betId: 'b3' });
  await asha.call('POST', `${ROUND}/unsubscribe`);
  await nextPhase();
  await nextPhase();
  await socket.next('WALLET_CHANGED');
  expect((await roundIn()).balance).toBe(balance + 600);
});

test('pays back about as much as the rules announce', () => {
  const random = seededRandom('odds');
  const rounds = 200_000;
  const stakes = Object.fromEntries(Array.from({ length: 8 }, (_, tile) => [String(tile), 100]));
  let paid = 0;
  for (let i = 0; i < rounds; i++) paid += payoutOf('greedy', stakes, drawOutcome('greedy', random.next()));
  expect(paid / (rounds * 800)).toBeCloseTo(0.985, 1);
});
