import type { TableMatch } from '@/shared/wire/table-games';
import { firstPrize, leastPlayers, waitingLine } from './lobby-rules';

const match = (humans: number, robots: number, buyIn = 1_000, maxPlayers = 8) =>
  ({
    players: Array.from({ length: humans + robots }, (_, i) => ({ userId: `${i}`, isBot: i >= humans })),
    buyIn,
    maxPlayers,
  }) as unknown as TableMatch;

test.each([
  [1, 0, 1_900],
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
  expect(waitingLine('pool', leastPlayers('pool', 2), match(1, 0))).toBe('WAITING FOR OPPONENT (1/2 JOINED)');
  expect(waitingLine('who-is-the-spy', leastPlayers('who-is-the-spy', 8, 4), match(3, 0))).toBe(
    'NEED AT LEAST 4 PLAYERS (3/8 JOINED)',
  );
});
