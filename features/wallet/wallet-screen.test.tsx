/*
 * Checks that two quick taps on a cash-out package send a single withdrawal request, even if the
 * first one is answered before the second tap.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { sleep } from '@/lib/time/sleep';
import { fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { WalletScreen } from './wallet-screen';

jest.mock('react-native-webview', () => ({}));

test('a double tap on a package requests one withdrawal, however fast the server is', async () => {
  // The balance is far above the price of the package, so a lack of super diamonds can't be what
  // stops the second request.
  const backend = fakeBackend({
    'GET /me/wallet': () => ({ body: { superDiamonds: 1e9, canWithdraw: true } }),
    'POST /wallet/withdrawals': () => ({ body: { cashAmountInr: 500 } }),
  });
  useAuthStore.setState({ userId: 'asha' });
  await render(<WalletScreen />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  // The UPI ID has to be there before the taps, since the screen refuses to send a request without
  // a valid one.
  await fireEvent.changeText(await screen.findByLabelText('UPI ID'), 'asha@bank');
  const redeem = () => fireEvent.press(screen.getByLabelText(/^Redeem 10,000,000/));
  await redeem();
  // Long enough for the instant reply to arrive, but shorter than the 300 ms for which the screen
  // stays locked after it. A lock that ended with the reply would let the second tap through.
  await act(() => sleep(100));
  await redeem();
  expect(backend.callsOf('POST /wallet/withdrawals')).toHaveLength(1);
});
