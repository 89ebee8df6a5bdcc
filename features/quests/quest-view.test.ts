/*
 * Checks the pure helpers of quest-view: short numbers, the texts of a quest, the totals and the
 * filters. A factory fills in a valid quest, so each case names only the fields that it is about.
 * One shared list serves the totals and the filters.
 */
import i18n from '@/lib/i18n/i18n';
import type { Quest } from '@/shared/wire/quests';
import { chosenBy, shortCount, summaryOf, viewOf } from './quest-view';

/**
 * Fixed to English, so the expected titles don't depend on the language of the device.
 */
const t = i18n.getFixedT('en', 'events');

const quest = (given: Partial<Quest>): Quest => ({
  id: 'other',
  category: 'gifting',
  progress: 0,
  target: 1,
  completed: false,
  claimed: false,
  rewardCoins: 100,
  ...given,
});

it.each([
  [1_500, '1.5k'],
  [10_000, '10k'],
  [999, '999'],
  [1_000_000, '1M'],
  [2_340_000, '2.3M'],
])('formats %i as %s', (value, text) => expect(shortCount(value)).toBe(text));

it('knows the other ids of a quest, and has default texts for unknown quests', () => {
  expect(viewOf(quest({ id: 'quest_host_1m' }), t)).toMatchObject({
    title: 'Rising Star Broadcaster',
    icon: '🌟',
  });
  // The id "other" has no look and no titleKey, so the default texts come back without a
  // translation.
  expect(viewOf(quest({}), t)).toMatchObject({ title: 'Milestone Quest', description: '', icon: '🎯' });
});

const quests = [
  quest({ completed: true, claimed: true }),
  quest({ completed: true, category: 'clan' }),
  quest({ completed: true, category: 'medal', isMedal: true }),
  quest({ category: 'newcomer' }),
];

it('sums up the quests, and counts an empty list as one quest', () => {
  // Three of the four are completed, one of these is claimed: 2 are left to claim, and 1 × 100
  // coins are earned.
  expect(summaryOf(quests)).toEqual({ completed: 3, claimable: 2, earned: 100, count: 4 });
  expect(summaryOf([]).count).toBe(1);
});

it('filters quests by category', () => {
  // The medal quest is in neither list of categories, so only "all" shows it.
  expect(chosenBy('social', quests).map(({ category }) => category)).toEqual(['clan', 'newcomer']);
  expect(chosenBy('all', quests)).toHaveLength(4);
});
