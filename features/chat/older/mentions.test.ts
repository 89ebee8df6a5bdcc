/*
 * Checks that mentions are suggested, completed and found, with three people whose names partly
 * overlap.
 */
import { completeMention, mentionChoices, mentionsIn } from './mentions';

const bob = { userId: '1', username: 'bob', displayName: 'Robert' };
/**
 * Has no display name, so the username stands in for it.
 */
const bobby = { userId: '2', username: 'bobby' };
const meera = { userId: '3', username: 'm_nair', displayName: 'Meera Bose' };
const people = [bob, bobby, meera];

// Null means that no mention is being typed, an empty array that nobody fits.
test.each([
  ['@', people],
  ['hello @', people],
  ['hello @bo', people],
  ['hello @BOB', [bob, bobby]],
  ['hello @meera b', [meera]],
  ['hello @bobby see you', []],
  ['asha@example', null],
  ['hello\n@bo', null],
  ['hello', null],
  ['', null],
])('chooses whom to suggest after "%s"', (text, expected) => {
  expect(mentionChoices(text, people)).toEqual(expected);
});

test('replaces the typed part by the chosen name', () => {
  expect(completeMention('hi @bo', bob)).toBe('hi @Robert ');
  expect(completeMention('@m', 'all')).toBe('@all ');
});

test.each([
  ['@Robert and @m_nair', ['1', '3']],
  ['@all come here', ['all']],
  ['nobody', undefined],
])('finds the mentions in "%s"', (text, expected) => {
  expect(mentionsIn(text, people)).toEqual(expected);
});
