// Coin sellers: users who get coins from administrators, and transfer packs of them to buyers.
import { DEFAULT_TOPUP_PACKS, type TopUpPack } from '@/shared/top-up-packs';
import { refuse } from '../http/refusal';
import { dateKey, monthKey } from './calendar';
import { notify } from './notifications';
import { stableId } from './random';
import { addExp, monthlyExpOf } from './recharges';
import type { Person } from './records';
import { exchange, tellBalance, walletOf } from './wallets';
import { type World, worldState } from './world';

const HOUR_MS = 3_600_000;
const QUOTE_MS = 120_000;
/**
 * The most gold that one seller may send in a day, counted together with the pack being sent.
 */
const DAILY_CAP_GOLD = 1_000_000_000;

interface Stock {
  gold: number;
  /** Super coins. */
  sc: number;
}

/** Settings of administrators for coin sellers. */
interface Controls {
  areTransfersOn: boolean;
  frozen: Set<string>;
  /** By seller: the most rupees a day. */
  caps: Map<string, number>;
  credits: { sellerId: string; gold: number; sc: number; at: number }[];
}

/**
 * The opening credits are worked out backwards as wallet plus net sales, so no seller starts out
 * short. With 300 gold in the wallet and 200 sold, the credit is 500, and isStockShort then
 * expects 500 - 200 = 300.
 */
export const sellerControls = worldState((world): Controls => {
  const sellers = [...world.people.values()].filter(({ isCoinSeller }) => isCoinSeller);
  return {
    areTransfersOn: true,
    frozen: new Set(),
    caps: new Map(),
    // Past credits that account for the sellers' stock and sales.
    credits: sellers.map(({ id }) => {
      const { goldCoins, superCoins } = walletOf(world, id);
      const sold = soldBy(world, id);
      return { sellerId: id, gold: goldCoins + sold.gold, sc: superCoins + sold.sc, at: world.now() };
    }),
  };
});

interface Transfer {
  id: string;
  sellerId: string;
  recipientId: string;
  /**
   * Holds the whole pack, not just its id, because daily limits, sales totals and reversals read
   * its gold, price and exp later.
   */
  pack: TopUpPack;
  at: number;
  isReversed: boolean;
  /** For reversed transfers: what the buyer still had and gave back. */
  returned?: Stock;
}

/**
 * Ties a token to one seller, buyer and pack; transferPack refuses it if one of them differs or
 * the time is up.
 */
interface Quote {
  sellerId: string;
  recipientId: string;
  packId: string;
  endsAt: number;
}

const transfers = worldState((world) => {
  const seller = [...world.people.values()].find((person) => person.isCoinSeller);
  const buyers = [...world.people.values()].filter((person) => person.seemsOnline && person !== seller);
  if (!seller) return [];
  return [3, 6, 27, 51, 80, 130].flatMap((hours, index): Transfer[] => {
    // Takes every seventh buyer; in a world with too few people this is undefined, and the row is
    // left out below.
    const recipient = buyers[index * 7];
    // Gives the packs at 0, 3, 6, 1, 4 and 7, so the six rows differ. The list must have at least
    // eight packs.
    const pack = DEFAULT_TOPUP_PACKS[(index * 3) % 8]!;
    if (!recipient) return [];
    return [
      {
        id: stableId(`demo:transfer:${index}`),
        sellerId: seller.id,
        recipientId: recipient.id,
        pack,
        at: world.now() - hours * HOUR_MS,
        isReversed: index === 3,
      },
    ];
  });
});
const quotes = worldState(() => new Map<string, Quote>());
/** Answers by idempotency key, so that a repeated request pays only once. */
const answered = worldState(() => new Map<string, ReturnType<typeof answerOf>>());

export const transfersOf = (world: World, seller: Person): Transfer[] =>
  transfers(world)
    .filter(({ sellerId }) => sellerId === seller.id)
    .sort((a, b) => b.at - a.at);

/** Changes a user's balances, and updates them on the user's phones. */
function changeBalances(
  world: World,
  userId: string,
  { gold, sc }: Stock,
  type: string,
  note?: string,
): void {
  // Amounts are signed: a positive one adds to the wallet, a negative one takes from it.
  exchange(world, userId, { goldCoins: gold, superCoins: sc }, type, note);
  tellBalance(world, userId);
}

