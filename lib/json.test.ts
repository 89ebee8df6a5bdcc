/*
 * Parses serialized answers with faulty records or fields and checks what the mending changes and
 * what it leaves, then how `shaped` completes a value from a sample.
 */
import { type Like, parseMessage, shaped } from './json';

test('a record that the server could not write leaves no hole in its list', () => {
  // The text only looks like a hole to the search, which merely switches the mending on; strings
  // aren't filtered.
  const sent = {
    friends: [null, { userId: 'ravi', country: null }, null],
    text: 'a [null, too',
    last: [null],
  };
  expect(parseMessage(JSON.stringify(sent))).toEqual({
    friends: [{ userId: 'ravi', country: null }],
    text: 'a [null, too',
    last: [],
  });
});

test('what should be words is never anything else', () => {
  // The last field also counts as words, since it ends in "name", but numbers and objects alone
  // are converted. Null stays null.
  const sent = {
    displayName: { en: 'Asha' },
    photoUrl: 7,
    title: [],
    avatarUrl: null,
    hasColorNickname: true,
  };
  expect(parseMessage(JSON.stringify([sent]))).toEqual([
    { displayName: '', photoUrl: '7', title: '', avatarUrl: null, hasColorNickname: true },
  ]);
});

test('what a screen relies on is there, of its kind, and nothing else is touched', () => {
  type Person = { name: string; age?: number | null };
  type Family = { people?: Person[]; leader?: Person; tags: string[]; motto?: string };
  const like: Like<Family> = { people: [{ name: '' }], leader: {}, tags: [] };
  const sent = { people: [{ name: 'Asha', age: null }, { age: 7 }], leader: null, tags: { a: 1 } };
  expect(shaped(sent as unknown as Family, like)).toEqual({
    people: [
      { name: 'Asha', age: null },
      { name: '', age: 7 },
    ],
    leader: {},
    tags: [],
  });
});
