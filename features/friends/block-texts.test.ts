import { blockErrorKey, composerBlockState, isBlockCode, roomBlockCopy } from './block-texts';

test('a refusal by a block has its words; a block of unstated direction never closes a room', () => {
  const told = (code?: string | null) => [
    blockErrorKey(code),
    roomBlockCopy(code)?.titleKey,
    isBlockCode(code),
  ];
  expect(told('BLOCKED_BY_YOU')).toEqual(['block_error_by_you', 'block_room_by_you_title', true]);
  expect(told('BLOCKED_BY_THEM')).toEqual(['block_error_by_them', 'block_room_by_them_title', true]);
  expect(told('BLOCKED')).toEqual(['block_error_by_them', undefined, false]);
  for (const other of ['BANNED', 'toString', '', null, undefined])
    expect(told(other)).toEqual([null, undefined, false]);
});

test('where both have blocked each other, the own block shows', () => {
  expect(composerBlockState({ blockedByMe: true, blockedMe: true })).toBe('you');
  expect(composerBlockState({ blockedMe: true })).toBe('them');
  expect(composerBlockState(undefined)).toBe('none');
});
