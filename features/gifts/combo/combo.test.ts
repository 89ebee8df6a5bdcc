import { QueryClient } from '@tanstack/react-query';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { useDialogStore } from '@/lib/alert';
import { session } from '@/lib/session';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import type { GiftComboSeed } from '@/shared/wire/gift';
import { ComboBatchBuffer } from './combo-batch-buffer';
import { getComboChimeRate } from './combo-chime';
import { getComboTierColors, isComboMilestone } from './combo-rules';

jest.mock('expo-audio', () => ({ createAudioPlayer: jest.fn() }));

const seed: GiftComboSeed = {
  id: 'rose-1',
  gift: { _id: 'rose', name: 'Rose', category: 'basic', coinCost: 10 },
  recipientIds: ['ravi'],
  quantity: 2,
  isSuperCoin: false,
  roomId: 'r1',
};
const TAP_COST = 20;
const START = 10_000;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** A buffer and a server. `replies` are its first responses; all others succeed. */
function begin(replies: (Reply | Promise<Reply>)[] = [], changes: Partial<GiftComboSeed> = {}) {
  const answer = () => replies.shift() ?? { body: {} };
  const backend = fakeBackend({ 'POST /gifts/send': answer, 'POST /gifts/send-batch': answer });
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Number.POSITIVE_INFINITY } } });
  client.setQueryData(WALLET_QUERY_KEY, { goldCoins: START, coins: START, superCoins: 7 });
  const onError = jest.fn();
  const buffer = new ComboBatchBuffer({ ...seed, ...changes }, client, { onError });
  const bodies = () => backend.calls.map(({ body }) => body as { quantity: number; idempotencyKey: string });
  return {
    buffer,
    onError,
    bodies,
    quantities: () => bodies().map(({ quantity }) => quantity),
    gold: () => client.getQueryData<{ goldCoins: number }>(WALLET_QUERY_KEY)?.goldCoins,
    async tap(times: number, everyMs: number) {
      for (let i = 0; i < times; i++) {
        buffer.recordTap();
        await jest.advanceTimersByTimeAsync(everyMs);
      }
    },
  };
}

test('sends steady taps in batches, and updates the balance with each tap', async () => {
  const { buffer, tap, quantities, gold } = begin();
  buffer.recordTap();
  expect(gold()).toBe(START - TAP_COST);
  await jest.advanceTimersByTimeAsync(100);
  await tap(9, 100);
  expect(quantities()).toEqual([18]);
  await jest.advanceTimersByTimeAsync(350);
  expect(quantities()).toEqual([18, 2]);
  expect(gold()).toBe(START - 10 * TAP_COST);
});

test('sends taps that were made during a request, even after the button has disappeared', async () => {
  let arrive = (_: Reply) => {};
  const slow = new Promise<Reply>((resolve) => {
    arrive = resolve;
  });
  const { buffer, tap, quantities } = begin([slow]);
  await tap(1, 400);
  await tap(3, 10);
  void buffer.flush();
  buffer.destroy();
  // No longer counts.
  buffer.recordTap();
  expect(quantities()).toEqual([2]);
  arrive({ body: {} });
  await jest.advanceTimersByTimeAsync(0);
  expect(quantities()).toEqual([2, 6]);
});

test('pending taps are not paid by the next user of the phone', async () => {
  const { tap, quantities } = begin();
  const user = jest.spyOn(session, 'userId').mockReturnValue('somebody else');
  await tap(1, 400);
  expect(quantities()).toEqual([]);
  user.mockRestore();
});

test('repeats a request with the same key while the server is busy', async () => {
  const busy = { status: 409, body: { code: 'GIFT_IN_PROGRESS', message: 'Wait' } };
  const { tap, bodies, onError } = begin([busy, busy]);
  await tap(1, 350);
  await jest.advanceTimersByTimeAsync(600);
  expect(bodies()).toHaveLength(2);
  await jest.advanceTimersByTimeAsync(1_200);
  expect(bodies()).toHaveLength(3);
  expect(new Set(bodies().map(({ idempotencyKey }) => idempotencyKey)).size).toBe(1);
  expect(onError).not.toHaveBeenCalled();
});

test('a refusal refunds all taps, also those made meanwhile, shows the reason and ends the combo', async () => {
  const refused = { status: 402, body: { code: 'INSUFFICIENT_COINS', message: 'Too few coins' } };
  const reply = later<Reply>();
  const { buffer, tap, quantities, gold, onError } = begin([reply.promise], { recipientIds: ['a', 'b'] });
  buffer.recordTap();
  expect(gold()).toBe(START - 2 * TAP_COST);
  await jest.advanceTimersByTimeAsync(350);
  buffer.recordTap();
  void buffer.flush();
  reply.give(refused);
  await jest.advanceTimersByTimeAsync(0);
  expect(gold()).toBe(START);
  expect(useDialogStore.getState().currentDialog).toMatchObject({
    title: 'Gift Failed',
    message: 'Too few coins',
  });
  expect(onError).toHaveBeenCalledTimes(1);
  await tap(2, 400);
  expect(quantities()).toEqual([2]);
});

test('colours, milestones and pitch depend on the count', () => {
  const counts = [10, 66, 99, 100, 101, 150, 199, 200];
  expect(counts.filter(isComboMilestone)).toEqual([10, 66, 99, 100, 199, 200]);
  expect([1, 9, 10, 49, 66, 99].map((count) => getComboTierColors(count).text)).toEqual([
    '#FFE08A',
    '#FFE08A',
    '#FFA726',
    '#FF5252',
    '#E040FB',
    '#FFD700',
  ]);
  expect([0, 1, 2, 7, 8, 50].map(getComboChimeRate)).toEqual([1, 1, 1.071, 1.429, 1.5, 1.5]);
});
