/*
 * Plays a whole rain with a faked clock and mocked server calls. Each test starts with the launch
 * card, lets it pass, and then touches bags or ends the rain. The claims' answers are controlled
 * by hand, which shows what the result card does when one comes late or fails.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { claimSuperRocketBagApi, getSuperRocketStatus } from '@/features/rooms/api';
import { invalidateWallet } from '@/hooks/use-wallet';
import '@/lib/i18n/i18n';
import { SuperRocketLaunchModal } from './super-rocket-launch-modal';

// The status request fails on purpose: the rain and its result must work without the ranking.
jest.mock('@/features/rooms/api', () => ({
  claimSuperRocketBagApi: jest.fn(),
  getSuperRocketStatus: jest.fn(async () => {
    throw new Error('not now');
  }),
}));
jest.mock('@/hooks/use-wallet', () => ({ invalidateWallet: jest.fn() }));

const claim = jest.mocked(claimSuperRocketBagApi);

beforeEach(() => {
  jest.useFakeTimers();
  // Sixty frames a second would take the processor ten seconds.
  jest
    .spyOn(globalThis, 'requestAnimationFrame')
    .mockImplementation((draw) => Number(setTimeout(() => draw(performance.now()), 250)));
});
// Clearing forgets the recorded calls but keeps the implementations, so the failing status mock
// also serves the next test.
afterEach(() => {
  jest.useRealTimers();
  jest.clearAllMocks();
});

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/**
 * Leaves the screen in the rain phase, as 2,200 ms is exactly how long the launch card stays.
 */
async function startRain() {
  await render(
    <SuperRocketLaunchModal visible roomId="room" milestone={60e6} totalRains={1} onClose={jest.fn()} />,
  );
  expect(screen.getByText('60M Milestone Activated!')).toBeOnTheScreen();
  await pass(2_200);
}

test('claims a bag only once, however often it is touched, and refreshes the balance', async () => {
  // Receives the promise's resolver, so that the first claim stays open until after the rain.
  let answer = (_: { success: boolean; goldAwarded?: number }) => {};
  claim.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)));
  claim.mockRejectedValueOnce(new Error('gone'));
  await startRain();
  const [first, second] = screen.getAllByLabelText('Lucky bag');
  for (const event of ['pressIn', 'press', 'pressIn']) await fireEvent(first!, event);
  await fireEvent(second!, 'pressIn');
  // Room, milestone, bag, and the number of the rain.
  expect(claim.mock.calls).toEqual([
    ['room', 60e6, 0, 1],
    ['room', 60e6, 1, 1],
  ]);

  // Ends the ten seconds of rain. The rejected claim still counts as a grabbed bag, and the
  // balance isn't refreshed while the other is unanswered.
  await pass(10_000);
  expect(screen.getByText(/You grabbed 2 lucky bags .* 11% hit rate/)).toBeOnTheScreen();
  expect(screen.getByText('You are the first to claim today!')).toBeOnTheScreen();
  expect(invalidateWallet).not.toHaveBeenCalled();
  // The late answer still reaches the result card that is already showing.
  await act(async () => answer({ success: true, goldAwarded: 500 }));
  expect(screen.getByLabelText('500 Gold Won')).toBeOnTheScreen();
  expect(invalidateWallet).toHaveBeenCalledTimes(1);
  expect(getSuperRocketStatus).toHaveBeenCalledTimes(1);
});

test('lets the user end the rain early', async () => {
  await startRain();
  await fireEvent.press(screen.getByLabelText('End the rain'));
  expect(screen.getByText(/You grabbed 0 lucky bags .* 0% hit rate/)).toBeOnTheScreen();
});
