// Creating, reading, entering and changing rooms.
import { adminSlotsFor, nextThresholdFor } from '@/shared/room-levels';
import type {
  ContributionPeriod,
  LeaderboardPeriod,
  RoomContributor,
  RoomInfo,
} from '@/shared/wire/room-administration';
import { ownPicture, requiredText, text, texts } from '../../http/input';
import { refuse } from '../../http/refusal';
import { get, patch, post, put } from '../../http/route';
import { shownTo } from '../../world/anonymity';
import { bonds } from '../../world/bonds';
import { dayStart, monthStart, weekStart } from '../../world/calendar';
import { familyOf } from '../../world/families';
import { seenIn } from '../../world/ghosts';
import { notify, notifySeldom } from '../../world/notifications';
import { areApart, identityOf, seenRoomOf } from '../../world/people';
import type { Person, Room } from '../../world/records';
import { emptyLamp, shownGivers } from '../../world/room-gifts';
import { type ModerationAction, note } from '../../world/room-log';
import { personById, requireRight } from '../../world/room-roles';
import { SEAT_COUNTS, seatedIds, setSeatCount } from '../../world/room-seats';
import {
  awaitConnection,
  enterRoom,
  exitRoom,
  hasChangedPhone,
  listItemOf,
  newRoom,
  openRoom,
  roomById,
  snapshotOf,
} from '../../world/rooms';
import { keepUpload } from '../../world/uploads';
import type { World } from '../../world/world';

/** Repeated invitations within this time cause no further notification. */
const INVITATION_MS = 60_000;

/**
 * A longer room name goes against the limit given to requiredText, while tags and places that are
 * too long are simply cut.
 */
const LONGEST_NAME = 40;
const MAX_TAGS = 6;
const LONGEST_TAG = 20;
const LONGEST_PLACE = 100;
/** The texts and the picture of a room. Moderators can change them, too. */
const PRESENTATION = ['roomName', 'description', 'location', 'tags', 'photoUrl'];
/**
 * The PIN stays a string, so leading zeros count: "0042" is valid and "42" is not.
 */
const PIN = /^\d{4}$/;

/**
 * Finds the open room of a user, if there is one. Closed rooms don't count, so their owner may
 * create or take over another. It goes through the rooms of the world one by one.
 */
const ownRoom = (world: World, userId: string) =>
  [...world.rooms.values()].find((room) => room.ownerId === userId && !room.isClosed);

function pinIn(value: unknown): string | null {
  // Null and an empty string both mean "no PIN". A missing value does not, and is refused below,
  // so callers must turn it into null first.
  if (value === null || value === '') return null;
  if (typeof value === 'string' && PIN.test(value)) return value;
  throw refuse(400, 'INVALID_PIN', 'A room PIN has 4 digits.');
}

/** A room can keep its old layout, even if that can't be chosen any more. */
function seatCountIn(value: unknown, held?: number): number {
  // The text "9" counts as 9. Text that is no number becomes NaN, which equals no held count and
  // is refused.
  const count = Number(value);
  if (count !== held && !SEAT_COUNTS.includes(count))
    throw refuse(400, 'INVALID_LAYOUT', 'Choose one of the seat layouts.');
  return count;
}

function nameIn(value: unknown): string {
  // An empty name gets an error code of its own, before requiredText applies the limit.
  if (!text(value)) throw refuse(400, 'ROOM_NAME_REQUIRED', 'Room name is required.');
  return requiredText(value, 'The room name', LONGEST_NAME);
}

/**
 * Shortens instead of refusing: of eight tags the first six stay, and a tag of 25 characters keeps
 * its first 20.
 */
const tagsIn = (value: unknown) =>
  texts(value)
    .slice(0, MAX_TAGS)
    .map((tag) => tag.slice(0, LONGEST_TAG));

/** A picture as a path, or as base64 to be stored. */
function photoIn(world: World, value: unknown, held?: string | null): string | null {
  // The prefix "data:" tells an upload from a path. A path goes to ownPicture together with the
  // picture that the room has now.
  return text(value).startsWith('data:') ? keepUpload(world, value, ['image']) : ownPicture(value, held);
}

/** Changing any of these settings adds this action to the room's log. */
const NOTED: [fields: (keyof Room)[], action: ModerationAction][] = [
  [['name'], 'room_name'],
  [['description', 'welcomeMessage', 'location', 'tags', 'photoUrl'], 'room_texts'],
];

