import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { StoreSheet } from './store-sheet';

jest.mock('@/features/wallet/top-up-modal', () => ({ TopUpModal: () => null }));

test('sells nothing until the inventory has loaded', async () => {
  const assetKey = 'frame_pink_roses';
  const inventory: Reply[] = [{ status: 403 }, { body: { frames: [{ assetKey, name: 'Pink Roses' }] } }];
  fakeBackend({
    'GET /store/items': () => ({
      body: [{ id: 'f', assetKey, name: 'Pink Roses', category: 'frame', coinCost: 60_000, durationDays: 7 }],
    }),
    'GET /store/inventory': () => inventory.shift()!,
    'GET /themes': () => ({ body: [] }),
  });
  await render(<StoreSheet onClose={() => {}} />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await fireEvent.press(await screen.findByText('Try Again'));
  expect(screen.queryByLabelText(/^Buy for/)).toBeNull();
  expect(await screen.findByLabelText('Equip Pink Roses ✨')).toBeEnabled();
});
