import { presentPush } from './foreground-rule';

const toast = (title: string, more: object = {}) => ({ title, body: 'Hi', ...more });

test.each<[string, object, string | null, object | null]>([
  ['shows a toast for a message', { type: 'dm', senderId: 'r' }, null, toast('Title', { type: 'dm' })],
  ['shows nothing for a message of the open chat', { type: 'dm', senderId: 'r' }, 'chat:r', null],
  [
    'shows a toast for a message while another chat is open',
    { type: 'message', senderId: 'r' },
    'chat:m',
    toast('Title'),
  ],
  ['shows nothing for a message while the inbox is open', { type: 'dm', senderId: 'r' }, 'messages', null],
  ['shows nothing for a muted chat', { type: 'dm', isMuted: true }, null, null],
  ['shows nothing for the active room', { type: 'room_invite', roomId: 'here' }, null, null],
  ['recognises the active room by its link', { type: 'gift', url: 'tavrio://rooms/here' }, null, null],
  ['shows nothing for the room on screen', { type: 'gift', roomId: 'seen' }, 'room:seen', null],
  [
    'shows a toast for another room',
    { type: 'room_invite', roomId: 'other' },
    null,
    toast('Title', { type: 'room_invite' }),
  ],
  [
    'shows the sender and the name of a group',
    { groupId: 'g', groupName: 'Crew', senderName: 'Ravi', senderAvatar: 'a.png' },
    null,
    toast('Ravi in Crew', { type: 'dm', url: 'tavrio://groups/g', avatarUrl: 'a.png' }),
  ],
  [
    'opens the link under its other name',
    { type: 'follow', deepLink: 'tavrio://user/r' },
    null,
    toast('Title', { url: 'tavrio://user/r' }),
  ],
  ['recognises the open group by its link', { url: 'tavrio://groups/g' }, 'group:g', null],
])('%s', (_, data, activeView, expected) => {
  const message = { title: 'Title', body: 'Hi', data: data as Record<string, unknown> };
  const shown = presentPush(message, { activeView, activeRoomId: 'here' });
  expect(shown.isListed).toBe(expected !== null);
  if (expected) expect(shown.toast).toMatchObject(expected);
  else expect(shown.toast).toBeUndefined();
});

test('lists the notification of the running room even while that room is on screen', () => {
  const notice = { title: 'Lounge', body: 'Connected', data: { type: 'voice_room', roomId: 'here' } };
  expect(presentPush(notice, { activeView: 'room:here', activeRoomId: 'here' })).toEqual({ isListed: true });
});

test('titles a push without a title by its type, and shows no toast for unknown types', () => {
  const show = (data: object) =>
    presentPush(
      { title: '', body: '', data: data as Record<string, unknown> },
      { activeView: null, activeRoomId: null },
    );
  const titles = [{ type: 'dm' }, { type: 'follow' }, { type: 'gift' }, { groupId: 'g' }].map(
    (data) => show(data).toast?.title,
  );
  expect(titles).toEqual(['New Direct Message', 'New Follower', 'Notification', 'New Group Message']);
  expect(show({ type: 'constructor' })).toEqual({ isListed: true });
});
