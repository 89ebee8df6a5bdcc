import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import type { RocketSnapshot } from '@/shared/wire/minigames';
import { RocketRounds } from './rocket-rounds';

const BET = 'POST /games/crash-rocket/bet';

test.each<[string, () => Reply, held: number, isSent: boolean]>([
  ['was taken, though no answer came, is not offered again', lost, 10_000, true],
  ['was lost on its way can be sent again', lost, 0, false],
  ['was refused can be changed', () => ({ status: 402, body: { code: 'INSUFFICIENT_BALANCE' } }), 0, false],
])('a stake that %s', async (_, answer, held, isSent) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const now = Date.now();
  const snapshot: RocketSnapshot = { roundId: 'r1', phase: 'betting', endsAt: now + 9_000, serverNow: now };
  const { callsOf } = fakeBackend({
    'GET /games/crash-rocket/round': () => ({
      body: { ...snapshot, myTotalBet: callsOf(BET).length > 0 ? held : 0 },
    }),
    [BET]: answer,
  });
  const rounds = new RocketRounds();
  const close = rounds.open();
  await new Promise<void>((known) => {
    const stop = rounds.subscribe(() => {
      stop();
      known();
    });
  });
  expect(await rounds.bet(10_000)).toBe(isSent);
  expect(rounds.getState().confirmedBet).toBe(held);
  expect(callsOf(BET)).toHaveLength(1);
  close();
  jest.restoreAllMocks();
});

function lost(): Reply {
  throw new TypeError('Failed to fetch');
}
