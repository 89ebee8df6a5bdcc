import { router } from 'expo-router';
import { Linking } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import type { NotificationRecord } from '@/shared/wire/notification';
import { notificationTexts } from './list/notification-texts';
import { openNotification } from './list/open-notification';
import { openToastLink } from './open-toast-link';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('@/features/room-session/open-room', () => ({ openRoom: jest.fn() }));

const push = jest.mocked(router.push);
const openUrl = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

/** Where an action has led: the route, "room:" and an id, "system:" and an address, or null. */
function whereTo(action: () => void): string | null {
  jest.clearAllMocks();
  action();
  const room = jest.mocked(openRoom).mock.calls[0];
  const address = openUrl.mock.calls[0];
  if (room) return `room:${room[0]}`;
  if (address) return `system:${address[0]}`;
  return (push.mock.calls[0]?.[0] as string | undefined) ?? null;
}

const notification = (fields: Partial<NotificationRecord>): NotificationRecord => ({
  _id: 'n',
  category: 'system',
  readAt: null,
  createdAt: '2026-12-23T12:00:00Z',
  ...fields,
});

test.each<[category: string, link: string | undefined, route: string | null]>([
  ['room_invite', 'tavrio://rooms/r1/?a=1#top', 'room:r1'],
  ['room_invite', 'tavrio://rooms/r1/admin', null],
  ['room_invite', 'tavrio://rooms/..', null],
  ['friend_request', 'tavrio://rooms/r1', '/(tabs)/friends?requests=true'],
  ['message', 'tavrio://messages/u1', '/(tabs)/messages/dm/u1'],
  ['message', 'tavrio://groups/g 1', '/(tabs)/messages/group/g%201'],
  ['moment', 'tavrio://moments/', '/moments'],
  ['follow', undefined, '/user/asha'],
  ['follow', 'tavrio://user/ravi', '/user/ravi'],
  ['follow', 'https://example.com/x', null],
  ['reward', undefined, '/wallet'],
  ['family_application', undefined, '/clan'],
  ['system', 'tavrio://room-event/e1', null],
])('the list opens a "%s" notification with the link %s at %s', (category, deepLink, route) => {
  const record = notification({ category, deepLink, payload: { followerId: 'asha' } });
  expect(whereTo(() => openNotification(record))).toBe(route);
});

test.each([
  ['tavrio://rooms/r1', 'room:r1'],
  ['tavrio://rooms/', null],
  ['tavrio://user/..', null],
  ['tavrio://groups/a/b', '/(tabs)/messages/group/a%2Fb'],
  ['tavrio://friends?requests=true', '/(tabs)/friends?requests=true'],
  ['tavrio://agency/a1', '/agency/a1'],
  ['tavrio://room-event/e1?from=share', '/room-event/e1?from=share'],
  ['https://example.com/x', 'system:https://example.com/x'],
])('a toast opens %s at %s', (link, route) => {
  expect(whereTo(() => openToastLink(link))).toBe(route);
});

test('an agency is joined after a question, and a refusal is told', async () => {
  const refused = { status: 409, body: { message: 'You are in another agency.' } };
  fakeBackend({ 'POST /agencies/a1/join': () => refused });
  openNotification(notification({ deepLink: 'tavrio://agency/a1' }));
  const question = useDialogStore.getState().currentDialog;
  expect(question?.title).toBe('Join this agency?');
  question?.buttons[1]?.onPress?.();
  await settle();
  expect(useDialogStore.getState().currentDialog?.message).toBe('You are in another agency.');
});

test.each<[Partial<NotificationRecord>, string | undefined]>([
  [{ category: 'gift', payload: { quantity: 1 } }, 'Someone sent a gift'],
  [{ category: 'gift', payload: { senderName: 'Ravi', quantity: 3, giftName: 'Rose' } }, 'Ravi sent 3x Rose'],
  [{ category: 'message', payload: { senderName: 'Ravi' } }, 'Ravi: Sent you a message'],
  [{ category: 'withdrawal' }, 'Status: processed'],
  [{ category: 'gift', body: 'In its own words' }, 'In its own words'],
  [{ category: 'warning' }, undefined],
])('%j reads: %s', (fields, body) => {
  expect(notificationTexts(notification(fields)).body).toBe(body);
});
