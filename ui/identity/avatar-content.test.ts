import { type AvatarPerson, avatarContent, initialsOf } from './avatar-content';
import { defaultAvatarKeyFromUrl } from './default-avatars';

const photo = 'https://cdn/p.webp';
const face = { sex: 'woman' };

test.each<[string, AvatarPerson, object]>([
  ['an anonymous user with a photo', { uri: photo, isAnonymous: true }, { kind: 'anonymous' }],
  ['the name Anonymous alone', { uri: photo, label: 'Anonymous' }, { kind: 'anonymous' }],
  ['a photo before a face', { uri: photo, niceAvatar: face }, { kind: 'photo', uri: photo }],
  ['the still picture before the photo', { uri: photo, avatarPosterUrl: 'p2' }, { kind: 'photo', uri: 'p2' }],
  [
    'a picture that ships with the application',
    { uri: 'https://api/m/defaults/Avatar-F2.png?v=3' },
    { kind: 'shipped', key: 'avatar-f2' },
  ],
  ['a face before initials', { niceAvatar: face, label: 'Asha' }, { kind: 'cartoon', face }],
  ['a name alone', { label: 'Asha' }, { kind: 'initials' }],
])('chooses the content of an avatar: %s', (_case, person, content) => {
  expect(avatarContent(person)).toEqual(content);
});

test.each([
  ['blue sky', 'u_1', 'BS'],
  ['x', 'u_1', 'X'],
  ['  Asha  ', undefined, 'AS'],
  ['🌸 Blossom', 'u_1', '🌸B'],
  ['…', 'u_12ab', 'UA'],
  ['...', 'u_7f', 'U7'],
  [undefined, 'u_7f', 'U7'],
])('the initials of %s (%s) are %s', (label, userId, text) => {
  expect(initialsOf(label, userId)?.text).toBe(text);
});

test("keeps a user's colour when their name changes", () => {
  expect(initialsOf('Asha', 'u_1')?.color).toBe(initialsOf('Queen', 'u_1')?.color);
});

test('has no initials for a user without a name and an id', () => {
  expect(initialsOf('?', null)).toBeNull();
});

test.each([
  ['/Avatar-M3.png?v=2', 'avatar-m3'],
  ['/my_avatar-f1.png', null],
  ['/avatar-f5.png', null],
  ['/avatar-f1.png.webp', null],
])('finds in the URL %s the default avatar %s', (url, key) => {
  expect(defaultAvatarKeyFromUrl(url)).toBe(key);
});
