// Who may do what in a room, and to whom.
import { perkValuesOf, RANK_PERKS } from '@/shared/rank-perks';
import { WITHOUT_TOOLS } from '@/shared/staff-rights';
import { refuse } from '../http/refusal';
import { personBehind } from './anonymity';
import type { Person, Room } from './records';
import { reachesCountry } from './staff';
import type { World } from './world';

/** What a moderator does to somebody. "help" is something good, such as unmuting: no rank protects from it. */
export type ModeratorDeed = 'remove' | 'mute' | 'chatBan' | 'help';

const HIGHEST_VIP_TIER = 6;

export interface Roles {
  isOwner: boolean;
  isRoomAdmin: boolean;
  /** Staff of the platform. Some official badges give no rights and don't count. */
  isOfficial: boolean;
  isAppAdmin: boolean;
  /** May change settings, looks and locked seats, and do what room administrators do. */
  mayManage: boolean;
  /** May move people on seats, kick and ban. */
  mayModerate: boolean;
}

export function rolesOf(room: Room, user: Person): Roles {
  const isForShow = WITHOUT_TOOLS.includes(user.officialTier ?? '');
  const isOwner = room.ownerId === user.id;
  const isRoomAdmin = room.admins.has(user.id);
  const isOfficial = user.isAdmin || (!isForShow && (user.isGlobalModerator || user.officialTier !== null));
  const mayManage = isOwner || isRoomAdmin || (isOfficial && reachesCountry(user, room.country));
  return {
    isOwner,
    isRoomAdmin,
    isOfficial,
    isAppAdmin: user.isAdmin || (!isForShow && user.isGlobalModerator),
    mayManage,
    mayModerate: isOwner || (!isForShow && (mayManage || room.moderators.has(user.id))),
  };
}

export type Right = 'isOwner' | 'mayManage' | 'mayModerate';

/** Throws if the user lacks the right. Application administrators have all rights of owners. */
export function requireRight(room: Room, user: Person, right: Right): Roles {
  const roles = rolesOf(room, user);
  if (!roles[right] && !roles.isAppAdmin) {
    throw refuse(
      403,
      'ACTOR_NOT_PERMITTED',
      right === 'isOwner'
        ? 'Only the room owner can do this.'
        : 'Only the room host or admins can perform this action.',
    );
  }
  return roles;
}

const rankOf = (room: Room, user: Person) => {
  const { isOwner, isRoomAdmin, isOfficial, mayModerate } = rolesOf(room, user);
  if (isOwner) return 4;
  if (isOfficial) return 3;
  return isRoomAdmin ? 2 : Number(mayModerate);
};

/** True if the target's rank protects from this deed. */
function isShielded(target: Person, deed: ModeratorDeed, isByOfficial: boolean): boolean {
  if (deed === 'help') return false;
  if (deed === 'chatBan')
    return perkValuesOf(RANK_PERKS.chatBanProtection, target).some(
      (reach) => !isByOfficial || reach !== 'Room level',
    );
  return perkValuesOf(deed === 'mute' ? RANK_PERKS.muteImmunity : RANK_PERKS.kickImmunity, target).length > 0;
}

/** Why `actor` may not do this to `target`; null if it is allowed. */
function protectionOf(
  room: Room,
  actor: Person,
  target: Person,
  deed: ModeratorDeed,
): [code: string, message: string] | null {
  const own = rolesOf(room, actor);
  const other = rolesOf(room, target);
  if (actor === target) return ['SELF_TARGET', 'You cannot perform this action on yourself.'];
  if (other.isOwner) return ['TARGET_IS_OWNER', "The room owner can't be kicked, unseated, or muted."];
  if (other.isOfficial && !(own.isAppAdmin && !other.isAppAdmin))
    return ['TARGET_IS_OFFICIAL', "Officials can't be kicked, unseated, or muted."];
  if (own.isAppAdmin) return null;
  if (isShielded(target, deed, own.isOfficial))
    return target.vipTier >= HIGHEST_VIP_TIER
      ? ['TARGET_VIP_PROTECTED', "VIP 6 members can't be kicked, unseated, or muted."]
      : ['TARGET_RANK_PROTECTED', "This member's rank protects them from this."];
  if (own.isRoomAdmin && !own.isOwner && other.isRoomAdmin)
    return ['TARGET_IS_ADMIN', "Admins can't act on other admins."];
  if (rankOf(room, actor) <= rankOf(room, target))
    return ['TARGET_RANK_EQUAL_OR_HIGHER', 'Cannot act on a member of equal or higher rank.'];
  return null;
}

export const isProtected = (room: Room, actor: Person, target: Person, deed: ModeratorDeed) =>
  protectionOf(room, actor, target, deed) !== null;

/** Returns the person that a moderator wants to act on, or throws if it is not allowed. */
export function targetOf(
  world: World,
  room: Room,
  actor: Person,
  targetUserId: string,
  deed: ModeratorDeed = 'remove',
): Person {
  const target = personById(world, targetUserId);
  const protection = protectionOf(room, actor, target, deed);
  // The exact reason could reveal an anonymous user.
  if (protection && target.isAnonymous && target !== actor)
    throw refuse(403, 'TARGET_PROTECTED', 'This user is protected.');
  if (protection) throw refuse(403, ...protection);
  return target;
}

/**
 * The person behind an entry in a moderators' list. Users who were anonymous at the time
 * are stored by stand-in id.
 */
export const personListed = (world: World, id: string): Person =>
  personBehind(world, id) ?? personById(world, id);

export function personById(world: World, userId: string): Person {
  const person = world.people.get(userId);
  if (!person) throw refuse(404, 'USER_NOT_FOUND', 'This user no longer exists.');
  return person;
}
