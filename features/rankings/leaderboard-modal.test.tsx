import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Routes } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { LeaderboardModal } from './leaderboard-modal';

const PRESENCE = 'POST /users/room-presence';
const person = (userId: string) => ({ userId, username: userId, displayName: userId.toUpperCase() });

async function open(category: 'love' | 'glory' | 'power', routes: Routes) {
  useAuthStore.setState({ userId: 'me' });
  const backend = fakeBackend({
    'GET /me/levels': () => ({ body: { blue: { level: 7, total: 900 }, pink: { level: 1 } } }),
    'POST /users/batch': () => ({ body: [{ ...person('me'), avatarUrl: 'https://cdn.test/me.webp' }] }),
    [PRESENCE]: () => ({ body: { b: { roomId: 'r1', hasPassword: false, inOwnRoom: true } } }),
    ...routes,
  });
  const modal = <LeaderboardModal visible category={category} onClose={jest.fn()} />;
  await render(<QueryClientProvider client={queryClient}>{modal}</QueryClientProvider>);
  return backend;
}

afterEach(() => {
  queryClient.clear();
  useAuthStore.setState({ userId: null });
});

it('neither requests nor shows the room of an anonymous user', async () => {
  const entries = [{ ...person('a'), isAnonymous: true }, person('b')];
  const backend = await open('glory', {
    'GET /leaderboards/blue?period=daily': () => ({ body: { entries } }),
    [PRESENCE]: ({ body }) => {
      const { ids } = body as { ids: string[] };
      return {
        body: Object.fromEntries(
          ids.map((id) => [id, { roomId: 'r1', hasPassword: false, inOwnRoom: true }]),
        ),
      };
    },
  });
  expect(await screen.findAllByLabelText('In their own room. Tap to join.')).toHaveLength(1);
  expect(backend.callsOf(PRESENCE).map(({ body }) => body)).toEqual([{ ids: ['b'] }]);
  expect(screen.getByLabelText('Anonymous')).toBeDisabled();
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
});

it('shows users without a rank their level and their picture', async () => {
  await open('glory', { 'GET /leaderboards/blue?period=daily': () => ({ body: {} }) });
  expect(await screen.findByText('Level 7 • 900 coins')).toBeVisible();
  // Without a picture, the avatar would show the initials.
  await waitFor(() => expect(screen.queryByText('ME')).toBeNull());
});

it.each([
  ['me', 'b'],
  ['b', 'me'],
])("finds the user's own couple, whichever partner they are: %s and %s", async (one, other) => {
  const entries = [{ userA: person(one), userB: person(other), cpLevel: 2, intimacyXp: 1500 }];
  await open('love', { 'GET /leaderboards/cp?period=daily&limit=50': () => ({ body: { entries } }) });
  expect(await screen.findByText('#1')).toBeVisible();
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
});

it('loads only the first leaderboard of the category, and keeps the chosen period for the others', async () => {
  const board = () => ({ body: {} });
  const backend = await open('glory', {
    'GET /leaderboards/blue?period=daily': board,
    'GET /leaderboards/blue?period=monthly': board,
    'GET /leaderboards/room?period=monthly&limit=50': board,
  });
  expect(await screen.findByText('No Rankings Yet')).toBeVisible();
  await fireEvent.press(screen.getByText('Monthly'));
  await fireEvent.press(screen.getByText('🏠 Room'));
  expect(await screen.findByText(/to rise to #1 Top Room/)).toBeVisible();
  const boards = backend.calls.map(({ path }) => path).filter((path) => path.startsWith('/leaderboards'));
  expect(boards).toEqual([
    '/leaderboards/blue?period=daily',
    '/leaderboards/blue?period=monthly',
    '/leaderboards/room?period=monthly&limit=50',
  ]);
});
