import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { CreateTableSetup } from '../create-table-setup';

// The timers of the query cache would keep the test running.
afterAll(() => queryClient.clear());

test.each([
  ['the first two share the pot if the host cannot choose', false, undefined, 'split_1st_2nd'],
  ['the winner takes the pot by default if the host can choose', true, undefined, 'winner_takes_all'],
  ['the first two share the pot if the host chooses so', true, '1st (3/4) + 2nd (1/4)', 'split_1st_2nd'],
])('with four players, %s', async (_, canChoose, choice, payoutMode) => {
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
        onFind={canChoose ? onFind : undefined}
      />
    </QueryClientProvider>,
  );
  if (choice) await fireEvent.press(screen.getByText(choice));
  await fireEvent.press(screen.getByText(/^CREATE LOBBY/));
  expect(onCreate).toHaveBeenCalledWith(expect.objectContaining({ payoutMode, maxPlayers: 4 }));
});
