import { actionsOn, protectionOf, staffRightsOf } from './staff-rights';

const quota = (tier: string | null, canBanDirectly = false) => ({
  tier,
  isTrial: tier === 'trial',
  canAccessConsole: true,
  canBanDirectly,
  remainingToday: 0,
});
const free = { isBanned: false, isMuted: false };

// The user's own record, the server's quota, the target's state, and the expected buttons.
it.each([
  [{ officialTier: 'trial', isAdmin: true }, null, free, []],
  [{ officialTier: 'supervisor' }, quota('organizer'), free, []],
  [{}, null, free, []],
  [{}, quota(null), free, ['request', 'mute', 'kick']],
  [{ officialTier: 'helper' }, quota('helper'), { isBanned: true, isMuted: true }, ['request']],
  [{ officialTier: 'bd' }, quota(null, true), free, ['request']],
  [{ officialTier: 'supervisor' }, quota('supervisor', true), free, ['ban', 'request', 'mute', 'kick']],
  [{ officialTier: 'supervisor' }, quota('supervisor'), free, ['request', 'mute', 'kick']],
  [
    { isGlobalModerator: true },
    quota(null, true),
    { isBanned: true, isMuted: true },
    ['unban', 'unmute', 'kick'],
  ],
])('staff %j with the quota %j see for a target %j the buttons %j', (own, reportedQuota, target, actions) =>
  expect(actionsOn(staffRightsOf(own, reportedQuota), target)).toEqual(actions),
);

it.each([
  ['trial', false, false],
  ['helper', false, false],
  ['supervisor', true, false],
  ['manager', true, true],
])('a %s runs the console of a country: %p, of every country: %p', (officialTier, own, every) =>
  expect(staffRightsOf({ officialTier })).toMatchObject({ supervises: own, hasEveryCountry: every }),
);

it.each([
  [{ isAdmin: true }, { isAdmin: true }, 'admin'],
  [{ isAdmin: true }, { isGlobalModerator: true }, null],
  [{ officialTier: 'manager' }, { isGlobalModerator: true }, 'official'],
  [{ isGlobalModerator: true }, { officialTier: 'manager' }, 'official'],
  [{ officialTier: 'supervisor' }, { officialTier: 'supervisor' }, 'official'],
  [{ officialTier: 'supervisor' }, { officialTier: 'helper' }, null],
  [{ officialTier: 'helper' }, {}, null],
])('when %j acts on %j, the target is protected as: %p', (actor, target, protection) =>
  expect(protectionOf(actor, target)).toBe(protection),
);
