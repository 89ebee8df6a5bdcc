import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

test('a paid order is credited once: to who asks, or by itself, and the phone hears of it', async () => {
  const ravi = await signedIn(sandbox, 'ravi');
  const { clock } = sandbox.world();
  const socket = await ravi.socket('/ws/me');
  const gold = async () => (await ravi.call('GET', '/me/wallet')).body.goldCoins;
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
  clock.set(clock.now() + 16_000);
  await socket.next('WALLET_CHANGED');
  expect(await verify()).toMatchObject({ code: 'ALREADY_PROCESSED', coinsCredited: 200_000 });

  const verifyAtOnce = await order('pay');
  expect(await verifyAtOnce()).toMatchObject({ success: true, coinsCredited: 200_000 });
  const abandoned = await order('');
  clock.set(clock.now() + 31 * 60_000);
  expect(await abandoned()).toMatchObject({ code: 'PAYMENT_EXPIRED' });
  expect(await gold()).toBe(before + 400_000);
});
