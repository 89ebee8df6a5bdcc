import { act, renderHook } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import { useTransfer } from './use-transfer';

let mockKeys = 0;
jest.mock('expo-crypto', () => ({ randomUUID: () => `key-${++mockKeys}` }));

const stock = { goldCoins: 1e9, superCoins: 1e9 };
const pack = DEFAULT_TOPUP_PACKS[0]!;
const found = (id: string) => ({ body: { _id: id, displayName: id } });

test('a lost answer is asked for again with the same key; a refusal ends the key', async () => {
  const replies: Reply[] = [
    { status: 503, body: {} },
    { status: 402, body: { code: 'INSUFFICIENT_BALANCE', message: 'Too little' } },
    { body: { transferId: 't', sellerRemaining: { goldCoins: 1, superCoins: 2 } } },
  ];
  const backend = fakeBackend({
    'GET /merchant/recipient?q=ravi': () => found('ravi'),
    'POST /merchant/transfer-preview': () => ({ body: { quoteToken: 'quote' } }),
    'POST /merchant/transfer-package': () => replies.shift()!,
  });
  const { result } = await renderHook(() => useTransfer(stock));
  await act(async () => result.current.type('ravi'));
  await act(async () => result.current.find());
  await act(async () => result.current.selectPack(pack));
  for (let press = 0; press < 3; press++) await act(async () => result.current.confirm());

  const keys = backend
    .callsOf('POST /merchant/transfer-package')
    .map(({ body }) => (body as { idempotencyKey: string }).idempotencyKey);
  expect(keys).toEqual(['key-1', 'key-1', 'key-2']);
  expect(result.current.sent?.remaining).toEqual({ goldCoins: 1, superCoins: 2 });
});

test('an answer about a name that has left the field makes nobody the recipient', async () => {
  let answer = (_: Reply) => {};
  fakeBackend({
    'GET /merchant/recipient?q=1001': () =>
      new Promise<Reply>((resolve) => {
        answer = resolve;
      }),
  });
  const { result } = await renderHook(() => useTransfer(stock));
  await act(async () => result.current.type('1001'));
  await act(async () => result.current.find());
  await act(async () => result.current.type('1002'));
  await act(async () => answer(found('1001')));
  expect(result.current.recipient).toBeNull();
  await act(async () => result.current.selectPack(pack));
  expect(useDialogStore.getState().currentDialog?.title).toBe('Recipient Required');
});
