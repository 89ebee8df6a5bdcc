import { QueryClientProvider } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react-native';
import { memo } from 'react';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoundSnapshot } from '@/shared/wire/minigames';
import { GREEDY_SKIN } from '../frame/skins';
import { GreedyBoard } from './greedy-board';

let mockRenders = 0;
const mockPiece = memo(() => {
  mockRenders++;
  return null;
});
jest.mock('./pieces', () => new Proxy({}, { get: () => mockPiece }));

test('the countdown does not render tiles, chips or controls again', async () => {
  const serverNow = Date.now();
  const round: RoundSnapshot = { roundId: 'r1', phase: 'betting', endsAt: serverNow + 20_200, serverNow };
  fakeBackend({
    'GET /games/greedy/round': () => ({ body: round }),
    'POST /games/greedy/round/subscribe': () => ({ body: {} }),
    'POST /games/greedy/round/unsubscribe': () => ({ body: {} }),
    'GET /games/greedy/odds': () => ({ body: {} }),
  });
  await render(
    <QueryClientProvider client={queryClient}>
      <GreedyBoard walletCoins={50_000} skin={GREEDY_SKIN} onClose={() => {}} />
    </QueryClientProvider>,
  );
  await screen.findByText(/^1\ds$/, {}, { timeout: 5_000 });
  const before = mockRenders;
  // Waits for another second of the countdown.
  await screen.findByText(/^1[0-8]s$/, {}, { timeout: 5_000 });
  expect([before > 0, mockRenders]).toEqual([true, before]);
});
