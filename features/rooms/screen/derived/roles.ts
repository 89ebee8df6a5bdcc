// What the signed-in user may do in a room.
import { WITHOUT_TOOLS } from '@/shared/staff-rights';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot } from '@/shared/wire/room';

type Entry = string | { _id?: string; userId?: string };

type Staff = Pick<UserIdentity, 'officialTier' | 'isAdmin' | 'isGlobalModerator'>;

export interface RoomRoles {
  /** An administrator or moderator of the whole platform. */
  isAppAdmin: boolean;
  /** Staff of the platform. Some official badges give no rights and don't count. */
  isFunctionalOfficial: boolean;
  isOwner: boolean;
  isRoomAdmin: boolean;
  /** Whether the user may manage seats, requests and music. */
  isModerator: boolean;
  isRoomHostOrAdmin: boolean;
  canAccessRoomSettings: boolean;
  canSitOnLockedSeat: boolean;
  canWatch: boolean;
}

const idOf = (entry: Entry): string =>
  String(typeof entry === 'object' ? (entry?._id ?? entry?.userId ?? entry) : entry);

const contains = (entries: readonly Entry[] | undefined, userId: string | null) =>
  userId !== null && (entries ?? []).some((entry) => idOf(entry) === userId);

export function rolesOf(
  room: Pick<RoomSnapshot, 'ownerId' | 'admins' | 'moderators'> | null,
  userId: string | null,
  me?: UserIdentity,
  account?: Partial<Staff> | null,
): RoomRoles {
  const records: (Partial<Staff> | null | undefined)[] = [me, me?.identity, account];
  const officialTier = records.find((record) => record?.officialTier)?.officialTier;
  const isAdmin = records.some((record) => record?.isAdmin);
  const isGlobalModerator = records.some((record) => record?.isGlobalModerator);
  // Officials on trial and event organizers only have a badge. It even keeps them from moderating the rooms of others.
  const isForShow = WITHOUT_TOOLS.includes(officialTier ?? '');

  const isFunctionalOfficial = isAdmin || (!isForShow && (Boolean(officialTier) || isGlobalModerator));
  const isOwner = Boolean(room?.ownerId && userId) && String(room?.ownerId) === userId;
  const isRoomAdmin = contains(room?.admins, userId);
  const isHelper = contains(room?.moderators, userId) || isRoomAdmin || isFunctionalOfficial;
  const isInCharge = isOwner || isRoomAdmin || isFunctionalOfficial;
  return {
    isAppAdmin: isAdmin || (!isForShow && isGlobalModerator),
    isFunctionalOfficial,
    isOwner,
    isRoomAdmin,
    isModerator: isOwner || (!isForShow && isHelper),
    isRoomHostOrAdmin: isInCharge,
    canAccessRoomSettings: isInCharge,
    canSitOnLockedSeat: isInCharge,
    canWatch: isInCharge,
  };
}