export function creditStock(world: World, sellerId: string, { gold, sc }: Stock, note?: string): void {
  changeBalances(world, sellerId, { gold, sc }, 'admin_stock_credit', note);
  // The credit must be recorded along with the wallet change, since isStockShort compares the two.
  // Coins added without a record would hide an equal loss.
  sellerControls(world).credits.push({ sellerId, gold, sc, at: world.now() });
}

/** What the seller was credited this month. */
export function stockOfMonth(world: World, sellerId: string): Stock {
  // Compares calendar months, not the last 30 days, so the total falls back to zero when a month
  // begins.
  const own = sellerControls(world).credits.filter(
    (credit) => credit.sellerId === sellerId && monthKey(credit.at) === monthKey(world.now()),
  );
  return sumOf(own);
}

const sumOf = (stocks: Stock[]): Stock => ({
  gold: stocks.reduce((sum, { gold }) => sum + gold, 0),
  sc: stocks.reduce((sum, { sc }) => sum + sc, 0),
});

/**
 * Net sales over all time. A reversed transfer still counts for the part that the buyer could not
 * give back: a pack of 1,000 gold with 400 returned counts as 600.
 */
function soldBy(world: World, sellerId: string): Stock {
  const own = transfers(world).filter((one) => one.sellerId === sellerId);
  const sold = sumOf(own.map(({ pack }) => ({ gold: pack.totalGold, sc: pack.superCoins })));
  const returned = sumOf(own.flatMap((one) => one.returned ?? []));
  return { gold: sold.gold - returned.gold, sc: sold.sc - returned.sc };
}

/** True if the seller has less than what was credited minus what was sold: some of it went elsewhere. */
export function isStockShort(world: World, sellerId: string): boolean {
  const credited = sumOf(sellerControls(world).credits.filter((credit) => credit.sellerId === sellerId));
  const sold = soldBy(world, sellerId);
  const { goldCoins, superCoins } = walletOf(world, sellerId);
  // Either currency alone can make the stock short. With 5,000 gold credited and 3,000 sold,
  // anything below 2,000 is short; a surplus is not.
  return goldCoins < credited.gold - sold.gold || superCoins < credited.sc - sold.sc;
}

/** Reverses a transfer, as far as the buyer still has the coins. */
export function reverseTransfer(world: World, id: string, reason?: string) {
  const transfer = transfers(world).find((one) => one.id === id);
  if (!transfer) throw refuse(404, 'NOT_FOUND', 'There is no such transfer.');
  if (transfer.isReversed) throw refuse(409, 'ALREADY_REVERSED', 'This transfer has been reversed already.');
  const { pack, recipientId, sellerId } = transfer;
  const { goldCoins, superCoins } = walletOf(world, recipientId);
  // Takes no more than the buyer still holds, so the balance can't drop below zero. A buyer with
  // 300 left of 1,000 gold gives back 300, and the shortfall is 700.
  const clawedBack = {
    gold: Math.min(goldCoins, pack.totalGold),
    sc: Math.min(superCoins, pack.superCoins),
  };
  // Storing what came back lets soldBy lower the seller's sales by the same amount that the
  // seller's wallet gains below.
  Object.assign(transfer, { isReversed: true, returned: clawedBack });
  const taken = { gold: -clawedBack.gold, sc: -clawedBack.sc };
  const note = ['Transfer reversed', reason].filter(Boolean).join(': ');
  changeBalances(world, recipientId, taken, 'reseller_reversal', note);
  changeBalances(world, sellerId, clawedBack, 'reseller_reversal', note);
  // Exp is only taken back in the month of the transfer, and no more than the buyer has this
  // month: with 200 left of a pack's 500, just 200 go.
  if (monthKey(transfer.at) === monthKey(world.now()))
    addExp(world, recipientId, -Math.min(pack.exp, monthlyExpOf(world, recipientId)));
  // Empty if the buyer had nothing left; the notice then leaves out the sentence about the wallet.
  const gone = inWords(clawedBack);
  notify(world, recipientId, {
    category: 'wallet',
    title: `${pack.displayName} was taken back`,
    body: [gone && `${gone} left your wallet.`, reason].filter(Boolean).join(' '),
    deepLink: 'tavrio://wallet',
  });
  const shortfall = { gold: pack.totalGold - clawedBack.gold, sc: pack.superCoins - clawedBack.sc };
  return { sellerId, clawedBack, shortfall };
}

/**
 * Leaves out a currency whose amount is zero. The Indian grouping writes 100000 as 1,00,000.
 */
