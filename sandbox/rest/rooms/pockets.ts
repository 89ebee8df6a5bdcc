// Lucky pockets: gold that a user drops in a room, and that the first few people to grab it share.
import { LUCKY_POCKET_MIN_COINS } from '@/shared/events';
import { number, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { post } from '../../http/route';
import { dropPocket, grabPocket } from '../../world/room-pockets';
import { roomById } from '../../world/rooms';

/**
 * The upper limit for shares, itself allowed: 100 passes, 101 is refused.
 */
const MAX_SHARES = 100;
const LONGEST_GREETING = 100;

export const routes = [
  post('/rooms/:id/lucky-pocket', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    // A missing number becomes 0 here and for the shares, and is then refused like one that is too
    // small.
    const coins = number(body.totalCoins) ?? 0;
    const shares = number(body.totalPackets) ?? 0;
    if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'Join the room first.');
    // The integer check also turns away fractions, which could not be paid in whole coins.
    if (!Number.isInteger(coins) || coins < LUCKY_POCKET_MIN_COINS)
      throw refuse(400, 'AMOUNT_TOO_SMALL', 'A lucky pocket holds at least 10,000 coins.');
    if (!Number.isInteger(shares) || shares < 1 || shares > MAX_SHARES)
      throw refuse(400, 'INVALID_INPUT', 'Choose how many may share it.');
    // Runs only after all checks have passed. A greeting that is too long is cut to 100
    // characters, not refused.
    return dropPocket(world, room, user, coins, shares, text(body.greeting).slice(0, LONGEST_GREETING));
  }),

  post('/rooms/:id/lucky-pocket/:pocketId/grab', ({ world, user, params }) => ({
    amount: grabPocket(world, roomById(world, params.id), user, params.pocketId),
  })),
];
