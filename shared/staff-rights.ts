// What the staff of the platform may do, and to whom. Buttons, sheets and the sandbox ask the same functions.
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

/** The tiers that the staff of a country gives and takes; null is none. */
export const GIVEN_IN_COUNTRY = [null, 'trial', 'organizer', 'helper', 'bd'];

/** Bans that a supervisor may carry out in a day; what goes beyond is asked for. */
export const DAILY_BANS = 5;

const isOneOf = (names: string[], tier?: string | null) => !!tier && names.includes(tier);

/**
 * The rights in the consoles. The server's word on today's bans may know a tier before the user's own record does;
 * a badge without tools outweighs everything else.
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
    /** Asks administrators for every ban, and does nothing else. */
    mustRequest: isIn(REQUESTERS),
    isSupervisor: isIn(SUPERVISORS) || !!own?.isAdmin,
    /** Runs the console of a country. */
    supervises: hasAccess && (isStaff || isIn(SUPERVISORS)),
    hasEveryCountry: hasAccess && (!!own?.isAdmin || tier === 'manager' || (isStaff && tier === null)),
    bansWithoutLimit: hasAccess && (!!own?.isAdmin || (isStaff && tier === null)),
    canBanDirectly: quota?.canBanDirectly === true,
  };
}

export type StaffRights = ReturnType<typeof staffRightsOf>;

export type StaffAction = 'ban' | 'unban' | 'request' | 'mute' | 'unmute' | 'kick';

/** What can be done to somebody now, in the order of the buttons. */
export function actionsOn(
  { hasAccess, mustRequest, canBanDirectly }: StaffRights,
  { isBanned, isMuted }: { isBanned: boolean; isMuted: boolean },
): StaffAction[] {
  if (!hasAccess) return [];
  if (mustRequest) return ['request'];
  const bans: StaffAction[] = canBanDirectly ? ['ban', 'request'] : ['request'];
  return [...(isBanned ? (['unban'] as const) : bans), isMuted ? 'unmute' : 'mute', 'kick'];
}

/** Administrators stand above everybody; who is none of the staff stands below it. */
export const rankOf = ({ isAdmin, isGlobalModerator, officialTier }: StaffRoles) =>
  isAdmin ? TIERS.length : isGlobalModerator ? TIERS.length - 1 : TIERS.indexOf(officialTier ?? '');

/** Why somebody is out of reach: as an administrator for everybody, as an official for who stands no higher. */
export function protectionOf(actor: StaffRoles, target: StaffRoles): 'admin' | 'official' | null {
  if (target.isAdmin) return 'admin';
  if (actor.isAdmin) return null;
  const rank = rankOf(target);
  return target.isGlobalModerator || (rank >= 0 && rank >= rankOf(actor)) ? 'official' : null;
}
