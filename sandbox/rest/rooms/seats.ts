/*
 * Lets people in a room take, leave and ask for seats, and lets its moderators invite, kick, lock,
 * mute and answer requests. A user gets a seat in two ways: by taking one, which checkSeat must
 * allow, or when a moderator approves a raised hand. Invitations are kept per world, and are used
 * up by sitting down or lost by leaving the room. Routes find the room, check presence or rights,
 * then change the seat, and most moderator actions end with a note in the room's log.
 */
import { flag, number, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { post } from '../../http/route';
import { partnerOf } from '../../world/bonds';
import { mutedUntil } from '../../world/moderation';
import { hasBlocked } from '../../world/people';
import type { Person, Room } from '../../world/records';
import { onRoom, tell } from '../../world/room-happenings';
import { note } from '../../world/room-log';
import { countQuest } from '../../world/room-quests';
import { personById, requireRight, rolesOf, targetOf } from '../../world/room-roles';
import {
  changeSeat,
  dropRaisedHand,
  OWNER_SEAT,
  refuseUnseen,
  SUPER_SEAT,
  seatAt,
  seatOf,
  setSuperSeat,
  sit,
  stand,
} from '../../world/room-seats';
import { hasChangedPhone, roomById, snapshotOf } from '../../world/rooms';
import { type World, worldState } from '../../world/world';

/** "room:user" for people who were invited to a seat. They can also take a locked one. */
const invited = worldState(() => new Set<string>());

// An invitation ends when its user leaves the room, so returning later doesn't open a locked seat.
// The "void" drops the boolean that delete returns.
onRoom('left', (world, room, userId) => void invited(world).delete(`${room.id}:${userId}`));

/**
 * For routes whose caller must be in the room. Those that use roomById instead also work from
 * outside, if the role allows it.
 */
const inRoom = (world: World, roomId: string, user: Person): Room => {
  const room = roomById(world, roomId);
  if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'Join the room first.');
  return room;
};

/**
 * Makes sure that the other person is still here, as they may have left since the caller's screen
 * was drawn.
 */
function presentTarget(world: World, room: Room, value: unknown): Person {
  const target = personById(world, text(value));
  if (!room.occupants.has(target.id))
    throw refuse(409, 'TARGET_NOT_IN_ROOM', 'The target user is not in the room.');
  return target;
}

/**
 * Throws if the user may not take this seat, and otherwise returns nothing. An invitation helps
 * only with a lock: an invited guest passes for a locked ordinary seat, but not for the owner's
 * seat or the super seat.
 */
function checkSeat(world: World, room: Room, user: Person, seatIndex: number) {
  const { isOwner, mayManage } = rolesOf(room, user);
  const isInvited = invited(world).has(`${room.id}:${user.id}`);
  if (seatIndex === OWNER_SEAT && !isOwner)
    throw refuse(403, 'OWNER_SEAT_RESTRICTED', 'This seat belongs to the room owner.');
  // The partner is that of the room's owner, not of whoever is managing the room.
  if (seatIndex === SUPER_SEAT && !mayManage && partnerOf(world, room.ownerId) !== user.id)
    throw refuse(403, 'SUPER_SEAT_RESTRICTED', "The super seat is for the owner's partner and the admins.");
  if (seatAt(room, seatIndex).isLocked && !mayManage && !isInvited)
    throw refuse(403, 'SEAT_LOCKED', 'This seat is locked.');
}

