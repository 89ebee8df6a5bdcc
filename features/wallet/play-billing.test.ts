import { ApiError } from '@/lib/api/client';
import {
  connectToStore,
  finishStorePurchase,
  listStorePurchases,
  requestStorePurchase,
} from '@/lib/platform/purchases';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import {
  processPlayPurchase,
  purchasePlayProduct,
  restoreAndProcessPlayPurchases,
  restorePrivilegeSubscriptions,
  setupPlayBillingListeners,
  subscribePrivilegeCard,
} from './play-billing';

jest.mock('@/lib/platform/purchases', () => ({
  connectToStore: jest.fn(async () => {}),
  finishStorePurchase: jest.fn(async () => {}),
  listStorePurchases: jest.fn(),
  onStorePurchase: async () => () => {},
  requestStorePurchase: jest.fn(async () => {}),
}));

const mockReturns = new Set<() => void>();
jest.mock('@/lib/app-activity', () => ({
  ...jest.requireActual('@/lib/app-activity'),
  onAppForeground(callback: () => void) {
    mockReturns.add(callback);
    return () => mockReturns.delete(callback);
  },
}));

const purchase = { productId: 'tavrio_topup_59', purchaseToken: 'token', isPending: false };
const card = { productId: 'card_weekly', purchaseToken: 'card', isPending: false };
const PACKS = 'POST /payments/play/verify';
const OFFERS = 'GET /api/v1/bootstrap';
const CARDS = 'POST /payments/play/subscriptions/verify';
const answering = (...replies: Reply[]) => {
  const next = () => replies.shift() ?? { status: 500, body: {} };
  return fakeBackend({
    'GET /cards': () => ({ body: { cards: [card] } }),
    [OFFERS]: () => ({ body: {} }),
    [PACKS]: next,
    [CARDS]: next,
  });
};

beforeEach(() => {
  jest.clearAllMocks();
  queryClient.clear();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

test.each<[string, Reply, string]>([
  ['credited now', { body: { coinsCredited: 10 } }, 'credited'],
  ['credited before', { status: 409, body: {} }, 'already_processed'],
])('a purchase that is %s is finished in the store', async (_, reply, status) => {
  answering(reply);
  expect(await processPlayPurchase(purchase)).toMatchObject({ status });
  expect(finishStorePurchase).toHaveBeenCalledWith(purchase, false);
});

test('a purchase that the server could not credit, or that is not paid yet, stays in the store for later', async () => {
  answering({ status: 500, body: { message: 'Busy' } });
  await expect(processPlayPurchase(purchase)).rejects.toBeInstanceOf(ApiError);
  const pending = { ...purchase, isPending: true };
  expect(await processPlayPurchase(pending)).toMatchObject({ status: 'pending' });
  expect(finishStorePurchase).not.toHaveBeenCalled();
});

test('restoring retries after errors, but not with a purchase of another account', async () => {
  jest.useFakeTimers();
  jest.mocked(listStorePurchases).mockResolvedValue([purchase, { ...purchase, purchaseToken: 'other' }]);
  const backend = answering(
    { status: 500, body: {} },
    { body: { coinsCredited: 10 } },
    { status: 403, body: { code: 'ACCOUNT_MISMATCH' } },
  );
  const counts = restoreAndProcessPlayPurchases();
  await jest.advanceTimersByTimeAsync(2_000);
  expect(await counts).toEqual({ restored: 1, pending: 0, failed: 1 });
  expect(backend.callsOf(PACKS)).toHaveLength(3);
  // The purchase may have used up an offer.
  expect(backend.callsOf(OFFERS)).toHaveLength(1);
});

test('a slow payment is credited when the user returns, unless an open shop hears of it', async () => {
  jest.useFakeTimers();
  const backend = answering({ body: { coinsCredited: 10 } });
  const returnToApp = async () => {
    for (const callback of mockReturns) callback();
    await jest.advanceTimersByTimeAsync(100);
  };
  const list = jest.mocked(listStorePurchases).mockResolvedValue([{ ...purchase, isPending: true }]);
  await restoreAndProcessPlayPurchases();
  // Nothing is lost while the user is signed out, or while Google Play doesn't respond.
  useAuthStore.setState({ userId: null });
  await returnToApp();
  useAuthStore.setState({ userId: 'asha' });
  jest.mocked(connectToStore).mockRejectedValueOnce(new Error('Busy'));
  await returnToApp();
  expect(list).toHaveBeenCalledTimes(1);
  await returnToApp();
  list.mockResolvedValue([purchase]);
  const closeShop = setupPlayBillingListeners(jest.fn(), jest.fn());
  await returnToApp();
  expect(list).toHaveBeenCalledTimes(2);
  closeShop();
  await returnToApp();
  await returnToApp();
  expect([list.mock.calls.length, backend.callsOf(PACKS).length]).toEqual([3, 1]);
});

test('a privilege card is delivered once, and checked again only when the user asks for it', async () => {
  const backend = answering({ body: { success: true } }, { status: 409, body: {} });
  jest.mocked(listStorePurchases).mockResolvedValue([card]);
  expect(await restoreAndProcessPlayPurchases()).toMatchObject({ restored: 1 });
  expect(finishStorePurchase).toHaveBeenCalledWith(card, true);

  jest.mocked(listStorePurchases).mockResolvedValue([{ ...card, isAcknowledged: true }]);
  expect(await restoreAndProcessPlayPurchases()).toMatchObject({ restored: 0, failed: 0 });
  // The user presses "restore".
  expect(await restorePrivilegeSubscriptions()).toMatchObject({ restored: 1 });
  expect([backend.callsOf(CARDS).length, backend.callsOf(PACKS).length]).toEqual([2, 0]);
});

test('asks for no payment that the user has given up meanwhile', async () => {
  fakeBackend({ 'GET /payments/play/account-hash': () => ({ body: { accountHash: 'hash' } }) });
  await purchasePlayProduct('tavrio_topup_59', 'hash', () => false);
  await subscribePrivilegeCard('card_weekly', () => false);
  expect(requestStorePurchase).not.toHaveBeenCalled();
  await subscribePrivilegeCard('card_weekly', () => true);
  expect(requestStorePurchase).toHaveBeenCalledWith('card_weekly', 'hash', 'subs');
});
