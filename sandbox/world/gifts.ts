// Giving: the sender pays, lucky gifts draw, the receivers earn, and the room or the chat hears of it.
import type { Gift, GiftCardPayload, LuckyOutcome } from '@/shared/wire/gift';
import { refuse } from '../http/refusal';
import { anonymousId, personBehind, shownTo } from './anonymity';
import { announceEverywhere } from './banners';
import { growCloser, partnerOf } from './bonds';
import { drawLuck } from './gift-luck';
import { addToWall } from './gift-wall';
import type { Person, Room } from './records';
import { countGift } from './room-gifts';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const MOST_UNITS = 10_000;
const FREE_GIFT_PAUSE_MS = 120_000;
/** Of what a gift cost its sender, so much becomes diamonds: a lucky one gives most of it back. */
const DIAMONDS_PER_COIN = 1;
const DIAMONDS_PER_LUCKY_COIN = 0.1;
const DIAMONDS_PER_SUPER_COIN = 0.2;

export interface Giving {
  sender: Person;
  receivers: Person[];
  gift: Gift;
  /** For each receiver. */
  quantity: number;
}

const isSuper = ({ currency }: Gift) => currency === 'super_coin';

const priceOf = (gift: Gift) => (isSuper(gift) ? (gift.superCoinCost ?? gift.coinCost) : gift.coinCost);

const lastFreeGifts = worldState(() => new Map<string, number>());

export function freeGiftPause(world: World, userId: string): number {
  const last = lastFreeGifts(world).get(userId);
  return last === undefined ? 0 : Math.max(0, Math.ceil((last + FREE_GIFT_PAUSE_MS - world.now()) / 1000));
}

export function receiverOf(world: World, id: string): Person {
  const person = world.people.get(id) ?? personBehind(world, id);
  if (!person) throw refuse(404, 'USER_NOT_FOUND', 'This user no longer exists.');
  return person;
}

function checkBond(world: World, { sender, receivers, gift }: Giving) {
  if (gift.cpExclusive && receivers.some(({ id }) => partnerOf(world, sender.id) !== id))
    throw refuse(403, 'CP_ONLY', 'Only couples can send each other this gift.');
}

function check(world: World, giving: Giving) {
  const { sender, receivers, gift, quantity } = giving;
  if (!Number.isInteger(quantity) || quantity < 1 || quantity > MOST_UNITS)
    throw refuse(400, 'INVALID_QUANTITY', 'Choose how many to send.');
  if (receivers.length === 0) throw refuse(400, 'MISSING_FIELDS', 'Choose who gets the gift.');
  if (gift.category === 'rings')
    throw refuse(400, 'PROPOSAL_ONLY', 'Rings can only be sent from a CP proposal.');
  if (receivers.some(({ id }) => sender.blocked.has(id)))
    throw refuse(403, 'BLOCKED_BY_YOU', 'You blocked this user. Unblock them to continue.');
  if (receivers.some(({ blocked }) => blocked.has(sender.id)))
    throw refuse(403, 'BLOCKED_BY_THEM', "You can't interact with this user.");
  checkBond(world, giving);
  if (priceOf(gift) === 0 && freeGiftPause(world, sender.id) > 0)
    throw refuse(409, 'GIFT_COOLDOWN', 'Your next free gift is not ready yet.');
}

const noteOf = ({ gift, quantity, receivers }: Giving) => `${gift.name} × ${quantity * receivers.length}`;

function payInCoins(world: World, giving: Giving): void {
  const { sender, receivers, gift, quantity } = giving;
  const cost = priceOf(gift) * quantity * receivers.length;
  const currency = isSuper(gift) ? 'superCoins' : 'goldCoins';
  if (cost > 0) pay(world, sender.id, currency, -cost, 'gift_sent', noteOf(giving));
}

