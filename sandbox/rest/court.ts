// The court, for people with a VIP rank (a "patent"): its daily tasks ("decrees"), the board of its ranks
// ("coronation"), and messages for a whole room ("royal decrees").
import { randomUUID } from 'node:crypto';
import { ARISTOCRACY_RANK_NAMES } from '@/shared/aristocracy-ranks';
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { coronationOf } from '../world/coronation';
import { claimDecree, courtOverviewOf, requirePatent } from '../world/court';
import { roomById } from '../world/rooms';

const MAX_ENTRIES = 50;
const LONGEST_DECREE = 200;

export const routes = [
  get('/court/overview', ({ world, user }) => courtOverviewOf(world, user)),

  get('/court/coronation', ({ world, user, query }) => {
    const score = number(query.cursorScore);
    return coronationOf(world, user, {
      rank: number(query.rank) ?? 1,
      limit: Math.min(MAX_ENTRIES, Math.max(1, number(query.limit) ?? 15)),
      after: score === null ? null : { score, id: text(query.cursorId) },
    });
  }),

  post('/court/decrees/claim', ({ world, user, body }) => {
    claimDecree(world, user, text(body.decreeId));
    return {};
  }),

  post('/rooms/:id/royal-decree', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requirePatent(user);
    if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'You are not in this room.');
    // The decree shows the sender's name and rank.
    if (user.isAnonymous) throw refuse(403, 'ANONYMOUS', 'Leave the anonymous mode to speak for the court.');
    const decree = {
      id: randomUUID(),
      userId: user.id,
      userName: user.displayName,
      rankName: ARISTOCRACY_RANK_NAMES[user.vipTier] ?? `Rank ${user.vipTier}`,
      message: requiredText(body.message, 'message', LONGEST_DECREE),
    };
    world.broadcast(room.id, 'ROYAL_DECREE_BANNER', decree, { numbered: false });
    return {};
  }),
];
