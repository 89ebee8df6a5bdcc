/*
 * Checks the rules behind the Super Rocket display: which milestones are open, how a day is
 * written, who appears in the ranking and how caught bags are scored. The inputs are plain values,
 * the current time included, so the results don't depend on when the tests run.
 */
import type { SuperRocketStatus } from '@/shared/wire/room-activity';
import { dateLabelOf } from './day';
import { milestonesOf } from './milestones';
import { hitRate } from './rain';
import { rankListOf } from './rank-list';

test('fuel unlocks milestones, completed ones stay unlocked, and claimed ones are marked', () => {
  // With 130 million fuel, 60M, 102M and 120M are reached. 168M is not, and is open only because
  // it was completed.
  const states = milestonesOf({
    fuel: 130e6,
    completedMilestones: [168e6],
    userClaimedMilestones: [60e6],
  });
  expect(states).toHaveLength(10);
  const open = states.filter(({ isUnlocked }) => isUnlocked).map(({ row }) => row.label);
  expect(open).toEqual(['60M', '102M', '120M', '168M']);
  expect(states.filter(({ isClaimed }) => isClaimed)).toMatchObject([{ row: { label: '60M' } }]);
});

test.each([
  ['2025-12-31', '12.31'],
  // Without a valid key, today's date in India counts. It is half past midnight there.
  ['today', '05.02'],
  [undefined, '05.02'],
])('formats the day %s as %s', (dateKey, label) => {
  expect(dateLabelOf(dateKey, Date.parse('2026-05-01T19:00:00Z'))).toBe(label);
});

test("ranks the gifts in the user's current room if the server has no ranking", () => {
  const rocket = {
    unlockedTier: 0,
    fuelPercent: 0,
    topContributors: [],
    roomContributors: [
      { userId: 'a', coinsSpent: 5 },
      { userId: 'b', userName: 'Bela', rank: 7 },
    ],
    totalCoinsToday: 0,
  };
  const quietRoom = { roomId: 'room', rocket };
  // Missing fields are filled in: a gets rank 1 and the name Member, while b keeps its own rank 7.
  expect(rankListOf('user', undefined, quietRoom)).toMatchObject([
    { rank: 1, name: 'Member', fuel: 5 },
    { rank: 7, name: 'Bela' },
  ]);
  // Without coins today, the room gets no row at all.
  expect(rankListOf('room', undefined, quietRoom)).toEqual([]);
  const busyRoom = { roomId: 'room', rocket: { ...rocket, totalCoinsToday: 9 } };
  expect(rankListOf('room', undefined, busyRoom)).toMatchObject([
    { id: 'room', name: 'Current Room', fuel: 9 },
  ]);
  const ranked = { userRankList: [{ rank: 1, id: 'z', name: 'Zoya' }] } as SuperRocketStatus;
  expect(rankListOf('user', ranked, quietRoom)).toEqual(ranked.userRankList);
});

// Nine bags already give half, so 25 show that the rate stops at 100.
test.each([
  [0, 0],
  [9, 50],
  [25, 100],
])('%i caught bags give a hit rate of %i', (bags, rate) => {
  expect(hitRate(bags)).toBe(rate);
});
