import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import { useGameMatchStore } from './game-match.store';
import { GameMatchFoundModal } from './game-match-found-modal';

jest.mock('@/features/room-session/open-room', () => ({ openRoom: jest.fn() }));

test.each([
  ['closes the offer after a refusal', 409, 1, 'idle'],
  ['retries once after a server error, and keeps the offer open', 503, 2, 'found'],
  ['retries once if the server is busy, and keeps the offer open', 429, 2, 'found'],
])('%s', async (_, status, requests, offerStatus) => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  let answer = () => {};
  const pressedTwice = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const { callsOf } = fakeBackend({
    'POST /games/match/m1/accept': async () => {
      await pressedTwice;
      return { status, body: {} };
    },
  });
  useGameMatchStore.getState().setFound({ matchId: 'm1', game: 'pool', buyIn: 25_000 });
  await render(<GameMatchFoundModal />);
  expect(screen.getByText('25K Coins')).toBeTruthy();
  const accept = screen.getByLabelText('ACCEPT');
  await fireEvent.press(accept);
  await fireEvent.press(accept);
  await act(async () => {
    answer();
    await settle();
  });
  expect(callsOf('POST /games/match/m1/accept')).toHaveLength(requests);
  expect(useGameMatchStore.getState().status).toBe(offerStatus);
});
