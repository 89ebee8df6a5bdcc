// People who sell coins: what they handed to whom.
import { DEFAULT_TOPUP_PACKS, type TopUpPack } from '@/shared/top-up-packs';
import { refuse } from '../http/refusal';
import { stableId } from './random';
import { addExp } from './recharges';
import type { Person } from './records';
import { dateKey } from './room-gifts';
import { exchange, walletOf } from './wallets';
import { type World, worldState } from './world';

const HOUR_MS = 3_600_000;
const QUOTE_MS = 120_000;
const DAILY_CAP_GOLD = 1_000_000_000;

interface Transfer {
  id: string;
  sellerId: string;
  recipientId: string;
  pack: TopUpPack;
  at: number;
  isReversed: boolean;
}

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
    const recipient = buyers[index * 7];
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
/** What was answered to each key, so that a repeated request pays nothing twice. */
const answered = worldState(() => new Map<string, ReturnType<typeof answerOf>>());

export const transfersOf = (world: World, seller: Person): Transfer[] =>
  transfers(world)
    .filter(({ sellerId }) => sellerId === seller.id)
    .sort((a, b) => b.at - a.at);

export function quote(world: World, seller: Person, recipientId: string, packId: string): string {
  const token = stableId(`quote:${seller.id}:${recipientId}:${packId}:${quotes(world).size}`);
  quotes(world).set(token, { sellerId: seller.id, recipientId, packId, endsAt: world.now() + QUOTE_MS });
  return token;
}

function answerOf(world: World, seller: Person, transferId: string) {
  const { goldCoins, superCoins } = walletOf(world, seller.id);
  return { transferId, sellerRemaining: { goldCoins, superCoins } };
}

export interface TransferOrder {
  recipientId: string;
  pack: TopUpPack;
  quoteToken: string;
  key: string;
}

export function transferPack(
  world: World,
  seller: Person,
  { recipientId, pack, quoteToken, key }: TransferOrder,
) {
  const known = answered(world).get(`${seller.id} ${key}`);
  if (known) return known;
  const given = quotes(world).get(quoteToken);
  const isValid =
    given?.sellerId === seller.id &&
    given.recipientId === recipientId &&
    given.packId === pack.id &&
    given.endsAt > world.now();
  if (!isValid) throw refuse(409, 'QUOTE_STALE', 'The quote has expired.');
  const today = dateKey(world.now());
  const soldToday = transfersOf(world, seller)
    .filter(({ at }) => dateKey(at) === today)
    .reduce((sum, one) => sum + one.pack.totalGold, 0);
  if (soldToday + pack.totalGold > DAILY_CAP_GOLD)
    throw refuse(403, 'DAILY_CAP_EXCEEDED', 'You have reached the limit of this day.');
  const { goldCoins, superCoins } = walletOf(world, seller.id);
  if (goldCoins < pack.totalGold || superCoins < pack.superCoins)
    throw refuse(402, 'INSUFFICIENT_BALANCE', 'Your stock does not cover this package.');
  const out = { goldCoins: -pack.totalGold, superCoins: -pack.superCoins };
  const into = { goldCoins: pack.totalGold, superCoins: pack.superCoins };
  exchange(world, seller.id, out, 'reseller_transfer', pack.displayName);
  exchange(world, recipientId, into, 'reseller_transfer', pack.displayName);
  addExp(world, recipientId, pack.exp);
  quotes(world).delete(quoteToken);
  const id = stableId(`transfer:${seller.id}:${key}`);
  transfers(world).push({ id, sellerId: seller.id, recipientId, pack, at: world.now(), isReversed: false });
  const answer = answerOf(world, seller, id);
  answered(world).set(`${seller.id} ${key}`, answer);
  return answer;
}
