import { classify, getPrefixRangeBounds, isCustomId, normalizeSearchQuery } from './query-rules';

const FULL_ID = 'a1b2c3d4e5f6a1b2c3d4e5f6';

test.each([
  ['', 'nothing'],
  ['   ', 'nothing'],
  ['ab', 'a hint to keep typing'],
  ['raj', 'a search'],
  ['1234', 'a hint to keep typing'],
  ['12345', 'a search'],
  ['1234567890', 'a search'],
  ['12345678901', 'a hint to keep typing'],
  ['a1b', 'a hint to keep typing'],
  ['cafe', 'a search'],
  ['A1b2C3', 'a search'],
  ['defaced', 'a hint to keep typing'],
  [FULL_ID.slice(1), 'a hint to keep typing'],
  [FULL_ID, 'a search'],
  ['1'.repeat(25), 'a search'],
  ['  raj   kumar ', 'a search'],
])('the text "%s" leads to %s', (text, consequence) => {
  const { canSearch, isUnderMinChars } = classify(text);
  expect(canSearch ? 'a search' : isUnderMinChars ? 'a hint to keep typing' : 'nothing').toBe(consequence);
});

test('ignores superfluous spaces', () => {
  expect(normalizeSearchQuery('  raj \t kumar ')).toBe('raj kumar');
  expect(getPrefixRangeBounds(' ABC ')).toEqual(['abc', 'abd']);
  expect(getPrefixRangeBounds(' ')).toEqual(['', '']);
});

test('accepts custom ids of three characters or more, without blanks', () => {
  expect(['star_1', 'no', 'with blank'].map(isCustomId)).toEqual([true, false, false]);
});
