// What the platform's staff may do, and to whom. The screens and the sandbox use the same functions.
import type { OfficialBanQuota } from './wire/room-administration';

export interface StaffRoles {
  isAdmin?: boolean | null;
  isGlobalModerator?: boolean | null;
  officialTier?: string | null;
}

/** From the lowest to the highest. The first two are badges without tools. */
const TIERS = ['trial', 'organizer', 'helper', 'bd', 'supervisor', 'super_admin', 'manager'];
export const WITHOUT_TOOLS = ['trial', 'organizer'];
const REQUESTERS = ['helper', 'bd'];
export const SUPERVISORS = ['supervisor', 'super_admin', 'manager'];

/** The tiers that a country's staff can assign. Null removes the tier. */
export const GIVEN_IN_COUNTRY = [null, 'trial', 'organizer', 'helper', 'bd'];

/** Bans that a supervisor may carry out in a day. Further ones have to be requested. */
export const DAILY_BANS = 5;

const isOneOf = (names: string[], tier?: string | null) => !!tier && names.includes(tier);

/**
 * The user's rights in the consoles. `quota` may know a new tier before the user's own record does. A tier
 * without tools overrides everything else.
 */
export function staffRightsOf(own?: StaffRoles | null, quota?: OfficialBanQuota | null) {
  const tier = own?.officialTier || quota?.tier || null;
  const isIn = (names: string[]) => isOneOf(names, quota?.tier) || isOneOf(names, tier);
  const isTrial = quota?.isTrial === true || tier === 'trial';
  const isOrganizer = quota?.tier === 'organizer' || tier === 'organizer';
  const isStaff = !!own?.isAdmin || !!own?.isGlobalModerator;
  const hasAccess = !isTrial && !isOrganizer && (isStaff || !!quota?.canAccessConsole || tier !== null);
  return {
    tier,
    isTrial,
    isOrganizer,
    hasAccess,
    /** Can only request bans, which administrators decide. */
    mustRequest: isIn(REQUESTERS),
    isSupervisor: isIn(SUPERVISORS) || !!own?.isAdmin,
    /** May use the console of a country. */
    supervises: hasAccess && (isStaff || isIn(SUPERVISORS)),
    hasEveryCountry: hasAccess && (!!own?.isAdmin || tier === 'manager' || (isStaff && tier === null)),
    bansWithoutLimit: hasAccess && (!!own?.isAdmin || (isStaff && tier === null)),
    canBanDirectly: quota?.canBanDirectly === true,
  };
}

export type StaffRights = ReturnType<typeof staffRightsOf>;

export type StaffAction = 'ban' | 'unban' | 'request' | 'mute' | 'unmute' | 'kick';

/** The actions that are possible on a user now, in the order of the buttons. */
export function actionsOn(
  { hasAccess, mustRequest, canBanDirectly }: StaffRights,
  { isBanned, isMuted }: { isBanned: boolean; isMuted: boolean },
): StaffAction[] {
  if (!hasAccess) return [];
  if (mustRequest) return ['request'];
  const bans: StaffAction[] = canBanDirectly ? ['ban', 'request'] : ['request'];
  return [...(isBanned ? (['unban'] as const) : bans), isMuted ? 'unmute' : 'mute', 'kick'];
}

/** Administrators rank highest. Users who are not staff have -1. */
export const rankOf = ({ isAdmin, isGlobalModerator, officialTier }: StaffRoles) =>
  isAdmin ? TIERS.length : isGlobalModerator ? TIERS.length - 1 : TIERS.indexOf(officialTier ?? '');

/** Why `actor` can't act on `target`. Officials are protected from everybody who doesn't rank higher. */
export function protectionOf(actor: StaffRoles, target: StaffRoles): 'admin' | 'official' | null {
  if (target.isAdmin) return 'admin';
  if (actor.isAdmin) return null;
  const rank = rankOf(target);
  return target.isGlobalModerator || (rank >= 0 && rank >= rankOf(actor)) ? 'official' : null;
}
