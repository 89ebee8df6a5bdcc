// Roles in a room, kicks, and bans from the room and its chat.
import { adminSlotsFor } from '@/shared/room-levels';
import type { BannedUser, RoomChatBan } from '@/shared/wire/room-administration';
import { flag, number, page, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { del, get, post } from '../../http/route';
import { asListed, rememberAnonymity, shownTo } from '../../world/anonymity';
import { requireLonger } from '../../world/chat-bans';
import { notify } from '../../world/notifications';
import { identityOf } from '../../world/people';
import type { Person, Room } from '../../world/records';
import { chatBanOf } from '../../world/room-chat';
import { logOf, note } from '../../world/room-log';
import { isProtected, personById, personListed, requireRight, targetOf } from '../../world/room-roles';
import { evict, KICK_MS, openRoom, roomById, subscribersFor } from '../../world/rooms';
import { requireNoOpponent } from '../../world/table-matches';
import { type World, worldState } from '../../world/world';

/**
 * Ids without a person in the world are dropped, because flatMap flattens the empty array away. A
 * page can therefore hold fewer users than ids, while its cursor still counts the ids.
 */
const identities = (world: World, ids: Iterable<string>) =>
  [...ids].flatMap((id) => {
    const person = world.people.get(id);
    return person ? [identityOf(world, person)] : [];
  });

/**
 * Names its fields one by one, so a field added to Person does not reach the client through these
 * lists.
 */
function briefly(person: Person): BannedUser {
  const { id, displayName, username, avatarUrl, avatarFrame } = person;
  return { userId: id, displayName, username, avatarUrl, avatarFrame };
}

/** By "room:user": when the ban began. */
const bannedSince = worldState(() => new Map<string, number>());

/** The route that lists the people with this role. */
const people = (list: 'admins' | 'moderators' | 'subscribers') =>
  get(`/rooms/:id/${list}`, ({ world, user, params, query }) => {
    const room = openRoom(world, params.id, user);
    // The list of subscribers can depend on who asks, since the user is passed along. The other
    // two are sets, copied into an array in the order of appointment.
    const ids = list === 'subscribers' ? subscribersFor(world, room, user) : [...room[list]];
    const { items, nextCursor } = page(ids, query);
    return { users: identities(world, items), nextCursor };
  });

/**
 * Reads the ban from the room instead of taking it as an argument, so callers must change
 * room.chatBans first. As a ban can also be global, lifting the one in the room does not by itself
 * mean that banned becomes false.
 */
export function announceChatBan(world: World, room: Room, user: Person) {
  const ban = chatBanOf(world, room, user);
  // A null expiresAt has two meanings, no ban or a ban without an end, and only banned tells them
  // apart.
  const payload = {
    userId: user.id,
    banned: ban !== null,
    expiresAt: ban?.until ? new Date(ban.until).toISOString() : null,
    reason: ban?.reason ?? null,
    scope: ban?.isGlobal ? 'global' : 'room',
  };
  // Only sent to the banned user, because others would learn who "Anonymous" was.
  world.pushInRoom(room.id, user.id, { type: 'CHAT_BAN_CHANGED', payload });
}

/**
 * Both routes that grant or take the admin role end here, and they must have checked the right of
 * the user before. The broadcast and the log entry are made even if the role stays as it was; only
 * the notice depends on a change.
 */
function appoint(world: World, room: Room, user: Person, target: Person, isAdmin: boolean) {
  if (target.id === room.ownerId)
    throw refuse(409, 'TARGET_IS_OWNER', 'The room owner needs no further role.');
  // The limit concerns new admins only. With three slots and three admins, a fourth is refused,
  // but naming one of the three again passes.
  if (isAdmin && !room.admins.has(target.id) && room.admins.size >= adminSlotsFor(room.level)) {
    throw refuse(409, 'ADMIN_LIMIT_REACHED', `Level ${room.level} allows ${room.admins.size} admins.`);
  }
  // Has to be computed before the set is changed, because afterwards both sides are equal and
  // nobody would be notified.
  const hasChanged = room.admins.has(target.id) !== isAdmin;
  if (isAdmin) room.admins.add(target.id);
  else room.admins.delete(target.id);
  const admins = [...room.admins];
  world.broadcast(room.id, 'ROOM_ADMINS_UPDATED', { admins, targetUserId: target.id, isAdmin });
  note(world, room, user, isAdmin ? 'room_admin_add' : 'room_admin_remove', { target });
  if (hasChanged)
    tellElsewhere(
      world,
      room,
      target,
      `You are ${isAdmin ? 'now' : 'no longer'} an admin of “${room.name}”.`,
    );
}

/**
 * Notifies people outside the room. Those inside see what happens. The title does not contain the room's name,
 * because a stranger has chosen it.
 */
function tellElsewhere(world: World, room: Room, { id }: Person, body: string): void {
  if (room.occupants.has(id)) return;
  // A banned person gets no link into the room. This relies on the ban being entered in
  // room.banned before the call.
  const deepLink = room.banned.has(id) ? undefined : `tavrio://rooms/${room.id}`;
  notify(world, id, { category: 'room', title: 'Room', body, deepLink });
}

export const routes = [
  people('admins'),
  people('moderators'),
  people('subscribers'),

  post('/rooms/:id/admins', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'isOwner');
    appoint(world, room, user, personById(world, text(body.targetUserId)), flag(body.isAdmin));
    return {};
  }),

  // Called from a user's card. It appoints room administrators, because cards only know one role.
  post('/rooms/:id/moderators', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'isOwner');
    const target = targetOf(world, room, user, text(body.targetUserId), 'help');
    const promote = flag(body.promote);
    // The moderator role goes in both cases: a promotion replaces it with the admin role, and a
    // demotion leaves neither.
    room.moderators.delete(target.id);
    // Demoting somebody who is not an admin skips this call, so there is no broadcast, log entry
    // or notice.
    if (promote || room.admins.has(target.id)) appoint(world, room, user, target, promote);
    return {};
  }),

  get('/rooms/:id/banned', ({ world, user, params, query }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const { items, nextCursor } = page([...room.banned], query);
    const users = items.map((id): BannedUser => {
      // The start is kept apart from room.banned and can be missing for a ban that was not made by
      // the route below. bannedAt is then left out of the answer.
      const since = bannedSince(world).get(`${room.id}:${id}`);
      const person = briefly(asListed(world, room, personById(world, id), 'banned'));
      return { ...person, ...(since && { bannedAt: new Date(since).toISOString() }) };
    });
    return { users, nextCursor };
  }),

  post('/rooms/:id/ban', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const target = targetOf(world, room, user, text(body.targetUserId));
    // The checks stand before the first change, so that a refusal leaves the room as it was.
    requireNoOpponent(world, user, target.id);
    rememberAnonymity(world, room, target, 'banned');
    // Banning somebody again sends no second notice, but it restarts the time in bannedSince and
    // adds another log entry.
    if (!room.banned.has(target.id)) {
      room.banned.add(target.id);
      // Must come before evict: a target who is still an occupant is skipped here and learns of
      // the ban from the eviction instead.
      tellElsewhere(world, room, target, `You can no longer enter “${room.name}”.`);
    }
    bannedSince(world).set(`${room.id}:${target.id}`, world.now());
    // Unbanning does not give the roles back, so a banned admin has to be appointed again.
    room.admins.delete(target.id);
    room.moderators.delete(target.id);
    evict(world, room, target.id, 'The host has banned you from this room.');
    note(world, room, user, 'ban', { target });
    return {};
  }),

  post('/rooms/:id/unban', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const target = personListed(world, text(body.targetUserId));
    // Unbanning also ends a running kick, even if there is no ban to lift. Only a lifted ban is
    // logged. Its start stays in bannedSince, which is read only for people in room.banned and
    // overwritten by the next ban.
    room.kickedUntil.delete(target.id);
    if (room.banned.delete(target.id))
      note(world, room, user, 'unban', { target: asListed(world, room, target, 'banned') });
    return {};
  }),

  post('/rooms/:id/kick', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const target = targetOf(world, room, user, text(body.targetUserId));
    if (!room.occupants.has(target.id))
      throw refuse(409, 'TARGET_NOT_IN_ROOM', 'The target user is not in the room.');
    requireNoOpponent(world, user, target.id);
    // Stored before the eviction, so the block already holds when the target is put out. The
    // message below has its 5 minutes written out, while the log derives them from KICK_MS; both
    // have to change together.
    room.kickedUntil.set(target.id, world.now() + KICK_MS);
    evict(world, room, target.id, 'You were removed from this room for 5 minutes.');
    note(world, room, user, 'kick_room', { target, durationMinutes: KICK_MS / 60_000 });
    return {};
  }),

  get('/rooms/:id/chat-bans', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const bans = [...room.chatBans.keys()].flatMap((userId): RoomChatBan[] => {
      const person = personById(world, userId);
      // A key in room.chatBans does not prove that a ban is in force, so entries for which no ban
      // is found are left out.
      const ban = chatBanOf(world, room, person);
      if (!ban) return [];
      const expiresAt = ban.until === null ? null : new Date(ban.until).toISOString();
      // This user is the banned person and hides the moderator of the same name from the outer
      // function.
      const user = briefly(asListed(world, room, person, 'chatBans'));
      return [{ id: user.userId, userId: user.userId, user, reason: ban.reason, expiresAt }];
    });
    return { bans };
  }),

  post('/rooms/:id/chat-bans', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    // The sender of an anonymous message can be banned by its stand-in id, even if they
    // are no longer anonymous.
    const id = text(body.targetUserId);
    const target = personListed(world, id);
    if (isProtected(room, user, target, 'chatBan'))
      throw refuse(403, 'TARGET_PROTECTED', 'This user cannot be muted.');
    // A missing duration counts as 0 and is refused below, so this route cannot create a ban
    // without an end.
    const minutes = number(body.durationMinutes) ?? 0;
    if (minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the ban lasts.');
    const until = world.now() + minutes * 60_000;
    // Compares with the ban already in place, so it has to run before that one is overwritten.
    requireLonger(world, room.chatBans.get(target.id), until);
    rememberAnonymity(world, room, target, 'chatBans', target.isAnonymous || target.id !== id);
    room.chatBans.set(target.id, { until, reason: text(body.reason) || null, byId: user.id });
    announceChatBan(world, room, target);
    tellElsewhere(world, room, target, `You can’t write in “${room.name}” for a while.`);
    // Fires one millisecond after the end: for 10 minutes at 600,001 ms, when the clock is already
    // past until.
    world.clock.after(minutes * 60_000 + 1, () => {
      // A ban that was lifted or replaced has another until or none, and this timer must leave it
      // alone. If 10 minutes are replaced by 30, the first timer returns here and the second ends
      // the ban.
      if (room.chatBans.get(target.id)?.until !== until) return;
      room.chatBans.delete(target.id);
      announceChatBan(world, room, target);
    });
    note(world, room, user, 'timed_mute', {
      target: asListed(world, room, target, 'chatBans'),
      durationMinutes: minutes,
    });
    return {};
  }),

  del('/rooms/:id/chat-bans/:userId', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const target = personListed(world, params.userId);
    // Without a ban in this room the answer is still a success, but nothing is announced or
    // logged.
    if (!room.chatBans.delete(target.id)) return {};
    announceChatBan(world, room, target);
    note(world, room, user, 'chat_unban', { target: asListed(world, room, target, 'chatBans') });
    return {};
  }),

  get('/rooms/:id/moderation-logs', ({ world, user, params, query }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const { items, nextCursor } = page(logOf(world, room, user, text(query.group)), query);
    return { entries: items, nextCursor };
  }),

  post('/rooms/:id/clear-chat', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    // Goes through shownTo so that an anonymous moderator is not named to the room. The handler
    // itself deletes no messages; it broadcasts and logs.
    world.broadcast(room.id, 'CHAT_CLEARED', { userName: shownTo(user).displayName }, { numbered: false });
    note(world, room, user, 'clear_chat');
    return {};
  }),
];
