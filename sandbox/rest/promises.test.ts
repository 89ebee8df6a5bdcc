/** @jest-environment node */
// Users really get the rewards that screens announce. The cases come from the same tables as the screens, so
// a new reward that nothing gives out fails here.
import { basename } from 'node:path';
import { COUPLE_REWARDS } from '@/shared/couple-rewards';
import { MILESTONE_MEDALS, MILESTONES, TRACK_REWARDS } from '@/shared/level-rewards';
import { MAX_LEVEL } from '@/shared/levels';
import { PRIVILEGE_CARDS } from '@/shared/privilege-cards';
import { RANK_PERKS, valueAt, wornAt } from '@/shared/rank-perks';
import { RECRUITER_REWARDS } from '@/shared/recruiter-rewards';
import { FALLBACK_TIERS, ROCKET_STORE_RIDES } from '@/shared/room-rocket';
import { FIRST_RECHARGE_TIERS } from '@/shared/top-up-packs';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomTheme } from '@/shared/wire/room-administration';
import type { InventoryItem } from '@/shared/wire/store';
import type { VoucherPage } from '@/shared/wire/vip';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { formCouple, growCloser } from '../world/bonds';
import { cosmeticsForRent } from '../world/cosmetics';
import { bindCode, claimRecruits } from '../world/invites';
import { demoPasswordHash } from '../world/passwords';
import { newPerson } from '../world/people';
import { grantCard } from '../world/privilege-cards';
import { buyRank, pricesOf } from '../world/ranks';
import { creditPack, packOf } from '../world/recharges';
import type { Person } from '../world/records';
import { countGift } from '../world/room-gifts';
import { newRoom } from '../world/rooms';
import { svipVouchersOf } from '../world/svip-vouchers';
import { walletOf } from '../world/wallets';
import type { World } from '../world/world';

/**
 * What a case gets to work with: the world for changing things directly, and `call` for going
 * through the routes as this person.
 */
interface Earner {
  world: World;
  /** A new user with a lot of money. */
  person: Person;
  call: Awaited<ReturnType<typeof signedIn>>['call'];
}

/**
 * One row of the table test near the end. There `earn` is awaited, so it may be async or not, and
 * `brings` is then looked for among the person's belongings.
 */
interface Promised {
  /** The name of the reward, for the test's title. */
  promise: string;
  /** Does what is necessary to get it. */
  earn: (earner: Earner) => unknown;
  /** Keys that the user must have afterwards: cosmetics, unlocks, badges, vouchers. */
  brings: readonly string[];
}

const cards: Promised[] = Object.values(PRIVILEGE_CARDS).map((card) => ({
  promise: `the ${card.cardType} card`,
  // Grants the card directly in the world, so the purchase itself is not covered here.
  earn: ({ world, person }) => grantCard(world, person, card),
  brings: card.perks.map(({ key }) => key),
}));

const recharges: Promised[] = Object.values(FIRST_RECHARGE_TIERS).map(({ title, packId, items }) => ({
  promise: `the ${title} pack, bought first`,
  earn: ({ world, person }) => creditPack(world, person.id, packOf(packId)),
  brings: items.flatMap(({ type, name, duration, assetKey, parts }) => {
    // The table describes vouchers by name, so the text decides which kind to expect: one with
    // "SVIP" in it, or else a VIP trial.
    if (type === 'voucher') return name.includes('SVIP') ? 'svip_voucher' : 'vip_trial';
    if (type === 'id') return duration === 'Permanent' ? 'custom_id_permanent' : 'custom_id_6';
    // An item made of several parts must bring each of them. One with neither parts nor a key adds
    // nothing, because flatMap drops the empty list.
    return parts ?? assetKey ?? [];
  }),
}));

const ranks: Promised[] = (['vip', 'svip'] as const).flatMap((track) =>
  pricesOf(track).map(({ rank }) => ({
    promise: `${track} ${rank}`,
    // Each rank is bought by a newcomer, so none of them can lean on rewards from a lower rank
    // bought earlier.
    earn: ({ world, person }: Earner) => buyRank(world, person, track, rank),
    brings: [
      ...Object.values(wornAt(track, rank)),
      ...(valueAt(RANK_PERKS.goldName[track], rank) ? ['sovereign_gold_name'] : []),
    ],
  })),
);

const levels: Promised[] = (['blue', 'pink'] as const).map((track) => ({
  promise: `all milestones of the ${track} track`,
  async earn({ person, call }) {
    // For the blue track this sets blueLevel. Just the level is set by hand; the rewards still
    // have to come from the claims.
    Object.assign(person, { [`${track}Level`]: MAX_LEVEL });
    for (const level of MILESTONES) await call('POST', '/progression/claim-milestone', { track, level });
  },
  brings: [
    ...Object.values(MILESTONE_MEDALS).map(({ key }) => key),
    ...Object.values(TRACK_REWARDS[track].frames).map((path) => basename(path, '.svga')),
    ...Object.keys(TRACK_REWARDS[track].rides).map(
      (level) => `${track === 'blue' ? 'gifter' : 'performer'}_${level}_ride`,
    ),
  ],
}));

const store: Promised = {
  promise: 'the whole store',
  async earn({ call }) {
    // The answers are not looked at. A purchase that fails shows up later as a key missing from
    // the belongings.
    for (const { key } of cosmeticsForRent())
      await call('POST', `/store/items/${key}/purchase`, { currency: 'gold', durationDays: 7 });
  },
  brings: cosmeticsForRent().map(({ key }) => key),
};

