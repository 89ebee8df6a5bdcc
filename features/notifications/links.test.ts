/*
 * Checks the path from a notification to a screen: deriving the link, opening it, and the texts of
 * the row. Navigation, rooms and system links are replaced by mocks, and `whereTo` reduces their
 * calls to one string, so that the cases fit into tables.
 */
import { router } from 'expo-router';
import { Linking } from 'react-native';
import { redirectSystemPath } from '@/app/+native-intent';
import { openRoom } from '@/features/room-session/open-room';
import type { NotificationRecord } from '@/shared/wire/notification';
import { useAuthStore } from '@/store/auth.store';
import { linkOf } from './link-of';
import { notificationTexts } from './list/notification-texts';
import { openLink } from './open-link';

// Jest lifts these mocks above the imports, so `openLink` already receives them when it loads.
jest.mock('expo-router', () => ({ router: { push: jest.fn(), navigate: jest.fn() } }));
jest.mock('@/features/room-session/open-room', () => ({ openRoom: jest.fn() }));

/**
 * Resolves at once, so no address leaves the test.
 */
const openUrl = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

/** Where an action has led: a route, "room:" with an id, "system:" with a URL, or null. */
function whereTo(action: () => void): string | null {
  // Forgets the calls of the previous case but keeps the implementations, so `openURL` still
  // resolves to true.
  jest.clearAllMocks();
  action();
  const room = jest.mocked(openRoom).mock.calls[0];
  const address = openUrl.mock.calls[0];
  // A room comes first, then a system address, then a route. If an action did several of these,
  // only the first in this order would be reported.
  if (room) return `room:${room[0]}`;
  if (address) return `system:${address[0]}`;
  // Calls of `push` and `navigate` are pooled: the tables check the destination, not which of the
  // two led there.
  const [way] = [router.push, router.navigate].flatMap((go) => jest.mocked(go).mock.calls);
  return (way?.[0] as string | undefined) ?? null;
}

/**
 * A minimal unread notification; `fields` comes last and can replace any default.
 */
const notification = (fields: Partial<NotificationRecord>): NotificationRecord => ({
  _id: 'n',
  category: 'system',
  readAt: null,
  createdAt: '2026-12-23T12:00:00Z',
  ...fields,
});

// The edge cases are mostly about ids. Query, hash and closing slash are cut from a room's link,
// so "r1/?a=1#top" gives "r1". An empty id, ".." or a further path part leads nowhere, and a space
// is encoded as "%20".
test.each([
  ['tavrio://rooms/r1/?a=1#top', 'room:r1'],
  ['tavrio://rooms/', null],
  ['tavrio://rooms/r1/admin', null],
  ['tavrio://rooms/..', null],
  ['tavrio://messages/u1', '/(tabs)/messages/dm/u1'],
  ['tavrio://groups/g 1', '/(tabs)/messages/group/g%201'],
  ['tavrio://user/ravi', '/user/ravi'],
  ['tavrio://friends?requests=true', '/(tabs)/friends?requests=true'],
  ['tavrio://profile/cp', '/(tabs)/profile'],
  ['tavrio://moments/', '/moments'],
  ['tavrio://invite', '/invite'],
  ['tavrio://agency/a1', '/agency/a1'],
  ['tavrio://room-event/e1?from=share', '/room-event/e1?from=share'],
  ['https://example.com/x', 'system:https://example.com/x'],
])('%s leads to %s', (link, route) => expect(whereTo(() => openLink(link))).toBe(route));

test('a pressed push that leads to a tab leaves the screens above the tabs open', () => {
  useAuthStore.setState({ userId: 'asha' });
  // Here the redirect navigates by itself, which `whereTo` records. The paths in the loop below
  // come back unchanged instead.
  const route = whereTo(() => redirectSystemPath({ path: 'tavrio://friends?requests=true' }));
  expect(route).toBe('/(tabs)/friends?requests=true');
  for (const path of ['tavrio://profile/cp', 'tavrio://friends/add', 'tavrio://messages/ravi'])
    expect(redirectSystemPath({ path })).toBe(path);
});

// The first two rows show that a link of its own beats the category; a follow without an id has no
// link at all.
test.each<[Partial<NotificationRecord>, string | undefined]>([
  [{ category: 'reward', deepLink: 'tavrio://invite' }, 'tavrio://invite'],
  [{ category: 'reward' }, 'tavrio://wallet'],
  [{ category: 'follow', payload: { followerId: 'asha' } }, 'tavrio://user/asha'],
  [{ category: 'follow' }, undefined],
  [{ category: 'system' }, undefined],
])('%j leads to %s', (fields, link) => expect(linkOf(notification(fields))).toBe(link));

// A quantity of 1 is left out of the sentence while 3 becomes "3x". "constructor" stands for names
// that every object inherits and that mustn't pass for a known category.
test.each<[Partial<NotificationRecord>, string | undefined]>([
  [{ category: 'gift', payload: { quantity: 1 } }, 'Someone sent a gift'],
  [{ category: 'gift', payload: { senderName: 'Ravi', quantity: 3, giftName: 'Rose' } }, 'Ravi sent 3x Rose'],
  [{ category: 'message', payload: { senderName: 'Ravi' } }, 'Ravi: Sent you a message'],
  [{ category: 'withdrawal' }, 'Status: processed'],
  [{ category: 'gift', body: 'In its own words' }, 'In its own words'],
  [{ category: 'warning' }, undefined],
  [{ category: 'constructor' }, undefined],
])('describes %j as: %s', (fields, body) => {
  expect(notificationTexts(notification(fields)).body).toBe(body);
});
