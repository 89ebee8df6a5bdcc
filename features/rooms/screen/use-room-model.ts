// All that the layers of a room and its sheets share: the room, the people in it, and what the user may do. Only worked
// out here; what happens by itself is in use-happenings.ts.

import { useNormalizedUserIdentities } from '@/features/users/identity-cache.store';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { isMicClosed } from '../microphone';
import { useRoomModalsStore } from '../room-modals.store';
import { identityIdsOf, membersOf, occupantIdsOf, seatedIdsOf } from './derived/people';
import { rolesOf } from './derived/roles';
import { useKeptList } from './derived/use-kept-list';
import { useMyRecords } from './loads/use-my-records';
import { useRoomMembers } from './loads/use-room-loads';

export type RoomModel = ReturnType<typeof useRoomModel>;

/** What the cache lacks is asked for once the room `hasDrawn`. */
export function useRoomModel(room: RoomSnapshot, roomId: string, isReady: boolean, hasDrawn: boolean) {
  const myUserId = useAuthStore((s) => s.userId);
  const { me, vip, account } = useMyRecords(myUserId, hasDrawn);
  const presentIds = useRoomStore((s) => s.roomOccupantIds);
  const presentCount = useRoomStore((s) => s.roomOccupantCount);
  const isListOpen = useRoomModalsStore((s) => s.activeSheet === 'members');
  const listed = useRoomMembers(roomId, isReady, isListOpen);

  const seatedUserIds = useKeptList(seatedIdsOf(room));
  const { identityByUserId } = useNormalizedUserIdentities(useKeptList(identityIdsOf(room, myUserId)));
  const myCached = myUserId ? identityByUserId[myUserId] : undefined;
  const occupantIds = useKeptList(occupantIdsOf(seatedUserIds, presentIds, listed, myUserId));
  const members = membersOf(listed, occupantIds, identityByUserId);

  return {
    room,
    roomId,
    myUserId,
    me,
    isMyAnonymous: Boolean(vip?.isAnonymous || me?.isAnonymous || myCached?.isAnonymous),
    mySeat: myUserId ? room.seatsArray.find((seat) => seatUserId(seat) === myUserId) : undefined,
    isMicClosed: useRoomStore(isMicClosed),
    ...rolesOf(room, myUserId, me, account),
    identityByUserId,
    seatedUserIds,
    /** Everybody in the room. */
    members,
    occupantCount: Math.max(presentCount, members.length, 1),
  };
}