const couples: Promised[] = COUPLE_REWARDS.flatMap(({ level, gives = [] }) => ({
  promise: `a couple's level ${level}`,
  earn({ world, person }: Earner) {
    const partner = newPerson(world, { username: `partner ${level}` });
    const couple = formCouple(world, person.id, partner.id);
    // Relies on growCloser raising the level of this same couple object; otherwise the loop would
    // not end. The last step may overshoot the points that the level needs.
    while (couple.level < level) growCloser(world, person, partner, 50_000);
  },
  brings: gives.map(({ key }) => key),
})).filter(({ brings }) => brings.length > 0);

/** Gifts launch these rockets in the user's own room. The only giver gets the rewards of the first place. */
const rockets: Promised[] = FALLBACK_TIERS.map(({ tier, targetCoins, rewards, perks }) => ({
  promise: `a rocket of tier ${tier}`,
  earn({ world, person }) {
    const room = newRoom(world, { name: `Launch pad ${tier}`, ownerId: person.id });
    // The person is both giver and receiver, and one gift carries the tier's whole target.
    countGift(world, room, { sender: person, receivers: [person], coins: targetCoins });
  },
  brings: [
    rewards.frame!.key,
    rewards.bubble!.key,
    ROCKET_STORE_RIDES[tier]!.key,
    ...(perks?.permanentBackground ? ['rocket-theme'] : []),
  ],
}));

const recruiters: Promised[] = RECRUITER_REWARDS.map(({ count, reward, gives }) => ({
  promise: `the ${reward} for ${count} friends`,
  earn({ world, person }) {
    // Each friend needs a name of their own, also across the cases, because all of them live in
    // one world. The count is part of the name for that reason.
    for (let friend = 1; friend <= count; friend += 1) {
      const username = `friend ${friend} of ${count}`;
      bindCode(world, newPerson(world, { username }), person.inviteCode, username);
    }
    // Comes after the loop, since the claim is for the full number of friends.
    claimRecruits(world, person, count);
  },
  brings: [gives.key],
}));

/**
 * The rows must exist when test.each is called, which is before beforeAll runs. That is why each
 * `earn` receives its world later and does not reach for the sandbox.
 */
const PROMISES = [...cards, ...recharges, ...ranks, ...levels, store, ...couples, ...rockets, ...recruiters];

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/**
 * Everybody here shares the world "promises", so usernames must differ from case to case. The
 * password hash is there for signedIn, which logs the new person in.
 */
async function newcomer(username: string): Promise<Earner> {
  const world = sandbox.world('promises');
  const person = newPerson(world, {
    username,
    passwordHash: demoPasswordHash(),
    owes: { language: false, dateOfBirth: false, profile: false },
  });
  // Enough of both currencies that the price of a reward does not decide the outcome.
  Object.assign(walletOf(world, person.id), { goldCoins: 1e12, superCoins: 1e12 });
  return { world, person, call: (await signedIn(sandbox, username, 'promises')).call };
}

/** The keys of everything that the user has, as their own client and others load it. */
async function belongingsOf({ world, call, person }: Earner): Promise<string[]> {
  // Rewards are spread over several places, so the inventory, unlocks, badges, vouchers and themes
  // are all read and joined into one list. Items that are locked, and themes in any state but
  // "owned", are left out, because seeing a thing is not having it.
  const inventory = (await call<Record<string, InventoryItem[]>>('GET', '/store/inventory')).body;
  const record = (await call<UserIdentity[]>('POST', '/users/batch', { ids: [person.id] })).body[0];
  const badges = (await call('GET', `/users/${person.id}/badges`)).body.allEarnedBadges as { id: string }[];
  const vouchers = (await call<VoucherPage>('GET', '/vouchers')).body.items;
  const themes = (await call<RoomTheme[]>('GET', '/themes')).body;
  return [
    ...Object.values(inventory).flatMap((items) =>
      items.flatMap((item) => (item.locked ? [] : item.assetKey)),
    ),
    ...(record?.unlockedAssets ?? []).map(({ assetKey }) => assetKey),
    ...badges.map(({ id }) => id),
    ...vouchers.map(({ kind }) => kind),
    ...svipVouchersOf(world, person.id).map(() => 'svip_voucher'),
    ...themes.flatMap(({ key, ownership }) => (ownership.state === 'owned' ? key : [])),
  ];
}

test.each(PROMISES)('gives all rewards of $promise', async ({ promise, earn, brings }) => {
  // Turns the title into a username: "a couple's level 3" becomes "a_couple_s_level_3". Two titles
  // that differ just in punctuation would clash.
  const earner = await newcomer(promise.replace(/\W+/g, '_'));
  await earn(earner);
  // Extra belongings are allowed, and order does not matter. An empty `brings` would pass whatever
  // happened, which is why couple levels without gifts are filtered out above.
  expect(await belongingsOf(earner)).toEqual(expect.arrayContaining([...brings]));
});

test('lets the owner of a room of the highest level use their own picture as its theme, without any rank', async () => {
  const { world, person, call } = await newcomer('decorator');
  // Starts one level short, so that the first attempt shows the refusal and the second, after the
  // level is raised on this same object, shows what changed.
  const room = newRoom(world, { name: 'Gallery', ownerId: person.id, level: 19 });
  const data = Buffer.from('GIF89a, or so it says').toString('base64');
  const hang = (kind: string) => call('PUT', `/rooms/${room.id}/custom-theme`, { kind, data, poster: data });
  expect((await hang('image')).status).toBe(403);
  room.level = 20;
  // The highest level opens pictures but not videos, which stay refused for someone without a
  // rank.
  expect([(await hang('image')).status, (await hang('video')).status]).toEqual([200, 403]);
});
