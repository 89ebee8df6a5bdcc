// What the signed-in user may do in a room.
import { WITHOUT_TOOLS } from '@/shared/staff-rights';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot } from '@/shared/wire/room';

type Entry = string | { _id?: string; userId?: string };

type Staff = Pick<UserIdentity, 'officialTier' | 'isAdmin' | 'isGlobalModerator'>;

export interface RoomRoles {
  isAppAdmin: boolean;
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

const lists = (entries: readonly Entry[] | undefined, userId: string | null) =>
  userId !== null && (entries ?? []).some((entry) => idOf(entry) === userId);

export function rolesOf(
  room: Pick<RoomSnapshot, 'ownerId' | 'admins' | 'moderators'> | null,
  userId: string | null,
  me?: UserIdentity,
  account?: Partial<Staff> | null,
): RoomRoles {
  // `account` dates from the start of the application, so it counts only until the user's record has loaded.
  const records: (Partial<Staff> | null | undefined)[] = me ? [me, me.identity] : [account];
  const officialTier = records.find((record) => record?.officialTier)?.officialTier;
  const isAdmin = records.some((record) => record?.isAdmin);
  const isGlobalModerator = records.some((record) => record?.isGlobalModerator);
  // Officials on trial and honorary ones have no more rights than other users.
  const isForShow = WITHOUT_TOOLS.includes(officialTier ?? '');

  const isFunctionalOfficial = isAdmin || (!isForShow && (Boolean(officialTier) || isGlobalModerator));
  const isOwner = Boolean(room?.ownerId && userId) && String(room?.ownerId) === userId;
  const isRoomAdmin = lists(room?.admins, userId);
  const isHelper = lists(room?.moderators, userId) || isRoomAdmin || isFunctionalOfficial;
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
