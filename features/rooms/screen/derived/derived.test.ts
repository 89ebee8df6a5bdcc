import type { UserIdentity } from '@/shared/wire/identity';
import { createChimeThrottler } from './chime-throttler';
import { giftRecipientsOf, membersOf } from './people';
import { type RoomRoles, rolesOf } from './roles';
import { computeStackOffsets } from './stack-offsets';
import { isWorthOffering, longestPocket } from './use-lucky-pocket';

const room = { ownerId: 'owner', admins: ['admin'], moderators: ['helper', { _id: 'helper2' }] };
const me = (record: Partial<UserIdentity>): UserIdentity => ({ userId: 'x', ...record });

test.each<[string, string, UserIdentity | undefined, Partial<RoomRoles>]>([
  ['the owner', 'owner', undefined, { isOwner: true, isModerator: true, canAccessRoomSettings: true }],
  [
    'an admin of the room',
    'admin',
    undefined,
    { isOwner: false, isModerator: true, canSitOnLockedSeat: true },
  ],
  ['a moderator', 'helper2', undefined, { isModerator: true, canSitOnLockedSeat: false }],
  ['a guest', 'guest', undefined, { isModerator: false, canWatch: false }],
  [
    'an official',
    'guest',
    me({ officialTier: 'helper' }),
    { isFunctionalOfficial: true, isModerator: true, isAppAdmin: false },
  ],
  [
    'a global moderator',
    'guest',
    me({ identity: { isGlobalModerator: true } }),
    { isAppAdmin: true, isModerator: true },
  ],
  [
    'an official on trial whom the owner made admin',
    'admin',
    me({ officialTier: 'trial' }),
    { isFunctionalOfficial: false, isModerator: false, canAccessRoomSettings: true },
  ],
  [
    'a platform admin on trial',
    'guest',
    me({ officialTier: 'trial', isAdmin: true }),
    { isAppAdmin: true, isFunctionalOfficial: true, isModerator: false, canWatch: true },
  ],
])('rights of %s', (_, userId, record, roles) => {
  expect(rolesOf(room, userId, record)).toMatchObject(roles);
});

test('signed out, nobody owns or runs a room that names no owner', () => {
  const roles = rolesOf({ ownerId: '', admins: [] }, null);
  expect(Object.values(roles)).not.toContain(true);
});

const known = { owner: me({ displayName: 'Olga' }), seated: me({ username: 'sita' }) };
const recipients = (changes: object) =>
  giftRecipientsOf({
    myUserId: 'me',
    ownerId: 'owner',
    isOwnerInRoom: true,
    seatedIds: ['seated', 'stranger'],
    known,
    preselectedId: null,
    ...changes,
  }).map(({ displayName }) => displayName);

test.each<[string, object, string[]]>([
  ['a present owner comes first, also without a seat', {}, ['Olga', 'Me (Self)', 'sita', 'Guest']],
  ['an absent owner cannot be given anything', { isOwnerInRoom: false }, ['Me (Self)', 'sita', 'Guest']],
  ['the one chosen before comes first', { preselectedId: 'seated' }, ['sita', 'Me (Self)', 'Guest', 'Olga']],
  ['somebody unknown changes nothing', { preselectedId: 'gone' }, ['Me (Self)', 'sita', 'Guest', 'Olga']],
])('gifts: %s', (_, changes, names) => {
  expect(recipients(changes)).toEqual(names);
});

test('everybody present is listed once: with the record of the list, of the cache, or as a member', () => {
  const listed = { userId: 'a', username: 'a', displayName: 'Anu', avatarUrl: '', avatarFrame: null };
  const levels = { vipTier: 2, svipTier: 0, blueLevel: 3, pinkLevel: 4 };
  const members = membersOf([{ ...listed, ...levels }], ['a', 'owner', 'new'], known);
  expect(members.map(({ displayName }) => displayName)).toEqual(['Anu', 'Olga', 'Member']);
  expect(members[0]?.identity).toEqual(levels);
});

test('floating widgets close the gaps of those that are not shown', () => {
  const all = { hasCarousel: true, isMusicPlaying: true, isModerator: true };
  expect(computeStackOffsets({ insetsBottom: 0, ...all })).toEqual({
    rocketBottom: 100,
    carouselBottom: 210,
    musicDiskBottom: 324,
    sofaBottom: 394,
    hunterBottom: 464,
  });
  const none = { hasCarousel: false, isMusicPlaying: false, isModerator: false };
  expect(computeStackOffsets({ insetsBottom: 34, ...none })).toMatchObject({
    rocketBottom: 118,
    sofaBottom: null,
    hunterBottom: 228,
  });
});

test('a chime that was not heard does not hold the next one back', () => {
  const { shouldPlayChime } = createChimeThrottler(100);
  const answers = [
    shouldPlayChime(0),
    shouldPlayChime(99),
    shouldPlayChime(100),
    shouldPlayChime(500, true),
    shouldPlayChime(501),
  ];
  expect(answers).toEqual([true, false, true, false, true]);
});

const at = (ms: number) => new Date(ms).toISOString();
const grab = { userId: 'me', userName: 'Me', amount: 1, grabbedAt: at(0) };
const pocket = { pocketId: 'p', totalCoins: 100, remainingShares: 2, expiresAt: at(1000), grabs: [] };

test.each<[string, object, boolean]>([
  ['open', {}, true],
  ['grabbed by the user', { grabs: [grab] }, false],
  ['empty', { remainingShares: 0 }, false],
  ['over', { expiresAt: at(500) }, false],
])('a lucky pocket that is %s', (_, changes, isOffered) => {
  expect(isWorthOffering({ ...pocket, ...changes }, 'me', 500)).toBe(isOffered);
});

test('of several open pockets the one that lasts longest is shown', () => {
  const wire = { creatorId: 'c', creatorName: '', totalShares: 2, remainingCoins: 1, ...pocket };
  const pockets = [300, 900, 600].map((ms) => ({ ...wire, pocketId: `${ms}`, expiresAt: at(ms) }));
  expect(longestPocket(pockets, 500)?.pocketId).toBe('900');
  expect(longestPocket(pockets, 900)).toBeUndefined();
});
