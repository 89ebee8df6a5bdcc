// Everything that a room's screen works out rather than holds, and what happens because the room is on screen.
import { skipToken, useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import type { EffectItem } from '@/features/effects/effects.store';
import { BOOTSTRAP_KEY } from '@/features/start-up/bootstrap';
import { getUsersByIds } from '@/features/users/api';
import { useNormalizedUserIdentities } from '@/features/users/identity-cache.store';
import { getVipStatus } from '@/features/vip/api';
import { useCached } from '@/hooks/use-cached';
import { invalidateWallet } from '@/hooks/use-wallet';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { seatUserId } from '@/shared/seat-user-id';
import type { BootstrapRecord } from '@/shared/wire/account';
import type { LuckyPocket, RoomMember, RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { RocketLeaderboardResult } from '@/shared/wire/room-activity';
import type { ActiveLuckyPocket } from '@/store/room.store';
import { type SendToRoom, toggleMic } from './mic-toggle';
import { giftRecipientsOf, identityIdsOf, membersOf, occupantIdsOf, seatedIdsOf } from './people';
import { rolesOf } from './roles';
import { computeStackOffsets } from './stack-offsets';
import { useIdentityUpkeep } from './use-identity-upkeep';
import { useKeptList } from './use-kept-list';
import { useOfferedPocket, usePocketOfSnapshot } from './use-lucky-pocket';
import { useRaiseHandChime } from './use-raise-hand-chime';
import { useEffectsQueue, useOwnEntrance } from './use-room-effects';

const RESULT_SHOWN_MS = 12_000;

export interface DerivedInput {
  room: RoomSnapshot | null;
  myUserId: string | null;
  roomId: string;
  enqueueEffect: (item: EffectItem) => void;
  rocketPlaying: boolean;
  rocketModalVisible: boolean;
  setRocketModalVisible: (isVisible: boolean) => void;
  /**
   * While this is set, a lucky pocket counts as blocked; the hook sets it back to null after 12
   * seconds.
   */
  activeLeaderboardResult: RocketLeaderboardResult | null;
  setActiveLeaderboardResult: (result: RocketLeaderboardResult | null) => void;
  activeLuckyPocket: ActiveLuckyPocket | null;
  setActiveLuckyPocket: (pocket: ActiveLuckyPocket | null) => void;
  setLuckyPocketGrabModalVisible: (isVisible: boolean) => void;
  /** The pockets that the room's first snapshot brought. */
  initialPockets?: LuckyPocket[];
  insetsBottom: number;
  isSpeakerMuted: boolean;
  send: SendToRoom;
  roomOccupantIds: string[];
  /**
   * Only one of several sources for the head count; the highest of them wins.
   */
  roomOccupantCount: number;
  roomMembers: RoomMember[];
  preselectedRecipientId: string | null;
}

/**
 * Without a user id both queries get skipToken and fetch nothing. The account comes from the
 * cached bootstrap record, so it can be there before either query has answered.
 */
function useMyRecords(myUserId: string | null) {
  const { data: myIdentities } = useQuery({
    queryKey: APP_QUERY_KEYS.user.me(myUserId),
    queryFn: myUserId ? () => getUsersByIds([myUserId]) : skipToken,
    ...QUERY_TIERS.userProfile,
  });
  const { data: vip } = useQuery({
    queryKey: APP_QUERY_KEYS.user.vipStatus,
    queryFn: myUserId ? getVipStatus : skipToken,
    ...QUERY_TIERS.userProfile,
  });
  return { myIdentities, vip, account: useCached<BootstrapRecord>(BOOTSTRAP_KEY)?.user };
}

/**
 * Works from the snapshot outwards: first the ids of the people, then their records, then the
 * roles, which the chime and the offsets need. The members and gift recipients come last, as they
 * need the ids and the records. All hooks run even while room is null, so their order stays the
 * same between renders.
 */
export function useRoomDerivedState(input: DerivedInput) {
  const { room, myUserId, roomId, roomMembers, send, rocketPlaying, rocketModalVisible } = input;
  const { setRocketModalVisible, activeLeaderboardResult, setActiveLeaderboardResult } = input;
  const { myIdentities, vip, account } = useMyRecords(myUserId);
  const me = myIdentities?.[0];

  // Keeps the same array while the ids and their order are unchanged. Otherwise a new array on
  // each render would restart the effects of useIdentityUpkeep, and its 2 second timer might never
  // run out.
  const seatedUserIds = useKeptList(seatedIdsOf(room));
  const { identityByUserId } = useNormalizedUserIdentities(useKeptList(identityIdsOf(room, myUserId)));
  const myCached = myUserId ? identityByUserId[myUserId] : undefined;
  // One source that says true is enough; a false or missing value in another doesn't cancel it.
  const isMyAnonymous = Boolean(vip?.isAnonymous || me?.isAnonymous || myCached?.isAnonymous);
  const roles = rolesOf(room, myUserId, me, account);
  // Undefined without a user id, without a room, or while the user has no seat.
  const mySeat: WireSeat | undefined = myUserId
    ? room?.seatsArray?.find((seat) => seatUserId(seat) === myUserId)
    : undefined;

  useIdentityUpkeep({
    identityByUserId,
    seatedIds: seatedUserIds,
    ownerId: room?.ownerId,
    myUserId,
    me,
    isVipAnonymous: vip?.isAnonymous,
  });
  // The queue belongs to this room before the user's own entrance is put into it.
  useEffectsQueue(roomId);
  // Takes the id from the snapshot, not roomId, so it is undefined until the room has arrived.
  useOwnEntrance(room?._id, me, input.enqueueEffect);

  // The modal gives way as soon as the rocket plays, whichever of the two came first.
  useEffect(() => {
    if (rocketPlaying && rocketModalVisible) setRocketModalVisible(false);
  }, [rocketPlaying, rocketModalVisible, setRocketModalVisible]);
  useOfferedPocket({
    pocket: input.activeLuckyPocket,
    myUserId,
    isBusy: rocketPlaying || activeLeaderboardResult !== null,
    openGrabSheet: input.setLuckyPocketGrabModalVisible,
  });
  // A new result clears the old timer and gets its own full 12 seconds. The setter is a
  // dependency, so callers must pass a stable function: a new one on each render would start the
  // time again.
  useEffect(() => {
    if (!activeLeaderboardResult) return;
    const timer = setTimeout(() => {
      setActiveLeaderboardResult(null);
      // It may have told the viewer's own winnings.
      invalidateWallet();
    }, RESULT_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [activeLeaderboardResult, setActiveLeaderboardResult]);
  usePocketOfSnapshot(input.initialPockets, input.setActiveLuckyPocket);
  // A missing room or queue counts as an empty queue.
  useRaiseHandChime(room?.raiseHandQueue?.length ?? 0, roles.isModerator, input.isSpeakerMuted);

  const occupantIds = useKeptList(occupantIdsOf(seatedUserIds, input.roomOccupantIds, roomMembers, myUserId));
  const allMembersList = membersOf(roomMembers, occupantIds, identityByUserId);
  // Turned into a string to be compared with the ids in occupantIds; null when there is no owner
  // to look for.
  const ownerId = room?.ownerId ? String(room.ownerId) : null;

  // The head count is the largest of its sources and at least 1: a reported count of 3 with 5
  // occupant ids and 4 listed members gives 5. As an example of the offsets, an inset of 34 puts
  // the rocket at 118 and the carousel at 228; with no music, a moderator's sofa stands at 342 and
  // the hunter at 412.
  return {
    ...roles,
    seatedUserIds,
    identityByUserId,
    myIdentities,
    isMyAnonymous,
    mySeat,
    stackOffsets: computeStackOffsets({
      insetsBottom: input.insetsBottom,
      hasCarousel: true,
      isMusicPlaying: Boolean(room?.syncedMusic?.isPlaying),
      isModerator: roles.isModerator,
    }),
    toggleMic: () => toggleMic(send),
    seatedUsersList: seatedUserIds.flatMap((userId) => identityByUserId[userId] ?? []),
    allMembersList,
    totalOccupantsCount: Math.max(input.roomOccupantCount || 0, occupantIds.length, allMembersList.length, 1),
    giftRecipients: giftRecipientsOf({
      myUserId,
      myAvatarUrl: myCached?.avatarUrl ?? me?.avatarUrl,
      ownerId,
      isOwnerInRoom: ownerId !== null && occupantIds.includes(ownerId),
      seatedIds: seatedUserIds,
      known: identityByUserId,
      preselectedId: input.preselectedRecipientId,
    }),
  };
}
