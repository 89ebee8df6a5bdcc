// The console of the platform's staff: what is done to an account counts in every room.
import type { ModerationUser, OfficialBanQuota } from '@/shared/wire/room-administration';
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import {
  banAccount,
  banEndOf,
  mutedUntil,
  muteEverywhere,
  unbanAccount,
  unmuteEverywhere,
  warn,
  warningsOf,
} from '../world/moderation';
import { findAccount, findPerson } from '../world/people';
import type { Person } from '../world/records';
import { note } from '../world/room-log';
import { personById } from '../world/room-roles';
import { changeSeat, seatOf } from '../world/room-seats';
import { evict, KICK_MS, roomOf } from '../world/rooms';
import { type World, worldState } from '../world/world';

const TRIAL_QUOTA = 5;
const DAILY_QUOTA = 50;
const DAY_MINUTES = 1_440;

const isStaff = (user: Person) => user.isAdmin || user.isGlobalModerator || user.officialTier !== null;

export interface BanRequest {
  byUserId: string;
  targetUserId: string;
  reason: string;
  minutes: number;
  at: number;
}

/** Waiting for somebody of a higher tier. */
const banRequests = worldState(() => [] as BanRequest[]);

/** The account that a member of the staff may act on. */
function target(world: World, user: Person, value: unknown): Person {
  if (!isStaff(user)) throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Only the staff of Tavrio can do this.');
  const person = personById(world, text(value));
  if (person === user) throw refuse(403, 'SELF_TARGET', 'You cannot perform this action on yourself.');
  if (isStaff(person) && !user.isAdmin)
    throw refuse(403, 'TARGET_IS_OFFICIAL', "Officials can't be kicked, unseated, or muted.");
  return person;
}

function requireDirect(user: Person) {
  if (user.officialTier === 'trial' && !user.isAdmin)
    throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Trial staff send a request instead.');
}

const minutesIn = (body: Record<string, unknown>) =>
  number(body.durationMinutes) || (number(body.durationDays) ?? 0) * DAY_MINUTES;

/** Mutes or frees the seat that somebody holds now. */
function muteSeat(world: World, person: Person, until: number | null) {
  const room = roomOf(world, person.id);
  const seat = room && seatOf(room, person.id);
  if (!seat) return;
  changeSeat(world, room, seat.seatIndex, { isMuted: until !== null });
  const payload = { seatIndex: seat.seatIndex, mutedUntil: until && new Date(until).toISOString() };
  world.broadcast(room.id, 'MODERATION_MUTE', payload, { numbered: false });
}

export const routes = [
  post('/moderation/kick-from-room', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId);
    const reason = requiredText(body.reason, 'A reason');
    const room = roomOf(world, person.id);
    if (!room) throw refuse(409, 'TARGET_NOT_IN_ROOM', 'This user is in no room.');
    room.kickedUntil.set(person.id, world.now() + KICK_MS);
    evict(world, room, person.id, reason);
    note(world, room, user, 'kick_room', { target: person, durationMinutes: KICK_MS / 60_000 });
    warn(world, person.id, reason);
    return { message: `${person.displayName} was removed from ${room.name}.` };
  }),

  post('/moderation/temp-ban', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId);
    requireDirect(user);
    const reason = requiredText(body.reason, 'A reason');
    const minutes = minutesIn(body);
    if (minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the ban lasts.');
    banAccount(world, person, minutes, reason);
    warn(world, person.id, reason);
    const room = roomOf(world, person.id);
    if (room) evict(world, room, person.id, reason);
    return {};
  }),

  post('/moderation/temp-mute', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId);
    const reason = requiredText(body.reason, 'A reason');
    const minutes = minutesIn(body);
    if (minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the mute lasts.');
    muteEverywhere(world, person.id, minutes);
    warn(world, person.id, reason);
    muteSeat(world, person, mutedUntil(world, person.id));
    world.clock.after(minutes * 60_000 + 1, () => {
      if (mutedUntil(world, person.id) === null) muteSeat(world, person, null);
    });
    const room = roomOf(world, person.id);
    if (room) note(world, room, user, 'staff_mute', { target: person, durationMinutes: minutes });
    return {};
  }),

  post('/moderation/unban', ({ world, user, body }) => {
    unbanAccount(world, target(world, user, body.targetUserId));
    return {};
  }),

  post('/moderation/unmute', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId);
    unmuteEverywhere(world, person.id);
    muteSeat(world, person, null);
    const room = roomOf(world, person.id);
    if (room) note(world, room, user, 'staff_unmute', { target: person });
    return {};
  }),

  post('/moderation/ban-requests', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId);
    const reason = requiredText(body.reason, 'A reason');
    banRequests(world).push({
      byUserId: user.id,
      targetUserId: person.id,
      reason,
      minutes: minutesIn(body),
      at: world.now(),
    });
    return {};
  }),

  get('/moderation/users/lookup', ({ world, user, query }): ModerationUser => {
    if (!isStaff(user)) throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Only the staff of Tavrio can do this.');
    const wanted = text(query.q);
    const person = findPerson(world, ({ displayId }) => displayId === wanted) ?? findAccount(world, wanted);
    if (!person) throw refuse(404, 'USER_NOT_FOUND', 'No user has this id or name.');
    const { id, displayId, displayName, username, avatarUrl, banned } = person;
    const until = mutedUntil(world, id);
    return {
      userId: id,
      displayId,
      displayName,
      username,
      avatarUrl,
      banStatus: {
        isBanned: banned !== null,
        banType: banned && (banEndOf(world, id) ? 'temporary' : 'permanent'),
      },
      mutedUntil: until && new Date(until).toISOString(),
    } as ModerationUser;
  }),

  get('/moderation/users/:id/warnings', ({ world, user, params }) => {
    if (!isStaff(user)) throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Only the staff of Tavrio can do this.');
    return warningsOf(world, params.id);
  }),

  get('/moderation/my-ban-quota', ({ world, user }): OfficialBanQuota => {
    const isTrial = user.officialTier === 'trial';
    const today = banRequests(world).filter(
      ({ byUserId, at }) => byUserId === user.id && at > world.now() - DAY_MINUTES * 60_000,
    );
    return {
      tier: user.officialTier ?? (user.isAdmin ? 'manager' : null),
      isTrial,
      canAccessConsole: isStaff(user),
      canBanDirectly: isStaff(user) && !isTrial,
      remainingToday: isStaff(user) ? (isTrial ? TRIAL_QUOTA : DAILY_QUOTA) - today.length : 0,
    };
  }),
];
