/*
 * Buys coins and a privilege card through the routes of the sandbox, and sets the clock forward
 * instead of waiting. The first test follows three orders: one with a slow bank, one paid and
 * verified at once, and one never paid. The second lets a card run out, in a world of its own, so
 * the two clocks stay apart.
 */
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

test('credits a paid order once, with or without a request of the client, and notifies the phone', async () => {
  const ravi = await signedIn(sandbox, 'ravi');
  const { clock } = sandbox.world();
  const socket = await ravi.socket('/ws/me');
  const gold = async () => (await ravi.call('GET', '/me/wallet')).body.goldCoins;
  // Creates an order and returns a function that verifies it, so a test can move the clock in
  // between. An empty `how` leaves the order unpaid.
  const order = async (how: string) => {
    const { orderId, paymentSessionId } = (
      await ravi.call('POST', '/payments/cashfree/create-order', { tierId: 'topup_12' })
    ).body;
    if (how) await ravi.call('POST', '/payments/cashfree/pay', { session: paymentSessionId, how });
    return async () => (await ravi.call('POST', '/payments/cashfree/verify', { orderId })).body;
  };
  const before = await gold();

  const verify = await order('slow');
  expect(await verify()).toMatchObject({ code: 'ORDER_NOT_PAID' });
  // The slow bank takes 5 seconds and the notice of the gateway 10 more, so after 16 the server
  // has credited the order by itself.
  clock.set(clock.now() + 16_000);
  await socket.next('WALLET_CHANGED');
  expect(await verify()).toMatchObject({ code: 'ALREADY_PROCESSED', coinsCredited: 200_000 });

  const verifyAtOnce = await order('pay');
  expect(await verifyAtOnce()).toMatchObject({ success: true, coinsCredited: 200_000 });
  const abandoned = await order('');
  // An unpaid order lives for 30 minutes, so 31 are enough to expire it.
  clock.set(clock.now() + 31 * 60_000);
  expect(await abandoned()).toMatchObject({ code: 'PAYMENT_EXPIRED' });
  // Two orders of 200,000 were credited. The late verification and the abandoned order add
  // nothing.
  expect(await gold()).toBe(before + 400_000);
});

test('lends the badge and the golden name of a privilege card until its last day', async () => {
  const ravi = await signedIn(sandbox, 'ravi', 'cards');
  const { clock } = sandbox.world('cards');
  const { accountHash } = (await ravi.call('GET', '/payments/play/account-hash')).body;
  const card = async () => (await ravi.call('GET', '/cards')).body.cards[0];
  const looks = async () => {
    const [{ displayedBadge, unlockedAssets }] = (
      await ravi.call('POST', '/users/batch', { ids: [ravi.userId] })
    ).body;
    return [displayedBadge, unlockedAssets.map(({ assetKey }: { assetKey: string }) => assetKey)];
  };
  // The token carries the account hash, by which the server recognises whose purchase it is.
  const purchase = { productId: (await card()).productId, purchaseToken: `practice:${accountHash}:1` };
  expect((await ravi.call('POST', '/payments/play/subscriptions/verify', purchase)).status).toBe(200);
  expect(await looks()).toEqual(['founder_badge', ['sovereign_gold_name']]);
  expect(await card()).toMatchObject({ state: 'active', autoRenewing: false });
  // Eight days later the card has run out, and the badge and the name must go with it.
  clock.set(clock.now() + 8 * 86_400_000);
  expect([(await card()).state, await looks()]).toEqual(['none', [null, []]]);
});
