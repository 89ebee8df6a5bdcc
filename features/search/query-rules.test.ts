import { classify, getPrefixRangeBounds, isCustomId, normalizeSearchQuery } from './query-rules';

const HEX = 'a1b2c3d4e5f6a1b2c3d4e5f6';

test.each([
  ['', 'nothing'],
  ['   ', 'nothing'],
  ['ab', 'more'],
  ['raj', 'search'],
  ['1234', 'more'],
  ['12345', 'search'],
  ['1234567890', 'search'],
  ['12345678901', 'more'],
  ['a1b', 'more'],
  ['cafe', 'search'],
  ['A1b2C3', 'search'],
  ['defaced', 'more'],
  [HEX.slice(1), 'more'],
  [HEX, 'search'],
  ['1'.repeat(25), 'search'],
  ['  raj   kumar ', 'search'],
])('the text "%s" leads to: %s', (text, wanted) => {
  const { canSearch, isUnderMinChars } = classify(text);
  expect(canSearch ? 'search' : isUnderMinChars ? 'more' : 'nothing').toBe(wanted);
});

test('ignores superfluous spaces', () => {
  expect(normalizeSearchQuery('  raj \t kumar ')).toBe('raj kumar');
  expect(getPrefixRangeBounds(' ABC ')).toEqual(['abc', 'abd']);
  expect(getPrefixRangeBounds(' ')).toEqual(['', '']);
  expect(['star_1', 'no', 'with blank'].map(isCustomId)).toEqual([true, false, false]);
});
