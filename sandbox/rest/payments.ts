// Buying coins, through a payment page that the sandbox simulates or with purchases from Google's store.
import { createHash, randomBytes, randomUUID } from 'node:crypto';
import { PRIVILEGE_CARDS } from '@/shared/privilege-cards';
import { DEFAULT_TOPUP_PACKS, type TopUpPack } from '@/shared/top-up-packs';
import { requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, get, open, post } from '../http/route';
import { grantCard } from '../world/privilege-cards';
import { creditPack, packOf } from '../world/recharges';
import type { Person } from '../world/records';
import { tellBalance } from '../world/wallets';
import { type World, worldState } from '../world/world';

/**
 * An order starts as created, becomes paid or declined on the payment page, and ends as credited.
 * A declined order can still be paid, but nothing leads out of credited.
 */
interface Order {
  id: string;
  /** The secret in the payment page's address. */
  session: string;
  userId: string;
  pack: TopUpPack;
  state: 'created' | 'paid' | 'declined' | 'credited';
  /** The result of the credit, for repeated requests. */
  credit?: ReturnType<typeof creditPack>;
  createdAt: number;
  /** Simulates a slow bank: before this time, a paid order still looks unpaid. */
  settlesAt: number;
  /**
   * Chosen from the headers of the request that creates the order, and kept until the payment page
   * leads back.
   */
  returnTo: string;
}

const SLOW_BANK_MS = 5_000;
/** The payment gateway informs the server by itself after this time, even if no client asks. */
const NOTICE_MS = 10_000;
/**
 * Counts only for orders that are still in the state created. A paid order does not expire.
 */
const ORDER_LIFE_MS = 30 * 60_000;

const orders = worldState(() => new Map<string, Order>());
/**
 * Tokens of coin packs and of cards share this set, so a token that bought one cannot buy the
 * other.
 */
const creditedTokens = worldState(() => new Set<string>());

/**
 * An order of somebody else gets the same answer as an unknown one.
 */
function orderOf(world: World, user: Person, id: unknown): Order {
  const order = orders(world).get(text(id));
  if (!order || order.userId !== user.id) throw refuse(404, 'ORDER_NOT_FOUND', 'There is no such order.');
  return order;
}

/**
 * The routes of the payment page have no signed-in user and find the order by its session alone.
 * The map is keyed by order id, hence the search through its values.
 */
function orderOfSession(world: World, session: unknown): Order {
  const order = [...orders(world).values()].find((one) => one.session === text(session));
  if (!order) throw refuse(404, 'ORDER_NOT_FOUND', 'This payment is no longer open.');
  return order;
}

/**
 * Callers must have seen the state paid just before. Verification and the gateway's notice both
 * end here, and the new state keeps the later of them from crediting again.
 */
function creditOrder(world: World, order: Order) {
  order.state = 'credited';
  order.credit = creditPack(world, order.userId, order.pack);
  // Update the balance in other windows, which may show the wallet.
  tellBalance(world, order.userId);
  return order.credit;
}

/** Where the payment page leads back to: a page of the web client, or a link that opens the phone's application. */
const returnAddress = ({ headers }: Call<string, Person>) => {
  const { origin } = headers;
  return typeof origin === 'string' ? `${origin}/payment-status` : 'tavrio://payment-status';
};

/**
 * Each button first reports its choice to the pay route. Then the page tells the application
 * around it, a web view or a parent window, or goes to the return route if there is none.
 * PAYMENT_DONE is sent for a slow bank too, so the client still has to verify the order.
 */
