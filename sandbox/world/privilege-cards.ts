// Privilege cards: people buy them for some weeks, and get super coins at once and gold every day.
import { PRIVILEGE_CARDS, type PrivilegeCard } from '@/shared/privilege-cards';
import { refuse } from '../http/refusal';
import { dateKey } from './calendar';
import { give } from './inventory';
import type { Person } from './records';
import { pay } from './wallets';
import { showAnew } from './wardrobe';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;

interface Held {
  until: number;
  /** The day in India on which gold was last claimed. */
  claimedOn: string | null;
}

/** By user and card. */
const held = worldState(() => new Map<string, Held>());

const cardOf = (world: World, userId: string, cardType: string): Held | undefined => {
  const card = held(world).get(`${userId} ${cardType}`);
  return card && card.until > world.now() ? card : undefined;
};

/** Extends a card and its privileges by some days. */
export function extendCard(world: World, { id }: Person, card: PrivilegeCard, days = card.days): void {
  const key = `${id} ${card.cardType}`;
  const from = cardOf(world, id, card.cardType)?.until ?? world.now();
  // Buying the card again must not pay the same day twice.
  const claimedOn = held(world).get(key)?.claimedOn ?? null;
  held(world).set(key, { until: from + days * DAY_MS, claimedOn });
  for (const { category, key: perk } of card.perks) {
    const { until } = give(world, id, { category, key: perk, source: 'card', days });
    if (until !== null) world.clock.after(until - world.now(), () => showAnew(world, [id]));
  }
  showAnew(world, [id]);
}

/** Gives a card that the user has paid for, with its super coins. */
export function grantCard(world: World, person: Person, card: PrivilegeCard): void {
  extendCard(world, person, card);
  pay(world, person.id, 'superCoins', card.superCoins, 'privilege_card');
}

export const cardsFor = (world: World, userId: string) =>
  Object.values(PRIVILEGE_CARDS).map(({ days: _, perks: __, ...card }) => {
    const own = cardOf(world, userId, card.cardType);
    const claimedToday = own?.claimedOn === dateKey(world.now());
    return {
      ...card,
      state: own ? 'active' : 'none',
      activeUntil: own && new Date(own.until).toISOString(),
      // The sandbox never renews a card by itself.
      autoRenewing: false,
      canClaimToday: own !== undefined && !claimedToday,
      claimedToday,
    };
  });

export function claimDailyGold(world: World, userId: string, cardType: string): void {
  const own = cardOf(world, userId, cardType);
  const card = Object.values(PRIVILEGE_CARDS).find((one) => one.cardType === cardType);
  if (!own || !card) throw refuse(403, 'CARD_NOT_ACTIVE', 'Your subscription card is not active.');
  const today = dateKey(world.now());
  if (own.claimedOn === today)
    throw refuse(409, 'ALREADY_CLAIMED', "Today's gold is in your wallet already.");
  own.claimedOn = today;
  pay(world, userId, 'goldCoins', card.dailyGold, 'privilege_card_daily');
}
