/*
 * Runs the whole store sheet against a fake backend that sells a single frame, and checks what the
 * user can do when the inventory fails, a message is open, the wanted item is missing or the store
 * closes during a purchase. The tests share one query client and one purchase promise. The last
 * test clears the client's cache first, because it needs an inventory without the frame.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useInAppToastStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { StoreSheet, type StoreSheetProps } from './store-sheet';

jest.mock('@/features/wallet/top-up-modal', () => ({ TopUpModal: () => null }));

const assetKey = 'frame_pink_roses';
const owned: Reply = { body: { frames: [{ assetKey, name: 'Pink Roses' }] } };

let answerPurchase: (reply: Reply) => void;
/**
 * Stays pending until answerPurchase is called, so a test can close the sheet while the request is
 * still running.
 */
const purchase = new Promise<Reply>((resolve) => {
  answerPurchase = resolve;
});

/**
 * An inventory request takes the next reply out of the array; once the array is empty, the frame
 * counts as owned.
 */
async function open(inventory: Reply[], props: Partial<StoreSheetProps> = {}) {
  fakeBackend({
    'GET /store/items': () => ({
      body: [{ id: 'f', assetKey, name: 'Pink Roses', category: 'frame', coinCost: 60_000, durationDays: 7 }],
    }),
    'GET /store/inventory': () => inventory.shift() ?? owned,
    'POST /store/inventory/equip': () => ({}),
    'POST /store/items/f/purchase': () => purchase,
    'GET /themes': () => ({ body: [] }),
  });
  await render(<StoreSheet onClose={() => {}} {...props} />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
}

test('sells nothing until the inventory has loaded', async () => {
  // Only the first request is refused, so the retry gets the default reply, in which the frame is
  // owned.
  await open([{ status: 403 }]);
  await fireEvent.press(await screen.findByText('Try Again'));
  expect(screen.queryByLabelText(/^Buy for/)).toBeNull();
  expect(await screen.findByLabelText('Equip Pink Roses ✨')).toBeEnabled();
});

test('the back button closes a message, not the store', async () => {
  const onClose = jest.fn();
  await open([], { onClose });
  await fireEvent.press(await screen.findByLabelText('Equip Pink Roses ✨'));
  await screen.findByText('Item Equipped! ✨');
  await fireEvent(screen.getByTestId('store-sheet'), 'requestClose');
  expect(screen.queryByText('Item Equipped! ✨')).toBeNull();
  expect(onClose).not.toHaveBeenCalled();
});

test('selects no other item if the wanted one is not for sale', async () => {
  await open([], { initialItem: 'frame_of_vip_5' });
  const other = await screen.findByTestId(`store-item-${assetKey}`);
  expect(screen.queryByTestId('store-action')).toBeNull();
  await fireEvent.press(other);
  expect(screen.getByTestId('store-action')).toBeVisible();
});

test('shows the outcome of a purchase in a toast if the store has closed', async () => {
  queryClient.clear();
  await open([{ body: { frames: [] } }, { body: { frames: [] } }]);
  await fireEvent.press(await screen.findByLabelText(/^Buy for/));
  await screen.unmount();
  // Answered after the unmount, so the sheet itself can no longer show the outcome.
  answerPurchase({ status: 409, body: { message: 'Sold out.' } });
  await waitFor(() =>
    expect(useInAppToastStore.getState().currentToast).toMatchObject({
      title: 'Purchase Failed',
      body: 'Sold out.',
    }),
  );
});
