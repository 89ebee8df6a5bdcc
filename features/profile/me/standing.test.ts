/*
 * Pins down how `standingOf` turns user records into a tier and a set of rights, first for each
 * official tier alone and then for flags spread over several records.
 */
import { standingOf } from './standing';

test.each([
  // officialTier, tier, canModerate, canSupervise
  [undefined, null, false, false],
  ['trial', 'trial', false, false],
  ['organizer', 'organizer', false, false],
  ['helper', 'helper', true, false],
  ['bd', 'bd', true, false],
  ['supervisor', 'supervisor', true, true],
  ['super_admin', 'super_admin', true, true],
  ['manager', 'manager', true, true],
])('the official tier %p grants its rights', (officialTier, tier, canModerate, canSupervise) =>
  expect(standingOf({ officialTier })).toMatchObject({ tier, canModerate, canSupervise, isAdmin: false }),
);

test('finds rights in any of the records, and treats staff without a tier as managers', () => {
  const all = { tier: 'manager', canModerate: true, canSupervise: true };
  expect(standingOf(undefined, { isAdmin: true })).toMatchObject({ ...all, isAdmin: true });
  expect(standingOf({ identity: { isGlobalModerator: true } })).toMatchObject({ ...all, isAdmin: false });
  // The tier 'trial' grants neither right by itself, as the table shows. The admin flag adds both,
  // but the stated tier is kept and not replaced by 'manager'.
  expect(standingOf({ officialTier: 'trial', isAdmin: true })).toMatchObject({ ...all, tier: 'trial' });
  expect(standingOf({ identity: { isCoinSeller: true } }).isCoinSeller).toBe(true);
});
