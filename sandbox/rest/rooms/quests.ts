// Rewards for tasks in rooms, for guests and for hosts.
import { text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { del, get, post } from '../../http/route';
import { claimDailyTask, claimLamp, dailyTasksOf } from '../../world/daily-room-tasks';
import { addPartner, bountyOf, claimBounty, removePartner } from '../../world/room-bounty';
import { chestFor } from '../../world/room-chest';
import { lampOf, redeemLamp } from '../../world/room-gifts';
import { claimQuest, questsOf } from '../../world/room-quests';
import { requireRight } from '../../world/room-roles';
import { roomById } from '../../world/rooms';

export const routes = [
  get('/economy/room-tasks', ({ world, user }) => dailyTasksOf(world, user)),

  post('/economy/room-tasks/:taskId/claim', ({ world, user, params }) =>
    claimDailyTask(world, user, params.taskId),
  ),

  /** The reward for doing all daily tasks. */
  post('/economy/derized-lamp/claim', ({ world, user }) => claimLamp(world, user)),

  /** Tasks that introduce a new host to their room. */
  get('/rooms/:id/derized-tasks', ({ world, user, params }) =>
    questsOf(world, roomById(world, params.id), user),
  ),

  post('/rooms/:id/derized-tasks/:taskId/claim', ({ world, user, params }) =>
    claimQuest(world, roomById(world, params.id), user, params.taskId),
  ),

  /** A weekly target for the gifts in a room. The owner shares its reward with partners. */
  get('/rooms/:id/genies-bounty', ({ world, user, params }) =>
    bountyOf(world, roomById(world, params.id), user),
  ),

  post('/rooms/:id/genies-bounty/partners', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'isOwner');
    addPartner(world, room, user, text(body.userId));
    return {};
  }),

  del('/rooms/:id/genies-bounty/partners/:userId', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'isOwner');
    removePartner(world, room, params.userId);
    return {};
  }),

  post('/rooms/:id/genies-bounty/claim', ({ world, user, params }) =>
    claimBounty(world, roomById(world, params.id), user),
  ),

  /** The lamp saves a share of all gifts in the room for its owner. */
  get('/rooms/:id/lamp', ({ world, params }) => ({ balance: lampOf(world, roomById(world, params.id)) })),

  post('/rooms/:id/lamp/redeem', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    if (room.ownerId !== user.id)
      throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Only the room owner can redeem the lamp.');
    const redeemed = redeemLamp(world, room);
    if (redeemed === 0) throw refuse(409, 'LAMP_EMPTY', 'There is nothing to redeem yet.');
    return { redeemed };
  }),

  /** The chest that opens after enough people have been on seats for some time. */
  get('/rooms/:id/hunter', ({ world, user, params }) => chestFor(world, roomById(world, params.id), user)),
];
