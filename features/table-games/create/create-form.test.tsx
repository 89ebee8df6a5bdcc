import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { CreateTableSetup } from '../create-table-setup';

// The timers of the query cache would keep the test running.
afterAll(() => queryClient.clear());

test.each([
  ['as in every room', false, undefined, 'split_1st_2nd'],
  ['unless the host chooses', true, undefined, 'winner_takes_all'],
  ['as the host chooses', true, '1st (3/4) + 2nd (1/4)', 'split_1st_2nd'],
])('the first two of four players share the pot %s', async (_, isFree, choice, payoutMode) => {
  fakeBackend({
    'GET /games/find-match': () => ({ body: { status: 'none' } }),
    'GET /me/wallet': () => ({ status: 503 }),
  });
  const [onCreate, onFind] = [jest.fn(), jest.fn().mockResolvedValue(undefined)];
  await render(
    <QueryClientProvider client={queryClient}>
      <CreateTableSetup
        title="Ludo"
        playerOptions={[2, 4]}
        accent={['red', 'red']}
        onCreate={onCreate}
        onFind={isFree ? onFind : undefined}
      />
    </QueryClientProvider>,
  );
  if (choice) await fireEvent.press(screen.getByText(choice));
  await fireEvent.press(screen.getByText(/^CREATE LOBBY/));
  expect(onCreate).toHaveBeenCalledWith(expect.objectContaining({ payoutMode, maxPlayers: 4 }));
});
