/*
 * Checks which facts factsOf gives away, and which source wins when the room's record and the
 * loaded profile differ. All tests start from the same user and profile and override only the
 * fields that matter to them.
 */
import type { PublicUserProfile, UserIdentity } from '@/shared/wire/identity';
import { factsOf, type Viewing } from './card-facts';

/**
 * The last six characters of this userId, in capitals, are the A1B2C3 expected below.
 */
const asha: UserIdentity = { userId: '65f34ff610c0a1b2c3', displayName: 'Asha', country: 'IN', bio: 'Hello' };
/**
 * Deliberately has no displayId, customId, friendsCount or clan fields. The tests of the fallbacks
 * rely on that.
 */
const profile: PublicUserProfile = {
  ...asha,
  numericId: 4711,
  avatarUrl: '/asha.png',
  isOnline: true,
  location: 'Pune, India',
  currentRoom: { id: 'r1', name: 'Adda', isOwnRoom: false, hasPassword: false },
};
/**
 * Without a second argument there is no profile, which stands for a card that is still loading.
 */
const seen = (user: Partial<UserIdentity>, viewing: Partial<Viewing> = {}) =>
  factsOf({ ...asha, ...user }, { isSelf: false, ...viewing });

// Each mark must be enough by itself to make the user anonymous.
test.each([
  { isAnonymous: true },
  { userId: 'anon_4f2a' },
  { displayName: 'Anonymous' },
  { username: 'Anonymous' },
])('shows nothing that identifies a user with %j', (mask) => {
  // Passes a full profile, a room and a seat, so that anything leaking from them would fail the
  // comparison.
  const facts = seen(mask, { profile, friendsOfViewer: 3, roomId: 'r1', isSeated: true });
  expect(facts).toEqual({ name: 'Anonymous', avatar: {}, person: null });
});

test("shows the end of the account's id only if the user is known to have no public one", () => {
  expect(seen({}).person?.id).toBeUndefined();
  expect(seen({}, { profile }).person).toMatchObject({ id: 'A1B2C3', idToCopy: '4711' });
  expect(seen({ displayId: '77' }, { profile }).person).toMatchObject({ id: '77', idToCopy: '77' });
});

test('a hidden country hides the city as well', () => {
  expect(seen({}, { profile }).person).toMatchObject({ city: 'Pune', isCountryHidden: false });
  expect(seen({ hideCountry: true }, { profile }).person?.city).toBeUndefined();
  expect(seen({ identity: { hideCountry: true } }, { profile }).person?.city).toBeUndefined();
});

test("shows the viewer's own number of friends only on their own card", () => {
  const friends = (isSelf: boolean) =>
    seen({}, { profile, isSelf, friendsOfViewer: 3 }).person?.counts?.friends;
  // The profile has no friendsCount, so the viewer's 3 is used on their own card and 0 on
  // another's.
  expect([friends(true), friends(false)]).toEqual([3, 0]);
});

test('shows users in the room as online, whatever their records say, and others as their records say', () => {
  expect(seen({}).isOnline).toBeUndefined();
  const away = { ...profile, isOnline: false };
  expect(seen({}, { profile: away }).isOnline).toBe(false);
  expect(seen({}, { profile: away, roomId: 'r1' }).isOnline).toBe(true);
  // A seat counts even without a profile, and outweighs the record's false.
  expect(seen({ isOnline: false }, { isSeated: true }).isOnline).toBe(true);
});

test('shows no family if the profile has none, even if the room still knows an earlier one', () => {
  const member = { clanId: 'f1', clanTag: 'SUN' };
  expect(seen(member, { profile: { ...profile, ...member } }).person?.clanTag).toBe('SUN');
  expect(seen(member, { profile }).person).toMatchObject({ clanId: null, clanTag: null });
});
