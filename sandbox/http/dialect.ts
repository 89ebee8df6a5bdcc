// Lets the sandbox answer like another backend, with different names, shapes and missing fields that clients
// must understand, too. A request to ../controls.ts switches it on for a world. Routes and tests don't notice it.
import { type World, worldState } from '../world/world';
import { refuse } from './refusal';

export const dialect = worldState(() => ({
  isOther: false,
  /** Until when a repeated gift request is refused, by its idempotency key. */
  gifts: new Map<string, number>(),
}));

type Shape = (value: unknown) => unknown;
/**
 * A field that the other backend sends differently: in which calls or events, its name here, its name there, and how
 * its value looks there. Without a name there, the field is left out. "seatsArray.userId" is the user id of each seat,
 * ".id" the id of the answer itself or of each of its items.
 */
type Word = [where: RegExp, here: string, there?: string, shape?: Shape];

const asRecord: Shape = (id) => id && { _id: id };
const asRecords: Shape = (ids) => (ids as string[]).map((id) => ({ userId: id }));

const WALLET = /^GET \/me\/wallet/;
const ROOM = /^\w+ \/rooms\/:id(?:$|\/join|\/seats)|^room ROOM_ADMINS_UPDATED$/;
const TABLE =
  /^\w+ \/games\/(?:ludo|carrom|pool|teen-patti|:gameType)\/|^me (?:TABLE_GAME|VIRU|CARROM|POOL)_/;
const CHAT = /^GET \/(?:messages\/:peerId|groups\/:id\/messages)$/;
const DIRECT_MESSAGE = /^me CHAT_MESSAGE$/;
const MOMENT = /^GET \/moments\/(?:feed|user\/:id|:id)$/;
const COMMENTS = /^GET \/(?:moments\/:id\/comments|comments\/:id\/replies)$/;
const INVENTORY = /^GET \/store\/inventory$/;
const ROUND = /^GET \/games\/[^/]+\/round$|^me GAME_ROUND_PHASE$/;
const RESULT = /^GET \/games\/.*\/result$/;
const SETTLEMENT = /^GET \/games\/.*\/result$|^me GAME_ROUND_/;
const STAKES = /^me GAME_(?:BET_CONFIRMED|ROUND_SETTLED)$/;

const WORDS: Word[] = [
  [WALLET, 'goldCoins', 'coins'],
  [WALLET, 'goldCoinsDelta', 'coinsDelta'],
  [/^POST \/wallet\/convert-diamonds$/, 'coinsCredited'],
  [/^POST \/payments\/cashfree\/create-order$/, 'paymentUrl'],
  [RESULT, 'userSettlement', 'settlement'],
  [RESULT, '.winningSector', 'winner'],
  [SETTLEMENT, 'netPayout', 'net'],
  [SETTLEMENT, 'totalBet', 'bet'],
  [STAKES, 'newBalanceCoins', 'balance'],
  [STAKES, 'userBets', 'confirmedBets'],
  [ROUND, 'serverNow', 'serverTime'],
  [/^GET \/games\/:game\/odds$/, 'netMultiplier'],
  [/^GET \/games\/crash-rocket\//, 'recentHistory', 'history'],
  [TABLE, 'buyIn', 'coinBuyIn'],
  [ROOM, 'seatsArray.userId', 'user', asRecord],
  [ROOM, 'admins', 'admins', asRecords],
  [ROOM, 'moderators', 'moderators', asRecords],
  [ROOM, 'subscribers', 'subscribers', asRecords],
  [/^GET \/rooms\/:id\/hunter$|^room HUNTER_STATE$/, 'todayEarnings', 'myEarningsToday'],
  [/^room HUNTER_OPENED$/, 'reward', 'myAmount'],
  [/^POST \/rooms\/:id\/super-rocket\/claim$/, 'coinsWon', 'goldAwarded'],
  [CHAT, '.id', '_id'],
  [DIRECT_MESSAGE, 'payload.id', '_id'],
  [DIRECT_MESSAGE, 'payload.senderId', 'userId'],
  [/^GET \/groups\/:id$/, 'members.userId', '_id'],
  [MOMENT, '.likeCount', 'likesCount'],
  [MOMENT, '.commentCount', 'commentsCount'],
  [COMMENTS, '._id', 'id'],
  [COMMENTS, '.userId', 'authorId'],
  [/^GET \/users\/:id$/, 'countryHidden', 'hideCountry'],
  [/^GET \/social\/intimacy\/list$/, '.userId'],
  [INVENTORY, 'micWaves'],
  [INVENTORY, 'profileThemes'],
];

/** Answers that are a bare list in the other backend, and the field that holds this list here. */
const BARE: [where: RegExp, list: string][] = [
  [/^GET \/discovery\/rooms$/, 'rooms'],
  [/^GET \/rooms\/:id\/derized-tasks$/, 'tasks'],
  [/^GET \/rooms\/:id\/banned$/, 'users'],
  [/^GET \/follows\/follow/, 'items'],
  [/^GET \/moments\/(?:feed|:id\/comments)$/, 'items'],
];

function translated(value: unknown, words: Word[], within = ''): unknown {
  if (Array.isArray(value)) return value.map((item) => translated(item, words, within));
  if (!value || typeof value !== 'object') return value;
  const fields = Object.entries(value).flatMap(([field, item]) => {
    const word = words.find(([, here]) => here === field || here === `${within}.${field}`);
    if (!word) return [[field, translated(item, words, field === 'items' ? within : field)]];
    const [, , there, shape = (same) => translated(same, words, field)] = word;
    return there ? [[there, shape(item)]] : [];
  });
  return Object.fromEntries(fields);
}

/** Translates an answer or event if the world uses the other dialect. `where` names it as in door.ts. */
export function inDialect<Value>(world: World, where: string, value: Value): Value {
  if (!dialect(world).isOther) return value;
  const list = BARE.find(([place]) => place.test(where))?.[1];
  const words = WORDS.filter(([place]) => place.test(where));
  const translation = translated(JSON.parse(JSON.stringify(value)), words) as Record<string, unknown>;
  return (list && !Array.isArray(translation) ? translation[list] : translation) as Value;
}

const GIFT = /^POST \/(?:gifts\/send|messages\/gifts|groups\/:id\/gifts)/;
/** How long the other backend refuses a repetition of the same gift request. */
const REPEAT_REFUSED_MS = 2_500;

/**
 * In the other backend, repeating a gift's request within a few seconds gives a 409
 * instead of the first answer.
 */
export async function refusingRepeatedGifts<Result>(
  world: World,
  where: string,
  key: unknown,
  run: () => Result | Promise<Result>,
): Promise<Result> {
  const { isOther, gifts } = dialect(world);
  if (!isOther || !GIFT.test(where) || typeof key !== 'string') return run();
  if (world.now() < (gifts.get(key) ?? 0)) throw refuse(409, 'GIFT_IN_PROGRESS', 'This gift is being sent.');
  const result = await run();
  if (!gifts.has(key)) gifts.set(key, world.now() + REPEAT_REFUSED_MS);
  return result;
}
