/*
 * Pins the state of a day relative to today, and the wording of item labels and claim texts.
 */
import { t } from '@/lib/i18n/i18n';
import { claimedText, dayStateOf, itemsLabel, rewardDaysOf } from './reward-days';

const frame = { slot: 'frame', name: 'Halo', key: 'halo' };

it('marks past days as claimed, and today once its reward is claimed', () => {
  const states = (isClaimed: boolean) => [2, 3, 4].map((day) => dayStateOf(day, 3, isClaimed));
  expect(states(false)).toEqual(['claimed', 'current', 'upcoming']);
  expect(states(true)).toEqual(['claimed', 'claimed', 'upcoming']);
});

it('describes the rewards of a day', () => {
  const bubble = { ...frame, slot: 'bubble' };
  expect(itemsLabel({ day: 1, items: [frame, bubble] })).toBe('Frame + Bubble');
  expect(claimedText({ day: 7, amount: 150_000, itemName: '', items: [frame] }, t)).toBe(
    '+150,000 Coins + 1-Day Free Trial',
  );
  // Without a status this is the built-in week. The name of its last day starts with the coins,
  // which `claimedText` cuts off, so "150,000 Coins" appears just once.
  const [first, , , , , , last] = rewardDaysOf();
  expect(claimedText(first, t)).toBe('+40,000 Coins');
  expect(claimedText(last, t)).toBe('+150,000 Coins + 1-Day Trial Frame');
  expect(claimedText(undefined, t)).toBe('Reward Claimed!');
});
