import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { notePlayed } from '@/features/table-games/table-deeds';
import { usePressIsUrgent } from '@/lib/urgent-press';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import type { GameInvite } from '@/shared/wire/table-games';
import { GameInviteModal } from './game-invite-modal';

jest.mock('@/lib/platform/toast', () => ({ showToast: jest.fn() }));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

const NOW = 1_800_000_000_000;
const invite: GameInvite = { gameType: 'ludo', matchId: 'm1', hostName: 'Ravi' };

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

async function show(first: GameInvite) {
  const on = { onAccept: jest.fn(), onDecline: jest.fn() };
  const view = await render(<GameInviteModal invite={first} {...on} />);
  const replace = (next: GameInvite | null) => view.rerender(<GameInviteModal invite={next} {...on} />);
  const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
  return { ...on, replace, wait };
}

test.each([
  ['is declined at once if its time has passed', NOW - 1, 0, 1],
  ['expires at a time that is given as text', new Date(NOW + 5_000).toISOString(), 5_000, 1],
  ['stays open until its time', NOW + 5_000, 4_999, 0],
  ['never expires if its time is invalid', 'soon', 10_000_000, 0],
  ['never expires if it has no time', undefined, 10_000_000, 0],
  ['stays open if its time is too far away for a timer', NOW + 2 ** 32, 1_000, 0],
])('an invitation %s', async (_, expiresAt, ms, declined) => {
  const { wait, onDecline } = await show({ ...invite, expiresAt });
  await wait(ms);
  expect(onDecline).toHaveBeenCalledTimes(declined);
});

test('an invitation expires unseen while it would cover "Cash Out"', async () => {
  usePressIsUrgent.setState(true, true);
  const { wait, onDecline } = await show({ ...invite, expiresAt: NOW + 5_000 });
  expect(screen.queryByText('Accept & Join')).toBeNull();
  await wait(5_000);
  expect(onDecline).toHaveBeenCalledTimes(1);
  await act(() => usePressIsUrgent.setState(false, true));
});

test('replaces an invitation by a newer one, which expires at its own time', async () => {
  const { wait, replace, onDecline, onAccept } = await show({ ...invite, expiresAt: NOW + 1_000 });
  const second = { ...invite, matchId: 'm2', hostName: 'Meera', buyIn: 5000, expiresAt: NOW + 60_000 };
  await replace(second);
  await wait(30_000);
  expect(onDecline).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('Accept & Join'));
  expect(onAccept).toHaveBeenCalledWith(second);
});

test.each([
  ['declined if the user is still playing another match', 'carrom', 0, 1],
  ['accepted if the other match is over', null, 1, 0],
])('after "Accept & Join", an invitation is %s', async (_, running, accepted, declined) => {
  notePlayed('carrom', 'c1');
  fakeBackend({
    'GET /games/table/active': () => ({ body: { match: running && { _id: 'c1', gameType: running } } }),
  });
  const { onAccept, onDecline } = await show(invite);
  await fireEvent.press(screen.getByText('Accept & Join'));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect([onAccept.mock.calls.length, onDecline.mock.calls.length]).toEqual([accepted, declined]);
});

test.each([
  ['does not join if they decline meanwhile', true, 0],
  ['still joins if the invitation expires meanwhile', false, 1],
])('after "Accept & Join" on a slow connection, the user %s', async (_, isDeclined, accepted) => {
  notePlayed('carrom', 'c1');
  const { promise, give } = later<Reply>();
  fakeBackend({ 'GET /games/table/active': () => promise });
  const { onAccept, onDecline, replace, wait } = await show({ ...invite, expiresAt: NOW + 1_000 });
  await fireEvent.press(screen.getByText('Accept & Join'));
  await wait(2_000);
  expect(onDecline).not.toHaveBeenCalled();
  if (isDeclined) await replace(null);
  give({ body: { match: null } });
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(onAccept).toHaveBeenCalledTimes(accepted);
});
