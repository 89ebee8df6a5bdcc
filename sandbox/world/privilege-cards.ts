// Cards that people subscribe to: super coins at once, and gold to fetch every day.
import { refuse } from '../http/refusal';
import { dateKey } from './calendar';
import { pay } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;

interface Subscription {
  cardType: 'weekly' | 'monthly';
  productId: string;
  inrPrice: number;
  days: number;
  superCoins: number;
  dailyGold: number;
}

export const subscriptions: Subscription[] = [
  {
    cardType: 'weekly',
    productId: 'tavrio_card_weekly',
    inrPrice: 99,
    days: 7,
    superCoins: 800_000,
    dailyGold: 60_000,
  },
  {
    cardType: 'monthly',
    productId: 'tavrio_card_monthly',
    inrPrice: 349,
    days: 30,
    superCoins: 3_000_000,
    dailyGold: 100_000,
  },
];

interface Held {
  until: number;
  /** The Indian day of the last gold. */
  claimedOn: string | null;
}

/** By user and card. In the demo world Asha has the weekly card, with today's gold still waiting. */
const held = worldState((world) => {
  const cards = new Map<string, Held>();
  const asha = [...world.people.values()].find((person) => person.username === 'asha');
  if (asha) cards.set(`${asha.id} weekly`, { until: world.now() + 5 * DAY_MS, claimedOn: null });
  return cards;
});

const cardOf = (world: World, userId: string, cardType: string): Held | undefined => {
  const card = held(world).get(`${userId} ${cardType}`);
  return card && card.until > world.now() ? card : undefined;
};

export function holdCard(world: World, userId: string, card: Subscription): void {
  const key = `${userId} ${card.cardType}`;
  const from = cardOf(world, userId, card.cardType)?.until ?? world.now();
  // A card bought again does not pay the same day twice.
  const claimedOn = held(world).get(key)?.claimedOn ?? null;
  held(world).set(key, { until: from + card.days * DAY_MS, claimedOn });
  pay(world, userId, 'superCoins', card.superCoins, 'privilege_card');
}

export const cardsFor = (world: World, userId: string) =>
  subscriptions.map(({ days: _, ...card }) => {
    const own = cardOf(world, userId, card.cardType);
    const claimedToday = own?.claimedOn === dateKey(world.now());
    return {
      ...card,
      state: own ? 'active' : 'none',
      activeUntil: own && new Date(own.until).toISOString(),
      autoRenewing: own !== undefined,
      canClaimToday: own !== undefined && !claimedToday,
      claimedToday,
    };
  });

export function claimDailyGold(world: World, userId: string, cardType: string): void {
  const own = cardOf(world, userId, cardType);
  const card = subscriptions.find((one) => one.cardType === cardType);
  if (!own || !card) throw refuse(403, 'CARD_NOT_ACTIVE', 'Your subscription card is not active.');
  const today = dateKey(world.now());
  if (own.claimedOn === today)
    throw refuse(409, 'ALREADY_CLAIMED', "Today's gold is in your wallet already.");
  own.claimedOn = today;
  pay(world, userId, 'goldCoins', card.dailyGold, 'privilege_card_daily');
}
