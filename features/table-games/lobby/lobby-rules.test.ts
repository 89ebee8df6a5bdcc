/*
 * Checks the prize sums and lobby texts against small made-up matches. Unless a case says
 * otherwise, the stake is 1,000 and the table has room for 8.
 */
import type { TableMatch } from '@/shared/wire/table-games';
import { firstPrize, leastPlayers, payoutLines, waitingLine } from './lobby-rules';

/**
 * Humans come first, then bots. Just the fields the rules read are filled in, hence the cast;
 * tests spread gameType and payoutMode over the result.
 */
const match = (humans: number, bots: number, buyIn = 1_000, maxPlayers = 8) =>
  ({
    players: Array.from({ length: humans + bots }, (_, i) => ({ userId: `${i}`, isBot: i >= humans })),
    buyIn,
    maxPlayers,
  }) as unknown as TableMatch;

// A lone host counts as two payers: 2,000 less 5 % is 1,900. With two humans and two bots, only
// the humans pay, which gives the same. One human among bots is a single payer, so there is no
// prize.
test.each([
  [1, 0, 1_900],
  [2, 0, 1_900],
  [3, 0, 1_900],
  [4, 0, 2_850],
  [5, 0, 3_563],
  [2, 2, 1_900],
  [1, 3, null],
])('with %d humans and %d bots, the first prize is %p', (humans, bots, prize) => {
  expect(firstPrize(match(humans, bots))).toBe(prize);
});

test('a free table has no prize', () => {
  expect(firstPrize(match(4, 0, 0))).toBeNull();
});

test.each([
  [2, {}, 'Pot 2,000 • Winner takes all • 5% fee'],
  [2, { payoutMode: 'split_1st_2nd' as const }, 'Pot 2,000 • 2 players: winner takes all • 5% fee'],
  [4, {}, 'Pot 4,000 • 1st 2,850 + 2nd 950 • 5% fee'],
  [4, { payoutMode: 'winner_takes_all' as const }, 'Pot 4,000 • Winner takes all • 5% fee'],
  [
    2,
    { gameType: 'teen-patti' as const, payoutMode: 'split_1st_2nd' as const },
    'Pot 2,000 • Winner takes all • 5% fee',
  ],
  [4, { gameType: 'who-is-the-spy' as const }, 'Pot 4,000 • Winners share it • 5% fee'],
])('with %d players, the table %p explains how the pot is shared', (humans, table, line) => {
  expect(payoutLines({ ...match(humans, 0), ...table })?.join(' • ')).toBe(line);
});

test('in Teen Patti, bots pay the stake, too', () => {
  // All four pay here: 4,000 less 5 % is 3,800, and the winner takes it all.
  expect(firstPrize({ ...match(1, 3), gameType: 'teen-patti' })).toBe(3_800);
});

test('the lobby shows how many players have joined, and how many are needed', () => {
  // Pool counts up to 2, although this match has room for 8.
  expect(waitingLine('pool', leastPlayers('pool', 2), match(1, 0))).toBe('WAITING FOR OPPONENT (1/2 JOINED)');
  expect(waitingLine('who-is-the-spy', leastPlayers('who-is-the-spy', 8, 4), match(3, 0))).toBe(
    'NEED AT LEAST 4 PLAYERS (3/8 JOINED)',
  );
});
