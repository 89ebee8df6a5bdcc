/*
 * Runs usePurchase against a fake backend to check that a purchase is paid once, even when its
 * outcome is unclear. openPurchase scripts the replies, renders the hook and opens the sheet, then
 * returns helpers to press the button and count the payments. Time is faked, so waiting for a new
 * status takes no real time. The tests share one query client, whose cache has to be emptied
 * between them.
 */
import { QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { getVipStatus } from '../api';
import { usePurchase } from './use-purchase';

const noRank: Reply = { body: { vipTier: 0 } };
const firstRank: Reply = { body: { vipTier: 1, isVipActive: true } };
/**
 * Makes loading the status fail, which differs from a status that says there is no rank.
 */
const unreadable: Reply = { status: 403, body: {} };

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // Otherwise the cached status of one test would be the starting point of the next.
  queryClient.clear();
  jest.useRealTimers();
});

/** Opens the purchase of rank 1. The last of `statuses` is repeated. */
async function openPurchase(buy: Reply, ...statuses: Reply[]) {
  const backend = fakeBackend({
    'GET /vip/status': () => (statuses.length > 1 ? statuses.shift()! : statuses[0]!),
    'GET /vip/tiers': () => ({ body: { vip: [1, 2].map((rank) => ({ rank, coinPrice: rank * 100 })) } }),
    'GET /me/wallet': () => ({ body: { superCoins: 900 } }),
    'POST /vip/buy': () => buy,
  });
  useAuthStore.setState({ userId: 'asha' });
  const onNotice = jest.fn();
  const { result } = await renderHook(
    () => {
      // The hook gets the query itself, under the key that a test below writes to directly.
      const status = useQuery({ queryKey: ['vip-status'], queryFn: getVipStatus });
      return usePurchase({ track: 'aristocracy', selectedTier: 1, status, onNotice });
    },
    { wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider> },
  );
  // 100 is the full price of rank 1, so the prices have arrived before the sheet is opened.
  await waitFor(() => expect(result.current.offer.price).toBe(100));
  await act(async () => result.current.open());
  // Presses the button, lets ten seconds of timers run, and returns once the hook is no longer
  // busy.
  const press = async () => {
    await act(async () => result.current.buy());
    await act(async () => jest.advanceTimersByTimeAsync(10_000));
    await waitFor(() => expect(result.current.busy).toBe(false));
  };
  // Counts the requests to buy, which shows whether a second press paid again or only checked the
  // status.
  return { result, press, onNotice, paid: () => backend.callsOf('POST /vip/buy').length };
}

test('pays once when the response is lost, and shows no outcome until the status can be loaded', async () => {
  // The first noRank answers the initial load. The failed ones leave the outcome open, so the
  // first press ends with an error, and the second finds rank 1 and closes the sheet without
  // another payment.
  const { result, press, onNotice, paid } = await openPurchase(
    { status: 502 },
    noRank,
    ...Array(4).fill(unreadable),
    firstRank,
  );
  await press();
  expect([result.current.isOpen, result.current.error !== null, paid()]).toEqual([true, true, 1]);
  await press();
  expect([result.current.isOpen, paid()]).toEqual([false, 1]);
  expect(onNotice).toHaveBeenCalledTimes(1);
});

test('does not repeat the purchase while the server may still be working on it', async () => {
  const { result, press, paid } = await openPurchase({ status: 504 }, ...Array(5).fill(noRank), firstRank);
  await press();
  expect([result.current.isOpen, paid()]).toEqual([true, 1]);
  // There is no second press here: the sheet has to close by itself once a later status shows the
  // rank.
  await act(async () => jest.advanceTimersByTimeAsync(10_000));
  expect([result.current.isOpen, paid()]).toEqual([false, 1]);
});

test.each(['stayed open', 'was opened again'])(
  'a sheet that %s closes once the user has the tier, so that another press does not buy the next one',
  async (sheet) => {
    const { result, press } = await openPurchase({ status: 504 }, ...Array(5).fill(noRank), firstRank);
    await press();
    if (sheet === 'was opened again') {
      await act(async () => result.current.close());
      await act(async () => result.current.open());
    }
    // Puts the new status into the cache, as if another part of the app had loaded it.
    queryClient.setQueryData(['vip-status'], firstRank.body);
    await act(async () => jest.advanceTimersByTimeAsync(1));
    // The offer has moved on to rank 2, so an open sheet would now sell that one.
    expect([result.current.offer.targetTier, result.current.isOpen]).toEqual([2, false]);
    // Let everything finish before the next test.
    await act(async () => jest.advanceTimersByTimeAsync(30_000));
  },
);

test('does not offer a paid tier again, even if the new status cannot be loaded', async () => {
  // The purchase succeeds but every later status fails, so the hook can know about rank 1 only
  // from the purchase itself.
  const { result, press } = await openPurchase({ body: {} }, noRank, unreadable);
  await press();
  expect(result.current.offer.targetTier).toBe(2);
});

test('shows a refusal until the purchase is opened again', async () => {
  // A definite refusal, unlike the lost responses above. Its message is what the sheet shows.
  const refusal = { status: 402, body: { code: 'INSUFFICIENT_COINS', message: 'Too few coins.' } };
  const { result, press } = await openPurchase(refusal, noRank);
  await press();
  expect([result.current.isOpen, result.current.error]).toEqual([true, 'Too few coins.']);
  await act(async () => result.current.close());
  await act(async () => result.current.open());
  expect(result.current.error).toBeNull();
});
