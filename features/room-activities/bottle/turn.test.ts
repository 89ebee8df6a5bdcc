/*
 * Checks the pure functions that turn a bottle's state into a step, a countdown and texts.
 */
import type { BottleState } from '@/shared/wire/room-activity';
import { promptText, secondsLeft, settledText, stepOf } from './turn';

/**
 * The cast lets a test give just the fields that matter to it. The lastSettled default comes
 * first, so a test can replace it.
 */
const bottle = (more: Partial<BottleState>) => ({ lastSettled: null, ...more }) as BottleState;
const settled = (rewardGold: number, reasonCode: string) =>
  settledText(
    bottle({
      phase: 'settled',
      lastSettled: { rewardGold, reasonCode } as BottleState['lastSettled'],
    }),
  );

test('starts the choice when the bottle stops, although no event announces it', () => {
  expect(stepOf(bottle({ phase: 'spinning' }), true)).toBe('spinning');
  expect(stepOf(bottle({ phase: 'spinning' }), false)).toBe('choosing');
  // If a snapshot is loaded during the spin, the spin still ends first.
  expect(stepOf(bottle({ phase: 'choosing' }), true)).toBe('spinning');
  // In the later phases the spin no longer matters.
  expect(stepOf(bottle({ phase: 'on_mic' }), true)).toBe('on_mic');
});

test('has fallbacks for texts that this version does not know', () => {
  expect(promptText(bottle({ promptType: 'dare', promptId: 'd7' }))).toMatch(/joke/);
  expect(promptText(bottle({ promptType: 'dare', promptId: 'new_one' }))).toBe('new_one');
  expect(promptText(bottle({ promptType: 'dare', promptId: null }))).toBeNull();
  expect(settled(12345, 'done')).toBe('Well played! +12,345 Gold');
  expect(settled(0, 'timeout')).toBe('No reward this time');
  expect(settled(0, 'ok')).toBe('No reward this time');
});

test('rounds the remaining seconds up, and stops at 0', () => {
  // 2,100 ms are left in the first case, which rounds up to 3. The second deadline has long passed
  // and would be negative without the limit. No deadline gives null, not 0.
  expect([secondsLeft(12_100, 10_000), secondsLeft(1, 10_000), secondsLeft(null, 0)]).toEqual([3, 0, null]);
});
