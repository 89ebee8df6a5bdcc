/*
 * Pins down the rules of the create form and the lobby with plain values, then runs the turn
 * countdown on fake time. The cases for prizes and waiting lines share a small match factory.
 */
import { act, render, screen } from '@testing-library/react-native';
import type { TableMatch } from '@/shared/wire/table-games';
import { firstFee, steppedFee, TABLE_BET_OPTIONS } from './create/entry-fee';
import { firstPrize, leastPlayers, waitingLine } from './lobby/lobby-rules';
import { TurnSecondsLabel } from './turn-seconds-label';

// A fee found among the options moves to its neighbour and stays put at either end. In the shorter
// list 50 is no option, and a step up leaves it at 50 instead of jumping to 100.
test.each([
  [5_000, 1, TABLE_BET_OPTIONS, 10_000],
  [1_000, -1, TABLE_BET_OPTIONS, 1_000],
  [100_000, 1, TABLE_BET_OPTIONS, 100_000],
  // No choice of the form: it moves in steps.
  [3_000, -1, TABLE_BET_OPTIONS, 2_000],
  [3_000, 1, TABLE_BET_OPTIONS, 8_000],
  [1_500, -1, TABLE_BET_OPTIONS, 1_000],
  [50, 1, [0, 10, 100], 50],
  [0, 1, [0, 10, 100], 10],
] as const)('from a fee of %d, a step of %d', (fee, direction, options, expected) => {
  expect(steppedFee(fee, direction, options as number[])).toBe(expected);
});

test('a form begins with 5,000 where that can be chosen', () => {
  // Without 5,000 in the list the form falls back to 0, even for an empty list. The second
  // argument asks for another beginning, here 100.
  expect([firstFee(TABLE_BET_OPTIONS), firstFee([0, 10]), firstFee([]), firstFee([0, 100], 100)]).toEqual([
    5_000, 0, 0, 100,
  ]);
});

/**
 * People come first, so match(2, 2) has users 0 and 1 as people and 2 and 3 as robots. The cast
 * hides that other fields are absent: a rule that reads one gets undefined.
 */
const match = (humans: number, robots: number, buyIn = 1_000, maxPlayers = 8) =>
  ({
    players: Array.from({ length: humans + robots }, (_, i) => ({ userId: `${i}`, isBot: i >= humans })),
    buyIn,
    maxPlayers,
  }) as unknown as TableMatch;

// Robots add nothing to the prize: 2 people with 2 robots play for the same 1,900 as 2 people
// alone, and a single person among robots has no prize.
test.each([
  [2, 0, 1_900],
  [3, 0, 1_900],
  [4, 0, 2_850],
  [5, 0, 3_563],
  [2, 2, 1_900],
  [1, 3, null],
])('%d people and %d robots play for %p', (humans, robots, prize) => {
  expect(firstPrize(match(humans, robots))).toBe(prize);
  expect(firstPrize(match(humans, robots, 0))).toBeNull();
});

test('a lobby says whom it waits for', () => {
  // The count runs to 2 here, although the factory's match has maxPlayers 8.
  expect(waitingLine('pool', leastPlayers('pool', 2), match(1, 0))).toBe('WAITING FOR OPPONENT (1/2 JOINED)');
  expect(waitingLine('who-is-the-spy', leastPlayers('who-is-the-spy', 8, 4), match(3, 0))).toBe(
    'NEED AT LEAST 4 PLAYERS (3/8 JOINED)',
  );
});

test('a turn counts down to its end, and ends once', async () => {
  // Fake timers also replace Date, so this has to precede the computation of the end.
  jest.useFakeTimers();
  const onExpire = jest.fn();
  const end = Date.now() + 2_500;
  const { rerender } = await render(<TurnSecondsLabel turnExpiresAt={end} onExpire={() => onExpire(1)} />);
  const shown: string[] = [];
  // The time left is 2,500, 1,999 and 999 ms at these points, and the label rounds it up.
  for (const ms of [0, 501, 1_000]) {
    await act(async () => jest.advanceTimersByTime(ms));
    shown.push(screen.getByText(/s$/).props.children);
  }
  // A new function does not begin the count anew.
  await rerender(<TurnSecondsLabel turnExpiresAt={end} onExpire={() => onExpire(2)} />);
  await act(async () => jest.advanceTimersByTime(1_100));
  expect(shown).toEqual(['3s', '2s', '1s']);
  // One entry shows that it fired once, and the 2 that the newest function was used.
  expect(onExpire.mock.calls).toEqual([[2]]);
  jest.useRealTimers();
});
