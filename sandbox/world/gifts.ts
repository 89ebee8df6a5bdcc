// Sends gifts: takes the price, draws lucky wins, pays the receivers, and tells the room or the chat.
import { COUPLE_REWARDS } from '@/shared/couple-rewards';
import type { Gift, GiftCardPayload, LuckyOutcome } from '@/shared/wire/gift';
import { refuse } from '../http/refusal';
import { anonymousId, keptId, shownTo } from './anonymity';
import { announceEverywhere } from './banners';
import { coupleOf, growCloser, partnerOf } from './bonds';
import { dayStart } from './calendar';
import { drawLuck } from './gift-luck';
import { addToWall } from './gift-wall';
import { hasBlocked } from './people';
import type { Person, Room } from './records';
import { countGift, shownGivers } from './room-gifts';
import { onRoom } from './room-happenings';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const MAX_UNITS = 10_000;
const FREE_GIFT_PAUSE_MS = 120_000;
/**
 * Diamonds that receivers get for each coin. It is less for lucky gifts, because the sender
 * wins most of the price back.
 */
const DIAMONDS_PER_COIN = 1;
const DIAMONDS_PER_LUCKY_COIN = 0.1;
const DIAMONDS_PER_SUPER_COIN = 0.2;

export interface Giving {
  sender: Person;
  receivers: Person[];
  gift: Gift;
  /** How many each receiver gets. */
  quantity: number;
  /** True in chats, where people know each other by name even if they are anonymous in rooms. */
  isByName?: boolean;
}

const isSuper = ({ currency }: Gift) => currency === 'super_coin';

const priceOf = (gift: Gift) => (isSuper(gift) ? (gift.superCoinCost ?? gift.coinCost) : gift.coinCost);

const lastFreeGifts = worldState(() => new Map<string, number>());

/** How many seconds the user has to wait before the next free gift. */
export function freeGiftPause(world: World, userId: string): number {
  const last = lastFreeGifts(world).get(userId);
  return last === undefined ? 0 : Math.max(0, Math.ceil((last + FREE_GIFT_PAUSE_MS - world.now()) / 1000));
}

function checkBond(world: World, { sender, receivers, gift, isByName }: Giving) {
  if (!gift.cpExclusive) return;
  const couple = coupleOf(world, sender.id);
  // An anonymous receiver never counts as the partner, because a gift that works would reveal them.
  const isPartner = ({ id, isAnonymous }: Person) =>
    partnerOf(world, sender.id) === id && (isByName || !isAnonymous);
  if (!couple || !receivers.every(isPartner))
    throw refuse(403, 'CP_ONLY', 'Only couples can send each other this gift.');
  const level = COUPLE_REWARDS.find(({ gifts }) => gifts?.includes(gift._id))?.level ?? 1;
  if (couple.level < level)
    throw refuse(403, 'CP_LEVEL_REQUIRED', `Couples can send this gift from CP Lv.${level} on.`);
}

function check(world: World, giving: Giving) {
  const { sender, receivers, gift, quantity } = giving;
  if (!Number.isInteger(quantity) || quantity < 1 || quantity > MAX_UNITS)
    throw refuse(400, 'INVALID_QUANTITY', 'Choose how many to send.');
  if (receivers.length === 0) throw refuse(400, 'MISSING_FIELDS', 'Choose who gets the gift.');
  if (gift.category === 'rings')
    throw refuse(400, 'PROPOSAL_ONLY', 'Rings can only be sent from a CP proposal.');
  // Blocks by name don't count for anonymous receivers, because a refusal would reveal them.
  const known = receivers.filter(({ isAnonymous }) => !isAnonymous || giving.isByName);
  const unknown = receivers.filter((receiver) => !known.includes(receiver));
  if ([...known.map(({ id }) => id), ...unknown.map(anonymousId)].some((id) => sender.blocked.has(id)))
    throw refuse(403, 'BLOCKED_BY_YOU', 'You blocked this user. Unblock them to continue.');
  if (known.some((receiver) => hasBlocked(receiver, sender)))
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

/** Gives a gift, or throws before anything is paid. `takePayment` throws if the sender can't pay. */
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
    const isUnknown = (person: Person) => person.isAnonymous && !giving.isByName;
    addToWall(world, receiver, isUnknown(sender) ? keptId(sender) : sender.id, gift, quantity);
    // Gifts bring people closer, but not anonymous ones: the change would reveal them to each other.
    if (!isUnknown(sender) && !isUnknown(receiver)) growCloser(world, sender, receiver, price * quantity);
  }
  if (!isLucky) return null;
  const lucky = drawLuck(world, sender.id, price, quantity * receivers.length);
  if (lucky.totalWinCoins > 0)
    pay(world, sender.id, 'goldCoins', lucky.totalWinCoins, 'lucky_gift_win', gift.name);
  return lucky;
}

const effects = worldState((world) => ({ last: world.now() }));

/** A number that is unique even among gifts of the same moment. */
function nextEffectSeq(world: World): number {
  const effect = effects(world);
  effect.last = Math.max(effect.last + 1, world.now());
  return effect.last;
}

function namesOf(receivers: Person[]): string {
  const [first, ...others] = receivers.map((receiver) => shownTo(receiver).displayName);
  return others.length > 0 ? `${first} +${others.length}` : (first ?? '');
}

/** Shows a gift to everybody in the room, and counts its value there. */
export function celebrate(world: World, room: Room, giving: Giving, lucky: LuckyOutcome | null = null): void {
  const { sender, receivers, gift, quantity } = giving;
  const { displayName } = shownTo(sender);
  const value = gift.coinCost * quantity * receivers.length;
  world.broadcast(
    room.id,
    'GIFT_SENT',
    {
      effectSeq: nextEffectSeq(world),
      senderId: sender.id,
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
  // Senders win most of a lucky gift back, so only a tenth of it counts in the room, as for its receivers.
  const coins = gift.category === 'lucky' ? Math.ceil(value * DIAMONDS_PER_LUCKY_COIN) : value;
  if (value > 0) countGift(world, room, { sender, receivers, coins, spent: value, superCoins });
}

/** Announces the room's top gifter of the day when somebody overtakes all others. */
onRoom('gifted', (world, room, { sender, coins }) => {
  const [first, second] = shownGivers(world, room, dayStart(world.now()));
  const isNew = first?.person === sender && first.coins - coins <= (second?.coins ?? 0);
  if (!isNew || sender.isAnonymous) return;
  const { id: userId, username, displayName } = sender;
  const holder = { userId, username, displayName };
  world.broadcast(room.id, 'CROWN_CHANGED', { holder }, { numbered: false });
});

/** The gift as chats show it. */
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
