/*
 * Checks how room data becomes rights and lists of people. The cases pass plain records straight
 * to `rolesOf`, `identityIdsOf`, `giftRecipientsOf` and `membersOf`, without a store or a screen.
 * The tests share the fixtures and vary them by spreading them into new objects, so no case
 * affects another.
 */
import type { UserIdentity } from '@/shared/wire/identity';
import { giftRecipientsOf, identityIdsOf, membersOf } from './people';
import { type RoomRoles, rolesOf } from './roles';

/**
 * Moderators come as plain ids or as objects with an `_id`. The moderator case below uses
 * `helper2`, the object form.
 */
const room = { ownerId: 'owner', admins: ['admin'], moderators: ['helper', { _id: 'helper2' }] };
const person = (record: Partial<UserIdentity>): UserIdentity => ({ userId: 'x', ...record });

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
    person({ officialTier: 'helper' }),
    { isFunctionalOfficial: true, isModerator: true, isAppAdmin: false },
  ],
  [
    'a global moderator',
    'guest',
    person({ identity: { isGlobalModerator: true } }),
    { isAppAdmin: true, isModerator: true },
  ],
  [
    'an event organizer',
    'guest',
    person({ officialTier: 'organizer', identity: { isGlobalModerator: true } }),
    { isFunctionalOfficial: false, isModerator: false, canAccessRoomSettings: false },
  ],
  [
    'an official on trial whom the owner made admin',
    'admin',
    person({ officialTier: 'trial' }),
    { isFunctionalOfficial: false, isModerator: false, canAccessRoomSettings: true },
  ],
  [
    'a platform admin on trial',
    'guest',
    person({ officialTier: 'trial', isAdmin: true }),
    { isAppAdmin: true, isFunctionalOfficial: true, isModerator: false, canWatch: true },
  ],
])('rights of %s', (_, userId, record, roles) => {
  // `toMatchObject` compares only the flags that a case names, so a case says nothing about the
  // others.
  expect(rolesOf(room, userId, record)).toMatchObject(roles);
});

test('an official has rights even if only the account data says so', () => {
  const account = { officialTier: 'supervisor' };
  const rights = (record?: UserIdentity) => rolesOf(room, 'guest', record, account).canAccessRoomSettings;
  // The first call has no record at all, the second has one whose tier is null. In both, the tier
  // must come from the account.
  expect([rights(), rights(person({ officialTier: null }))]).toEqual([true, true]);
});

test('does not request the identities of absent admins and followers', () => {
  const subscribers = ['known', ...Array.from({ length: 5_000 }, (_, i) => `away${i}`)];
  const wanted = identityIdsOf({ ...room, subscribers } as never, 'me', (userId) => userId === 'known');
  // `admin` is missing too, because the callback knows only `known`. The room has no seats, so
  // nobody else is added.
  expect(wanted).toEqual(['me', 'owner', 'known']);
});

test('gives a signed-out user no rights in a room without an owner', () => {
  const roles = rolesOf({ ownerId: '', admins: [] }, null);
  // Looks at the values of all flags, so a right that is added to the roles later is covered as
  // well.
  expect(Object.values(roles)).not.toContain(true);
});

/**
 * The keys are the user ids. The records themselves carry the default id `x`, which
 * `giftRecipientsOf` overwrites with the key.
 */
const known = { owner: person({ displayName: 'Olga' }), seated: person({ username: 'sita' }) };
const members = [person({ userId: 'owner' }), person({ userId: 'me' })];
const peopleInRoom = {
  room: { ownerId: 'owner' },
  myUserId: 'me',
  members,
  seatedUserIds: ['seated', 'stranger'],
  identityByUserId: known,
};

// The list is built as me, the seated, then a present owner without a seat, and one person is
// moved to the front. With nobody chosen, that is the present owner, or else me. An id that
// matches nobody, such as `gone`, moves nobody, so the built order stays and the owner remains
// last.
test.each<[string, UserIdentity[], string | null, string[]]>([
  ['a present owner comes first, even without a seat', members, null, ['Olga', 'Me (Self)', 'sita', 'Guest']],
  ['an absent owner is not listed', [], null, ['Me (Self)', 'sita', 'Guest']],
  ['the person chosen before comes first', members, 'seated', ['sita', 'Me (Self)', 'Guest', 'Olga']],
  [
    'a listener whose card was open comes first',
    [...members, person({ userId: 'listener', displayName: 'Lata' })],
    'listener',
    ['Lata', 'Me (Self)', 'sita', 'Guest', 'Olga'],
  ],
  ['an unknown id changes nothing', members, 'gone', ['Me (Self)', 'sita', 'Guest', 'Olga']],
])('gift recipients: %s', (_, here, chosenId, names) => {
  const recipients = giftRecipientsOf({ ...peopleInRoom, members: here }, chosenId);
  expect(recipients.map(({ displayName }) => displayName)).toEqual(names);
});

test('gift recipients: people who hide get neither a name nor a picture', () => {
  const seated = person({ userId: 'seated', displayName: 'Sita', displayId: '7', avatarUrl: 'sita.webp' });
  const recipients = giftRecipientsOf(
    { ...peopleInRoom, identityByUserId: { seated: { ...seated, isAnonymous: true } } },
    'seated',
  );
  // The chosen person comes first, hence index 0. `toEqual` would fail if the number or the
  // picture were still there.
  expect(recipients[0]).toEqual({ userId: 'seated', displayName: 'Anonymous' });
});

test('lists everybody present once, with data from the member list or the cache', () => {
  const listed = { userId: 'a', username: 'a', displayName: 'Anu', avatarUrl: '', avatarFrame: null };
  const levels = { vipTier: 2, svipTier: 0, blueLevel: 3, pinkLevel: 4 };
  const members = membersOf([{ ...listed, ...levels }], ['a', 'owner', 'new'], known);
  // `a` is both listed and present but appears once, `owner` comes from the cache, and `new` is in
  // neither, so it gets the placeholder name.
  expect(members.map(({ displayName }) => displayName)).toEqual(['Anu', 'Olga', 'Member']);
  expect(members[0]?.identity).toEqual(levels);
});