export const routes = [
  post('/rooms/:id/seats/leave', ({ world, user, params, deviceId }) => {
    const room = roomById(world, params.id);
    // As with leaving the room, a request for which hasChangedPhone says yes leaves the user on
    // the seat.
    if (!hasChangedPhone(world, room, user.id, deviceId)) stand(world, room, user.id);
    return {};
  }),

  post('/rooms/:id/seats/invite', ({ world, user, params, body }) => {
    const room = inRoom(world, params.id, user);
    requireRight(room, user, 'mayModerate');
    const target = presentTarget(world, room, body.targetUserId);
    // Null means that the invitation names no seat. The stored key has no seat either, so the
    // invitation holds for any locked seat in this room.
    const seatIndex = number(body.seatIndex);
    // A refusal would tell that the target has blocked the user.
    if (hasBlocked(target, user)) return {};
    invited(world).add(`${room.id}:${target.id}`);
    world.pushInRoom(room.id, target.id, {
      type: 'SEAT_INVITATION_RECEIVED',
      payload: {
        targetUserId: target.id,
        roomId: room.id,
        seatIndex,
        hostUserId: user.id,
        hostName: user.displayName,
        hostAvatarUrl: user.avatarUrl,
      },
    });
    tell('invited', world, room, target, seatIndex);
    countQuest(world, room, 'invite_seat');
    // The log mentions the seat only if one was named. Seat 0 would count as named, because the
    // test is for null.
    note(world, room, user, 'seat_invite', { target, ...(seatIndex !== null && { seatIndex }) });
    return {};
  }),

  post('/rooms/:id/seats/:seat/take', ({ world, user, params }) => {
    const room = inRoom(world, params.id, user);
    const seatIndex = Number(params.seat);
    // Must come before sit, and before the invitation is deleted, because checkSeat reads it.
    checkSeat(world, room, user, seatIndex);
    sit(world, room, user, seatIndex);
    // Reached only if the user could sit down. After a refusal the invitation stays, and they can
    // try another seat.
    invited(world).delete(`${room.id}:${user.id}`);
    return snapshotOf(world, room, user);
  }),

  post('/rooms/:id/seats/:seat/kick', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    const { seatIndex, userId } = seatAt(room, Number(params.seat));
    requireRight(room, user, 'mayModerate');
    if (!userId) throw refuse(409, 'SEAT_EMPTY', 'This seat is already empty.');
    // Comes before the broadcast, so that a refusal by targetOf leaves the person seated and the
    // room hears nothing.
    const target = targetOf(world, room, user, userId);
    world.broadcast(room.id, 'SEAT_KICK', { userId, seatIndex });
    stand(world, room, userId);
    note(world, room, user, 'kick_seat', { target, seatIndex });
    return {};
  }),

  post('/rooms/:id/seats/:seat/lock', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    const { seatIndex } = seatAt(room, Number(params.seat));
    requireRight(room, user, 'mayModerate');
    if (seatIndex === OWNER_SEAT)
      throw refuse(403, 'OWNER_SEAT_RESTRICTED', 'The Owner Seat cannot be kicked or locked.');
    // The same route locks and unlocks, depending on the body, and the log tells the two apart.
    const isLocked = flag(body.locked);
    changeSeat(world, room, seatIndex, { isLocked });
    note(world, room, user, isLocked ? 'seat_lock' : 'seat_unlock', { seatIndex });
    return {};
  }),

  post('/rooms/:id/seats/:seat/mute', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    const { seatIndex, userId } = seatAt(room, Number(params.seat));
    requireRight(room, user, 'mayModerate');
    const isMuted = flag(body.muted);
    // Users can always unmute their own seat, which somebody may have muted while it was empty.
    const isOthers = userId !== null && userId !== user.id;
    // Muting and unmuting somebody else are checked as different actions. For an empty seat or the
    // caller's own there is no target, and the log names none.
    const target = isOthers ? targetOf(world, room, user, userId, isMuted ? 'mute' : 'help') : undefined;
    // A mute by the staff outranks the room's moderators, so it can't be lifted here. Muting such
    // a seat, or unmuting an empty one, still works.
    if (!isMuted && userId && mutedUntil(world, userId))
      throw refuse(403, 'MUTED_BY_STAFF', "Tavrio's staff has muted this user in every room.");
    changeSeat(world, room, seatIndex, { isMuted });
    note(world, room, user, isMuted ? 'seat_mute' : 'seat_unmute', { target, seatIndex });
    return {};
  }),

  post('/rooms/:id/super-seat', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    setSuperSeat(world, room, flag(body.enabled));
    return {};
  }),

  post('/rooms/:id/raise-hand', ({ world, user, params, body }) => {
    const room = inRoom(world, params.id, user);
    refuseUnseen(world, user);
    const seatIndex = number(body.seatIndex);
    // Users with a seat can still ask for another one, for instance a locked one.
    if (seatIndex === null && seatOf(room, user.id))
      throw refuse(409, 'ALREADY_SEATED', 'You already have a seat.');
    // Called only for its check of the index; the seat it returns is not needed.
    if (seatIndex !== null) seatAt(room, seatIndex);
    const hand = { userId: user.id, requestedAt: new Date(world.now()).toISOString(), seatIndex };
    const others = room.raisedHands.filter(({ userId }) => userId !== user.id);
    // A user has at most one raised hand, and asking again moves it to the end: if A and B are
    // waiting and A asks again, the order is B, A.
    room.raisedHands = [...others, hand];
    world.broadcast(room.id, 'RAISE_HAND_REQUEST', { userId: user.id, seatIndex });
    return {};
  }),

  post('/rooms/:id/seat-requests/approve', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const target = presentTarget(world, room, body.targetUserId);
    // Without a seat in the body, sit gets -1.
    const seatIndex = number(body.seatIndex) ?? -1;
    if (seatIndex === OWNER_SEAT)
      throw refuse(403, 'OWNER_SEAT_RESTRICTED', 'This seat belongs to the room owner.');
    // Doesn't go through checkSeat: apart from the owner's seat, the moderator's approval decides,
    // so a user can get the locked seat they asked for.
    sit(world, room, target, seatIndex);
    countQuest(world, room, 'approve_raise_hand');
    note(world, room, user, 'seat_request_approve', { target, seatIndex });
    return {};
  }),

  post('/rooms/:id/seat-requests/decline', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    // Doesn't ask for presence, unlike the approval, so the request of somebody who has left can
    // still be declined.
    const target = personById(world, text(body.targetUserId));
    dropRaisedHand(world, room, target.id);
    world.pushInRoom(room.id, target.id, {
      type: 'SEAT_REQUEST_DECLINED',
      payload: { targetUserId: target.id },
    });
    note(world, room, user, 'seat_request_decline', { target });
    return {};
  }),
];