/** Changes the settings in the body and tells the room. Everything is checked before anything changes. */
function changeSettings(world: World, room: Room, user: Person, body: Record<string, unknown>) {
  // Kept apart from the other changes because setSeatCount has to apply it. If the body has no
  // count, the present one stands in, and the comparison further down finds no difference.
  const seatCount = 'maxSeats' in body ? seatCountIn(body.maxSeats, room.maxSeats) : room.maxSeats;
  // Tests whether a field is present, not whether it has a value: an empty description clears the
  // old one, while a missing description leaves it alone. A field that is absent spreads false,
  // which adds nothing.
  const changed: Partial<Room> = {
    ...('roomName' in body && { name: nameIn(body.roomName) }),
    ...('description' in body && { description: text(body.description).slice(0, 500) }),
    ...('welcomeMessage' in body && { welcomeMessage: text(body.welcomeMessage).slice(0, 300) }),
    ...('location' in body && { location: text(body.location).slice(0, LONGEST_PLACE) }),
    ...('tags' in body && { tags: tagsIn(body.tags) }),
    ...('photoUrl' in body && { photoUrl: photoIn(world, body.photoUrl, room.photoUrl) }),
    ...('password' in body && { pin: pinIn(body.password) }),
  };
  // Compares as text, so that two separate lists with the same tags count as equal. It must run
  // before the room is updated, or each value would be compared with itself.
  const isNew = (field: keyof Room) => field in changed && String(changed[field]) !== String(room[field]);
  // Gives each action once, however many of its fields differ: a new description and new tags
  // together add a single "room_texts".
  const noted = NOTED.flatMap(([fields, action]) => (fields.some(isNew) ? action : []));
  // Going from "1234" to "5678" is noted as "pin_set", and going from "1234" to null as
  // "pin_removed".
  if (isNew('pin')) noted.push(changed.pin ? 'pin_set' : 'pin_removed');
  Object.assign(room, changed);
  for (const action of noted) note(world, room, user, action);
  // Owners who set the PIN themselves need no notice. The title shows the new name if the same
  // request changed it, because the room is already updated.
  if (noted.includes('pin_set') && user.id !== room.ownerId)
    notify(world, room.ownerId, {
      category: 'room',
      title: room.name,
      body: `${shownTo(user).displayName} has set a PIN. You can remove it in the room’s settings.`,
      deepLink: `tavrio://rooms/${room.id}`,
    });
  // Sending the count that the room already has neither rebuilds the seats nor adds to the log.
  if (seatCount !== room.maxSeats) {
    setSeatCount(world, room, seatCount);
    note(world, room, user, 'seat_layout');
  }
  // Read after setSeatCount, so the message carries the settings as they are now.
  const { description, tags, location, maxSeats, photoUrl, soundboardMode, theme, themeVersion } = room;
  const shown = { description, tags, location, maxSeats, photoUrl, soundboardMode, theme, themeVersion };
  // People in the room learn only whether there is a PIN, never the PIN itself. The message goes
  // out even if the values sent were the old ones.
  world.broadcast(room.id, 'ROOM_SETTINGS_UPDATED', {
    room: { ...shown, roomName: room.name, hasPassword: room.pin !== null },
  });
}

/**
 * Gathers the room's public profile with its owner and the owner's family. The viewer matters only
 * for isFollowed; the rest is the same for everyone.
 */
function infoOf(world: World, room: Room, viewer: Person): RoomInfo {
  const owner = personById(world, room.ownerId);
  const family = familyOf(world, owner.id);
  const { displayName, avatarUrl, avatarFrame, blueLevel, pinkLevel, svipTier } = owner;
  return {
    roomId: room.id,
    displayId: room.displayId,
    roomName: room.name,
    description: room.description,
    photoUrl: room.photoUrl,
    isFollowed: room.subscribers.has(viewer.id),
    level: room.level,
    lifetimeGiftedValue: room.lifetimeGiftedValue,
    nextThreshold: nextThresholdFor(room.level),
    adminCount: room.admins.size,
    adminSlots: adminSlotsFor(room.level),
    maxSeats: room.maxSeats,
    seatedCount: seatedIds(room).length,
    subscriberCount: room.subscribers.size,
    owner: { userId: owner.id, displayName, avatarUrl, avatarFrame, blueLevel, pinkLevel, svipTier },
    clan: family ? { name: family.name, tag: family.tag, level: family.level } : null,
  };
}

/** What each user gave since a time, the highest sum first. */
const rankedGivers = (world: World, room: Room, since: number, viewer: Person) =>
  shownGivers(world, room, since, viewer).map(({ person, coins }): RoomContributor => {
    // The level in a row is the person's blueLevel, and the value is the sum of coins since the
    // chosen time.
    const { id: userId, username, displayName, avatarUrl, avatarFrame, blueLevel: level } = person;
    return { userId, username, displayName, avatarUrl, avatarFrame, level, value: coins };
  });

/**
 * Ranks the givers of the current day, the current week or all time. The day and the week start
 * where the calendar functions say, so they are not the last 24 hours or seven days.
 */
