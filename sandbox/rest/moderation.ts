// The moderation console of the platform's staff. Its measures apply in all rooms.
import { rankOf } from '@/shared/staff-rights';
import type { ModerationUser } from '@/shared/wire/room-administration';
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { requestBan } from '../world/ban-requests';
import {
  type BanOrder,
  banAccount,
  banMessage,
  banOf,
  keepRecord,
  lengthText,
  longerBan,
  mutedUntil,
  muteEverywhere,
  unbanAccount,
  unmuteEverywhere,
  warningsOf,
  whoBanned,
} from '../world/moderation';
import { notify } from '../world/notifications';
import { setOfficial } from '../world/officials';
import { part } from '../world/partings';
import { findAnybody, roomOf } from '../world/people';
import type { Person } from '../world/records';
import { note } from '../world/room-log';
import { personById } from '../world/room-roles';
import { changeSeat, seatOf } from '../world/room-seats';
import { evict, KICK_MS } from '../world/rooms';
import { quotaOf, requireReach, requireStaff } from '../world/staff';
import { requireNoOpponent } from '../world/table-matches';
import type { World } from '../world/world';
import { announceChatBan } from './rooms/administration';

/**
 * Lengths of bans and mutes are counted in minutes here, and null stands for a ban without an end.
 * Days from a request are multiplied by this, and a request for a ban divides by it again.
 */
export const DAY_MINUTES = 1_440;
/** Ten years stand for a ban for good. */
export const FOR_GOOD_MINUTES = 3_650 * DAY_MINUTES;

/** The account in the request; throws if the caller may not act on it. */
function target(world: World, user: Person, value: unknown, need: 'hasAccess' | 'acts' | 'bans'): Person {
  // The caller's right is checked before the account is looked up, so somebody without it is
  // refused whatever id they send. The routes ask for 'bans' to ban, 'hasAccess' to request a ban,
  // and 'acts' for the other measures.
  requireStaff(world, user, need);
  const person = personById(world, text(value));
  requireReach(user, person);
  return person;
}

/**
 * Minutes win when both fields are sent. If they are absent or zero, the days count: 3 days give 3
 * * 1,440 = 4,320. With neither field the result is 0, and a negative number passes through
 * unchanged, so a caller has to refuse everything that is not above zero.
 */
export const minutesIn = (body: Record<string, unknown>) =>
  number(body.durationMinutes) || (number(body.durationDays) ?? 0) * DAY_MINUTES;

/** Tells the user's room whether they can speak and write now. */
function tellOfMute(world: World, person: Person) {
  // Nothing about the mute is passed in. It is read from the world, so the same function serves a
  // new mute, its end and its lifting, but it must be called after the change. For a person in no
  // room it does nothing.
  const room = roomOf(world, person.id);
  if (!room) return;
  announceChatBan(world, room, person);
  const seat = seatOf(room, person.id);
  // The event below addresses a seat by its index, so a person without a seat gets only the
  // announcement above.
  if (!seat) return;
  const until = mutedUntil(world, person.id);
  // Without a running mute, `&&` hands on the null. A Date made from null would be a day in 1970.
  const payload = { seatIndex: seat.seatIndex, mutedUntil: until && new Date(until).toISOString() };
  world.broadcast(room.id, 'MODERATION_MUTE', payload, { numbered: false });
  // The event above may unmute the seat on screens although the room has muted it, too. This corrects them.
  changeSeat(world, room, seat.seatIndex, {});
}

/** Bans an account and removes the person from their room. */
export function banNow(world: World, user: Person, person: Person, ban: BanOrder): void {
  // A ban cannot be cut short by a new and shorter one, which is refused with 409. An order with
  // devices skips this comparison and goes through even then.
  const running = ban.withDevices ? null : longerBan(world, person, ban);
  if (running) throw refuse(409, 'BANNED_FOR_LONGER', `${person.displayName} is banned ${running} already.`);
  // This may refuse as well, so it stands before the first change. A refused ban leaves the person
  // in their room and writes no record.
  requireNoOpponent(world, user, person.id);
  const room = roomOf(world, person.id);
  if (room) evict(world, room, person.id, banMessage(world, ban));
  // `byId` comes after the spread, so it is the acting user's id whatever the order contains.
  banAccount(world, person, { ...ban, byId: user.id });
  // The last argument is true only for a ban without an end.
  part('banned', world, person, ban.minutes === null);
  const { minutes, reason } = ban;
  keepRecord(world, user, person, { kind: ban.withDevices ? 'device_ban' : 'ban', reason, minutes });
}

