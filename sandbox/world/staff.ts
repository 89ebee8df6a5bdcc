// Rights of the platform's staff. All calls of its consoles check them here.
import { DAILY_BANS, protectionOf, type StaffRights, staffRightsOf } from '@/shared/staff-rights';
import type { OfficialBanQuota } from '@/shared/wire/room-administration';
import { refuse } from '../http/refusal';
import type { Route } from '../http/route';
import { dayStart } from './calendar';
import { deedsBy } from './moderation';
import type { Person } from './records';
import type { World } from './world';

export function requireAdmin(user: Person): void {
  if (!user.isAdmin) throw refuse(403, 'FORBIDDEN', 'This is for administrators.');
}

/** Makes routes refuse everybody but administrators, before their handlers run. */
export const forAdmins = (routes: Route[]): Route[] =>
  routes.map((route) => ({
    ...route,
    handler: (call) => {
      requireAdmin(call.user);
      return route.handler(call);
    },
  }));

/** How many people the staff member has banned since midnight in India. */
const bansToday = (world: World, userId: string): number =>
  deedsBy(world, userId).filter(
    ({ kind, at }) => (kind === 'ban' || kind === 'device_ban') && at >= dayStart(world.now()),
  ).length;

/** How many more bans are allowed today. Staff without a limit always have the full number. */
export function bansLeft(world: World, user: Person): number {
  const { bansWithoutLimit, supervises } = staffRightsOf(user);
  if (bansWithoutLimit) return DAILY_BANS;
  return supervises ? Math.max(0, DAILY_BANS - bansToday(world, user.id)) : 0;
}

export function quotaOf(world: World, user: Person): OfficialBanQuota {
  const { tier, isTrial, hasAccess, mustRequest } = staffRightsOf(user);
  const remainingToday = bansLeft(world, user);
  return {
    tier,
    isTrial,
    canAccessConsole: hasAccess,
    canBanDirectly: hasAccess && !mustRequest && remainingToday > 0,
    remainingToday,
  };
}

/**
 * What a call requires of the user: to open a console, to mute or kick people, to ban them, or to use the console of a
 * country.
 */
type Need = 'hasAccess' | 'acts' | 'bans' | 'supervises';

export function requireStaff(world: World, user: Person, need: Need): StaffRights {
  const rights = staffRightsOf(user, quotaOf(world, user));
  if (!rights.hasAccess || (need === 'supervises' && !rights.supervises))
    throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Your role does not open this console.');
  if ((need === 'acts' || need === 'bans') && rights.mustRequest)
    throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Your role asks administrators instead: send a request.');
  if (need === 'bans' && !rights.canBanDirectly)
    throw refuse(403, 'BAN_QUOTA_REACHED', 'Your bans for today are used up: send a request.');
  return rights;
}

/** Staff may only act on people and rooms of their own country. */
export const reachesCountry = (user: Person, country: string): boolean =>
  country === user.country || user.isAdmin || staffRightsOf(user).hasEveryCountry;

export function requireCountry(user: Person, country: string): void {
  if (!reachesCountry(user, country))
    throw refuse(403, 'OTHER_COUNTRY', 'You look after your own country only.');
}

/** Throws if the staff member may not act on this person. */
export function requireReach(user: Person, target: Person): void {
  if (target === user) throw refuse(403, 'SELF_TARGET', 'You cannot perform this action on yourself.');
  requireCountry(user, target.country);
  const protection = protectionOf(user, target);
  if (protection === 'admin')
    throw refuse(403, 'TARGET_IS_ADMIN', 'Platform administrators cannot be moderated.');
  if (protection === 'official')
    throw refuse(403, 'TARGET_IS_OFFICIAL', 'Only somebody of a higher rank may act on this official.');
}
