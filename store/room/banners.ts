// Banners run one at a time; the others wait.
import type { BroadcastItem, RoomState } from './state';

/** Gifts that are too small or too common for a banner to everybody. */
const NEVER_ANNOUNCED: ReadonlySet<string | undefined> = new Set([
  'Voucher Ticket',
  'Supreme Money Gun',
  'Crescent Moon Orb',
  'Golden Microphone',
  'Gold Bar',
  'Golden Horse Rider',
  'Golden Dragon Clouds',
  'Golden Lovebirds',
  'Golden Money Tree',
  'Neon City Cruise',
  'Crystal Hourglass',
  'Fire Phoenix Trail',
  'Golden Dragon Rocket',
  'Magic Lamp Small 2',
  'Magic Lamp Small',
  'Treasure Chest Green',
  'Magic Lamp 2',
  'Treasure Chest Purple',
  'Treasure Chest Blue',
  'Magic Lamp 1',
]);

/**
 * One shape for the payloads of all four banner events. Every field is optional because an event
 * fills only those that its own builder below reads.
 */
export interface BannerPayload {
  topGifterName?: string;
  tier?: number;
  inrEstimate?: number;
  roomName?: string;
  roomId?: string;
  category?: string;
  giftName?: string;
  senderName?: string;
  creatorName?: string;
  bagName?: string;
  pocketId?: string;
  roomTitle?: string;
  userName?: string;
  winCoins?: number;
  multiplier?: number;
}

/** How many banners can wait. Without a limit, a busy evening's banners would run for minutes after the user returns. */
const MAX_WAITING = 10;

/**
 * The id may be missing here because the builders, apart from the lucky bag's, leave it to
 * `bannerOf`.
 */
type Banner = Omit<BroadcastItem, 'id'> & { id?: string };

const banners: Record<string, (payload: BannerPayload) => Banner | null> = {
  GLOBAL_ROCKET_MARQUEE: ({ topGifterName, tier, inrEstimate, roomName, roomId }) => ({
    type: 'rocket',
    senderName: topGifterName,
    tier,
    inrEstimate,
    roomTitle: roomName,
    roomId,
    durationMs: 3500,
  }),
  // A gift without a name is not in the set, so it still gets a banner unless its category is
  // luxury. An empty `roomId` becomes undefined.
  GLOBAL_MEGA_GIFT_BROADCAST: ({ category, giftName, senderName, roomTitle, roomId }) =>
    category === 'luxury' || NEVER_ANNOUNCED.has(giftName)
      ? null
      : { type: 'gift', senderName, giftName, roomTitle, roomId: roomId || undefined, durationMs: 3000 },
  // The pocket's own id becomes the banner's id, so the same pocket announced twice is recognised
  // as a repeat even if its texts differ.
  LUCKY_BAG_BROADCAST: ({ pocketId, senderName, creatorName, bagName, roomTitle, roomId }) => ({
    id: pocketId,
    type: 'lucky_bag',
    senderName: senderName || creatorName || 'Host',
    giftName: bagName || 'Lucky Pocket',
    roomTitle: roomTitle || 'Live Room',
    roomId: roomId || undefined,
    durationMs: 3000,
  }),
  GLOBAL_BIG_WIN_BROADCAST: ({ userName, giftName, winCoins, multiplier, roomTitle, roomId }) => ({
    type: 'big_win',
    senderName: userName,
    giftName,
    winCoins,
    multiplier,
    roomTitle: roomTitle || 'Live Room',
    roomId: roomId || undefined,
    durationMs: 4000,
  }),
};

const ID_PREFIX = { rocket: 'rocket', gift: 'gift', lucky_bag: 'luckybag', big_win: 'bigwin' };

/** Returns null if the event has no banner. `newId` makes the end of the banner's id, after its prefix. */
export function bannerOf(type: string, payload: BannerPayload, newId: () => string): BroadcastItem | null {
  // `hasOwn` keeps a type such as "toString" from finding a method that every object inherits.
  const banner = Object.hasOwn(banners, type) ? banners[type]?.(payload) : null;
  // With `||`, an empty id is replaced as well. A rocket for which `newId` returns "42" gets the
  // id "rocket-42".
  return banner ? { ...banner, id: banner.id || `${ID_PREFIX[banner.type]}-${newId()}` } : null;
}

/**
 * Generated ids differ for the same news sent twice, so the content is compared too. Coins and
 * multiplier are left out: a second win by the same user with the same gift in the same room
 * counts as a repeat while the first is shown or waiting.
 */
const isRepeated = (a: BroadcastItem, b: BroadcastItem) =>
  a.id === b.id ||
  (a.type === b.type &&
    a.roomId === b.roomId &&
    a.senderName === b.senderName &&
    a.tier === b.tier &&
    a.giftName === b.giftName);

export function withBanner(state: RoomState, item: BroadcastItem): Partial<RoomState> {
  const { activeBroadcast, broadcastQueue } = state;
  if (!activeBroadcast) return { activeBroadcast: item };
  // An empty change leaves both the shown banner and the queue as they are.
  if ([activeBroadcast, ...broadcastQueue].some((held) => isRepeated(held, item))) return {};
  // Keeps the newest nine and adds this one, so with ten waiting the oldest is dropped.
  return { broadcastQueue: [...broadcastQueue.slice(1 - MAX_WAITING), item] };
}

export function withNextBanner({ broadcastQueue }: RoomState): Partial<RoomState> {
  const [next = null, ...rest] = broadcastQueue;
  // With nothing waiting, the same array is returned instead of a new empty one, so the queue does
  // not look changed.
  return { activeBroadcast: next, broadcastQueue: next ? rest : broadcastQueue };
}
