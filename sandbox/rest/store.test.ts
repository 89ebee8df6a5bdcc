/** @jest-environment node */
import type { UserIdentity } from '@/shared/wire/identity';
import type { SvipVoucher } from '@/shared/wire/minigames';
import type { IntimacyEntry } from '@/shared/wire/social';
import type { UserInventory } from '@/shared/wire/store';
import type { VipStatus, VoucherPage } from '@/shared/wire/vip';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { grantRank } from '../world/ranks';
import { pay, walletOf } from '../world/wallets';

/**
 * All tests share this sandbox and stay apart by using worlds with different names. The name given
 * to `sandbox.world` and to `signedIn` has to be the same, or a test would inspect a world that
 * its requests never touch.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const DAY_MS = 86_400_000;

it('rents the paid soundboard for a month', async () => {
  const world = sandbox.world('store');
  const asha = await signedIn(sandbox, 'asha', 'store');
  const { id } = [...world.people.values()].find(({ username }) => username === 'asha') ?? { id: '' };
  const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === id)?.id;
  // The colon of the item id is written as %3A in the path. Only the status is returned, as the
  // tests below compare nothing else.
  const rent = async () =>
    (
      await asha.call('POST', '/store/items/sound_pack%3Aatmosphere/purchase', {
        currency: 'gold',
        durationDays: 30,
      })
    ).status;
  const press = async () =>
    (await asha.call('POST', `/rooms/${room}/soundboard/play`, { padId: 'applause' })).body;
  // Returns the time left in milliseconds as a list with one entry, or an empty list if the pack
  // isn't unlocked. The flatMap filters and converts in one step.
  const expiry = async () => {
    const { body } = await asha.call<UserIdentity[]>('POST', '/users/batch', { ids: [id] });
    return body[0]?.unlockedAssets?.flatMap(({ assetKey, expiresAt }) =>
      assetKey === 'sound_pack:atmosphere' ? Date.parse(expiresAt ?? '') - world.now() : [],
    );
  };

  // Pays the difference to the current balance, so the result is exactly `coins`. With 2,500,000
  // in the wallet, setGold(2_000_000) pays -500,000.
  const setGold = (coins: number) =>
    pay(world, id, 'goldCoins', coins - walletOf(world, id).goldCoins, 'gift');

  // One coin less than the pack costs. The refused purchase must unlock nothing, so the list of
  // expiry times stays empty.
  setGold(1_999_999);
  expect([await press(), await rent(), await expiry()]).toEqual([
    { played: false, reason: 'PACK_REQUIRED' },
    402,
    [],
  ]);

  setGold(2_000_000);
  // The entries are evaluated from left to right, so the balance and the pad are checked after the
  // purchase. The price takes the last coin.
  expect([await rent(), walletOf(world, id).goldCoins, await press()]).toEqual([200, 0, { played: true }]);
  // Rounding to days absorbs the short time between the purchase and this check.
  expect(Math.round(((await expiry())?.[0] ?? 0) / DAY_MS)).toBe(30);
});

describe('cosmetics', () => {
  const KEY = 'frame_gold_lion_crest';
  const WEEK_PRICE = 300_000;

  // Signs Asha in to a world of her own and bundles the requests that the tests below share.
  // `person` is the live record of the world, so reading it after a request shows what that
  // request changed.
  async function wardrobe(name: string) {
    const world = sandbox.world(name);
    const asha = await signedIn(sandbox, 'asha', name);
    const frame = async (key: string) => {
      const { body } = await asha.call<UserInventory>('GET', '/store/inventory');
      return body.frames.find(({ assetKey }) => assetKey === key);
    };
    const rent = (id: string, durationDays: number) =>
      asha.call('POST', `/store/items/${id}/purchase`, { currency: 'gold', durationDays });
    // A null key takes off whatever is worn in that category.
    const wear = async (category: string, assetKey: string | null) =>
      (await asha.call('POST', '/store/inventory/equip', { category, assetKey })).status;
    return { world, asha, frame, rent, wear, person: world.people.get(asha.userId)! };
  }

  it('can be rented, are shown to everybody in the room, and are taken off when the rental ends', async () => {
    const { world, asha, frame, rent, wear } = await wardrobe('wear');
    const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === asha.userId)!;
    const ravi = await signedIn(sandbox, 'ravi', 'wear');
    // Both sockets are opened before the frame is put on, so Ravi's connection can't miss the
    // event.
    const [hers, his] = [
      await asha.socket(`/ws/rooms/${room.id}`),
      await ravi.socket(`/ws/rooms/${room.id}`),
    ];
    /** Waits until others see the frame. Other changes of her looks are skipped. */
    const seen = async (frame: string | null): Promise<string | undefined> => {
      // Takes one event at a time and calls itself until the frame matches. The result is the id
      // of the occupant, so the expectations also prove whose looks have changed.
      const { payload } = await his.next<{ occupant: UserIdentity }>('OCCUPANT_UPDATED');
      return payload?.occupant.avatarFrame === frame ? payload.occupant.userId : seen(frame);
    };
    const before = walletOf(world, asha.userId).goldCoins;

    // Wearing is refused before the rental, and 8 days is no valid duration. Neither attempt may
    // cost anything, since the next balance check expects exactly one weekly price.
    expect(await wear('frame', KEY)).toBe(403);
    expect((await rent(KEY, 8)).status).toBe(400);
    expect((await rent(KEY, 7)).body).toEqual({ assetKey: KEY });
    expect(before - walletOf(world, asha.userId).goldCoins).toBe(WEEK_PRICE);
    expect(await wear('frame', KEY)).toBe(200);
    expect(await seen(KEY)).toBe(asha.userId);

    // Asha owns this frame for good, so she can't rent it.
    expect((await rent('frame_pink_roses', 7)).status).toBe(409);

    // Renting again extends the running rental.
    await rent(KEY, 30);
    // One week plus a month at the price of three weeks: 300,000 + 900,000 = 1,200,000.
    expect(before - walletOf(world, asha.userId).goldCoins).toBe(4 * WEEK_PRICE);
    // The two rentals add up to 37 days. After 36 the frame is still worn; two days later, on day
    // 38, it has run out.
    world.clock.set(world.now() + 36 * DAY_MS);
    expect(await frame(KEY)).toMatchObject({ isEquipped: true, locked: false });
    world.clock.set(world.now() + 2 * DAY_MS);
    // Nobody asks for the frame to be removed: moving the clock past the end is enough for Ravi to
    // be told.
    expect(await seen(null)).toBe(asha.userId);
    expect(await frame(KEY)).toMatchObject({ isEquipped: false, locked: true });
    expect(await wear('frame', KEY)).toBe(403);
    hers.close();
    his.close();
  });

  it('include the frame with a name, which is put on when it is saved', async () => {
    const { asha, frame, wear, person } = await wardrobe('engraved');
    const key = 'custom:crystal_fire_palace';
    await asha.call('PUT', '/users/me/custom-frame', { frameId: 'crystal_fire_palace', text: 'Asha' });
    expect(person.avatarFrame).toBe(key);
    expect(await frame(key)).toMatchObject({ isEquipped: true, asset: { animated: true } });
    // Taking the engraved frame off doesn't delete it, so it can be put on again by its key
    // without being saved anew.
    expect([await wear('frame', null), person.avatarFrame]).toEqual([200, null]);
    expect([await wear('frame', key), person.avatarFrame]).toEqual([200, key]);
  });

  it('are taken off with the rank that lent them', async () => {
    const { world, asha, wear, person } = await wardrobe('rank');
    const status = async () => (await asha.call<VipStatus>('GET', '/vip/status')).body;
    // Asha can't afford the tier yet. The gift below makes sure that the next refusal, a 409, is
    // about her present rank and not about money.
    expect((await asha.call('POST', '/vip/buy', { tier: 4 })).status).toBe(402);
    pay(world, asha.userId, 'superCoins', 10_000_000, 'gift');
    // Asha already has VIP 3.
    expect((await asha.call('POST', '/vip/buy', { tier: 2 })).status).toBe(409);
    // The bubble comes with VIP 4, so it can't be worn until that tier has been bought.
    expect(await wear('bubble', 'vip_4')).toBe(403);
    await asha.call('POST', '/vip/buy', { tier: 4 });
    expect(await wear('bubble', 'vip_4')).toBe(200);
    expect(await status()).toMatchObject({ vipTier: 4, isVipActive: true });

    // A day after the month is over, the bubble is gone without any request. The status still
    // names tier 4, so only isVipActive tells whether the rank counts.
    world.clock.set(world.now() + 31 * DAY_MS);
    expect(person.chatBubble).toBeNull();
    expect(await status()).toMatchObject({ vipTier: 4, isVipActive: false });
  });

  it('include custom ids, which a voucher gives once and to one person only', async () => {
    const { asha, person } = await wardrobe('ids');
    const { body } = await asha.call<VoucherPage>('GET', '/vouchers?state=active');
    const { id } = body.items.find(({ kind }) => kind === 'custom_id_5')!;
    const redeem = async (customId: string) =>
      (await asha.call('POST', `/vouchers/${id}/redeem`, { customId })).status;
    // The first id is too short, and the second belongs to Meera. The third one uses up the voucher.
    expect([
      await redeem('1234'),
      await redeem('77777'),
      await redeem('00712'),
      await redeem('00713'),
    ]).toEqual([400, 409, 200, 409]);
    // The id is text, and its leading zeros have to survive; as a number it would be 712.
    expect(person.customId).toBe('00712');
    const ravi = await signedIn(sandbox, 'ravi', 'ids');
    expect((await ravi.call('GET', '/store/custom-id/check?customId=00712')).body).toEqual({
      available: false,
      reason: 'Taken',
    });
  });
});

