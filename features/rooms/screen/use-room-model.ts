// The data that the layers and sheets of a room share: the room, the people in it, and what the user may do.
// It has no side effects; those are in use-happenings.ts.

import { useIdentityCacheStore, useNormalizedUserIdentities } from '@/features/users/identity-cache.store';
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

/** The user's own records are loaded only once the room `isFullyDrawn`. */
export function useRoomModel(room: RoomSnapshot, roomId: string, isReady: boolean, isFullyDrawn: boolean) {
  const myUserId = useAuthStore((s) => s.userId);
  const { me, vip, account } = useMyRecords(myUserId, isFullyDrawn);
  const presentIds = useRoomStore((s) => s.roomOccupantIds);
  const presentCount = useRoomStore((s) => s.roomOccupantCount);
  // Owners also see the members in two other sheets, where they choose admins or the next owner.
  const lists = room.ownerId === myUserId ? ['members', 'settings', 'exitDialog'] : ['members'];
  const isListOpen = useRoomModalsStore((s) => lists.includes(s.activeSheet ?? ''));
  const listed = useRoomMembers(roomId, isReady, isListOpen);

  const seatedUserIds = useKeptList(seatedIdsOf(room));
  // Unknown admins and followers come with the member list. Otherwise every client would request all of them at once.
  const isKnown = (userId: string) => userId in useIdentityCacheStore.getState().usersById;
  const { identityByUserId } = useNormalizedUserIdentities(
    useKeptList(identityIdsOf(room, myUserId, isKnown)),
  );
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
    /** Everybody in the room, with their identities. */
    members,
    occupantCount: Math.max(presentCount, members.length, 1),
  };
}
