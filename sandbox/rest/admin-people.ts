// The administrators' console: appeals against bans, officials and their requests, the log of what the staff did,
// banned phones, chat bans and deleted posts.
import type {
  AdminChatBan,
  AuditEntry,
  AuditPage,
  BanAppeal,
  BannedDevice,
  ConsolePerson,
  OfficialBanRequest,
  OfficialsPage,
  SocialDeletion,
} from '@/shared/wire/admin-content';
import { flag, inRange, number, numberedPage, page, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, post } from '../http/route';
import { rememberAnonymity } from '../world/anonymity';
import { banAppeals } from '../world/ban-appeals';
import { banRequests } from '../world/ban-requests';
import { iso } from '../world/calendar';
import { chatBansEverywhere, isInForce, requireLonger } from '../world/chat-bans';
import { banDevice, deviceBans, liftDeviceBans } from '../world/device-bans';
import { isUsedByAdmin, phoneOf, pushTokens } from '../world/devices';
import {
  banOf,
  deeds,
  deedsBy,
  endBans,
  keepRecord,
  lengthText,
  longerBan,
  type StaffDeed,
  unbanAccount,
} from '../world/moderation';
import { removals } from '../world/moments';
import { notify } from '../world/notifications';
import { findAnybody, roomOf } from '../world/people';
import type { Person, Room } from '../world/records';
import { roomById } from '../world/rooms';
import { forAdmins, requireReach } from '../world/staff';
import type { World } from '../world/world';
import { banNow, DAY_MINUTES, FOR_GOOD_MINUTES } from './moderation';
import { announceChatBan } from './rooms/administration';

const MINUTE_MS = 60_000;
/** Requests for a ban for good contain 999 days or more. */
const FOR_GOOD_DAYS = 999;
/** How long administrators can still see the content of a removed post. */
const SNAPSHOT_MS = 90 * DAY_MINUTES * MINUTE_MS;

/**
 * Finds a person by anything that the console shows: "10641293", "E024A6", "@mitali", an
 * e-mail address or the id.
 */
export function personNamed(world: World, typed: string): Person {
  // Spaces around the name and one leading @ are dropped, but the refusals below quote the text as
  // it was typed.
  const name = typed.trim().replace(/^@/, '');
  // A function, so that all accounts are searched only if findAnybody finds nobody. Just the typed
  // name is lowercased, so this counts on ids being in lower case.
  const byEnd = () => [...world.people.values()].filter(({ id }) => id.slice(-6) === name.toLowerCase());
  // The left side is one person and the right side a list, and flat makes a plain list of either.
  // A direct hit leaves `another` undefined, while two ids with the same last six characters fill
  // both variables and lead to the refusal below.
  const [person, another] = [findAnybody(world, name) ?? byEnd()].flat();
  if (!person) throw refuse(404, 'NOT_FOUND', `There is no user "${typed}".`);
  if (another) throw refuse(409, 'AMBIGUOUS', `Several users are called "${typed}": give the whole ID.`);
  return person;
}

/** Finds a room by its name, number or id. */
function roomNamed(world: World, name: string): Room {
  // Names are compared without regard to case, the number exactly. If several rooms match, the
  // first in the order of world.rooms is taken, and only without a match is the text tried as an
  // id.
  const isMeant = (room: Room) => room.displayId === name || room.name.toLowerCase() === name.toLowerCase();
  return [...world.rooms.values()].find(isMeant) ?? roomById(world, name);
}

/**
 * Gives undefined for an unknown id instead of throwing, so lists can still show entries whose
 * account is gone. Callers without an id pass an empty text for the same result.
 */
export function shownPerson(world: World, id: string): ConsolePerson | undefined {
  const person = world.people.get(id);
  if (!person) return undefined;
  const { displayName, username, displayId, customId, avatarUrl, avatarFrame, officialTier, country } =
    person;
  return {
    userId: id,
    displayName,
    username,
    displayId,
    customId: customId ?? displayId,
    avatarUrl,
    avatarFrame,
    officialTier,
    country,
  };
}

/**
 * Phone bans count as bans too in the totals of the officials.
 */
const isBan = ({ kind }: StaffDeed) => kind === 'ban' || kind === 'device_ban';

/** What the console calls the deed. Only trials of cosmetics have another name there. */
const actionOf = ({ kind }: StaffDeed) => (kind === 'trial_grant' ? 'gift_trial' : kind);

/**
 * Needs a deed with a known actor, so the audit route filters out deeds whose byId is null before
 * it calls this.
 */