const inWords = ({ gold, sc }: Stock): string =>
  [gold && `${gold.toLocaleString('en-IN')} Gold`, sc && `${sc.toLocaleString('en-IN')} Super Coins`]
    .filter(Boolean)
    .join(' and ');

export function quote(world: World, seller: Person, recipientId: string, packId: string): string {
  const token = stableId(`quote:${seller.id}:${recipientId}:${packId}:${quotes(world).size}`);
  quotes(world).set(token, { sellerId: seller.id, recipientId, packId, endsAt: world.now() + QUOTE_MS });
  return token;
}

/**
 * Reads the wallet at the time of the call, so transferPack must call it after the coins have
 * moved.
 */
function answerOf(world: World, seller: Person, transferId: string) {
  const { goldCoins, superCoins } = walletOf(world, seller.id);
  return { transferId, sellerRemaining: { goldCoins, superCoins } };
}

export interface TransferOrder {
  recipientId: string;
  pack: TopUpPack;
  quoteToken: string;
  /**
   * Chosen by the caller; it must stay the same when a request is repeated and be new for each new
   * transfer.
   */
  key: string;
}

export function transferPack(
  world: World,
  seller: Person,
  { recipientId, pack, quoteToken, key }: TransferOrder,
) {
  // Comes before all checks, because a repeated request would otherwise fail on its used quote.
  // The stored answer shows the balances as they were right after the first payment.
  const known = answered(world).get(`${seller.id} ${key}`);
  if (known) return known;
  const { areTransfersOn, frozen, caps } = sellerControls(world);
  if (!areTransfersOn) throw refuse(409, 'TRANSFERS_DISABLED', 'Transfers are switched off for now.');
  if (frozen.has(seller.id))
    throw refuse(409, 'SELLER_FROZEN', 'Your transfers are frozen. Ask the support.');
  const given = quotes(world).get(quoteToken);
  // An unknown token gives undefined here, fails the first comparison and is refused like an
  // expired quote.
  const isValid =
    given?.sellerId === seller.id &&
    given.recipientId === recipientId &&
    given.packId === pack.id &&
    given.endsAt > world.now();
  if (!isValid) throw refuse(409, 'QUOTE_STALE', 'The quote has expired.');
  const today = dateKey(world.now());
  // The new pack is counted with today's transfers, so the limits apply to the total after this
  // sale. Reversed transfers count, too.
  const sold = [
    pack,
    ...transfersOf(world, seller).flatMap((one) => (dateKey(one.at) === today ? one.pack : [])),
  ];
  const gold = sold.reduce((sum, { totalGold }) => sum + totalGold, 0);
  const rupees = sold.reduce((sum, { storePrice }) => sum + storePrice, 0);
  // Reaching a limit exactly is allowed. A seller without a cap of their own is bound only by the
  // gold limit.
  if (gold > DAILY_CAP_GOLD || rupees > (caps.get(seller.id) ?? Number.POSITIVE_INFINITY))
    throw refuse(403, 'DAILY_CAP_EXCEEDED', 'You have reached the limit of this day.');
  const { goldCoins, superCoins } = walletOf(world, seller.id);
  // Both currencies are checked before any coins move, so a pack is never sent in part for lack of
  // stock.
  if (goldCoins < pack.totalGold || superCoins < pack.superCoins)
    throw refuse(402, 'INSUFFICIENT_BALANCE', 'Your stock does not cover this package.');
  const out = { gold: -pack.totalGold, sc: -pack.superCoins };
  const into = { gold: pack.totalGold, sc: pack.superCoins };
  changeBalances(world, seller.id, out, 'reseller_transfer', pack.displayName);
  changeBalances(world, recipientId, into, 'reseller_transfer', pack.displayName);
  addExp(world, recipientId, pack.exp);
  // A quote pays once. Refusals above leave it in place, so the seller can try again with it until
  // it expires.
  quotes(world).delete(quoteToken);
  const id = stableId(`transfer:${seller.id}:${key}`);
  transfers(world).push({ id, sellerId: seller.id, recipientId, pack, at: world.now(), isReversed: false });
  notify(world, recipientId, {
    category: 'wallet',
    title: `${pack.displayName} has arrived`,
    body: `${seller.displayName} sent you ${inWords(into)}.`,
    deepLink: 'tavrio://wallet',
  });
  const answer = answerOf(world, seller, id);
  // Only successful transfers are remembered; after a refusal, the same key can be used again.
  answered(world).set(`${seller.id} ${key}`, answer);
  return answer;
}
