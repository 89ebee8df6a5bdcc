/*
 * Checks how `spendOnce` settles a withdrawal whose answer was lost, using a fake backend that
 * counts the payout calls. Both tests repeat one order for one user, so they share its entry among
 * the open orders, and each must end with that entry settled.
 */
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { requestWithdrawal } from '../api';
import { spendOnce } from './spend-once';

const PAY_OUT = 'POST /wallet/withdrawals';
const order = { from: 'superDiamonds', amount: 500, into: 'asha@bank' } as const;
/**
 * Has the same amount as the order, so only its known id keeps it from passing as the new payout.
 */
const earlier = { _id: 'earlier', superDiamondsDelta: -500 };
const withdraw = () => spendOnce(order, () => requestWithdrawal(500, 'asha@bank'));

beforeEach(async () => {
  await useAuthStore.getState().setSession({ userId: 'asha', accessToken: accessToken(), refreshToken: 'r' });
  // Without a cached wallet, `spendOnce` would rethrow the error and not remember the order.
  queryClient.setQueryData(WALLET_QUERY_KEY, { recentActivity: [earlier] });
});

afterEach(() => queryClient.clear());

test('a lost answer is not paid out twice', async () => {
  let wallet: object = { status: 400, body: {} };
  const server = fakeBackend({
    [PAY_OUT]: () => ({ status: 502, body: {} }),
    'GET /me/wallet': () => wallet,
  });
  await expect(withdraw()).rejects.toMatchObject({ status: 502 });
  // Nothing is sent while nobody knows.
  await expect(withdraw()).rejects.toMatchObject({ status: 400 });
  // The new id with a delta of -500 proves the payout, so the third call returns an empty answer.
  wallet = { body: { recentActivity: [{ _id: 'new', superDiamondsDelta: -500 }, earlier] } };
  expect(await withdraw()).toEqual({});
  expect(server.callsOf(PAY_OUT)).toHaveLength(1);
});

test('what never arrived is sent again', async () => {
  const replies = [{ status: 502, body: {} }, { body: { cashAmountInr: 5 } }];
  const server = fakeBackend({
    [PAY_OUT]: () => replies.shift()!,
    'GET /me/wallet': () => ({ body: { recentActivity: [earlier] } }),
  });
  await expect(withdraw()).rejects.toMatchObject({ status: 502 });
  expect(await withdraw()).toEqual({ cashAmountInr: 5 });
  expect(server.callsOf(PAY_OUT)).toHaveLength(2);
});
