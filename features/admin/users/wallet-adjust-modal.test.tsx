/*
 * Renders the adjustment form against a fake backend and checks which requests leave it and which
 * messages appear. A test opens the form with prepared replies, fills fields by their labels and
 * presses save, then reads the recorded request bodies and the current dialog. The dialog lives in
 * a store outside the rendered tree, so it is read from there and not from the screen.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { backLayerRegistry } from '@/ui/back-layers';
import { WalletAdjustModal } from './wallet-adjust-modal';

const PATH = 'POST /admin/users/u1/wallet-adjustment';
/**
 * The expectations build on these numbers: 500 coins plus 1,000,000 make 1,000,500, and a recharge
 * of ₹50 on top of ₹60 makes ₹110.
 */
const user = { _id: 'u1', displayName: 'Asha', vipTier: 3, monthlyRechargeInr: 60, wallet: { coins: 500 } };
const dialog = () => useDialogStore.getState().currentDialog;

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const save = () => act(async () => void fireEvent.press(screen.getByLabelText('Save Adjustment')));

async function open(replies: Reply[]) {
  // Replies are used up in order, one per request, so a test lists as many as it expects requests.
  const backend = fakeBackend({ [PATH]: () => replies.shift()! });
  const onClose = jest.fn();
  await render(<WalletAdjustModal user={user} onClose={onClose} />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  const sent = () => backend.callsOf(PATH).map(({ body }) => body as Record<string, unknown>);
  return { sent, onClose };
}

test('books an adjustment once when its responses are lost', async () => {
  // The clock is faked before the form sends anything, so that the pauses between attempts can be
  // skipped below.
  jest.useFakeTimers();
  const { sent, onClose } = await open([{ status: 503 }, { status: 503 }, { body: {} }]);
  await type('Gold Coins Delta (+ / -)', '1,000,000');
  expect(screen.getByText(/^Books \+1,000,000 → 1,000,500$/)).toBeVisible();
  await type('Audit Reason (Required):', '  Prize  ');
  await save();
  // If the form could be closed now, somebody might fill it in and send it again.
  await act(() => backLayerRegistry.handleBack());
  expect(onClose).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(sent()).toHaveLength(3);
  // One distinct key in three requests: the repeats carry the key of the first attempt, which lets
  // a server recognise them as the same adjustment.
  expect(new Set(sent().map(({ idempotencyKey }) => idempotencyKey)).size).toBe(1);
  expect(sent()[0]).toMatchObject({ coins: 1_000_000, reason: 'Prize' });
  expect(onClose).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test.each([
  [{}, 'Enter a currency adjustment or offline recharge amount'],
  [{ 'Offline recharge (₹)': '100,001' }, 'Offline recharge amount must be between ₹1 and ₹100,000'],
  [{ 'Diamonds Delta (+ / -)': '-5' }, 'Please provide an audit reason of at least 5 characters'],
  [{ 'Diamonds Delta (+ / -)': '9'.repeat(22) }, 'This amount is too large'],
  // An amount that can't be read must not be skipped while the other one is booked.
  [
    { 'Gold Coins Delta (+ / -)': '1.5 lakh', 'Diamonds Delta (+ / -)': '5' },
    'Amounts must be whole numbers',
  ],
])('%j sends nothing', async (fields, message) => {
  const { sent } = await open([]);
  for (const [label, text] of Object.entries(fields)) await type(label, text);
  await save();
  expect(dialog()?.message).toBe(message);
  expect(sent()).toEqual([]);
});

test('the confirmation of a recharge names the new VIP tier, which is never below the current one', async () => {
  const { sent } = await open([{ body: { monthlyRechargeInr: 110, vipTier: 3 } }]);
  await type('Offline recharge (₹)', '50');
  await type('Audit Reason (Required):', 'Paid in cash');
  await save();
  // A recharge has to be confirmed first, so pressing save has only opened the question.
  expect(sent()).toEqual([]);
  expect(dialog()?.message).toMatch(/^Member: Asha\nOffline Recharge: ₹50\nEstimated Tier: VIP 3\n/);
  await act(async () => dialog()?.buttons[1]?.onPress?.());
  expect(dialog()?.message).toMatch(/New Monthly Total: ₹110\nVIP Tier: VIP 3$/);
});