function entryOf(world: World, deed: StaffDeed & { byId: string }): AuditEntry {
  // The details join the reason and the length, as in "Spam, " followed by the text for the
  // length. A null or missing length adds nothing, and if both are empty the field is undefined.
  const { id, byId, targetId, reason, minutes, at } = deed;
  // The role is read from the account as it is now, so an old deed shows the present tier of its
  // actor, not the one held at the time.
  const actor = world.people.get(byId);
  return {
    id,
    action: actionOf(deed),
    createdAt: iso(at),
    actorId: byId,
    actorRole: actor?.isAdmin ? 'admin' : actor?.officialTier,
    actor: shownPerson(world, byId),
    targetId,
    target: shownPerson(world, targetId ?? ''),
    details: [reason, minutes && lengthText(minutes)].filter(Boolean).join(', ') || undefined,
  };
}

/** Sets or lifts a chat ban in a room, or in all rooms if `room` is null. */
function setChatBan(world: World, room: Room | null, person: Person, ban: Omit<AdminChatBan, 'id'> | null) {
  // Null selects the bans for all rooms. They are stored apart from those of a single room, so
  // lifting one kind leaves the other in place.
  const bans = room ? room.chatBans : chatBansEverywhere(world);
  // Both branches change the map first and then reach the announcement at the end. Lifting relies
  // on delete returning false when nothing was stored, which becomes a 404 and skips the
  // announcement.
  if (ban) {
    // The ban arrives in the form the console uses, with an ISO text, and is stored in
    // milliseconds. Null means that it has no end.
    const until = ban.expiresAt ? Date.parse(ban.expiresAt) : null;
    // Has to run before the new ban is set, while the map still holds the old one to compare with.
    requireLonger(world, bans.get(person.id), until);
    if (room) rememberAnonymity(world, room, person, 'chatBans');
    bans.set(person.id, { until, reason: ban.reason ?? null, byId: ban.bannedBy ?? undefined });
    // Announces again one millisecond after the end: a ban of 60,000 ms is announced after 60,001
    // ms, when its time is surely past. The callback holds no ban, only the room and the person,
    // so it also runs if the ban was replaced or lifted meanwhile.
    if (until !== null) world.clock.after(until - world.now() + 1, () => tellOfChatBan(world, room, person));
  } else if (!bans.delete(person.id)) throw refuse(404, 'NOT_FOUND', 'This ban has been lifted already.');
  tellOfChatBan(world, room, person);
}

function tellOfChatBan(world: World, room: Room | null, person: Person) {
  // A ban for all rooms is announced in the room where the person is now. If they are in none,
  // nothing is announced.
  const place = room ?? roomOf(world, person.id);
  if (place) announceChatBan(world, place, person);
}

function chatBans(world: World): AdminChatBan[] {
  // Null stands for the bans that hold everywhere, as in setChatBan, so one pass covers both kinds
  // and lists those first.
  const places = [null, ...world.rooms.values()];
  // The maps may still hold bans whose time is past, hence the filter. The id joins place and
  // person, as in "global:" and the user id, because one person can be banned in several places at
  // once.
  return places.flatMap((room) =>
    [...(room ? room.chatBans : chatBansEverywhere(world))]
      .filter(([, ban]) => isInForce(world, ban))
      .map(([userId, { until, reason, byId }]) => ({
        id: `${room?.id ?? 'global'}:${userId}`,
        userId,
        user: shownPerson(world, userId),
        scope: room ? 'room' : 'global',
        roomId: room?.id,
        roomName: room?.name,
        reason,
        expiresAt: until === null ? null : iso(until),
        bannedBy: byId,
        bannedByName: world.people.get(byId ?? '')?.displayName,
      })),
  );
}

/**
 * The two review routes find a stored record and change its status in place. Their check for
 * 'pending' therefore keeps a second answer from repeating the ban, the record or the
 * notification.
 */
