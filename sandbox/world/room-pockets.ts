// Lucky pockets: gold that is split at random among the first people who tap.
import { randomUUID } from 'node:crypto';
import type { LuckyPocket } from '@/shared/wire/room';
import { refuse } from '../http/refusal';
import { anonymousId, keptId, rankedAs, shownTo } from './anonymity';
import { announceEverywhere } from './banners';
import { STAYS, whenParting } from './partings';
import type { Person, Room } from './records';
import { tell } from './room-happenings';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

/** How long people can take a share of a pocket. */
const POCKET_MS = 120_000;
/** By pocket: the user who gets the rest back. Pockets of anonymous users don't name them. */
const creators = worldState(() => new Map<string, string>());

/** True if the person has taken a share, even while they were anonymous. */
export const hasShare = ({ grabs }: LuckyPocket, person: Person): boolean =>
  grabs.some(({ userId }) => userId === person.id || userId === anonymousId(person));

/** The room's pockets for one viewer, whose own share appears under their real id. */
export const pocketsFor = (world: World, room: Room, viewer: Person): LuckyPocket[] =>
  room.luckyPockets
    .filter(({ expiresAt }) => Date.parse(expiresAt) > world.now())
    .map((pocket) => ({
      ...pocket,
      grabs: pocket.grabs.map((grab) =>
        grab.userId === anonymousId(viewer) ? { ...grab, userId: viewer.id } : grab,
      ),
    }));

/** Pockets with at least this much gold are announced in all rooms. */
const ANNOUNCED_COINS = 100_000;

/**
 * Drops a pocket into a room. With `isFromHouse`, the creator is only named: they don't
 * pay, and get nothing back.
 */
export function dropPocket(
  world: World,
  room: Room,
  creator: Person,
  totalCoins: number,
  totalShares: number,
  greeting = '',
  isFromHouse = false,
): LuckyPocket {
  if (!isFromHouse) pay(world, creator.id, 'goldCoins', -totalCoins, 'lucky_pocket_sent');
  const { displayName: senderName } = shownTo(creator);
  const pocket: LuckyPocket = {
    pocketId: randomUUID(),
    // Pockets from the house follow a wedding, and everybody knows whose it was. They must not contain the stand-in id
    // that an anonymous partner has in rooms, because it would reveal them there.
    creatorId: isFromHouse ? rankedAs(creator).id : keptId(creator),
    creatorName: senderName,
    greeting,
    totalCoins,
    totalShares,
    remainingCoins: totalCoins,
    remainingShares: totalShares,
    grabs: [],
    expiresAt: new Date(world.now() + POCKET_MS).toISOString(),
  };
  if (!isFromHouse) creators(world).set(pocket.pocketId, creator.id);
  room.luckyPockets = [...room.luckyPockets, pocket];
  world.broadcast(
    room.id,
    'LUCKY_POCKET_DROPPED',
    { pocket, senderId: pocket.creatorId, senderName },
    { numbered: false },
  );
  if (totalCoins >= ANNOUNCED_COINS) {
    const { pocketId } = pocket;
    const where = { roomTitle: room.name, roomId: room.id };
    announceEverywhere(world, 'LUCKY_BAG_BROADCAST', { pocketId, senderName, ...where });
  }
  world.clock.after(POCKET_MS, () => endPocket(world, room, pocket));
  return pocket;
}

/** Removes a pocket, and returns the rest to its creator. */
function endPocket(world: World, room: Room, pocket: LuckyPocket) {
  if (!room.luckyPockets.includes(pocket)) return;
  room.luckyPockets = room.luckyPockets.filter((held) => held !== pocket);
  const creatorId = creators(world).get(pocket.pocketId);
  creators(world).delete(pocket.pocketId);
  if (creatorId && pocket.remainingCoins > 0) {
    pay(world, creatorId, 'goldCoins', pocket.remainingCoins, 'lucky_pocket_refund');
    tellBalance(world, creatorId);
  }
  const payload = { pocketId: pocket.pocketId };
  world.broadcast(room.id, 'LUCKY_POCKET_ENDED', payload, { numbered: false });
}

whenParting('a lucky pocket', {
  // Pockets end within two minutes, and return the rest by themselves.
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted: STAYS,
  ended: STAYS,
});

/**
 * A random share: at most twice the average, and at least one coin is left for each of the others.
 * The last one gets the rest.
 */
function shareOf({ remainingCoins, remainingShares }: LuckyPocket): number {
  if (remainingShares === 1) return remainingCoins;
  const most = Math.min(
    Math.floor((remainingCoins / remainingShares) * 2),
    remainingCoins - remainingShares + 1,
  );
  return 1 + Math.floor(Math.random() * most);
}

export function grabPocket(world: World, room: Room, user: Person, pocketId: string): number {
  const pocket = room.luckyPockets.find((held) => held.pocketId === pocketId);
  if (!pocket) throw refuse(410, 'POCKET_EXPIRED', 'This pocket is gone.');
  if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'Join the room first.');
  if (hasShare(pocket, user)) throw refuse(409, 'ALREADY_GRABBED', 'You already have your share.');
  if (pocket.remainingShares === 0)
    throw refuse(409, 'POCKET_EMPTY', 'All shares are taken. Be faster next time!');
  const amount = shareOf(pocket);
  const grabbedAt = new Date(world.now()).toISOString();
  const { displayName: userName } = shownTo(user);
  pocket.grabs.push({ userId: keptId(user), userName, amount, grabbedAt });
  pocket.remainingShares -= 1;
  pocket.remainingCoins -= amount;
  pay(world, user.id, 'goldCoins', amount, 'lucky_pocket_received');
  tell('grabbed', world, room, user);
  const { remainingShares } = pocket;
  const grab = { pocketId, userName, amount, remainingShares };
  const type = 'LUCKY_POCKET_GRABBED';
  world.pushInRoom(room.id, user.id, { type, payload: { ...grab, userId: user.id } });
  world.broadcast(room.id, type, { ...grab, userId: keptId(user) }, { numbered: false, except: user.id });
  return amount;
}
