// What the actions on seats need of the screen, as it was drawn last.
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { roomModalSetters } from '../room-modals.store';
import type { IdentityMap } from '../screen/derived/people';

type ModalSetters = Pick<
  typeof roomModalSetters,
  'setSelectedSeatIndex' | 'setSelectedUser' | 'setEmptySeatModalIndex'
>;

export interface SeatActionsParams extends ModalSetters {
  room: RoomSnapshot | null;
  /** May manage seats. */
  isModerator: boolean;
  canSitOnLockedSeat: boolean;
  /** Bans and mutes everywhere, not in this room alone. */
  isAppAdmin: boolean;
  myUserId: string | null;
  isMyAnonymous: boolean;
  /** The own record, as the only one. */
  myIdentities?: UserIdentity[];
  mySeat?: WireSeat | null;
  isMicMuted: boolean;
  identityByUserId: IdentityMap;
  /** The seat and the user of the open card. */
  selectedSeatIndex: number | null;
  selectedUser: UserIdentity | null;
  refetchRoom: () => unknown;
}
