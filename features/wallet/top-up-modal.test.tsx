/*
 * Checks when the shop opens with a first-recharge offer while an earlier order is still being
 * verified. Each case stores an order of a certain age, renders the shop with the verification
 * pending, and then answers that the payment was already processed. The order's age decides about
 * the offer at first, but after the answer it must be gone in both cases.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { keepOrder } from './open-orders';
import { TopUpModal } from './top-up-modal';

jest.mock('react-native-webview', () => ({}));
jest.mock('./play-billing', () => ({
  getPlayProductsWithDetails: async () => [],
  restoreAndProcessPlayPurchases: async () => {},
  setupPlayBillingListeners: () => () => {},
}));

const OFFER = 'First Recharge Gift';

test.each([
  ['opens without an offer while a payment may be under way', 5, false],
  ['opens with an offer if the last payment was probably given up', 20, true],
])('%s', async (user, minutes, hasOffer) => {
  const verdict = later<Reply>();
  fakeBackend({ 'POST /payments/cashfree/verify': () => verdict.promise });
  // `user` is the title of the case, so the two cases run as different users.
  useAuthStore.setState({ userId: user });
  queryClient.setQueryData(APP_QUERY_KEYS.bootstrap, { user: {} });
  const now = Date.now();
  // The clock is set back only while the order is stored, which makes the order 5 or 20 minutes
  // old. It must be restored before rendering, or the shop would see an order of age 0.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now - minutes * 60_000);
  keepOrder('order_7');
  clock.mockRestore();
  await render(
    <QueryClientProvider client={queryClient}>
      <TopUpModal visible onClose={() => {}} />
    </QueryClientProvider>,
  );
  // The verification has no answer yet, so this is the state in which the shop opens.
  expect(screen.queryByText(OFFER) !== null).toBe(hasOffer);
  // The user has paid after all.
  await act(async () => verdict.give({ status: 409, body: { code: 'ALREADY_PROCESSED' } }));
  expect(screen.getByText('This payment was already credited.')).toBeVisible();
  expect(screen.queryByText(OFFER)).toBeNull();
});
