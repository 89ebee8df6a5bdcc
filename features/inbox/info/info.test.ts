import { getGroupDetails } from '@/features/chat/api';
import { forgetMute, muteOf, muteText, rememberMute } from '@/features/chat/muting';
import { storage } from '@/lib/mmkv';
import { fakeBackend } from '@/scripts/jest/backend';
import { canManage, isManager } from './roles';

test('admins manage plain members, the owner everybody else', () => {
  const group = { ownerId: 'owner', adminIds: ['admin', 'other'] };
  const people = ['owner', 'admin', 'other', 'member'];
  const managedBy = (me: string) => people.filter((userId) => canManage(group, me, userId));
  expect(people.map(managedBy)).toEqual([['admin', 'other', 'member'], ['member'], ['member'], []]);
  expect(isManager(undefined, 'owner')).toBe(false);
});

test('adds the id of a group if the server leaves it out', async () => {
  fakeBackend({ 'GET /groups/tea': () => ({ body: { name: 'Tea', members: [] } }) });
  expect(await getGroupDetails('tea')).toMatchObject({ _id: 'tea' });
});

test('remembers until when a chat is muted, unless the inbox reports another state', () => {
  const now = Date.parse('2026-05-01T10:00:00Z');
  const end = '2026-05-01T18:00:00.000Z';
  expect(muteText(muteOf('dm:a:b', now), now)).toBe('Off');
  rememberMute('dm:a:b', end);
  expect(muteOf('dm:a:b', now)).toBe(end);
  expect(muteOf('dm:a:b', Date.parse(end))).toBeNull();
  rememberMute('dm:a:b', null);
  expect(muteText(muteOf('dm:a:b', now), now)).toBe('Muted until turned back on');
  // Another phone has changed it.
  const isMutedInInbox = true;
  expect(muteOf('dm:a:b', now, !isMutedInInbox)).toBeNull();
  forgetMute('dm:a:b');
  expect(muteText(muteOf('dm:a:b', now, isMutedInInbox), now)).toBe('Muted');
  expect(muteOf('dm:a:b', now)).toBeNull();
  expect(storage.getAllKeys().filter((key) => key.includes('muted'))).toEqual([]);
});