function contributionsOf(world: World, room: Room, period: string, viewer: Person) {
  const starts: Record<ContributionPeriod, number> = {
    daily: dayStart(world.now()),
    weekly: weekStart(world.now()),
    'all-time': 0,
  };
  // A missing or unknown period counts as "daily".
  const list = rankedGivers(world, room, starts[period as ContributionPeriod] ?? starts.daily, viewer);
  // The podium repeats the head of the list. With 12 givers it has 3 and the list has 12; with 80
  // the list stops at 50.
  return { podium: list.slice(0, 3), list: list.slice(0, 50) };
}

/**
 * Works like contributionsOf but has its own names for the periods, adds the month, and returns
 * one list of up to 100 people.
 */
function leaderboardOf(world: World, room: Room, period: string, viewer: Person) {
  const starts: Record<LeaderboardPeriod, number> = {
    today: dayStart(world.now()),
    weekly: weekStart(world.now()),
    monthly: monthStart(world.now()),
    lifetime: 0,
  };
  // The names differ from those of the contributions: "daily" is unknown here and falls back to
  // "today", which starts at the same time.
  const since = starts[period as LeaderboardPeriod] ?? starts.today;
  return { entries: rankedGivers(world, room, since, viewer).slice(0, 100) };
}

export const routes = [
  get('/rooms/mine', ({ world, user }) => {
    const room = ownRoom(world, user.id);
    return { room: room ? snapshotOf(world, room, user) : null };
  }),

  get('/rooms/subscribed', ({ world, user }) => ({
    rooms: [...world.rooms.values()]
      .filter((room) => room.subscribers.has(user.id))
      .map((room) => listItemOf(world, room, user)),
  })),

  post('/rooms', ({ world, user, body }) => {
    // Keeps the rule that a user owns at most one open room. The transfer of a room checks the
    // same for the new owner.
    if (ownRoom(world, user.id)) throw refuse(409, 'ALREADY_OWNED', 'You already have a room.');
    // Uses the same readers as later changes, so a new room obeys the same limits. Without a count
    // it gets 9 seats, and as it holds no older layout, the count must be one of SEAT_COUNTS.
    const room = newRoom(world, {
      name: nameIn(body.roomName),
      photoUrl: photoIn(world, body.photoUrl),
      tags: tagsIn(body.tags),
      ownerId: user.id,
      country: user.country,
      maxSeats: seatCountIn(body.maxSeats ?? 9),
    });
    return snapshotOf(world, room, user);
  }),

  get('/rooms/:id', ({ world, user, params, query }) => {
    // Goes through openRoom with the password from the query, unlike the routes that find a room
    // with roomById and then check a role.
    const room = openRoom(world, params.id, user, query.password);
    return snapshotOf(world, room, user);
  }),

  patch('/rooms/:id', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    const { roomName, photoUrl, tags } = body;
    // Drops fields that were not sent. Passed on as undefined, they would count as present in
    // changeSettings, and a missing name would be refused as empty. Other fields of the body are
    // ignored here.
    const given = Object.entries({ roomName, photoUrl, tags }).filter(([, value]) => value !== undefined);
    changeSettings(world, room, user, Object.fromEntries(given));
    return snapshotOf(world, room, user);
  }),

  get('/rooms/:id/resync', ({ world, user, params, query }) => {
    const room = openRoom(world, params.id, user, query.password);
    return snapshotOf(world, room, user);
  }),

  get('/rooms/:id/info', ({ world, user, params }) => infoOf(world, roomById(world, params.id), user)),

  post('/rooms/:id/settings', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    // These are names of body fields, such as "roomName", not of the room's own fields. One field
    // outside the list is enough to need the higher right: "tags" alone needs "mayModerate",
    // "tags" with "password" needs "mayManage".
    const isPresentation = Object.keys(body).every((field) => PRESENTATION.includes(field));
    requireRight(room, user, isPresentation ? 'mayModerate' : 'mayManage');
    changeSettings(world, room, user, body);
    return {};
  }),

  put('/rooms/:id/password', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    // A body without a password removes the PIN, because pinIn accepts null but not undefined.
    changeSettings(world, room, user, { password: body.password ?? null });
    return {};
  }),

  post('/rooms/:id/join', ({ world, user, params, body }) => {
    const room = openRoom(world, params.id, user, text(body.password));
    enterRoom(world, room, user);
    awaitConnection(world, room, user.id);
    return {};
  }),

  post('/rooms/:id/leave', ({ world, user, params, deviceId }) => {
    const room = roomById(world, params.id);
    // If hasChangedPhone says yes for this device, the request doesn't take the user out of the
    // room. The answer is the same either way.
    if (!hasChangedPhone(world, room, user.id, deviceId)) exitRoom(world, room, user.id);
    return {};
  }),

  post('/rooms/:id/invite', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    const target = personById(world, text(body.targetUserId));
    if (areApart(user, target)) throw refuse(403, 'BLOCKED', 'You cannot invite this user.');
    // Only for people whom the caller may find: for others, this error would reveal that they are here.
    if (seenRoomOf(world, target, user) === room)
      throw refuse(409, 'ALREADY_IN_ROOM', `${target.displayName} is already here.`);
    // The invitation names the sender as shownTo gives them, not straight from their record,
    // because they may be anonymous.
    const { username: fromUsername, displayName: fromName } = shownTo(user);
    const payload = { fromUsername, fromName, roomId: room.id, roomName: room.name };
    const deepLink = `tavrio://rooms/${room.id}`;
    // The target gets the room's id both in the payload and in the link that opens the room.
    notifySeldom(world, target.id, { category: 'room_invite', payload, deepLink }, user, INVITATION_MS);
    return {};
  }),

  post('/rooms/:id/transfer-ownership', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    // Administrators can manage any room, but not give it away.
    if (room.ownerId !== user.id)
      throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Only the room owner can do this.');
    const next = personById(world, text(body.newOwnerId));
    // Rules out the present owner, anonymous people and those who still owe a profile. This and
    // the checks below come before the first change, so a refused transfer leaves the room as it
    // was.
    if (next.id === room.ownerId || next.isAnonymous || next.owes.profile) {
      throw refuse(409, 'NEW_OWNER_NOT_ELIGIBLE', 'This person cannot take over the room.');
    }
    if (ownRoom(world, next.id))
      throw refuse(409, 'NEW_OWNER_ALREADY_OWNS_ROOM', 'This person already has a room.');
    if (!room.occupants.has(next.id))
      throw refuse(409, 'NEW_OWNER_NOT_IN_ROOM', 'This person is not in the room.');
    // Runs while ownerId still names the old owner, for whom the lamp has been saving.
    emptyLamp(world, room);
    room.ownerId = next.id;
    // The new owner gives up any lower role, so that nobody is both the owner and a moderator or
    // an admin of the room.
    room.moderators.delete(next.id);
    // Deleting from a set returns true only if the id was in it, so the list of admins is sent
    // only when it has changed.
    if (room.admins.delete(next.id))
      world.broadcast(room.id, 'ROOM_ADMINS_UPDATED', { admins: [...room.admins] });
    world.broadcast(room.id, 'ROOM_OWNERSHIP_TRANSFERRED', { newOwnerId: next.id });
    return {};
  }),

  get('/rooms/:id/members', ({ world, user, params }) => {
    const room = openRoom(world, params.id, user);
    // Ids without a person in the world are left out, so the list can be shorter than the set of
    // occupants.
    return seenIn(world, room.occupants).flatMap((id) => {
      const person = world.people.get(id);
      return person ? [identityOf(world, person)] : [];
    });
  }),

  get('/rooms/:id/contributions', ({ world, user, params, query }) =>
    contributionsOf(world, openRoom(world, params.id, user), text(query.period), user),
  ),

  get('/rooms/:id/leaderboard', ({ world, user, params, query }) =>
    leaderboardOf(world, openRoom(world, params.id, user), text(query.period), user),
  ),

  get('/rooms/:id/cp-links', ({ world, user, params }) => {
    const { occupants } = openRoom(world, params.id, user);
    // Links of couples would reveal who an anonymous user is.
    const isSeen = (id: string) => occupants.has(id) && !world.people.get(id)?.isAnonymous;
    // Both partners must be here and visible: if A is in the room and B is not, their link is
    // missing. The field bonusXp is taken out before the link is sent.
    return bonds(world)
      .filter(({ userIdA, userIdB }) => isSeen(userIdA) && isSeen(userIdB))
      .map(({ bonusXp: _, ...link }) => link);
  }),

  post('/rooms/:id/subscribe', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    // One route both follows and unfollows. This holds the new state: a second call undoes the
    // first, so a request must not simply be repeated.
    const isSubscribed = !room.subscribers.has(user.id);
    if (isSubscribed) room.subscribers.add(user.id);
    else room.subscribers.delete(user.id);
    // Counted after the change: with 3 followers, a new one makes it 4, and a second call by the
    // same user makes it 3 again.
    const count = room.subscribers.size;
    // Leaves out the id of an anonymous user, because followers are listed by name.
    const follower = !user.isAnonymous && { userId: user.id, isSubscribed };
    // For an anonymous user, follower is false and spreads to nothing, so the message has only the
    // count.
    world.broadcast(room.id, 'ROOM_SUBSCRIBERS_UPDATED', { count, ...follower });
    return { subscribed: isSubscribed, subscribersCount: count };
  }),
];
