/** @jest-environment node */
import type { UserIdentity } from '@/shared/wire/identity';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { pay, walletOf } from '../world/wallets';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const DAY_MS = 86_400_000;

it('rents the paid pads for a month, for coins', async () => {
  const world = sandbox.world('store');
  const asha = await signedIn(sandbox, 'asha', 'store');
  const { id } = [...world.people.values()].find(({ username }) => username === 'asha') ?? { id: '' };
  const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === id)?.id;
  const rent = async () =>
    (
      await asha.call('POST', '/store/items/sound_pack%3Aatmosphere/purchase', {
        currency: 'gold',
        durationDays: 30,
      })
    ).status;
  const press = async () =>
    (await asha.call('POST', `/rooms/${room}/soundboard/play`, { padId: 'applause' })).body;
  const expiry = async () => {
    const { body } = await asha.call<UserIdentity[]>('POST', '/users/batch', { ids: [id] });
    return body[0]?.unlockedAssets?.map(({ expiresAt }) => Date.parse(expiresAt ?? '') - world.now());
  };

  const holdGold = (coins: number) =>
    pay(world, id, 'goldCoins', coins - walletOf(world, id).goldCoins, 'gift');

  holdGold(1_999_999);
  expect([await press(), await rent(), await expiry()]).toEqual([
    { played: false, reason: 'PACK_REQUIRED' },
    402,
    [],
  ]);

  holdGold(2_000_000);
  expect([await rent(), walletOf(world, id).goldCoins, await press()]).toEqual([200, 0, { played: true }]);
  expect(Math.round(((await expiry())?.[0] ?? 0) / DAY_MS)).toBe(30);
});
