/** @jest-environment node */
import { monthEnd } from './calendar';
import { claimDecree, courtOverviewOf } from './court';
import { holds } from './inventory';
import { notificationsOf } from './notifications';
import { identityOf, newPerson } from './people';
import { buyRank } from './ranks';
import { addExp, creditPack, monthlyExpOf, packOf } from './recharges';
import { walletOf } from './wallets';
import { createWorld, type World } from './world';

const DAY_MS = 86_400_000;

let world: World;
// Each test moves the clock and fills wallets, so none may inherit the world of another.
beforeEach(() => {
  world = createWorld('ranks', 'empty');
});
afterEach(() => world.stop());

function holder(rank?: number) {
  const person = newPerson(world, { username: 'asha' });
  walletOf(world, person.id).superCoins = 1e9;
  if (rank) buyRank(world, person, 'vip', rank);
  return person;
}
/**
 * Moves the clock on by whole days. The tests count on ranks ending on time as it moves.
 */
const pass = (days: number) => world.clock.set(world.now() + days * DAY_MS);

test('keeps an SVIP tier that is reached again each month, and ends it otherwise', () => {
  const person = holder();
  // The tier seen before each month's recharge: none at first, then 1 because a reached tier lasts
  // until the end of the following month.
  for (const before of [0, 1, 1]) {
    world.clock.set(monthEnd(world.now()) + 25 * DAY_MS);
    expect(person.svipTier).toBe(before);
    creditPack(world, person.id, packOf('topup_119'));
  }
  // Two month ends on, with no recharge in the month between. The term ends exactly here, and a
  // term whose end equals the present no longer runs.
  world.clock.set(monthEnd(monthEnd(world.now())));
  expect(person.svipTier).toBe(0);
});

test('keeps a bought tier when a later payment is refunded', () => {
  const person = holder();
  buyRank(world, person, 'svip', 1);
  const { exp } = packOf('topup_119');
  // The refund has to restore the end of the bought term, which is 30 days after the purchase.
  addExp(world, person.id, exp);
  addExp(world, person.id, -exp);
  expect(person.svipTier).toBe(1);
  pass(30);
  expect(person.svipTier).toBe(0);
});

test('adds no monthly Exp for a tier that was bought', () => {
  const person = holder();
  buyRank(world, person, 'svip', 9);
  expect([person.svipTier, monthlyExpOf(world, person.id)]).toEqual([9, 0]);
});

test('removes title effects and frames with the rank, and anonymity a day after the notification', () => {
  const person = holder(6);
  expect(identityOf(world, person).unlockedAssets).toEqual([{ assetKey: 'sovereign_gold_name' }]);
  Object.assign(person, {
    customTitle: { text: 'President of all', effect: 'glow', nicknameColor: '#f00' },
    customFrame: { frameId: 'crystal_fire_palace', text: 'Asha' },
    avatarFrame: 'custom:crystal_fire_palace',
    hideLastSeen: true,
    hideCountry: true,
    isAnonymous: true,
  });
  // One day more than the 30-day term: the perks go with the rank, while anonymity stays until the
  // next day.
  pass(31);
  const plain = { customTitle: null, customFrame: null, avatarFrame: null };
  const open = { hideLastSeen: false, hideCountry: false };
  expect(person).toMatchObject({ vipTier: 0, ...plain, ...open, isAnonymous: true });
  expect(identityOf(world, person).unlockedAssets).toEqual([]);
  expect(notificationsOf(world, person.id)[0]?.title).toBe('Anonymous mode ends');
  pass(1);
  expect(person.isAnonymous).toBe(false);
});

test('counts the months with VIP, gives an heirloom for three, and pauses after a missed month', () => {
  const person = holder(1);
  const seniority = () => {
    const { months, isPaused, milestones = [] } = courtOverviewOf(world, person).seniority!;
    return [months, isPaused, milestones.filter(({ isUnlocked }) => isUnlocked).length];
  };
  // By default one day more than a paid month, so that the next one has begun.
  const nextMonth = (later = 31) => {
    pass(later);
    buyRank(world, person, 'vip', 1);
    return seniority();
  };
  expect([seniority(), nextMonth(), nextMonth()]).toEqual([
    [1, false, 0],
    [2, false, 0],
    [3, false, 1],
  ]);
  expect(holds(world, person.id, 'frame_ruby_gold_wreath')?.until).toBeNull();
  // After 75 days the last Patent has been over for more than 30, so the three earlier months
  // pause. The second new purchase brings them back: 3 + 2 = 5.
  expect([nextMonth(75), nextMonth()]).toEqual([
    [3, true, 1],
    [5, false, 1],
  ]);
});

test('lends the entrance effect of the court for 200 honour points in a month', () => {
  // Starts at a month boundary so that all ten days fall in one month: 10 × 20 = 200. Before the
  // tenth claim it is 180, which must not be enough.
  world.clock.set(monthEnd(world.now()));
  const person = holder(1);
  for (let day = 1; day <= 10; day += 1) {
    expect(holds(world, person.id, 'court_entrance_honor_aura')).toBeUndefined();
    // Looking at the court fulfils the daily task "audience", which brings 20 points.
    courtOverviewOf(world, person);
    claimDecree(world, person, 'audience');
    pass(1);
  }
  expect(identityOf(world, person).unlockedAssets?.[0]?.assetKey).toBe('court_entrance_honor_aura');
});
