/*
 * Checks how a profile record turns into the values on screen, and who may open an anonymous
 * profile. A table pairs partial records with the fields that a visitor should get, and separate
 * tests cover the access rule and the owner's theme.
 */
import type { PublicUserProfile } from '@/shared/wire/identity';
import { isAnonymousTo, personOnShow } from './person-on-show';

/**
 * The smallest record used here has just an ID. Its last six characters are the ones expected in
 * the short ID 'ABCDEF'.
 */
const profile = (fields: Partial<PublicUserProfile>) => ({ userId: 'user-00abcdef', ...fields });
const WORN_THEME = 'rose_garden';
/**
 * Passes a worn theme although the viewer isn't the owner, so the row that expects a null theme
 * proves that visitors don't get it.
 */
const shownToVisitor = (fields: Partial<PublicUserProfile>) =>
  personOnShow(profile(fields), false, WORN_THEME);

// `toMatchObject` compares just the fields that a row lists, so the others may have any value.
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
])('visitors see the record %p as %p', (fields, values) =>
  expect(shownToVisitor(fields)).toMatchObject(values),
);

test('opens an anonymous profile only for its owner', () => {
  const anonymous = profile({ isAnonymous: true });
  expect(isAnonymousTo(anonymous, 'somebody')).toBe(true);
  expect(isAnonymousTo(anonymous, anonymous.userId)).toBe(false);
});

// A username of 'Anonymous' would close the profile, but the display name plays no part in that
// rule.
test('opens a profile whose display name is "Anonymous"', () =>
  expect(isAnonymousTo(profile({ displayName: 'Anonymous' }), 'somebody')).toBe(false));

test('shows owners the theme that they wear if their record has none', () =>
  expect(personOnShow(profile({}), true, WORN_THEME).theme).toBe(WORN_THEME));
