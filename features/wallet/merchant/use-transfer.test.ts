import { act, renderHook } from '@testing-library/react-native';
import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import { useTransfer } from './use-transfer';

const stock = { goldCoins: 1e9, superCoins: 1e9 };
const pack = DEFAULT_TOPUP_PACKS[0]!;
const found = (id: string) => ({ body: { _id: id, displayName: id } });

/** Prepares a transfer to Ravi that only needs the confirmation. `replies` are the responses to it. */
async function prepareTransfer(replies: Reply[], history: object[] | null = []) {
  const backend = fakeBackend({
    'GET /merchant/recipient?q=ravi': () => found('ravi'),
    'GET /merchant/history?limit=20': () => ({ body: { items: history } }),
    'POST /merchant/transfer-preview': () => ({ body: { quoteToken: 'quote' } }),
    'POST /merchant/transfer-package': () => replies.shift()!,
  });
  const { result } = await renderHook(() => useTransfer(stock));
  await act(async () => result.current.changeQuery('ravi'));
  await act(async () => result.current.find());
  await act(async () => result.current.selectPack(pack));
  const confirm = () =>
    act(async () => {
      void result.current.confirm();
      await jest.advanceTimersByTimeAsync(20_000);
    });
  return { backend, result, confirm };
}

test('a transfer succeeds if the history has it, although its retry was refused with an expired quote', async () => {
  jest.useFakeTimers();
  const { totalGold: gold, superCoins } = pack;
  const sent = {
    id: 't1',
    gold,
    superCoins,
    recipient: { userId: 'ravi' },
    createdAt: new Date().toISOString(),
  };
  const stale = { status: 409, body: { code: 'QUOTE_STALE', message: 'Too old' } };
  const { result, confirm } = await prepareTransfer([{ status: 503, body: {} }, stale], [sent]);
  await confirm();
  expect(result.current.sent?.recipient._id).toBe('ravi');
  jest.useRealTimers();
});

test('a transfer succeeds even if the response has no content', async () => {
  jest.useFakeTimers();
  const { result, confirm } = await prepareTransfer([{ status: 204 }]);
  await confirm();
  expect(result.current.sent?.recipient._id).toBe('ravi');
  jest.useRealTimers();
});

test.each([
  ['without a history', null],
  ['after more transfers than the history holds', Array(20).fill({ createdAt: '2100-01-01T00:00:00Z' })],
])('%s, a lost transfer is never reported as failed', async (_, history) => {
  jest.useFakeTimers();
  const { backend, confirm } = await prepareTransfer(Array(9).fill({ status: 503, body: {} }), history);
  await confirm();
  await act(() => jest.advanceTimersByTimeAsync(120_000));
  expect(backend.callsOf('GET /merchant/history?limit=20').length).toBeGreaterThan(1);
  expect(useInAppToastStore.getState().currentToast).toBeNull();
  jest.useRealTimers();
});

test('repeats a transfer with an unknown outcome after the dialog was closed, until the server refuses it', async () => {
  jest.useFakeTimers();
  const replies: Reply[] = [
    ...Array.from({ length: 4 }, () => ({ status: 503, body: {} })),
    { status: 402, body: { code: 'INSUFFICIENT_BALANCE', message: 'Too little' } },
    { body: { transferId: 't', sellerRemaining: { goldCoins: 1, superCoins: 2 } } },
  ];
  const { backend, result, confirm } = await prepareTransfer(replies);
  await confirm();
  expect(useDialogStore.getState().currentDialog?.title).toBe('No answer yet');
  await act(async () => result.current.cancel());
  await act(async () => result.current.selectPack(pack));
  await confirm();
  await confirm();

  const keys = backend
    .callsOf('POST /merchant/transfer-package')
    .map(({ body }) => (body as { idempotencyKey: string }).idempotencyKey);
  // The first five requests have the same key.
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 0, 0, 0, 5]);
  expect(result.current.sent?.remaining).toEqual({ goldCoins: 1, superCoins: 2 });
  jest.useRealTimers();
});

test('ignores the response to a search if the text has changed meanwhile', async () => {
  let answer = (_: Reply) => {};
  fakeBackend({
    'GET /merchant/recipient?q=1001': () =>
      new Promise<Reply>((resolve) => {
        answer = resolve;
      }),
  });
  const { result } = await renderHook(() => useTransfer(stock));
  await act(async () => result.current.changeQuery('1001'));
  await act(async () => result.current.find());
  await act(async () => result.current.changeQuery('1002'));
  await act(async () => answer(found('1001')));
  expect(result.current.recipient).toBeNull();
  await act(async () => result.current.selectPack(pack));
  expect(useDialogStore.getState().currentDialog?.title).toBe('Recipient Required');
});
