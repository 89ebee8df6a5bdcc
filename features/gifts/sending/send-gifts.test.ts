import { QueryClient } from '@tanstack/react-query';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import type { Gift } from '@/shared/wire/gift';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { type GiftOrder, sendGifts } from './send-gifts';

const rose: Gift = { _id: 'rose', name: 'Rose', category: 'basic', coinCost: 100 };
const dice: Gift = { _id: 'dice', name: 'Dice', category: 'lucky', coinCost: 100 };
const star: Gift = { _id: 'star', name: 'Star', category: 'basic', coinCost: 0, superCoinCost: 5 };
const recipients = [{ userId: 'ravi' }, { userId: 'meera' }];

beforeEach(() => {
  useAuthStore.setState({ userId: 'asha' });
  useRoomStore.setState({ activeRoomId: 'r1', exitedRoomId: null });
  useDialogStore.setState({ currentDialog: null });
});

/**
 * Sends a gift and returns before the server has responded. `movements` is the history of the wallet. `next` returns
 * the response to each request; without it, all wait for the one that is passed to `answered`.
 */
function send(order: Partial<GiftOrder>, movements: object[] = [], next?: () => Reply) {
  const reply = later<Reply>();
  const steps: string[] = [];
  const answer = () => {
    steps.push('request');
    return next?.() ?? reply.promise;
  };
  const backend = fakeBackend({
    'POST /gifts/send-batch': answer,
    'POST /messages/gifts': answer,
    'GET /me/wallet': () => ({ body: { recentActivity: movements } }),
  });
  const cache = new QueryClient({ defaultOptions: { queries: { gcTime: Number.POSITIVE_INFINITY } } });
  cache.setQueryData(WALLET_QUERY_KEY, { goldCoins: 1_000, coins: 1_000, superCoins: 50 });
  const callbacks = { lucky: jest.fn(), combo: jest.fn(), failed: jest.fn() };
  const sent = sendGifts(
    cache,
    { gift: rose, recipients, quantity: 2, isSuperCoin: false, roomId: 'r1', ...order },
    {
      onSent: ({ receiverId, coinsSpent }) => steps.push(`${receiverId} ${coinsSpent}`),
      onLuckyResult: callbacks.lucky,
      onComboStart: callbacks.combo,
      onChatGiftFailed: callbacks.failed,
    },
    () => steps.push('close'),
  );
  return {
    steps,
    callbacks,
    wallet: () => cache.getQueryData(WALLET_QUERY_KEY),
    keys: () => backend.callsOf('POST /gifts/send-batch').map(({ headers }) => headers['x-idempotency-key']),
    async answered(body: Reply) {
      reply.give(body);
      await sent;
    },
  };
}

test('deducts the coins at once, closes the drawer and offers a combo', async () => {
  const { steps, callbacks, wallet, answered } = send({});
  expect(steps).toEqual(['ravi 200', 'meera 200', 'close', 'request']);
  expect(wallet()).toEqual({ goldCoins: 600, coins: 600, superCoins: 50 });
  await answered({ body: {} });
  expect(callbacks.combo).toHaveBeenCalledWith(
    expect.objectContaining({ gift: rose, recipientIds: ['ravi', 'meera'], quantity: 2 }),
  );
  expect(callbacks.lucky).not.toHaveBeenCalled();
});

test('a gift that only costs super coins is not free', async () => {
  const { wallet, answered } = send({ gift: star, isSuperCoin: true });
  expect(wallet()).toEqual({ goldCoins: 1_000, coins: 1_000, superCoins: 30 });
  await answered({ body: {} });
});

test('a refused gift is refunded, and the dialog shows the reason', async () => {
  const room = send({});
  await room.answered({ status: 403, body: { code: 'CP_ONLY', message: 'Only couples.' } });
  expect(room.wallet()).toMatchObject({ goldCoins: 1_000, coins: 1_000 });
  expect(useDialogStore.getState().currentDialog).toMatchObject({
    title: 'Gift Failed',
    message: 'Only couples.',
  });
  const chat = send({ chatTarget: { kind: 'dm', peerId: 'ravi' }, roomId: undefined });
  await chat.answered({ status: 400, body: { code: 'SELF_GIFT', message: 'No.' } });
  expect(chat.callbacks.failed).toHaveBeenCalledTimes(1);
  expect(useDialogStore.getState().currentDialog).toMatchObject({
    title: 'Gift not sent',
    message: "You can't gift yourself.",
  });
});

test('retries after a lost response, and does not refund a gift with an unknown outcome', async () => {
  jest.useFakeTimers();
  const { wallet, answered, keys } = send({});
  const ended = answered({ status: 502 });
  // Stop before the result is certain: two seconds later it would be known that nothing was paid.
  await jest.advanceTimersByTimeAsync(8_000);
  await ended;
  expect(keys().length).toBeGreaterThan(2);
  expect(new Set(keys()).size).toBe(1);
  expect(wallet()).toMatchObject({ goldCoins: 600 });
  expect(useDialogStore.getState().currentDialog?.title).toBe('No answer yet');
  // Pressing again continues the same gift.
  const again = send({});
  await again.answered({ body: {} });
  expect(again.keys()).toEqual([keys()[0]]);
  jest.useRealTimers();
});

test('a gift that the wallet shows as paid counts as sent, even if all responses were lost', async () => {
  jest.useFakeTimers();
  const { answered } = send({}, [{ goldCoinsDelta: -400, createdAt: new Date().toISOString() }]);
  const ended = answered({ status: 502 });
  await jest.advanceTimersByTimeAsync(20_000);
  await ended;
  expect(useDialogStore.getState().currentDialog).toBeNull();
  jest.useRealTimers();
});

test('shows the prize of a lucky gift even if its first responses were lost', async () => {
  jest.useFakeTimers();
  const answers: Reply[] = Array.from({ length: 4 }, () => ({ status: 502 }));
  const won = { body: { luckyResult: { totalWinCoins: 500 } } };
  const { answered, callbacks } = send(
    { gift: dice },
    [{ goldCoinsDelta: -400, createdAt: new Date().toISOString() }],
    () => answers.shift() ?? won,
  );
  const ended = answered({});
  await jest.advanceTimersByTimeAsync(20_000);
  await ended;
  expect(callbacks.lucky).toHaveBeenCalledWith(expect.objectContaining({ totalWinCoins: 500 }));
  jest.useRealTimers();
});

test('shows prizes only in the room in which they were won', async () => {
  const won = { body: { luckyResult: { totalWinCoins: 500 } } };
  const here = send({ gift: dice });
  await here.answered(won);
  expect(here.callbacks.lucky).toHaveBeenCalledWith({
    giftName: 'Dice',
    draws: [{ multiplier: 0, winCoins: 0 }],
    totalWinCoins: 500,
    isBigWin: false,
  });
  const gone = send({ gift: dice });
  useRoomStore.setState({ activeRoomId: 'r2' });
  await gone.answered(won);
  expect([gone.callbacks.lucky, gone.callbacks.combo].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});

test('a late refusal does not change the balance of the next user', async () => {
  const { wallet, answered } = send({});
  useAuthStore.setState({ userId: 'kabir' });
  await answered({ status: 403 });
  expect(wallet()).toMatchObject({ goldCoins: 600 });
  expect(useDialogStore.getState().currentDialog).toBeNull();
});
