/*
 * Checks which tiers count as new, using phone storage that keeps its values between calls, and
 * which perks a tier brings.
 */
import { newPerksAt, noteTier } from './tier-up';

test('reports a new tier only if it is higher than all that this phone has seen', () => {
  // Order matters, because each call may raise the stored tier: after 5, the later 3 and 4 aren't
  // new, but 6 is.
  const rises = (track: string, tiers: number[]) => tiers.map((tier) => noteTier('u1', track, tier));
  expect(rises('aristocracy', [3, 3, 5, 3, 4, 6])).toEqual([false, false, true, false, false, true]);
  expect(rises('svip', [1, 2])).toEqual([false, true]);
  // The key contains the user, so u2 starts afresh.
  expect(noteTier('u2', 'svip', 2)).toBe(false);
});

test('lists the perks that start or improve at a new tier', () => {
  const first = ['Custom title', 'Custom ID', 'Follow & friends limit', 'Extra room bookmarks'];
  expect(newPerksAt('aristocracy', 5)).toHaveLength(7);
  expect(newPerksAt('aristocracy', 5).slice(0, 4)).toEqual(first);
  expect(newPerksAt('svip', 2).slice(0, 4)).toEqual([
    'Custom title',
    'Daily free Gold',
    'Follow & friends limit',
    'Extra room bookmarks',
  ]);
});