/** Refuses what may not be given, before anything is taken. `takePayment` refuses who cannot pay. */
export function give(world: World, giving: Giving, takePayment = payInCoins): LuckyOutcome | null {
  check(world, giving);
  takePayment(world, giving);
  const { sender, receivers, gift, quantity } = giving;
  const price = priceOf(gift);
  if (price === 0) lastFreeGifts(world).set(sender.id, world.now());
  const isLucky = gift.category === 'lucky';
  const goldRate = isLucky ? DIAMONDS_PER_LUCKY_COIN : DIAMONDS_PER_COIN;
  const earned = Math.floor(price * quantity * (isSuper(gift) ? DIAMONDS_PER_SUPER_COIN : goldRate));
  const diamonds = isSuper(gift) ? 'superDiamonds' : 'diamonds';
  for (const receiver of receivers) {
    if (earned > 0) {
      pay(world, receiver.id, diamonds, earned, 'gift_received', noteOf(giving));
      if (receiver !== sender) tellBalance(world, receiver.id);
    }
    addToWall(world, receiver, sender, gift, quantity);
    growCloser(world, sender, receiver, price * quantity);
  }
  if (!isLucky) return null;
  const lucky = drawLuck(world, price, quantity * receivers.length);
  if (lucky.totalWinCoins > 0)
    pay(world, sender.id, 'goldCoins', lucky.totalWinCoins, 'lucky_gift_win', gift.name);
  return lucky;
}

const effects = worldState((world) => ({ last: world.now() }));

/** A new number for every gift, also for two of the same moment. */
function nextEffect(world: World): number {
  const effect = effects(world);
  effect.last = Math.max(effect.last + 1, world.now());
  return effect.last;
}

function namesOf(receivers: Person[]): string {
  const [first, ...others] = receivers.map((receiver) => shownTo(receiver).displayName);
  return others.length > 0 ? `${first} +${others.length}` : (first ?? '');
}

/** Shows a gift to everybody in the room, and counts what it is worth there. */
export function celebrate(world: World, room: Room, giving: Giving, lucky: LuckyOutcome | null = null): void {
  const { sender, receivers, gift, quantity } = giving;
  const { displayName } = shownTo(sender);
  const value = gift.coinCost * quantity * receivers.length;
  world.broadcast(
    room.id,
    'GIFT_SENT',
    {
      effectSeq: nextEffect(world),
      senderId: sender.isAnonymous ? anonymousId(sender) : sender.id,
      senderName: displayName,
      receiverId: receivers[0]?.id,
      receiverIds: receivers.map(({ id }) => id),
      receiverName: namesOf(receivers),
      giftName: gift.name,
      quantity,
      category: gift.category,
      iconUrl: gift.iconUrl,
      assetKey: gift.assetKey,
      animationAssetUrl: gift.animationAssetUrl,
      animationFormat: gift.animationAssetUrl && (gift.category === 'customization' ? 'video' : 'vap'),
      coinsSpent: value,
    },
    { numbered: false },
  );
  const where = { roomTitle: room.name, roomId: room.id };
  if (gift.category === 'broadcast')
    announceEverywhere(world, 'GLOBAL_MEGA_GIFT_BROADCAST', {
      category: gift.category,
      giftName: gift.name,
      senderName: displayName,
      ...where,
    });
  if (lucky?.isBigWin)
    announceEverywhere(world, 'GLOBAL_BIG_WIN_BROADCAST', {
      userName: displayName,
      giftName: gift.name,
      winCoins: lucky.totalWinCoins,
      multiplier: Math.max(...lucky.draws.map(({ multiplier }) => multiplier)),
      ...where,
    });
  const superCoins = isSuper(gift) ? priceOf(gift) * quantity * receivers.length : 0;
  if (value > 0) countGift(world, room, { sender, receivers, coins: value, superCoins });
}

/** What a chat shows of it. */
export function cardOf(giving: Giving, lucky: LuckyOutcome | null): GiftCardPayload {
  const { sender, receivers, gift, quantity } = giving;
  return {
    giftId: gift._id,
    giftName: gift.name,
    iconUrl: gift.iconUrl,
    assetKey: gift.assetKey,
    animationAssetUrl: gift.animationAssetUrl,
    animationFormat: gift.animationAssetUrl && 'vap',
    category: gift.category,
    quantity,
    currency: isSuper(gift) ? 'super_coin' : 'gold',
    totalCost: priceOf(gift) * quantity * receivers.length,
    senderId: sender.id,
    senderName: sender.displayName,
    recipients: receivers.map(({ id, displayName, avatarUrl }) => ({
      userId: id,
      name: displayName,
      avatarUrl,
    })),
    lucky,
  };
}
