/** @jest-environment node */
import type { SeasonAnswer, SeasonProgress, SeasonReward, SeasonTrack } from '@/shared/wire/season';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { assetOf, cosmeticOf } from '../world/cosmetics';
import { holds } from '../world/inventory';
import { MISSIONS } from '../world/season-missions';
import { LINE_UPS, tiersOf } from '../world/season-rewards';
import { walletOf } from '../world/wallets';

const DAY_MS = 86_400_000;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

async function begin(name: string) {
  const control = caller(sandbox, name);
  await control.call('POST', '/sandbox/worlds', { name, scenario: 'quiet' });
  const asha = await signedIn(sandbox, 'asha', name);
  const current = async () => (await asha.call<SeasonAnswer>('GET', '/season/current')).body;
  return {
    world: sandbox.world(name),
    asha,
    current,
    me: async () => (await asha.call<SeasonProgress>('GET', '/season/me')).body,
    claim: async (tier: number, track: SeasonTrack = 'free', seasonId = 'season-1') =>
      (await asha.call('POST', '/season/claim', { seasonId, tier, track })).status,
    advance: (advanceMs: number) => control.call('POST', '/sandbox/clock', { advanceMs }),
  };
}

test('raises the tier by missions, and gives its reward once', async () => {
  const { world, asha, me, claim } = await begin('climbing');
  expect((await me()).tier).toBe(3);
  expect(await claim(4)).toBe(403);
  const strangers = [...world.people.values()].filter(
    ({ id }) => id !== asha.userId && !world.people.get(asha.userId)?.follows.has(id),
  );
  const follow = async (id = '') => {
    await asha.call('POST', `/follows/${id}`);
    await asha.call('DELETE', `/follows/${id}`);
  };
  // Following the same person twice counts once.
  for (const person of [strangers[0], strangers[0]]) await follow(person?.id);
  expect((await me()).tier).toBe(3);
  await follow(strangers[1]?.id);
  expect((await me()).tier).toBe(4);
  expect((await Promise.all([claim(4), claim(4)])).sort()).toEqual([200, 409]);
  expect(holds(world, asha.userId, 'frame_rose_gold_ornate')?.until).toBeGreaterThan(world.now());
});

test('counts minutes on a seat while the user is still sitting', async () => {
  const { world, asha, me, advance } = await begin('sitting');
  const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === asha.userId)!;
  const socket = await asha.socket(`/ws/rooms/${room.id}`);
  await asha.call('POST', `/rooms/${room.id}/seats/0/take`);
  const minutes = async () => (await me()).quests?.find(({ id }) => id === 'daily_mic')?.currentValue;
  const before = await minutes();
  await advance(4 * 60_000);
  expect([before, await minutes(), await minutes()]).toEqual([0, 4, 4]);
  socket.close();
});

test('sells the premium pass once, with the rewards of all tiers reached before', async () => {
  const { world, asha, claim } = await begin('buying');
  const buy = () => asha.call('POST', '/season/premium', { seasonId: 'season-1', currency: 'superCoins' });
  const wallet = walletOf(world, asha.userId);
  wallet.superCoins = 3_998_500;
  expect((await buy()).body).toMatchObject({ code: 'INSUFFICIENT_BALANCE', shortfall: 1_500 });
  expect(await claim(1, 'premium')).toBe(403);
  wallet.superCoins = 9_000_000;
  expect((await Promise.all([buy(), buy()])).map(({ status }) => status).sort()).toEqual([200, 409]);
  expect(wallet.superCoins).toBe(5_000_000);
  for (const tier of [1, 2, 3]) expect(await claim(tier, 'premium')).toBe(409);
  expect(holds(world, asha.userId, 'frame_season_s1_blue_purple')?.until).toBeGreaterThan(world.now());
});

test('gives out earned rewards at the end of a season, and starts the next one after a pause', async () => {
  const { world, asha, current, me, claim, advance } = await begin('turning');
  // Asha's pass only exists after the first request.
  await me();
  const socket = await asha.socket('/ws/me');
  const { season } = await current();
  const superCoins = walletOf(world, asha.userId).superCoins;
  await advance(Date.parse(season?.endsAt ?? '') - world.now() + 1_000);
  expect(await current()).toMatchObject({ season: null, isGap: true, gap: { nextSeasonNumber: 2 } });
  expect(await claim(3)).toBe(409);
  // The reward of tier 3, which she had reached.
  expect(walletOf(world, asha.userId).superCoins - superCoins).toBe(200);

  await advance(2 * 3_600_000);
  await socket.next('SEASON_STARTED');
  const next = (await current()).season;
  expect(next).toMatchObject({ id: 'season-2', number: 2 });
  expect(next?.tiers).not.toEqual(season?.tiers);
  expect(await me()).toMatchObject({ tier: 0, premium: false, claims: [] });
  await advance(20 * DAY_MS);
  expect((await current()).season?.number).toBe(3);
  socket.close();
});

test('has a picture for every cosmetic that seasons give', () => {
  const cosmeticsIn = (reward?: SeasonReward | null): SeasonReward[] =>
    reward?.items ? reward.items.flatMap(cosmeticsIn) : reward?.itemKey ? [reward] : [];
  const things = LINE_UPS.flatMap(({ free, premium }) => [...free, ...premium].flatMap(cosmeticsIn));
  const lacksPicture = ({ itemKey = '', category = '' }: SeasonReward) =>
    !cosmeticOf(itemKey) || (/frame|ride/.test(category) && !assetOf(itemKey)?.posterUrl);
  expect(things.filter(lacksPicture)).toEqual([]);
});

test('lets users reach the whole free track with 60% of the free missions', () => {
  const free = MISSIONS.filter(({ isBonus }) => !isBonus);
  // A season has 15 days.
  const whole = free.reduce((sum, { type, xp }) => sum + xp * (type === 'daily' ? 15 : 1), 0);
  const last = tiersOf(1).findLast(({ freeReward }) => freeReward);
  expect((last?.xpRequired ?? 0) / whole).toBeLessThanOrEqual(0.6);
});
