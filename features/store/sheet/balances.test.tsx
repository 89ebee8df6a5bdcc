/*
 * Renders the balances against a fake backend that refuses the wallet, to prove that the failure
 * doesn't set off further requests.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { sleep } from '@/lib/time/sleep';
import { fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { Balances } from './balances';

test('requests the wallet only once when the server refuses it', async () => {
  const { callsOf } = fakeBackend({ 'GET /me/wallet': () => ({ status: 403 }) });
  useAuthStore.setState({ userId: 'u1' });
  await render(<Balances onRecharge={() => {}} />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  // Leaves time for more requests to start; without the pause, the count below could be taken
  // before a loop shows itself.
  await act(() => sleep(50));
  expect(screen.getByText('Unable to Load')).toBeVisible();
  expect(callsOf('GET /me/wallet')).toHaveLength(1);
});
