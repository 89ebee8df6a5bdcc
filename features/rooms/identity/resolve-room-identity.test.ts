/*
 * Fills the identity cache, the auth store and the inventory with small records and checks which
 * source wins for each field. The first tests cover the order of the records and the defaults, the
 * next ones the masking of anonymous users, and the last the items of the phone's own user.
 */
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import type { UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { resolveRoomIdentity } from './resolve-room-identity';

const named = (displayName: string, more: Partial<UserIdentity> = {}): UserIdentity => ({
  userId: 'ravi',
  displayName,
  ...more,
});
/**
 * Replaces the whole map, so calling it without users empties the cache.
 */
const cache = (...users: UserIdentity[]) =>
  useIdentityCacheStore.setState({ usersById: Object.fromEntries(users.map((user) => [user.userId, user])) });

beforeEach(() => cache());

it('prefers the lookup to the cache, and the cache to the seat', () => {
  const seat = { occupant: named('Seat') };
  const name = (lookup?: Parameters<typeof resolveRoomIdentity>[2]) =>
    resolveRoomIdentity('ravi', seat, lookup).displayName;
  expect(name()).toBe('Seat');
  cache(named('Cache'));
  // A plain object and a `Map` are both accepted as the lookup, and each wins over the cached
  // record.
  expect([name(), name({ ravi: named('Record') }), name(new Map([['ravi', named('Map')]]))]).toEqual([
    'Cache',
    'Record',
    'Map',
  ]);
});

it('shows an unknown user with the lowest levels', () => {
  expect(resolveRoomIdentity('nobody')).toMatchObject({
    displayName: 'User',
    blueLevel: 1,
    vipTier: 0,
    isAdmin: false,
    isAnonymous: false,
  });
});

it.each([
  ['a user without an id', undefined, ''],
  ['an anonymous id that the cache knows', 'anon_1', 'anon_1'],
  ['a user who hides', 'ravi', 'ravi'],
])('masks %s', (_, id, userId) => {
  const worn = {
    avatarUrl: 'me.webp',
    avatarFrame: 'crown',
    identity: { avatarFrame: 'crown', blueLevel: 9 },
  };
  // The second record doesn't set `isAnonymous`, so its id alone must cause the masking. Its
  // `userId` comes after the spread, because `named` would leave it as `ravi`.
  cache(named('Ravi', { ...worn, isAnonymous: true }), { ...named('Ravi', worn), userId: 'anon_1' });
  expect(resolveRoomIdentity(id)).toMatchObject({
    userId,
    displayName: 'Anonymous',
    avatarUrl: null,
    avatarFrame: null,
    blueLevel: 0,
    isAnonymous: true,
  });
});

it('shows a golden name unless the user is anonymous', () => {
  const unlockedAssets = [{ assetKey: 'sovereign_gold_name' }];
  cache(named('Ravi', { unlockedAssets }));
  expect(resolveRoomIdentity('ravi').goldNameKey).toBe('sovereign_gold_name');
  cache(named('Ravi', { unlockedAssets, isAnonymous: true }));
  expect(resolveRoomIdentity('ravi').goldNameKey).toBeNull();
});

// A nested tier of 0 still beats 3, but a nested null gives way to 2. The record's `isAdmin:
// false` beats the nested true, and the empty display name gives way to `username`.
it('prefers the nested identity for tiers, but the record itself for rights', () => {
  cache(
    named('', {
      username: 'ravi',
      vipTier: 3,
      isAdmin: false,
      identity: { vipTier: 0, isAdmin: true, svipTier: null },
      svipTier: 2,
    }),
  );
  const shown = { displayName: 'ravi', vipTier: 0, svipTier: 2, isAdmin: false };
  expect(resolveRoomIdentity('ravi')).toMatchObject(shown);
});

it("shows the user of this phone with the inventory's items, and with the cached colour of their name", () => {
  useAuthStore.setState({ userId: 'ravi' });
  cache(
    named('Ravi', { avatarFrame: 'old', micWave: 'fire', customTitle: { text: '', nicknameColor: 'gold' } }),
  );
  // The lookup's record wins as a whole, so the cached frame `old` isn't used. It has no title
  // either, and only the name's colour is then taken from the cache.
  const own = () => resolveRoomIdentity('ravi', null, { ravi: named('Ravi', { micWave: 'fire' }) });
  expect(own()).toMatchObject({ avatarFrame: null, micWave: 'fire', nicknameColor: 'gold' });
  // Until a wave is equipped, the record's `fire` shows; afterwards `neon` replaces it.
  useInventoryStore.getState().equipItem('frame', 'roses');
  useInventoryStore.getState().equipItem('micWave', 'neon');
  expect(own()).toMatchObject({ avatarFrame: 'roses', micWave: 'neon' });
});
