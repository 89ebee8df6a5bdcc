import { parseMessage } from './json';

test('a record that the server could not write leaves no hole in its list', () => {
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
