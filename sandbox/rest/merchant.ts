// The screens of coin sellers.
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, get, post } from '../http/route';
import { dateKey } from '../world/calendar';
import { quote, stockOfMonth, transferPack, transfersOf } from '../world/coin-sellers';
import { packOf } from '../world/recharges';
import type { Person } from '../world/records';
import { walletOf } from '../world/wallets';
import { type World, worldState } from '../world/world';

const LOW_GOLD = 5_000_000;
const LOOKUPS_A_MINUTE = 30;

const lookups = worldState(() => new Map<string, number[]>());

function sellerOf({ user }: Call<string, Person>): Person {
  if (!user.isCoinSeller) throw refuse(403, 'NOT_A_MERCHANT', 'Only coin sellers can do this.');
  return user;
}

const summaryOf = ({ id, username, displayName, displayId, avatarUrl, avatarFrame }: Person) => ({
  _id: id,
  userId: id,
  username,
  displayName,
  displayId,
  shortId: displayId,
  avatarUrl,
  avatarFrame,
});

function entriesOf(world: World, seller: Person) {
  return transfersOf(world, seller).map(({ id, recipientId, pack, at, isReversed }) => {
    const recipient = world.people.get(recipientId);
    return {
      id,
      createdAt: new Date(at).toISOString(),
      gold: pack.totalGold,
      superCoins: pack.superCoins,
      inrPrice: pack.storePrice,
      exp: pack.exp,
      status: isReversed ? 'reversed' : 'completed',
      recipient: recipient && summaryOf(recipient),
    };
  });
}

type Entry = ReturnType<typeof entriesOf>[number];
const sumOf = (entries: Entry[], field: 'gold' | 'superCoins') =>
  entries.reduce((sum, entry) => sum + entry[field], 0);
const figuresOf = (entries: Entry[]) => ({
  transfersCount: entries.length,
  transferredGold: sumOf(entries, 'gold'),
});

function recipientOf(world: World, seller: Person, id: unknown): Person {
  const person = world.people.get(requiredText(id, 'targetUserId'));
  if (!person) throw refuse(404, 'NOT_FOUND', 'There is no such user.');
  if (person === seller) throw refuse(400, 'SELF_ACTION', 'You cannot send coins to yourself.');
  if (person.banned) throw refuse(403, 'RECIPIENT_BANNED', 'This account is banned.');
  return person;
}

export const routes = [
  get('/merchant/dashboard', (call) => {
    const { world } = call;
    const seller = sellerOf(call);
    const { goldCoins, superCoins } = walletOf(world, seller.id);
    const entries = entriesOf(world, seller);
    const today = dateKey(world.now());
    // Compares only the first characters of the dates: 7 for this month's transfers, 10 for today's.
    const transfersOn = (length: number) =>
      entries.filter(({ createdAt }) => dateKey(Date.parse(createdAt)).startsWith(today.slice(0, length)));
    const month = transfersOn(7);
    const stock = stockOfMonth(world, seller.id);
    return {
      remaining: { goldCoins, superCoins },
      isLowBalance: goldCoins < LOW_GOLD,
      month: today.slice(0, 7),
      thisMonth: {
        ...figuresOf(month),
        transferredSuperCoins: sumOf(month, 'superCoins'),
        uniqueRecipientsCount: new Set(month.map(({ recipient }) => recipient?._id)).size,
        stockReceivedGold: stock.gold,
        stockReceivedSuperCoins: stock.sc,
      },
      today: figuresOf(transfersOn(10)),
      allTime: figuresOf(entries),
      recentTransactions: entries.slice(0, 5),
    };
  }),

  get('/merchant/packages', (call) => {
    sellerOf(call);
    return DEFAULT_TOPUP_PACKS;
  }),

  get('/merchant/history', (call) => ({
    items: entriesOf(call.world, sellerOf(call)).slice(0, number(call.query.limit) ?? 20),
  })),

  get('/merchant/recipient', (call) => {
    const { world, query } = call;
    const seller = sellerOf(call);
    const times = (lookups(world).get(seller.id) ?? []).filter((time) => time > world.now() - 60_000);
    if (times.length >= LOOKUPS_A_MINUTE)
      throw refuse(429, 'RATE_LIMIT_EXCEEDED', 'Too many searches. Please wait a minute.');
    lookups(world).set(seller.id, [...times, world.now()]);
    const wanted = text(query.q).toLowerCase();
    const isExact = (person: Person) => [person.displayId, person.username.toLowerCase()].includes(wanted);
    const people = [...world.people.values()];
    const found = people.filter(isExact);
    const similar = found.length
      ? found
      : people.filter((person) => wanted.length > 2 && person.displayName.toLowerCase().includes(wanted));
    const [first] = similar;
    if (!first) throw refuse(404, 'NOT_FOUND', 'There is no such user.');
    if (similar.length === 1) return summaryOf(recipientOf(world, seller, first.id));
    return {
      users: similar
        .filter((person) => person !== seller && !person.banned)
        .slice(0, 8)
        .map(summaryOf),
    };
  }),

  post('/merchant/transfer-preview', (call) => {
    const { world, body } = call;
    const seller = sellerOf(call);
    const recipient = recipientOf(world, seller, body.targetUserId);
    return { quoteToken: quote(world, seller, recipient.id, packOf(text(body.packId)).id) };
  }),

  post('/merchant/transfer-package', (call) => {
    const { world, body } = call;
    const seller = sellerOf(call);
    return transferPack(world, seller, {
      recipientId: recipientOf(world, seller, body.targetUserId).id,
      pack: packOf(text(body.packId)),
      quoteToken: text(body.quoteToken),
      key: requiredText(body.idempotencyKey, 'idempotencyKey'),
    });
  }),
];
