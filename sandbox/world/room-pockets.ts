// Lucky pockets: gold that the first who tap share by chance.
import { randomUUID } from 'node:crypto';
import type { LuckyPocket } from '@/shared/wire/room';
import { refuse } from '../http/refusal';
import { shownTo } from './anonymity';
import { announceEverywhere } from './banners';
import type { Person, Room } from './records';
import { pay } from './wallets';
import type { World } from './world';

const LASTS_MS = 120_000;
/** From here on every room hears of a pocket. */
const ANNOUNCED_COINS = 100_000;

export function dropPocket(
  world: World,
  room: Room,
  creator: Person,
  totalCoins: number,
  totalShares: number,
): LuckyPocket {
  pay(world, creator.id, 'goldCoins', -totalCoins, 'lucky_pocket_sent');
  const { displayName: senderName } = shownTo(creator);
  const pocket: LuckyPocket = {
    pocketId: randomUUID(),
    creatorId: creator.id,
    creatorName: senderName,
    totalCoins,
    totalShares,
    remainingCoins: totalCoins,
    remainingShares: totalShares,
    grabs: [],
    expiresAt: new Date(world.now() + LASTS_MS).toISOString(),
  };
  room.luckyPockets = [...room.luckyPockets, pocket];
  world.broadcast(
    room.id,
    'LUCKY_POCKET_DROPPED',
    { pocket, senderId: creator.id, senderName },
    { numbered: false },
  );
  if (totalCoins >= ANNOUNCED_COINS) {
    const { pocketId } = pocket;
    const where = { roomTitle: room.name, roomId: room.id };
    announceEverywhere(world, 'LUCKY_BAG_BROADCAST', { pocketId, senderName, ...where });
  }
  world.clock.after(LASTS_MS, () => endPocket(world, room, pocket));
  return pocket;
}

/** What nobody took goes back. */
function endPocket(world: World, room: Room, pocket: LuckyPocket) {
  if (!room.luckyPockets.includes(pocket)) return;
  room.luckyPockets = room.luckyPockets.filter((held) => held !== pocket);
  if (pocket.remainingCoins > 0)
    pay(world, pocket.creatorId, 'goldCoins', pocket.remainingCoins, 'lucky_pocket_refund');
  const payload = { pocketId: pocket.pocketId };
  world.broadcast(room.id, 'LUCKY_POCKET_ENDED', payload, { numbered: false });
}

/** Up to twice the fair share, and never so much that nothing is left for the others; the last takes the rest. */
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
  if (pocket.grabs.some((grab) => grab.userId === user.id))
    throw refuse(409, 'ALREADY_GRABBED', 'You already have your share.');
  if (pocket.remainingShares === 0)
    throw refuse(409, 'POCKET_EMPTY', 'All shares are taken. Be faster next time!');
  const amount = shareOf(pocket);
  const grabbedAt = new Date(world.now()).toISOString();
  const { displayName: userName } = shownTo(user);
  pocket.grabs.push({ userId: user.id, userName, amount, grabbedAt });
  pocket.remainingShares -= 1;
  pocket.remainingCoins -= amount;
  pay(world, user.id, 'goldCoins', amount, 'lucky_pocket_received');
  const { remainingShares } = pocket;
  world.broadcast(
    room.id,
    'LUCKY_POCKET_GRABBED',
    { pocketId, userId: user.id, userName, amount, remainingShares },
    { numbered: false },
  );
  return amount;
}
