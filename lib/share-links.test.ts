import {
  BASE_SHARE_URL,
  buildInviteShareMessage,
  buildMomentShareMessage,
  buildProfileShareMessage,
  buildRoomShareMessage,
  buildWhatsAppInviteUrl,
  getStoreUrl,
  PLAY_STORE_URL,
} from './share-links';

const installLink = (referrer: string) => `${PLAY_STORE_URL}&referrer=${encodeURIComponent(referrer)}`;

test.each([
  ['  ab_1-Z  ', 'r1', installLink('tavrio_invite=ab_1-Z&tavrio_room=r1')],
  ['a'.repeat(33), 'b'.repeat(64), installLink(`tavrio_room=${'b'.repeat(64)}`)],
  ['a.b', 'b'.repeat(65), PLAY_STORE_URL],
  ['a b', null, PLAY_STORE_URL],
  [123456 as never, 'r1', installLink('tavrio_room=r1')],
])('adds the code %j and the room %j to the store link only if they are valid', (code, room, link) => {
  expect(getStoreUrl(code, room)).toBe(link);
});

test('shows the invite code as it was given, also in WhatsApp', () => {
  const { message, url } = buildInviteShareMessage(' A7 ');
  expect(url).toBe(installLink('tavrio_invite=A7'));
  expect(message).toContain('code [ A7 ] to get');
  expect(message.endsWith(`\n\nInstall now:\n${url}`)).toBe(true);
  expect(decodeURIComponent(buildWhatsAppInviteUrl(' A7 '))).toBe(`whatsapp://send?text=${message}`);
});

test('encodes the ids of rooms, users and moments in their links', () => {
  const page = (path: string) => `${BASE_SHARE_URL}/${path}`;
  expect(buildRoomShareMessage('a/b', 'Adda').message).toBe(
    `Join "Adda" on Tavrio!\nRoom ID: a/b\n${page('room/a%2Fb')}\nInstall app: ${PLAY_STORE_URL}`,
  );
  expect(buildProfileShareMessage('u 1', 'Asha').message).toBe(
    `Check out Asha's profile on Tavrio!\n${page('user/u%201')}`,
  );
  expect(buildMomentShareMessage('m1', null, 'A7').message).toBe(
    `Check out this moment on Tavrio!\nInstall: ${installLink('tavrio_invite=A7')}\nOpen moment: ${page('moment/m1')}`,
  );
});
