/*
 * Pins down which codes and relations count as a block between two users and which text keys they
 * lead to.
 */
import { blockErrorKey, composerBlockState, isBlockCode, roomBlockCopy } from './block-texts';

test('has a text for every block, but one about rooms only if the code says who has blocked whom', () => {
  const textsFor = (code?: string | null) => [
    blockErrorKey(code),
    roomBlockCopy(code)?.titleKey,
    isBlockCode(code),
  ];
  expect(textsFor('BLOCKED_BY_YOU')).toEqual(['block_error_by_you', 'block_room_by_you_title', true]);
  expect(textsFor('BLOCKED_BY_THEM')).toEqual(['block_error_by_them', 'block_room_by_them_title', true]);
  // This code names no side: the error falls back to 'by_them', and there is no room text.
  expect(textsFor('BLOCKED')).toEqual(['block_error_by_them', undefined, false]);
  // 'toString' is inherited by plain objects, so it would pass a check that also looked at the
  // prototype.
  for (const other of ['BANNED', 'toString', '', null, undefined])
    expect(textsFor(other)).toEqual([null, undefined, false]);
});

test("shows the user's own block if both have blocked each other", () => {
  expect(composerBlockState({ blockedByMe: true, blockedMe: true })).toBe('you');
  expect(composerBlockState({ blockedMe: true })).toBe('them');
  expect(composerBlockState(undefined)).toBe('none');
});