/**
 * Each title carries its article if it needs one, because `appoint` puts it right behind “You are
 * now”. So 'trial' reads “You are now a Trial Official”, and 'helper' reads “You are now Official
 * CS”.
 */
const TITLES: Record<string, string> = {
  trial: 'a Trial Official',
  organizer: 'an Event Organizer',
  helper: 'Official CS',
  bd: 'Official BD',
  supervisor: 'an Official Supervisor',
  super_admin: 'an Official Super Admin',
  manager: 'an Official Manager',
};

/** Gives or removes a staff tier and notifies the person. Returns their new title. */
export function appoint(world: World, by: Person, person: Person, tier: string | null): string {
  // Null finds no entry, so taking a tier away gives 'a regular citizen'. The notification below
  // chooses its body by the tier itself.
  const title = TITLES[tier ?? ''] ?? 'a regular citizen';
  setOfficial(world, person, { officialTier: tier });
  keepRecord(world, by, person, { kind: 'role', reason: tier ?? 'Regular citizen' });
  notify(world, person.id, {
    category: 'staff',
    title: `You are now ${title}`,
    body: tier ? 'Your badge and your frame show wherever you are.' : 'Your official role has ended.',
  });
  return title;
}

export const routes = [
  post('/moderation/kick-from-room', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId, 'acts');
    const reason = requiredText(body.reason, 'A reason');
    const room = roomOf(world, person.id);
    if (!room) throw refuse(409, 'TARGET_NOT_IN_ROOM', 'This user is in no room.');
    // If this throws, the person has neither been entered in `kickedUntil` nor been removed.
    requireNoOpponent(world, user, person.id);
    // The entry is a point in time on the world's clock, not a length. It belongs to this room
    // alone and is in place before the person is put out.
    room.kickedUntil.set(person.id, world.now() + KICK_MS);
    evict(world, room, person.id, reason);
    // The kick is noted twice: here in the log of the room, and below in the staff's record on the
    // person.
    note(world, room, user, 'kick_room', {
      target: person,
      durationMinutes: KICK_MS / 60_000,
      isOnRecord: true,
    });
    keepRecord(world, user, person, { kind: 'kick', reason });
    return { message: `${person.displayName} was removed from ${room.name}.` };
  }),

  post('/moderation/temp-ban', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId, 'bans');
    const minutes = minutesIn(body);
    if (minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the ban lasts.');
    // 3,650 days are 5,256,000 minutes. From there on the ban is stored with null and has no end,
    // while 3,649 days still give a ban that runs out.
    const isForGood = minutes >= FOR_GOOD_MINUTES;
    banNow(world, user, person, { minutes: isForGood ? null : minutes, reason: text(body.reason) });
    return {};
  }),

  post('/moderation/temp-mute', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId, 'acts');
    const minutes = minutesIn(body);
    if (minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the mute lasts.');
    // Both sides are times in milliseconds. With 30 minutes left, a new mute of 10 is refused, and
    // one of 30 or more goes through. Without a mute the left side is 0, which is never greater.
    if ((mutedUntil(world, person.id) ?? 0) > world.now() + minutes * 60_000)
      throw refuse(409, 'MUTED_FOR_LONGER', `${person.displayName} is muted for longer already.`);
    muteEverywhere(world, person.id, minutes);
    keepRecord(world, user, person, { kind: 'mute', reason: text(body.reason), minutes });
    tellOfMute(world, person);
    // No request arrives when a mute runs out, so a timer tells the room. The extra millisecond
    // puts it just past the end.
    world.clock.after(minutes * 60_000 + 1, () => {
      // A longer mute may have been given in the meantime. Then this timer stays silent, and the
      // one set with the longer mute tells the room.
      if (mutedUntil(world, person.id) === null) tellOfMute(world, person);
    });
    const room = roomOf(world, person.id);
    if (room)
      note(world, room, user, 'staff_mute', { target: person, durationMinutes: minutes, isOnRecord: true });
    // People in a room see the mute there and need no notification.
    else
      notify(world, person.id, {
        category: 'warning',
        title: `You are muted ${lengthText(minutes)}`,
        body: text(body.reason),
      });
    return {};
  }),

  post('/moderation/unban', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId, 'acts');
    if (!person.banned) throw refuse(409, 'NOT_BANNED', 'This user is not banned.');
    // One banner of a higher rank is enough to refuse, but an equal rank is not. If users of ranks
    // 2 and 5 have banned somebody, rank 4 cannot lift the ban and rank 5 can.
    if (whoBanned(world, person.id).some((banner) => rankOf(banner) > rankOf(user)))
      throw refuse(403, 'BANNED_BY_HIGHER_RANK', 'Somebody of a higher rank has banned this user.');
    unbanAccount(world, person);
    keepRecord(world, user, person, { kind: 'unban', reason: '' });
    return {};
  }),

  post('/moderation/unmute', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId, 'acts');
    // This call lifts the mute and also says whether there was one, so nothing below runs for a
    // user who was not muted.
    if (!unmuteEverywhere(world, person.id)) throw refuse(409, 'NOT_MUTED', 'This user is not muted.');
    keepRecord(world, user, person, { kind: 'unmute', reason: '' });
    tellOfMute(world, person);
    const room = roomOf(world, person.id);
    if (room) note(world, room, user, 'staff_unmute', { target: person, isOnRecord: true });
    return {};
  }),

  post('/moderation/ban-requests', ({ world, user, body }) => {
    const person = target(world, user, body.targetUserId, 'hasAccess');
    const reason = requiredText(body.reason, 'A reason');
    // Requests hold days, so the minutes are converted back. A ban of 720 minutes becomes 0.5
    // days.
    const durationDays = minutesIn(body) / DAY_MINUTES;
    if (durationDays <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the ban lasts.');
    requestBan(world, user, person, { from: 'moderation', reason, durationDays, withDevices: false });
    return {};
  }),

  // An empty answer means that nobody was found. It is no error.
  get('/moderation/users/lookup', ({ world, user, query }): ModerationUser | undefined => {
    // Only the right to the console is checked here, not the reach that `target` requires, because
    // a lookup changes nothing.
    requireStaff(world, user, 'hasAccess');
    const wanted = text(query.q);
    const person = findAnybody(world, wanted);
    if (!person) return undefined;
    // The ban status follows from this value. Null means not banned, and then type, end and reason
    // are null, too. A ban with `until` is 'temporary' and gets a date, and one without it is
    // 'permanent'.
    const ban = banOf(world, person);
    const muted = mutedUntil(world, person.id);
    return {
      userId: person.id,
      displayId: person.displayId,
      displayName: person.displayName,
      username: person.username,
      avatarUrl: person.avatarUrl,
      avatarFrame: person.avatarFrame,
      isAnonymous: person.isAnonymous,
      isAdmin: person.isAdmin,
      isGlobalModerator: person.isGlobalModerator,
      officialTier: person.officialTier,
      country: person.country,
      banStatus: {
        isBanned: ban !== null,
        banType: ban && (ban.until ? 'temporary' : 'permanent'),
        bannedUntil: ban?.until ? new Date(ban.until).toISOString() : null,
        reason: ban?.reason ?? null,
      },
      mutedUntil: muted && new Date(muted).toISOString(),
    } as ModerationUser;
  }),

  get('/moderation/users/:id/warnings', ({ world, user, params }) => {
    requireStaff(world, user, 'hasAccess');
    return warningsOf(world, params.id);
  }),

  get('/moderation/my-ban-quota', ({ world, user }) => quotaOf(world, user)),
];