export const routes = forAdmins([
  get('/admin/ban-appeals', ({ world, query }): BanAppeal[] =>
    banAppeals(world)
      .filter(({ status }) => !query.status || status === query.status)
      .map(({ id, userId, reason, createdAt }) => {
        const person = world.people.get(userId);
        // Stays undefined if the account is gone, and the appeal is then listed without a ban.
        const ban = person && banOf(world, person);
        return {
          _id: id,
          userId,
          reason,
          createdAt: iso(createdAt),
          user: shownPerson(world, userId),
          ban: ban && { reason: ban.reason, until: ban.until === null ? null : iso(ban.until) },
        };
      }),
  ),

  post('/admin/ban-appeals/:id/review', ({ world, user, params, body }) => {
    const appeal = banAppeals(world).find(({ id }) => id === params.id);
    // With optional chaining an unknown id fails the same test, so it gets this 409 too and not a
    // 404. After this line the appeal surely exists.
    if (appeal?.status !== 'pending') throw refuse(409, 'ALREADY_REVIEWED', 'This appeal has been answered.');
    appeal.status = flag(body.approve) ? 'approved' : 'denied';
    const person = world.people.get(appeal.userId);
    if (appeal.status === 'denied')
      return keepRecord(world, user, person, { kind: 'appeal_refused', reason: '' });
    // The ban may have ended before the appeal was read. The appeal stays approved then, but no
    // unban is recorded because nothing was lifted.
    if (!person?.banned) return;
    unbanAccount(world, person);
    keepRecord(world, user, person, { kind: 'unban', reason: 'Appeal approved' });
  }),

  get('/admin/official-requests', ({ world, query }): OfficialBanRequest[] =>
    banRequests(world)
      .filter(({ status }) => !query.status || status === query.status)
      .map((request) => ({
        _id: request.id,
        status: request.status,
        createdAt: iso(request.createdAt),
        requesterId: request.byUserId,
        requester: shownPerson(world, request.byUserId),
        targetUserId: request.targetUserId,
        targetUser: shownPerson(world, request.targetUserId),
        reason: request.reason,
        durationDays: Math.round(request.durationDays * 1_000) / 1_000,
        durationMinutes:
          request.durationDays < FOR_GOOD_DAYS ? Math.round(request.durationDays * DAY_MINUTES) : undefined,
        deviceBan: request.withDevices,
        reviewedAt: request.reviewedAt === undefined ? null : iso(request.reviewedAt),
        reviewNote: request.reviewNotes,
      })),
  ),

  post('/admin/official-requests/:id/review', ({ world, user, params, body }) => {
    const request = banRequests(world).find(({ id }) => id === params.id);
    // Covers an unknown id as well, since undefined is not 'pending'.
    if (request?.status !== 'pending')
      throw refuse(409, 'ALREADY_REVIEWED', 'This request has been answered.');
    // Checked before anything changes, because below every action other than 'approve' counts as a
    // rejection.
    if (body.action !== 'approve' && body.action !== 'reject')
      throw refuse(400, 'INVALID_INPUT', 'Approve or reject.');
    // The ban comes before the status is written. If the person is not found, is out of reach or
    // cannot be banned, the error leaves the request pending and it can be answered again.
    if (body.action === 'approve') {
      const person = personNamed(world, request.targetUserId);
      requireReach(user, person);
      const { durationDays, reason, withDevices } = request;
      // Null is a ban without end. A request for 998 days becomes 998 * DAY_MINUTES, one for 999
      // days becomes null.
      const minutes = durationDays >= FOR_GOOD_DAYS ? null : durationDays * DAY_MINUTES;
      const order = { minutes, reason, withDevices };
      // If the account is already banned for longer, this ban only matters for its phones.
      if (withDevices || !longerBan(world, person, order)) banNow(world, user, person, order);
    }
    const status = body.action === 'approve' ? 'approved' : 'rejected';
    const note = text(body.note);
    // Writes into the stored request, which closes it for the check at the start of this route.
    Object.assign(request, { status, reviewNotes: note || null, reviewedAt: world.now() });
    // Looked up again without throwing, because a request about an account that is gone can still
    // be rejected.
    const person = world.people.get(request.targetUserId);
    // Without a note from the administrator, the record falls back on the reason given in the
    // request.
    if (status === 'rejected')
      keepRecord(world, user, person, { kind: 'request_refused', reason: note || request.reason });
    // The requester hears of both answers. The body leaves out a missing name or note, so it can
    // be "Mitali: Not enough proof" or just one of the two.
    notify(world, request.byUserId, {
      category: 'staff',
      title: `Your ban request was ${status}`,
      body: [person?.displayName, note].filter(Boolean).join(': '),
    });
  }),

  get('/admin/audit-log/summary', ({ world, query }): OfficialsPage => {
    // Administrators are left out even if they hold a tier. The sort comes before paging, so the
    // first page has the people with the most deeds overall.
    const officials = [...world.people.values()]
      .filter(
        ({ officialTier, isGlobalModerator, isAdmin }) => (officialTier || isGlobalModerator) && !isAdmin,
      )
      .map((person) => ({ person, own: deedsBy(world, person.id) }))
      .sort((a, b) => b.own.length - a.own.length);
    // The total counts all officials found, not those on the page.
    return {
      total: officials.length,
      officials: numberedPage(officials, query, 10).items.map(({ person, own }) => ({
        userId: person.id,
        displayName: person.displayName,
        username: person.username,
        email: person.email,
        officialTier: person.officialTier,
        country: person.country,
        totalActions: own.length,
        bans: own.filter(isBan).length,
        kicks: own.filter(({ kind }) => kind === 'kick').length,
        gifts: own.filter(({ kind }) => kind === 'trial_grant').length,
      })),
    };
  }),

  get('/admin/audit-log', ({ world, query }): AuditPage => {
    // The action is matched as a part of the name: 'ban' also finds 'unban' and 'device_ban', and
    // the default empty text matches every deed.
    const { actorId, targetId, action = '', actorRole } = query;
    // A missing or unreadable date parses to NaN. Comparisons with NaN are false, so the negated
    // condition on time below lets every deed through on that side.
    const [from, to] = [Date.parse(query.from ?? ''), Date.parse(query.to ?? '')];
    // The first filter also narrows the type, which is what allows entryOf to be called with these
    // deeds.
    const found = deeds(world)
      .filter((deed): deed is StaffDeed & { byId: string } => deed.byId !== null)
      .filter(
        (deed) =>
          (!actorId || deed.byId === actorId) &&
          (!targetId || deed.targetId === targetId) &&
          actionOf(deed).includes(action) &&
          (!actorRole || entryOf(world, deed).actorRole === actorRole) &&
          !(deed.at < from || deed.at > to),
      );
    // A missing or negative offset starts at the first deed.
    const first = Math.max(0, number(query.offset) ?? 0);
    // The limit is 20 if none is given and is held to the bounds 1 and 100. Offset 40 with limit
    // 20 shows the deeds at positions 40 to 59.
    const shown = found.slice(first, first + inRange(number(query.limit) ?? 20, 1, 100));
    // Entries are built only for the shown part, while the total counts all that match so that the
    // console can page.
    return { total: found.length, entries: shown.map((deed) => entryOf(world, deed)) };
  }),

  get('/admin/devices/banned', ({ world }) => ({
    bannedDevices: deviceBans(world).map(({ id, userId, at, until, ...ban }): BannedDevice => {
      // The empty object allows destructuring when the ban has no account or the account is gone.
      // Both fields are undefined then.
      const { username, email } = world.people.get(userId ?? '') ?? {};
      return {
        _id: id,
        userId,
        username,
        email,
        createdAt: iso(at),
        until: until === null ? null : iso(until),
        ...ban,
      };
    }),
  })),

  post('/admin/devices/ban', ({ world, user, body }) => {
    const reason = requiredText(body.reason, 'A reason');
    const [name, deviceId, pushToken] = [text(body.userId), text(body.deviceId), text(body.pushToken)];
    // Exactly one of the three must be filled in. Empty ones drop out of the count, so none, two
    // or three are refused.
    if ([name, deviceId, pushToken].filter(Boolean).length !== 1)
      throw refuse(400, 'INVALID_INPUT', 'Name a user, a device or a push token.');
    // A named user is banned for good together with their phones through banNow, and the rest of
    // the route, which bans a phone without an account, is skipped.
    if (name) {
      const person = personNamed(world, name);
      requireReach(user, person);
      banNow(world, user, person, { minutes: null, reason, withDevices: true });
      return;
    }
    // A given device is used as it is. Otherwise the push token leads to its user and from there
    // to their phone, which may not be found.
    const phone = deviceId || phoneOf(world, pushTokens(world).get(pushToken) ?? '');
    if (phone && isUsedByAdmin(world, phone))
      throw refuse(403, 'TARGET_IS_ADMIN', 'An administrator uses this device.');
    // If no phone is known, the ban holds just the push token, and the record below says "Push
    // token" in place of the device.
    banDevice(world, { deviceId: phone ?? null, pushToken: pushToken || null, reason, until: null });
    keepRecord(world, user, undefined, { kind: 'device_ban', reason: `${phone ?? 'Push token'}: ${reason}` });
  }),

  // Also lifts the ban of the account that was banned with the phone, unless another ban keeps it out.
  post('/admin/devices/:id/unban', ({ world, user, params }) => {
    const ban = deviceBans(world).find(({ id }) => id === params.id);
    if (!ban) throw refuse(404, 'NOT_FOUND', 'This device is not banned any more.');
    liftDeviceBans(world, ({ id }) => id === ban.id);
    const person = world.people.get(ban.userId ?? '');
    // A ban without an account has nobody to name as the target, so the record names the device
    // instead.
    if (!ban.userId)
      keepRecord(world, user, undefined, { kind: 'unban', reason: ban.deviceId ?? 'Push token' });
    if (!person?.banned) return;
    // Ends only the bans that were given together with the phones. If another ban remains,
    // person.banned stays set and the next line records nothing.
    endBans(world, person, ({ withDevices }) => withDevices);
    if (!person.banned) keepRecord(world, user, person, { kind: 'unban', reason: 'Device ban lifted' });
  }),

  get('/admin/chat-bans', ({ world, query }) => ({
    bans: chatBans(world).filter(
      ({ scope }) => !['global', 'room'].includes(query.scope ?? '') || scope === query.scope,
    ),
  })),

  post('/admin/users/:id/chat-ban', ({ world, user, params, body }) => {
    const person = personNamed(world, params.id);
    requireReach(user, person);
    const minutes = number(body.durationMinutes) ?? 0;
    // A missing length counts as 0 and is refused here, so a ban for good has to be asked for with
    // FOR_GOOD_MINUTES or more.
    if (minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the ban lasts.');
    // An empty roomId means all rooms. A given one may be a name or number as well as an id.
    const room = text(body.roomId) ? roomNamed(world, text(body.roomId)) : null;
    setChatBan(world, room, person, {
      userId: person.id,
      scope: room ? 'room' : 'global',
      reason: text(body.reason),
      expiresAt: minutes >= FOR_GOOD_MINUTES ? null : iso(world.now() + minutes * MINUTE_MS),
      bannedBy: user.id,
    });
    const reason = [room?.name ?? 'Everywhere', text(body.reason)].filter(Boolean).join(': ');
    // Uses the same limit as expiresAt above, so the record and the notification agree with the
    // ban that was set.
    const length = minutes >= FOR_GOOD_MINUTES ? null : minutes;
    keepRecord(world, user, person, { kind: 'chat_ban', reason, minutes: length });
    // People in a room see the ban there and need no notification.
    if (!room && !roomOf(world, person.id))
      notify(world, person.id, {
        category: 'warning',
        title: `You can't chat in rooms ${lengthText(length)}`,
        body: text(body.reason),
      });
  }),

  del('/admin/users/:id/chat-ban', ({ world, user, params, query }) => {
    // Unlike the route that sets a ban, this one hands the value to roomById and does not search
    // by name or number.
    const room = query.roomId ? roomById(world, query.roomId) : null;
    const person = personNamed(world, params.id);
    // Throws if there is no such ban, so the record below is kept only for a ban that was really
    // removed.
    setChatBan(world, room, person, null);
    keepRecord(world, user, person, { kind: 'chat_unban', reason: room?.name ?? 'Everywhere' });
  }),

  get('/admin/social-deletions', ({ world, query }) => {
    const { category, moderatorId, authorId } = query;
    // As in the audit log, a date that is missing or unreadable becomes NaN and does not restrict
    // the result.
    const [from, to] = [Date.parse(query.from ?? ''), Date.parse(query.to ?? '')];
    const found = removals(world).filter(
      (one) =>
        (!category || one.category === category) &&
        (!moderatorId || one.by === moderatorId) &&
        (!authorId || one.authorId === authorId) &&
        !(one.at < from || one.at > to),
    );
    // Filtered before paging, so the cursor runs over the matching removals only.
    const { items, nextCursor } = page(found, query);
    return {
      nextCursor,
      items: items.map((one): SocialDeletion => {
        const moderator = world.people.get(one.by);
        // Once the post was removed SNAPSHOT_MS ago or longer, the snapshot is null. The entry
        // itself stays in the list with its category, note and names.
        const isKept = world.now() - one.at < SNAPSHOT_MS;
        const { text: words, imageUrls = [], videoKey } = one;
        return {
          id: one.id,
          targetType: one.target === 'post' ? 'moment' : 'comment',
          category: one.category,
          createdAt: iso(one.at),
          snapshot: isKept ? { text: words, imageUrls, videoKey } : null,
          note: one.note,
          authorId: one.authorId,
          authorName: world.people.get(one.authorId)?.displayName,
          moderatorId: one.by,
          moderatorName: moderator?.displayName,
          moderatorTier: moderator?.isAdmin ? 'admin' : moderator?.officialTier,
        };
      }),
    };
  }),
]);
