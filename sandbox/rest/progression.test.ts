/** @jest-environment node */
import { MILESTONE_MEDALS } from '@/shared/level-rewards';
import { levelStart } from '@/shared/levels';
import type { LevelRewards, MilestoneClaim, Progression } from '@/shared/wire/progression';
import type { UserInventory } from '@/shared/wire/store';
import type { VoucherPage } from '@/shared/wire/vip';
import { manifest } from '../cdn/manifest';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { GIFTS } from '../world/gift-catalogue';
import { walletOf } from '../world/wallets';

/**
 * One server is shared by all tests here. They stay apart because each opens a world under its own
 * name.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/**
 * Creates the world before anyone signs in to it. The scenario must contain asha and ravi, or idOf
 * throws.
 */
async function people(name: string) {
  await caller(sandbox, name).call('POST', '/sandbox/worlds', { name, scenario: 'quiet' });
  const world = sandbox.world(name);
  const idOf = (username: string) => [...world.people.values()].find((one) => one.username === username)!.id;
  const asha = await signedIn(sandbox, 'asha', name);
  const ravi = await signedIn(sandbox, 'ravi', name);
  return { world, asha, ravi, ashaId: idOf('asha'), raviId: idOf('ravi') };
}

test('raises the level of the giver by the price of a gift, and that of the receiver by its diamonds', async () => {
  const { world, asha, ravi, ashaId, raviId } = await people('climb');
  const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === ashaId)!;
  // Puts the giver in the room directly, without the route for joining.
  room.occupants.add(ashaId);
  // Has to happen before the first reading, because the test later expects this level to have
  // risen.
  world.people.get(raviId)!.pinkLevel = 1;
  const read = async (who: typeof asha) => (await who.call<Progression>('GET', '/me/progression')).body;
  // Progress starts again with each level, so the level's start is added. Going from 900 in a
  // level that starts at 0 to 100 in one that starts at 1,000 is then a gain of 200, not a loss of
  // 800.
  const blueExperience = ({ blueLevel, blueLevelProgress }: Progression) =>
    levelStart(blueLevel) + blueLevelProgress;
  const pinkExperience = ({ pinkLevel, pinkLevelProgress }: Progression) =>
    levelStart(pinkLevel) + pinkLevelProgress;
  const [ravisBefore, ashasBefore] = [await read(ravi), await read(asha)];
  // Lucky gifts are left out, and the price lies between 7,000 and 19,999. The giver's gain must
  // equal that price exactly.
  const gift = GIFTS.find(
    ({ category, coinCost }) => category !== 'lucky' && coinCost < 20_000 && coinCost >= 7_000,
  )!;
  const diamonds = walletOf(world, raviId).diamonds;
  // Opened before the gift is sent, so that the message about the new level has somewhere to
  // arrive.
  const socket = await ravi.socket('/ws/me');
  const { status } = await asha.call('POST', '/gifts/send', {
    giftId: gift._id,
    receiverId: raviId,
    roomId: room.id,
  });
  expect(status).toBe(200);
  const ravisAfter = await read(ravi);
  expect(blueExperience(await read(asha)) - blueExperience(ashasBefore)).toBe(gift.coinCost);
  // The expected gain is read from the receiver's wallet, so this holds whatever share of the
  // price turns into diamonds.
  expect(pinkExperience(ravisAfter) - pinkExperience(ravisBefore)).toBe(
    walletOf(world, raviId).diamonds - diamonds,
  );
  expect(ravisAfter.pinkLevel).toBeGreaterThan(ravisBefore.pinkLevel);
  expect((await socket.next('LEVEL_UP')).payload).toEqual({ level: ravisAfter.pinkLevel, track: 'Popular' });
  socket.close();
});

test('gives the rewards of a milestone once it is reached, and only once', async () => {
  const { world, asha, ashaId } = await people('claim');
  const claim = (level: number) =>
    asha.call<MilestoneClaim & { code?: string }>('POST', '/progression/claim-milestone', {
      track: 'blue',
      level,
    });
  const { body: rewards } = await asha.call<LevelRewards>('GET', '/levels/rewards');
  const gold = rewards.blue?.find(({ level }) => level === 20)?.bonusCoins ?? 0;
  const before = walletOf(world, ashaId).goldCoins;

  // Both claims are under way at once, and either may win, so the statuses are sorted before
  // comparing. The gold must arrive once.
  const answers = await Promise.all([claim(20), claim(20)]);
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 409]);
  expect(walletOf(world, ashaId).goldCoins - before).toBe(gold);
  // 35 is a milestone that asha has not reached, whereas 21 is none at all, hence the two
  // different refusals.
  expect((await claim(35)).body.code).toBe('LEVEL_NOT_REACHED');
  expect((await claim(21)).status).toBe(404);

  const key = 'level_frame_lv20_teal_platinum';
  // The frame comes from the claim at level 20 above, so this has to run after it.
  const equip = await asha.call('POST', '/store/inventory/equip', { category: 'frame', assetKey: key });
  expect(equip.status).toBe(200);
  const { body } = await asha.call<UserInventory>('GET', '/store/inventory');
  const worn = body.frames?.find(({ isEquipped }) => isEquipped);
  expect(worn).toMatchObject({ assetKey: key, isPermanentlyOwned: true });
  expect(worn?.asset?.posterUrl).toContain('.poster.webp');
});

test('has rewards with pictures for every milestone', async () => {
  const { asha, ashaId, world } = await people('all');
  // Levels are set directly, high enough that no claim below can fail for want of a level.
  Object.assign(world.people.get(ashaId)!, { blueLevel: 180, pinkLevel: 180 });
  // From 10 to 180 in steps of 5 makes 35 claims for each track, 70 in all.
  for (const track of ['blue', 'pink'])
    for (let level = 10; level <= 180; level += 5)
      expect((await asha.call('POST', '/progression/claim-milestone', { track, level })).status).toBe(200);
  const { body } = await asha.call<UserInventory>('GET', '/store/inventory');
  const things = [...(body.frames ?? []), ...(body.rides ?? [])];
  expect(things.filter(({ assetKey }) => /lv\d|gifter|performer/.test(assetKey)).length).toBeGreaterThan(60);
  // Compares keys instead of a count, so a failure names the items that lack a picture.
  expect(things.filter(({ asset }) => !asset?.posterUrl).map(({ assetKey }) => assetKey)).toEqual([]);
  const { assets } = manifest();
  const medals = Object.values(MILESTONE_MEDALS).map(({ key }) => key);
  expect(medals.filter((key) => !assets[`badges/special/${key}`])).toEqual([]);
});

test('keeps a voucher for a lower rank instead of using it up', async () => {
  const { asha, ashaId, world } = await people('ranks');
  // The tier must already be 3 when the voucher is redeemed, so that the trial would be for a
  // lower rank.
  Object.assign(world.people.get(ashaId)!, { blueLevel: 45, vipTier: 3 });
  await asha.call('POST', '/progression/claim-milestone', { track: 'blue', level: 45 });
  const voucher = async () =>
    (await asha.call<VoucherPage>('GET', '/vouchers')).body.items?.find(({ kind }) => kind === 'vip_trial');
  const id = (await voucher())?.id;
  expect((await asha.call('POST', `/vouchers/${id}/redeem`, {})).status).toBe(409);
  // The same id before and after shows that the refused voucher is still there.
  expect([world.people.get(ashaId)!.vipTier, (await voucher())?.id]).toEqual([3, id]);
});
