import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import '@/lib/i18n/i18n';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import type { GameOdds } from '@/shared/wire/minigames';
import { GameErrorBoundary } from './game-error-boundary';
import { GameInfoModal } from './game-info-modal';

describe('the rules of a game', () => {
  const open = async (gameKey: string, odds: { status?: number; body?: GameOdds }) => {
    fakeBackend({ [`GET /games/${gameKey}/odds`]: () => odds });
    await render(<GameInfoModal visible gameKey={gameKey} onClose={() => {}} />);
    await settle();
  };

  test('include the odds from the server', async () => {
    await open('mystery_box', {
      body: {
        rtp: 0.985,
        rewardTable: [
          { name: 'Apple', multiplier: 10 },
          { name: 'Plum', percentage: '4%' },
        ],
      },
    });
    expect(await screen.findByText('Verified Server Odds')).toBeTruthy();
    for (const text of ['Certified RTP: 98.5%', 'Apple: 10 odds', 'Plum: 4% odds'])
      expect(screen.getByText(text)).toBeTruthy();
  });

  test('work without the server, and show those of Ludo for an unknown game', async () => {
    // Every object has a `constructor`. It must not be mistaken for the rules of a game with that name.
    await open('constructor', { status: 503 });
    expect(screen.getByText('Ludo Rules & Odds')).toBeTruthy();
    expect(screen.queryByText('Verified Server Odds')).toBeNull();
  });
});

let isBroken = true;
function Wheel() {
  if (isBroken) throw new Error('A tile is missing');
  return <Text>Place your bets</Text>;
}

test('a crashed game is reported, and can be restarted or closed', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const { calls } = fakeBackend({ 'POST /client-errors': () => ({ body: {} }) });
  const close = jest.fn();
  await render(
    <GameErrorBoundary gameName="Vodiza" onDismiss={close}>
      <Wheel />
    </GameErrorBoundary>,
  );
  expect(screen.getByText('Vodiza encountered an issue')).toBeTruthy();
  expect(calls[0]?.body).toMatchObject({ message: '[game-Vodiza] Error: A tile is missing' });
  await fireEvent.press(screen.getByText('Close'));
  expect(close).toHaveBeenCalledTimes(1);

  isBroken = false;
  await fireEvent.press(screen.getByText('Restart Game'));
  expect(screen.getByText('Place your bets')).toBeTruthy();
  jest.restoreAllMocks();
});
