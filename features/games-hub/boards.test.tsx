import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { getTimeUntilSundayIST } from './boards/week-end';
import { GameLeaderboardModal } from './game-leaderboard-modal';
import { LuckyLeaderboardModal } from './lucky-leaderboard-modal';

afterEach(() => queryClient.clear());

// In India, Sunday ends at 18:30 UTC.
test.each([
  ['2026-07-01T04:30:00Z', '4d 13h 59m 59s'],
  ['2026-07-05T18:29:59.500Z', '0d 00h 00m 00s'],
  ['2026-07-05T18:30:00Z', '6d 23h 59m 59s'],
  ['2026-07-05T06:30:00Z', '0d 11h 59m 59s'],
])('at %s, the week ends in %s', (now, left) => {
  expect(getTimeUntilSundayIST(Date.parse(now))).toBe(left);
});

test('skips bots and placeholder names on the podium, and keeps the ranks in the list below', async () => {
  useAuthStore.setState({ userId: 'e' });
  const entry = (userId: string, rank: number, displayName: string) => ({
    userId,
    rank,
    displayName,
    points: 999_999,
  });
  fakeBackend({
    'GET /games/leaderboard?game=viru&period=weekly': () => ({
      body: {
        leaderboard: [
          entry('a', 1, 'Asha'),
          entry('bot_7', 2, 'Robo'),
          entry('p', 3, ' PLAYER 12'),
          entry('c', 4, 'Chitra'),
          entry('d', 5, 'Dev'),
          entry('e', 6, 'Esha'),
        ],
      },
    }),
  });
  await render(
    <QueryClientProvider client={queryClient}>
      <GameLeaderboardModal visible initialGame="viru" onClose={jest.fn()} />
    </QueryClientProvider>,
  );
  expect(await screen.findByText('Dev')).toBeTruthy();
  expect(screen.queryByText('Robo')).toBeNull();
  expect(screen.getByText('🥉 #3')).toBeTruthy();
  expect(screen.getByText('#6')).toBeTruthy();
  expect(screen.getByText('Esha (You)')).toBeTruthy();
  expect(screen.getAllByText('1000.0K XP')).toHaveLength(3);
});

test('loads only the leaderboard of the given game, can retry, and says when a refresh fails', async () => {
  let isDown = true;
  const entries = [1, 2, 3, 4].map((rank) => ({
    userId: `u${rank}`,
    rank,
    username: `U${rank}`,
    totalBet: 100_000,
  }));
  fakeBackend({
    'GET /games/lucky-leaderboard?game=animal-rush&window=today': () =>
      isDown ? { status: 400, body: { message: 'Closed' } } : { body: { entries, myRank: 0 } },
  });
  await render(
    <QueryClientProvider client={queryClient}>
      <LuckyLeaderboardModal visible initialGame="animal-rush" onClose={jest.fn()} />
    </QueryClientProvider>,
  );
  expect(await screen.findByText('Unable to Load Rankings')).toBeTruthy();
  expect(screen.getByText('VIRUZI VIZO LEADERBOARD')).toBeTruthy();
  expect(screen.queryByText(/All Games/)).toBeNull();
  isDown = false;
  await fireEvent.press(screen.getByText('Retry'));
  expect(await screen.findByText('Qualified for prizes ✨')).toBeTruthy();
  expect(screen.getByText('Unranked')).toBeTruthy();

  isDown = true;
  await act(() => queryClient.refetchQueries({ queryKey: ['games', 'lucky-leaderboard'] }));
  expect(await screen.findByText('Unable to Load Rankings')).toBeTruthy();
});
