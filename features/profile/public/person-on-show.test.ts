import type { PublicUserProfile } from '@/shared/wire/identity';
import { isClosedTo, personOnShow } from './person-on-show';

const profile = (fields: Partial<PublicUserProfile>) => ({ userId: 'user-00abcdef', ...fields });
const shown = (fields: Partial<PublicUserProfile>) => personOnShow(profile(fields), false, 'worn');

test.each<[Partial<PublicUserProfile>, object]>([
  [{}, { name: 'User', shownId: 'ABCDEF', copiedId: 'user-00abcdef', hasCustomId: false, gender: 'male' }],
  [
    { username: 'ravi', numericId: 77 },
    { name: 'ravi', shownId: 'ABCDEF', copiedId: '77' },
  ],
  [
    { displayId: '1048', customId: '777' },
    { shownId: '777', copiedId: '777', hasCustomId: true },
  ],
  [
    { displayName: 'Anonymous', customId: '777' },
    { name: 'Anonymous', shownId: 'ANON', hasCustomId: false },
  ],
  [{ identity: { isAdmin: true } }, { officialTier: 'manager' }],
  [{ isGlobalModerator: true, identity: { officialTier: 'bd' } }, { officialTier: 'bd' }],
  [{ identity: { clanTag: 'SUN', clanTier: 'gold' } }, { clanTag: 'SUN', clanTier: 'gold', clanName: 'SUN' }],
  [
    { isAnonymous: true, clanTag: 'SUN', clanTier: 'gold' },
    { clanTag: null, clanTier: null },
  ],
  [{ countryHidden: true, country: 'IN' }, { isCountryHidden: true }],
  [{}, { theme: null }],
])('the record %p is shown as %p', (fields, values) => expect(shown(fields)).toMatchObject(values));

test('opens an anonymous profile only for its owner', () => {
  const anonymous = profile({ isAnonymous: true });
  expect(isClosedTo(anonymous, 'somebody')).toBe(true);
  expect(isClosedTo(anonymous, anonymous.userId)).toBe(false);
  expect(isClosedTo(profile({ displayName: 'Anonymous' }), 'somebody')).toBe(false);
  expect(personOnShow(profile({}), true, 'worn').theme).toBe('worn');
});
