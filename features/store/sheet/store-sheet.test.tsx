import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { StoreSheet } from './store-sheet';

jest.mock('@/features/wallet/top-up-modal', () => ({ TopUpModal: () => null }));

const assetKey = 'frame_pink_roses';
const owned: Reply = { body: { frames: [{ assetKey, name: 'Pink Roses' }] } };

async function open(inventory: Reply[], onClose = () => {}) {
  fakeBackend({
    'GET /store/items': () => ({
      body: [{ id: 'f', assetKey, name: 'Pink Roses', category: 'frame', coinCost: 60_000, durationDays: 7 }],
    }),
    'GET /store/inventory': () => inventory.shift() ?? owned,
    'POST /store/inventory/equip': () => ({}),
    'GET /themes': () => ({ body: [] }),
  });
  await render(<StoreSheet onClose={onClose} />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
}

test('sells nothing until the inventory has loaded', async () => {
  await open([{ status: 403 }]);
  await fireEvent.press(await screen.findByText('Try Again'));
  expect(screen.queryByLabelText(/^Buy for/)).toBeNull();
  expect(await screen.findByLabelText('Equip Pink Roses ✨')).toBeEnabled();
});

test('the back button closes a message, not the store', async () => {
  const close = jest.fn();
  await open([], close);
  await fireEvent.press(await screen.findByLabelText('Equip Pink Roses ✨'));
  await screen.findByText('Item Equipped! ✨');
  await fireEvent(screen.getByTestId('store-sheet'), 'requestClose');
  expect(screen.queryByText('Item Equipped! ✨')).toBeNull();
  expect(close).not.toHaveBeenCalled();
});
