import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply, type Routes } from '@/scripts/jest/backend';
import { DailyRewardsModal } from './daily-rewards-modal';

const STATUS = 'GET /economy/daily-login-status';
const CLAIM = 'POST /economy/daily-login-claim';
const SPOTLIGHT = 'GET /economy/daily-spotlight';
const SALUTE = 'POST /economy/daily-spotlight/salute';
const onClose = jest.fn();

function open(routes: Routes) {
  const backend = fakeBackend({
    [STATUS]: () => ({ body: { currentStreak: 3, isClaimedToday: false, rewards: [] } }),
    [SPOTLIGHT]: () => ({ body: { enabled: false } }),
    ...routes,
  });
  const modal = <DailyRewardsModal visible onClose={onClose} />;
  return render(<QueryClientProvider client={queryClient}>{modal}</QueryClientProvider>).then(() => backend);
}

const press = async (text: string) => fireEvent.press(await screen.findByText(text));

afterEach(() => queryClient.clear());

it.each<[string, Reply, string]>([
  ['celebrates a successful claim', { status: 204 }, 'Daily Bonus Claimed!'],
  [
    'shows a day as claimed if it was claimed on another phone',
    { status: 409, body: { code: 'ALREADY_CLAIMED', message: 'No.' } },
    '✓ Claimed Today (Come back tomorrow)',
  ],
  [
    'shows why a claim was refused, and lets the user retry',
    { status: 403, body: { message: 'Not now.' } },
    '⚠️ Not now.',
  ],
])('%s', async (_, reply, text) => {
  await open({ [CLAIM]: () => reply });
  await screen.findByText('Day 3 of 7 · Ready to claim');
  await press("Claim Today's Bonus");
  expect(await screen.findByText(text)).toBeVisible();
  expect(screen.queryByText("Claim Today's Bonus") !== null).toBe(reply.status === 403);
});

it.each<[string, Reply, string]>([
  ['a claim', { status: 204 }, 'Daily Bonus Claimed!'],
  [
    'an "already claimed" response',
    { status: 409, body: { code: 'ALREADY_CLAIMED', message: 'No.' } },
    '✓ Claimed Today (Come back tomorrow)',
  ],
])('lets the user claim again on the day after %s, if the sheet stayed open', async (_, reply, text) => {
  let currentStreak = 3;
  await open({ [STATUS]: () => ({ body: { currentStreak, isClaimedToday: false } }), [CLAIM]: () => reply });
  await press("Claim Today's Bonus");
  await screen.findByText(text);
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 24 * 3_600_000);
  currentStreak = 4;
  await act(() => queryClient.invalidateQueries());
  expect(await screen.findByText("Claim Today's Bonus")).toBeVisible();
  clock.mockRestore();
});

it.each<[object, string | undefined]>([
  [{ saluteCount: 12, allowed: true, alreadySaluted: false }, 'Saluted!'],
  [{ saluteCount: 12, allowed: false }, 'Device Limit Reached'],
  [{ saluteCount: 12, alreadySaluted: true }, undefined],
])('applauds the winners only once, whatever the response: %j', async (answer, dialogTitle) => {
  useDialogStore.setState({ currentDialog: null });
  const winner = { rank: 1, userId: 'u1', displayName: 'Asha', compactSpent: '1M', isAnonymous: true };
  let hasSaluted = false;
  const backend = await open({
    [SPOTLIGHT]: () => ({ body: { enabled: true, top3: [winner], saluteCount: 11, hasSaluted } }),
    [SALUTE]: () => {
      hasSaluted = true;
      return { body: answer };
    },
  });
  expect(await screen.findByLabelText('Asha')).toBeDisabled();
  await press('👏 Salute (+10,000 Gold)');
  expect(await screen.findByText('✓ Saluted Today')).toBeVisible();
  expect(useDialogStore.getState().currentDialog?.title).toBe(dialogTitle);
  expect(backend.callsOf(SALUTE)[0]?.body).toEqual({ deviceId: expect.any(String) });
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
});
