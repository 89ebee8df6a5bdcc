/** @jest-environment node */
import { FIRST_RECHARGE_TIERS, SVIP_EXP_THRESHOLDS } from '@/shared/top-up-packs';
import type { CoronationPage, CourtOverview } from '@/shared/wire/court';
import type { VipStatus } from '@/shared/wire/vip';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { holdingsOf } from '../world/inventory';
import { buyRank, grantRank, membershipOf } from '../world/ranks';
import { addExp, creditPack, packOf } from '../world/recharges';
import type { Person } from '../world/records';
import { pay, walletOf } from '../world/wallets';
import type { World } from '../world/world';

/**
 * Tests ranks, recharges, room protection and the court against one running sandbox. Each test
 * picks a world by name through `enter`, then mixes HTTP calls as a signed-in user with direct
 * changes to that world's records, wallets and clock. Tests that move the clock or spend coins
 * need a world name of their own; the protection cases share one and reset it each time.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const DAY_MS = 86_400_000;

async function enter(name: string, user: string) {
  const world = sandbox.world(name);
  const phone = await signedIn(sandbox, user, name);
  // The live record of the signed-in user, not a copy, so later expectations see what requests
  // have changed.
  const person = world.people.get(phone.userId)!;
  const status = async () => (await phone.call<VipStatus>('GET', '/vip/status')).body;
  return { world, phone, person, status };
}

it('charges only the difference for a higher rank', async () => {
  const { world, phone, person } = await enter('ranks', 'asha');
  const wallet = walletOf(world, person.id);
  // Pays exactly the gap to 2,000,000, whatever the wallet held. Ending at 0 then proves that tier
  // 4 cost this user 2,000,000.
  pay(world, person.id, 'superCoins', 2_000_000 - wallet.superCoins, 'gift');
  // The array is evaluated from left to right, so the balance is read after the purchase has been
  // answered.
  expect([(await phone.call('POST', '/vip/buy', { tier: 4 })).status, wallet.superCoins]).toEqual([200, 0]);
  expect(person.vipTier).toBe(4);
});

it('gives an SVIP rank for recharging, and its gold once a day', async () => {
  const { world, phone, person, status } = await enter('gold', 'ravi');
  const claim = async () => (await phone.call('POST', '/vip/svip/claim-daily')).status;
  expect(await claim()).toBe(403);
  creditPack(world, person.id, packOf('topup_119'));
  expect(await status()).toMatchObject({ svipTier: 1, isSvipActive: true, svipDailyGold: 15_000 });
  const gold = () => walletOf(world, person.id).goldCoins;
  const before = gold();
  // Order matters here too: the first claim pays, the second is refused, and only then is the gold
  // compared, so it has grown by 15,000 once.
  expect([await claim(), await claim(), gold() - before]).toEqual([200, 409, 15_000]);
  world.clock.set(world.now() + DAY_MS);
  // Still measured from the same `before`, so two paid days make 30,000.
  expect([await claim(), gold() - before]).toEqual([200, 30_000]);
});

it.each(['topup_59', 'topup_579', 'topup_5799'])(
  'gives all rewards of a first purchase of %s, but only once',
  async (id) => {
    // Each pack gets a world of its own, such as `topup-59`, so its purchase really is the first
    // one there.
    const { world, person } = await enter(id.replace('_', '-'), 'kabir');
    const pack = packOf(id);
    // The end time is part of the text, so the later comparison also notices an item that was
    // merely extended.
    const owned = () => holdingsOf(world, person.id).map(({ key, until }) => `${key} ${until}`);
    creditPack(world, person.id, pack);
    const after = owned();
    const worn = FIRST_RECHARGE_TIERS[pack.firstRechargeTier!].items.filter(
      ({ type }) => type === 'frame' || type === 'ride',
    );
    for (const { assetKey } of worn) expect(after.join()).toContain(assetKey);
    // The second purchase credits just the pack's gold, and the holdings stay the same, end times
    // included.
    expect(creditPack(world, person.id, pack).coinsCredited).toBe(pack.totalGold);
    expect(owned()).toEqual(after);
  },
);

it('takes back the tier that a refunded payment had reached', async () => {
  const { world, person } = await enter('reversed', 'kabir');
  addExp(world, person.id, SVIP_EXP_THRESHOLDS[1]!);
  // The experience is now the sum of both thresholds. Taking the fifth away leaves exactly the
  // first, so the tier must fall to 1 and not to 0.
  addExp(world, person.id, SVIP_EXP_THRESHOLDS[5]!);
  expect(person.svipTier).toBe(5);
  addExp(world, person.id, -SVIP_EXP_THRESHOLDS[5]!);
  expect(person.svipTier).toBe(1);
});

it.each([
  [
    'won for three days',
    3,
    (world: World, person: Person) => grantRank(world, person, 'svip', 5, 3 * DAY_MS),
  ],
  ['bought for a month', 30, (world: World, person: Person) => buyRank(world, person, 'svip', 5)],
])('continues the months of a lower tier after a higher one %s', async (how, days, climb) => {
  const { world, person } = await enter(how.replaceAll(' ', '-'), 'ravi');
  pay(world, person.id, 'superCoins', 10_000_000, 'gift');
  // Tier 2 runs for 60 days from now; tier 5 is then laid over it for 3 or 30 days.
  grantRank(world, person, 'svip', 2, 60 * DAY_MS);
  climb(world, person);
  expect(person.svipTier).toBe(5);
  // One day after tier 5 has ended: day 4 or day 31. Nothing is called between the clock and the
  // check, so the tier has to follow the clock by itself.
  world.clock.set(world.now() + (days + 1) * DAY_MS);
  expect(person.svipTier).toBe(2);
  // Both cases arrive at day 61, as 4 + 57 or 31 + 30. Tier 2 must be over by then, so its 60 days
  // keep running underneath the higher tier.
  world.clock.set(world.now() + (60 - days) * DAY_MS);
  expect(person.svipTier).toBe(0);
});

it('shows the new end after an ended rank was bought again', async () => {
  const { world, person } = await enter('again', 'kabir');
  pay(world, person.id, 'superCoins', 10_000_000, 'gift');
  grantRank(world, person, 'vip', 1, 1_000);
  // The granted rank lasts one second, so two seconds later it has ended and the purchase starts
  // from an expired one.
  world.clock.set(world.now() + 2_000);
  buyRank(world, person, 'vip', 1);
  expect(membershipOf(world, person, 'vip').until).toBeGreaterThan(world.now());
});

// Each row holds the ranks given to the target, the end of the room's address that is called, and
// the status expected.
it.each<[string, Partial<Person>, string, number]>([
  ['VIP 3 can be banned from the room', { vipTier: 3 }, 'ban', 200],
  ['VIP 3 cannot be banned from the chat', { vipTier: 3 }, 'chat-bans', 403],
  ['SVIP 3 can be banned from the chat', { svipTier: 3 }, 'chat-bans', 200],
  ['VIP 3 can be muted', { vipTier: 3 }, 'seats/7/mute', 200],
  ['SVIP 8 cannot be muted', { svipTier: 8 }, 'seats/7/mute', 403],
  ['VIP 5 can be removed from a seat', { vipTier: 5 }, 'seats/7/kick', 200],
  ['SVIP 10 cannot be kicked', { svipTier: 10 }, 'kick', 403],
])('protects ranks exactly as announced: %s', async (_, ranks, deed, status) => {
  const { world, phone, person } = await enter('shields', 'asha');
  const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === person.id)!;
  const ravi = [...world.people.values()].find(({ username }) => username === 'ravi')!;
  // The rows share a world, so both tiers go back to 0 before the row's own are set. Bans and the
  // seat are reset for the same reason.
  Object.assign(ravi, { vipTier: 0, svipTier: 0, ...ranks });
  room.occupants.add(ravi.id);
  room.banned.clear();
  room.chatBans.clear();
  // Must be the seat that the rows name in `seats/7`.
  Object.assign(room.seats[7]!, { userId: ravi.id, isMuted: false });
  // One body serves all deeds; each row's call carries the fields of the others as well.
  const body = { targetUserId: ravi.id, durationMinutes: 10, muted: true };
  expect((await phone.call('POST', `/rooms/${room.id}/${deed}`, body)).status).toBe(status);
});

// The court is for people with a VIP rank (a "patent"). Its daily tasks are called decrees.
it('rewards each decree of the court once a day', async () => {
  const { world, phone } = await enter('court', 'asha');
  const overview = async () => (await phone.call<CourtOverview>('GET', '/court/overview')).body;
  const claim = async (decreeId?: string) =>
    (await phone.call('POST', '/court/decrees/claim', { decreeId })).status;
  const { dailyDecrees = [], honors } = await overview();
  // Relies on the order of the list: the first decree is already fulfilled when the user arrives,
  // the second is not.
  const [done, open] = dailyDecrees;
  // A fulfilled decree pays once and is refused the second time; an unfulfilled one is refused
  // with the same 409.
  expect([await claim(done?.decree.id), await claim(done?.decree.id), await claim(open?.decree.id)]).toEqual([
    200, 409, 409,
  ]);
  // Three claims, but only one reward of 20 points.
  expect((await overview()).honors?.points).toBe((honors?.points ?? 0) + 20);
  world.clock.set(world.now() + DAY_MS);
  expect((await overview()).dailyDecrees?.[0]).toMatchObject({ isClaimed: false });

  // Enters the same world without a patent: the overview says only that, and even a valid decree
  // id is refused.
  const ravi = await signedIn(sandbox, 'ravi', 'court');
  expect((await ravi.call('GET', '/court/overview')).body).toEqual({ isPatentHolder: false });
  expect((await ravi.call('POST', '/court/decrees/claim', { decreeId: done?.decree.id })).status).toBe(403);
});

it('lists the coronation in pages without gaps', async () => {
  const { phone } = await enter('crown', 'asha');
  const read = async (query: string) =>
    (await phone.call<CoronationPage>('GET', `/court/coronation?rank=3${query}`)).body;
  // The whole list in a single page is the reference for the small pages below.
  const whole = (await read('&limit=50')).items.map(({ userId }) => userId);
  const seen: string[] = [];
  let cursor = '';
  do {
    const { items, nextCursor } = await read(`&limit=2${cursor}`);
    seen.push(...items.map(({ userId }) => userId));
    // The score and id from `nextCursor` mark where the next page starts. An answer without one
    // empties the cursor and ends the loop.
    cursor = nextCursor ? `&cursorScore=${nextCursor.score}&cursorId=${nextCursor.id}` : '';
  } while (cursor);
  // With two entries or fewer, one page would hold everything and the cursor would go untested.
  expect(whole.length).toBeGreaterThan(2);
  // Compares order as well, so skipped, repeated or swapped entries all fail.
  expect(seen).toEqual(whole);
});
