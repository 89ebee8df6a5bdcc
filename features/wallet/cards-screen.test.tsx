import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { CardsScreen } from './cards-screen';

jest.mock('./play-billing', () => ({ setupPlayBillingListeners: () => () => {} }));

test('shows that the gold is claimed when the backend refuses a second claim', async () => {
  let claimedToday = false;
  fakeBackend({
    'GET /cards': () => {
      const card = { cardType: 'weekly', productId: 'tavrio_card_weekly', state: 'active' };
      return { body: { cards: [{ ...card, claimedToday, canClaimToday: !claimedToday }] } };
    },
    'GET /me/wallet': () => ({ body: {} }),
    'POST /cards/weekly/claim': () => {
      claimedToday = true;
      return { status: 409, body: { code: 'ALREADY_CLAIMED' } };
    },
  });
  useAuthStore.setState({ userId: 'asha' });
  await render(<CardsScreen />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await fireEvent.press(await screen.findByText('Claim Daily Gold'));
  expect(await screen.findByText('Claimed Today')).toBeVisible();
});