const checkoutPage = ({ session, pack }: Order) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>Secure checkout</title>
<style>body{font:16px/1.5 system-ui;background:#f4f6fb;color:#1b2333;max-width:24rem;margin:0 auto;padding:2rem 1.25rem}
main{background:#fff;border-radius:18px;padding:1.25rem;box-shadow:0 6px 24px #1b23331a}h1{font-size:1.05rem;margin:0}
strong{display:block;font-size:2rem;margin:.25rem 0 1rem}button{display:block;width:100%;font:600 1rem system-ui;border:0;
border-radius:12px;padding:.9rem;margin:.6rem 0;cursor:pointer;background:#5b2be0;color:#fff}
button.plain{background:#e9ecf5;color:#1b2333}small{color:#64708a}</style>
<main><h1>${pack.displayName}</h1><strong>₹${pack.storePrice.toLocaleString('en-IN')}</strong>
<button data-how="pay">Pay</button><button data-how="slow" class="plain">Pay, but the bank is slow</button>
<button data-how="decline" class="plain">Decline</button>
<small>A page to practise with: the local sandbox charges nobody.</small></main>
<script>
const tell = (message) => {
  const text = JSON.stringify(message);
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  else if (window.parent !== window) window.parent.postMessage(text, '*');
  else return false;
  return true;
};
for (const button of document.querySelectorAll('button')) button.onclick = async () => {
  const how = button.dataset.how;
  await fetch('/payments/cashfree/pay', { method: 'POST', headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ session: '${session}', how }) });
  const isHeard = how === 'decline'
    ? tell({ type: 'CF_ERROR', error: 'The bank declined the payment.' })
    : tell({ type: 'PAYMENT_DONE' });
  if (!isHeard) location.href = '/payments/cashfree/return?session_id=${session}';
};
</script></html>`;

/** The hash by which Google remembers for which account a purchase was made. */
const accountHashOf = (user: Person) =>
  createHash('sha256').update(`play:${user.id}`).digest('hex').slice(0, 32);

/** Throws unless the simulated purchase was made for this account and has not been credited yet. */
function checkToken({ user, world }: Call<string, Person>, token: string): void {
  // A token looks like practice:HASH:1. Any other form gives undefined and the answer 400. With
  // nothing between the colons, as in practice::1, the owner is an empty string, which the next
  // check refuses with 403.
  const owner = /^practice:([0-9a-f]*):/.exec(token)?.[1];
  if (owner === undefined) throw refuse(400, 'INVALID_PURCHASE', 'Google does not know this purchase.');
  if (!owner) throw refuse(403, 'ACCOUNT_BINDING_MISSING', 'This purchase belongs to nobody.');
  if (owner !== accountHashOf(user))
    throw refuse(403, 'ACCOUNT_MISMATCH', 'This purchase belongs to another account.');
  // Only looks the token up. The routes add it to the set themselves, after this check has passed.
  if (creditedTokens(world).has(token))
    throw refuse(409, 'ALREADY_PROCESSED', 'This purchase was credited before.');
}

export const routes = [
  /** The smallest pack with enough coins for what the user is missing. */
  get('/payments/recharge-prompt', ({ query }) => {
    // A missing or unreadable shortfall counts as 0, which leads to the first pack.
    const missing = Number(query.shortfall) || 0;
    const isSuper = query.currency === 'super_coin';
    const coinsIn = (pack: TopUpPack) => (isSuper ? pack.superCoins : pack.totalGold);
    // Takes the first pack that is big enough, so the packs must be listed from small to large. If
    // none is, the last one is recommended.
    const pack = DEFAULT_TOPUP_PACKS.find((one) => coinsIn(one) >= missing) ?? DEFAULT_TOPUP_PACKS.at(-1);
    return {
      recommendedPack: pack && {
        displayName: pack.displayName,
        baseCoins: coinsIn(pack),
        inrPrice: pack.storePrice,
      },
    };
  }),

  post('/payments/cashfree/create-order', (call) => {
    const { world, user, body, origin } = call;
    const pack = packOf(requiredText(body.tierId, 'tierId'));
    const order: Order = {
      id: `order_${randomUUID().slice(0, 13)}`,
      session: randomBytes(18).toString('base64url'),
      userId: user.id,
      pack,
      state: 'created',
      createdAt: world.now(),
      settlesAt: 0,
      returnTo: returnAddress(call),
    };
    // From here on, the order can be found by its id for verification and by its session for the
    // payment page.
    orders(world).set(order.id, order);
    return {
      orderId: order.id,
      paymentSessionId: order.session,
      paymentUrl: `${origin}/payments/cashfree/checkout?session_id=${order.session}`,
      inrAmount: pack.storePrice,
      totalCoins: pack.totalGold,
      baseCoins: pack.baseGold,
    };
  }),

  open.page('/payments/cashfree/checkout', ({ world, query, reply }) =>
    reply.type('text/html; charset=utf-8').send(checkoutPage(orderOfSession(world, query.session_id))),
  ),

  open.post('/payments/cashfree/pay', ({ world, body }) => {
    const order = orderOfSession(world, body.session);
    // Pressing a button again after the credit must not set the order back to paid, or it could be
    // credited a second time.
    if (order.state === 'credited') return {};
    order.state = body.how === 'decline' ? 'declined' : 'paid';
    const pause = body.how === 'slow' ? SLOW_BANK_MS : 0;
    // With a slow bank, verification is refused for 5 seconds although the state is already paid.
    order.settlesAt = world.now() + pause;
    // The notice comes after 10 seconds, or after 15 with a slow bank. The state is checked only
    // then, because the client may have verified the order or the user declined it meanwhile.
    // After two presses there are two timers, and the second finds the order credited.
    world.clock.after(pause + NOTICE_MS, () => {
      if (order.state === 'paid') creditOrder(world, order);
    });
    return {};
  }),

  open.page('/payments/cashfree/return', ({ world, query, reply }) => {
    // The address carries the order id and no result. The client learns the result from the verify
    // route.
    const { id, returnTo } = orderOfSession(world, query.session_id);
    return reply.redirect(`${returnTo}?order_id=${id}`);
  }),

  post('/payments/cashfree/verify', ({ world, user, body }) => {
    const order = orderOf(world, user, body.orderId);
    // The refusal includes the stored credit, so a client that asks late or twice still learns how
    // many coins it got.
    if (order.state === 'credited')
      throw refuse(409, 'ALREADY_PROCESSED', 'This payment was already credited.', order.credit);
    if (order.state === 'declined') throw refuse(402, 'PAYMENT_DECLINED', 'The bank declined the payment.');
    // At exactly 30 minutes the order still counts as unpaid; it expires after that.
    if (order.state === 'created' && world.now() > order.createdAt + ORDER_LIFE_MS)
      throw refuse(410, 'PAYMENT_EXPIRED', 'This order was never paid.');
    // Covers an order that nobody has paid yet and a paid one whose bank is still slow. The client
    // may ask again later.
    if (order.state !== 'paid' || world.now() < order.settlesAt)
      throw refuse(409, 'ORDER_NOT_PAID', 'The payment has not been confirmed yet.');
    return { success: true, ...creditOrder(world, order) };
  }),

  post('/payments/cashfree/diagnostics', () => undefined),

  get('/payments/play/products', () => ({
    products: DEFAULT_TOPUP_PACKS.map(({ id }) => ({ productId: `tavrio_${id}`, tierId: id })),
  })),
  get('/payments/play/account-hash', ({ user }) => ({ accountHash: accountHashOf(user) })),

  post('/payments/play/verify', (call) => {
    const { world, user, body } = call;
    const token = requiredText(body.purchaseToken, 'purchaseToken');
    // The store's product ids have a prefix before the tier id: tavrio_topup_12 stands for
    // topup_12.
    const pack = packOf(requiredText(body.productId, 'productId').replace(/^tavrio_/, ''));
    checkToken(call, token);
    // The token is marked after all checks, so a refused request does not use it up.
    creditedTokens(world).add(token);
    return creditPack(world, user.id, pack);
  }),

  post('/payments/play/subscriptions/verify', (call) => {
    const { world, user, body } = call;
    const token = requiredText(body.purchaseToken, 'purchaseToken');
    const productId = requiredText(body.productId, 'productId');
    // Cards are found by the store's product id, here without removing a prefix.
    const card = Object.values(PRIVILEGE_CARDS).find((one) => one.productId === productId);
    if (!card) throw refuse(404, 'PRODUCT_NOT_FOUND', 'There is no such card.');
    checkToken(call, token);
    // Marked before the card is granted, so that the same token is refused with 409 next time.
    creditedTokens(world).add(token);
    grantCard(world, user, card);
    return { success: true };
  }),
];
