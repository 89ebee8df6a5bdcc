import type { BottleState } from '@/shared/wire/room-activity';
import { promptText, secondsLeft, settledText, stepOf } from './turn';

const bottle = (more: Partial<BottleState>) => ({ lastSettled: null, ...more }) as BottleState;
const settled = (rewardGold: number, reasonCode: string) =>
  settledText(
    bottle({
      phase: 'settled',
      lastSettled: { rewardGold, reasonCode } as BottleState['lastSettled'],
    }),
  );

test('the choice stands once the bottle lies still, though no event tells so', () => {
  expect(stepOf(bottle({ phase: 'spinning' }), true)).toBe('spinning');
  expect(stepOf(bottle({ phase: 'spinning' }), false)).toBe('choosing');
  // Who looked at a snapshot in the middle of the spin sees it out.
  expect(stepOf(bottle({ phase: 'choosing' }), true)).toBe('spinning');
  expect(stepOf(bottle({ phase: 'on_mic' }), true)).toBe('on_mic');
});

test('texts that this phone does not know have others in their place', () => {
  expect(promptText(bottle({ promptType: 'dare', promptId: 'd7' }))).toMatch(/joke/);
  expect(promptText(bottle({ promptType: 'dare', promptId: 'new_one' }))).toBe('new_one');
  expect(promptText(bottle({ promptType: 'dare', promptId: null }))).toBeNull();
  expect(settled(12345, 'done')).toBe('Well played! +12,345 Gold');
  expect(settled(0, 'timeout')).toBe('No reward this time');
});

test('seconds are counted up to the end, and no further', () => {
  expect([secondsLeft(12_100, 10_000), secondsLeft(1, 10_000), secondsLeft(null, 0)]).toEqual([3, 0, null]);
});
