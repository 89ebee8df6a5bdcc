// What moderators did in a room; the last thirty days are shown.
import { randomUUID } from 'node:crypto';
import type { ModerationGroup, ModerationLogEntry } from '@/shared/wire/room-administration';
import { personBehind, shownTo } from './anonymity';
import { keepRecord } from './moderation';
import type { Person, Room } from './records';
import { rolesOf } from './room-roles';
import { type World, worldState } from './world';

const KEPT_MS = 30 * 86_400_000;

/**
 * Each action's group for filtering the log. Actions with null fit no group, so they appear only
 * when no group is asked for. The keys also make up `ModerationAction`: a new action needs its
 * entry here before `note` accepts it.
 */
const GROUPS = {
  seat_mute: 'mute',
  seat_unmute: 'mute',
  timed_mute: 'mute',
  chat_unban: 'mute',
  staff_mute: 'mute',
  staff_unmute: 'mute',
  kick_seat: 'kick',
  kick_room: 'kick',
  ban: 'ban',
  unban: 'ban',
  seat_lock: 'seat',
  seat_unlock: 'seat',
  seat_invite: 'seat',
  seat_request_approve: 'seat',
  seat_request_decline: 'seat',
  seat_layout: 'seat',
  room_name: null,
  room_texts: null,
  pin_set: null,
  pin_removed: null,
  moderator_add: 'role',
  moderator_remove: 'role',
  room_admin_add: 'role',
  room_admin_remove: 'role',
  clear_chat: null,
} satisfies Record<string, ModerationGroup | null>;

export type ModerationAction = keyof typeof GROUPS;

/**
 * By room id, newest entry first. `wasAnonymous` isn't part of the wire type: `logOf` needs it to
 * decide about the actor's name, and drops it before an entry goes out.
 */
const logs = worldState(() => new Map<string, (ModerationLogEntry & { wasAnonymous: boolean })[]>());

export function note(
  world: World,
  room: Room,
  actor: Person,
  action: ModerationAction,
  details: { target?: Person; seatIndex?: number; durationMinutes?: number; isOnRecord?: boolean } = {},
): void {
  // The first role that fits is logged, so staff who own the room or are its admin count as that,
  // and their action skips the general record below.
  const { isOwner, isRoomAdmin, isOfficial } = rolesOf(room, actor);
  const role = isOwner ? 'owner' : isRoomAdmin ? 'admin' : isOfficial ? 'platform_staff' : 'moderator';
  const entries = logs(world).get(room.id) ?? [];
  // The actor's name is stored as it is and hidden only on reading, because the owner may see it.
  // The target's name is fixed now, as `shownTo` gives it, and is the same for all viewers.
  entries.unshift({
    id: randomUUID(),
    action,
    actorName: actor.displayName,
    actorRole: role,
    wasAnonymous: actor.isAnonymous,
    targetName: details.target ? shownTo(details.target).displayName : null,
    seatIndex: details.seatIndex ?? null,
    durationMinutes: details.durationMinutes ?? null,
    createdAt: new Date(world.now()).toISOString(),
  });
  // For a room's first entry the list is a new array that the map doesn't hold yet; without this
  // line it would be lost.
  logs(world).set(room.id, entries);
  // What the platform's staff does in rooms goes on its general record, too. The
  // moderation console writes its own.
  if (role === 'platform_staff' && !details.isOnRecord)
    keepRecord(world, actor, personBehind(world, details.target?.id ?? '') ?? details.target, {
      kind: 'room',
      reason: `${room.name}: ${action.replaceAll('_', ' ')}`,
    });
}

/** The log for a viewer. Only the room's owner sees the names of moderators who acted anonymously. */
export const logOf = (world: World, room: Room, viewer: Person, group: string): ModerationLogEntry[] =>
  (logs(world).get(room.id) ?? [])
    .filter(
      ({ action, createdAt }) =>
        Date.parse(createdAt) > world.now() - KEPT_MS &&
        (!group || GROUPS[action as ModerationAction] === group),
    )
    .map(({ wasAnonymous, ...entry }) =>
      wasAnonymous && viewer.id !== room.ownerId ? { ...entry, actorName: 'Anonymous' } : entry,
    );
