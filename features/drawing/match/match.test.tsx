/*
 * Checks the time bar's numbers, the sending of guesses and the automatic choice of a word. The
 * components are rendered for real; the app state and the backend route are replaced. The last
 * test runs on fake timers, so its seconds pass at once.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { fakeBackend } from '@/scripts/jest/backend';
import type { DrawMatchState } from '@/shared/wire/drawing';
import { DrawingGuesserBar, timeBar } from './guesser-bar';
import { WordChoice } from './word-choice';

// Reports an app that is in the foreground and never changes, so the tests don't depend on the
// platform's app state.
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

// The rows cover the edges: exactly a half and exactly a quarter fall into the lower color, more
// time than the total is capped, and a total of 0 counts as no time left.
test.each([
  [30, 60, 50, '#ed8936'],
  [31, 60, 52, '#48bb78'],
  [15, 60, 25, '#f56565'],
  [90, 60, 100, '#48bb78'],
  [10, 0, 0, '#f56565'],
])('%d of %d seconds fill %d percent of the time bar, in %s', (left, total, percent, color) => {
  expect(timeBar(left, total)).toEqual({ percent, color });
});

test('trims guesses, sends no empty ones, and gives back a lost one', async () => {
  // A plain Error without any server response. The guess returns only if the bar's error checks
  // accept such a failure.
  const send = jest.fn(() => Promise.reject(new Error('offline')));
  await render(
    <DrawingGuesserBar
      hintMask=""
      wordLength={5}
      timeLeft={9}
      totalTime={60}
      hasGuessed={false}
      scoreAwarded={0}
      isArtist={false}
      onSendGuess={send}
    />,
  );
  // With an empty mask, the blanks are built from the word length.
  expect(screen.getByText('_ _ _ _ _')).toBeTruthy();
  const field = screen.getByPlaceholderText('Type your guess here...');
  for (const text of ['   ', ' kite ']) {
    await fireEvent.changeText(field, text);
    await fireEvent(field, 'submitEditing');
  }
  // One call in total proves both halves: the spaces were not sent, and " kite " lost its
  // surrounding spaces.
  expect(send.mock.calls).toEqual([['kite']]);
  expect(field.props.value).toBe('kite');
});

test('picks the first word if the artist does not choose, and sends it once however slow the network is', async () => {
  jest.useFakeTimers();
  // Answers after 3 seconds, which leaves time for repeated picks while the first request is still
  // open.
  const choose = jest.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 3_000));
    return {};
  });
  fakeBackend({ 'POST /api/minigames/draw/m/choose-word': choose });
  const state: DrawMatchState = {
    matchId: 'm',
    status: 'word_choice',
    turn: {
      roundNumber: 1,
      turnNumber: 1,
      artistUserId: 'me',
      wordChoices: [{ word: 'kite' }, { word: 'bus' }, { word: 'cup' }],
    },
  };
  await render(<WordChoice state={state} isArtist />);
  // Nothing may be sent this early, while the artist still has time to choose.
  await act(() => jest.advanceTimersByTimeAsync(7_000));
  expect(choose).not.toHaveBeenCalled();
  // Until the server's next state arrives, the picker stays open and picks again every second.
  await act(() => jest.advanceTimersByTimeAsync(9_000));
  // By now 16 seconds have passed, well beyond the answer, so repeats during the request and after
  // it would both be counted.
  expect(choose).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
