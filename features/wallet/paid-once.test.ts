// Runs all payments against a backend that ignores idempotency keys and loses the first response. The client
// must find out that it has paid, with both naming schemes of the backend.
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { spinOnce } from '@/features/gem-cascade/api';
import { openTierMysteryBox } from '@/features/minigames/api';
import { getCurrentSeason, purchaseSeasonPremium } from '@/features/season/api';
import {
  breakCpWithPayment,
  getKinshipProfile,
  listIntimacyFriends,
  sendCpRingGift,
  unlockKinshipSlot,
} from '@/features/social/api';
import { listStoreCatalog, purchaseCustomId } from '@/features/store/api';
import { rent } from '@/features/store/renting';
import { useInAppToastStore } from '@/lib/alert';
import { dialect } from '@/sandbox/http/dialect';
import { createSandbox, type Sandbox } from '@/sandbox/server';
import { signedIn } from '@/sandbox/test-client';
import { httpFetch } from '@/sandbox/test-fetch';
import { formCouple } from '@/sandbox/world/bonds';
import { unprovenKeys } from '@/sandbox/world/once';
import { walletOf } from '@/sandbox/world/wallets';
import { fakeBackend } from '@/scripts/jest/backend';
import type { StoreCategory } from '@/shared/wire/store';
import { useAuthStore } from '@/store/auth.store';
import { convertDiamondsToCoins, convertSuperDiamondsToGold } from './api';

let sandbox: Sandbox;
let worldName = '';
beforeAll(async () => {
  sandbox = await createSandbox();
  globalThis.fetch = ((address: string, init: { headers: Record<string, string> }) =>
    httpFetch(sandbox.url + address.replace(/^[a-z]+:\/\/[^/]+/, ''), {
      ...init,
      headers: { ...init.headers, 'x-sandbox-world': worldName },
    })) as unknown as typeof fetch;
});
afterAll(() => sandbox.close());

const rentFirst = async (category: StoreCategory) =>
  rent((await listStoreCatalog(category))[0]!, { currency: 'gold' });

const PAYMENTS: [string, () => Promise<unknown>][] = [
  ['/store/custom-id/purchase', () => purchaseCustomId('90817')],
  ['/store/items/*/purchase', () => rentFirst('mic_theme')],
  ['/store/items/*/purchase', () => rentFirst('room_theme')],
  [
    '/cp/rings/send',
    async () =>
      sendCpRingGift('silver_promise', (await listIntimacyFriends())[0]!.friendId!, 5_000, 'A ring'),
  ],
  [
    '/cp/unbind/pay',
    async () => {
      const partner = (await listIntimacyFriends())[0]!.friendId!;
      formCouple(sandbox.world(worldName), useAuthStore.getState().userId!, partner);
      return breakCpWithPayment();
    },
  ],
  ['/wallet/convert-diamonds', () => convertDiamondsToCoins(500)],
  ['/wallet/convert-super-diamonds/gold', () => convertSuperDiamondsToGold(500)],
  ['/games/mystery-box/open', () => openTierMysteryBox('blue')],
  [
    '/games/gem-cascade/spin',
    () =>
      spinOnce(
        500,
        () => {},
        () => true,
      ),
  ],
  ['/season/premium', async () => purchaseSeasonPremium((await getCurrentSeason()).season!.id)],
  [
    '/social/kinship/slots/unlock',
    async () => {
      const { unlockedSlots } = await getKinshipProfile(useAuthStore.getState().userId!);
      return unlockKinshipSlot(unlockedSlots!);
    },
  ],
];

test.each(['our', 'other'].flatMap((names) => PAYMENTS.map(([path, pay]) => [path, names, pay] as const)))(
  '%s takes the price only once, with the %s names',
  async (path, names, pay) => {
    worldName = names;
    const world = sandbox.world(names);
    unprovenKeys(world).areHonoured = false;
    dialect(world).isOther = names === 'other';
    const { session } = await signedIn(sandbox, 'dhruv_p', names);
    await useAuthStore.getState().setSession(session);
    // Only one of the two backends lists them.
    useInventoryStore.setState({ areWavesListed: false });
    const payments = () =>
      walletOf(world, session.userId).recentActivity.filter((movement) =>
        Object.values(movement).some((value) => typeof value === 'number' && value < 0),
      );
    const before = new Set(payments());
    const requestsBefore = world.requests.length;
    world.planned.push({ method: 'POST', path, delayMs: 0, isLost: true, times: 1 });
    const end = await pay().catch((error) => error);
    expect(payments().filter((payment) => !before.has(payment))).toHaveLength(1);
    expect(end).not.toBeInstanceOf(TypeError);
    expect(world.requests.length).toBeGreaterThan(requestsBefore + 1);
    expect(world.planned).toEqual([]);
  },
);

test('without records in the wallet, a lost payment is neither reported as failed nor repeated', async () => {
  jest.useFakeTimers();
  const server = fakeBackend({
    'POST /wallet/convert-diamonds': () => ({ status: 502, body: {} }),
    'GET /me/wallet': () => ({ body: { goldCoins: 5 } }),
  });
  const showToast = jest.spyOn(useInAppToastStore.getState(), 'showToast');
  for (let press = 0; press < 2; press++) {
    const end = convertDiamondsToCoins(700).catch((error) => error);
    await jest.advanceTimersByTimeAsync(120_000);
    expect(await end).toBeInstanceOf(Error);
  }
  expect(server.callsOf('POST /wallet/convert-diamonds')).toHaveLength(1);
  expect(showToast).not.toHaveBeenCalled();
  jest.useRealTimers();
});