it('lends the free custom id of a rank for a month, however often it is claimed', async () => {
  const world = sandbox.world('free-number');
  const { call, userId } = await signedIn(sandbox, 'asha', 'free-number');
  // The rank lasts 90 days, so the 30 days expected below can only come from the claim itself.
  grantRank(world, world.people.get(userId)!, 'vip', 6, 90 * DAY_MS);
  // Returns the status together with the days left on the id, as other users would see them in the
  // batch request.
  const claim = async () => {
    const { status } = await call('POST', '/store/custom-id/vip-claim', { customId: '730' });
    const { body } = await call<UserIdentity[]>('POST', '/users/batch', { ids: [userId] });
    return [status, Math.round((Date.parse(body[0]?.customIdExpiresAt ?? '') - world.now()) / DAY_MS)];
  };
  // The second claim of the same id succeeds but starts from now again: 30 days remain, not 60.
  expect([await claim(), await claim()]).toEqual([
    [200, 30],
    [200, 30],
  ]);
});

it('sells a ring only as a gift for a friend, and charges for it once', async () => {
  const world = sandbox.world('rings');
  const asha = await signedIn(sandbox, 'asha', 'rings');
  const friends = (await asha.call<IntimacyEntry[]>('GET', '/social/intimacy/list')).body;
  // Finds somebody who is neither Asha nor on her list of friends.
  const stranger = [...world.people.keys()].find(
    (id) => id !== asha.userId && !friends.some(({ friendId }) => friendId === id),
  );
  const give = async (targetId?: string) =>
    (await asha.call('POST', '/cp/rings/send', { ringId: 'silver_promise', targetId })).status;
  const before = walletOf(world, asha.userId).superCoins;
  // The stranger comes first, so the 5,000 below also proves that the refused gift cost nothing.
  expect([await give(stranger), await give(friends[0]?.friendId)]).toEqual([403, 200]);
  expect(before - walletOf(world, asha.userId).superCoins).toBe(5_000);
});

it('activates the SVIP voucher at the given index, and uses it up', async () => {
  const asha = await signedIn(sandbox, 'asha', 'days');
  const tiers = async () =>
    (await asha.call<{ svipVouchers: SvipVoucher[] }>('GET', '/games/draw/state')).body.svipVouchers.map(
      ({ tier }) => tier,
    );
  const use = async (voucherIndex: number) =>
    (await asha.call('POST', '/games/svip-voucher/activate', { voucherIndex })).body;
  expect(await tiers()).toEqual([2, 4]);
  // Index 1 is the second entry of the list, tier 4. Once it is used up, the voucher of tier 2 is
  // the only one left, at index 0.
  expect(await use(1)).toEqual({ activatedTier: 4, daysGranted: 2 });
  expect(await tiers()).toEqual([2]);
  // This voucher would shorten the time of a higher tier.
  expect(await use(0)).toMatchObject({ code: 'LOWER_TIER' });
  // The refused voucher must leave the running tier 4 as it was.
  expect((await asha.call<VipStatus>('GET', '/vip/status')).body).toMatchObject({
    svipTier: 4,
    isSvipActive: true,
  });
});
