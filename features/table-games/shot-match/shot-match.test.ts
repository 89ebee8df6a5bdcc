/*
 * Checks the texts and rows of a finished match against people built by the real `peopleOf`, so
 * the two are tested together. Most cases share one result, won by bot_1, and `seenBy` only
 * changes whose eyes look at it. The last test is about `peopleOf` alone, when there is no match
 * to read from.
 */
import type { TableMatch, TableResult } from '@/shared/wire/table-games';
import { peopleOf } from './people';
import { exitOf, noteOf, outcomeOf, rowsOf } from './results';

const players = [{ userId: 'asha' }, { userId: 'bot_1' }];
const match = { players } as TableMatch;
const seenBy = (myUserId: string) => peopleOf({ match, players, myUserId, colors: ['red'] });
const won: TableResult = { status: 'finished', winnerUserIds: ['bot_1'] };

test('the results distinguish winners, losers and spectators', () => {
  // "kabir" is not among the players, so he counts as a spectator.
  expect(['bot_1', 'asha', 'kabir'].map((me) => outcomeOf(won, seenBy(me)))).toEqual([
    'won',
    'lost',
    'watched',
  ]);
});

test('lists the winners first, then the others by rank', () => {
  expect(rowsOf(won, seenBy('asha')).map(({ userId, medal }) => medal + userId)).toEqual([
    '🥇bot_1',
    '🥈asha',
  ]);
  // The seats are asha, bot_1; the order of the winners has to prevail over them.
  const both: TableResult = { status: 'finished', winnerUserIds: ['bot_1', 'asha'] };
  expect(rowsOf(both, seenBy('asha')).map(({ userId }) => userId)).toEqual(['bot_1', 'asha']);
  // The ranks have kabir before ravi and the seats the other way round, so the expected rows show
  // which one counts. bot_1 is winner, rank and seat at once, yet gets one row.
  const ranks = ['bot_1', 'kabir', 'ravi', 'asha'].map((userId) => ({ userId }));
  const four = [...players, { userId: 'ravi' }, { userId: 'kabir' }];
  const table = peopleOf({
    match: { players: four } as TableMatch,
    players: four,
    myUserId: '',
    colors: ['red'],
  });
  expect(rowsOf({ ...won, ranks }, table).map(({ userId, medal }) => medal + userId)).toEqual([
    '🥇bot_1',
    '🥈kabir',
    '🥉ravi',
    '4asha',
  ]);
});

test('a cancelled match has no winner and no medals', () => {
  const cancelled: TableResult = { status: 'cancelled', winnerUserIds: [] };
  expect(outcomeOf(cancelled, seenBy('asha'))).toBe('cancelled');
  // `toMatchObject` also compares the length of the array, so exactly two rows are needed here.
  expect(rowsOf(cancelled, seenBy('asha'))).toMatchObject([{ medal: '•', isFirst: false }, { medal: '•' }]);
});

test('explains a practice match, and why a player left early', () => {
  expect(noteOf(won, seenBy('asha'))).toMatch(/^Practice/);
  // With both flags set, the disqualification is the reason given.
  expect(exitOf({ status: 'disqualified', hasQuit: true })).toBe('Missed too many turns');
  expect(exitOf({ hasQuit: true })).toBe('Left the match');
});

test('shows the players from the ranks if the match ended while the application was closed', () => {
  const ranks = [
    { userId: 'bot_1', displayName: 'Max' },
    { userId: 'asha', rewardCoins: 5 },
  ];
  // Ids, names and payouts can only come from the ranks here; `rewardCoins` is read back as
  // `payoutCoins`.
  const late = peopleOf({
    match: null,
    players: [],
    result: { ...won, ranks },
    myUserId: 'asha',
    colors: ['red'],
  });
  expect([late.ids, late.nameOf('bot_1'), late.playerOf('asha')?.payoutCoins]).toEqual([
    ['bot_1', 'asha'],
    'Max',
    5,
  ]);
});
