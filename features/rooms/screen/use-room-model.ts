// All that the layers of a room share: its people, the user's rights, and what the buttons do.
import type { QueryObserverResult } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { useEffectsStore } from '@/features/effects/effects.store';
import { roomModalSetters, useRoomModalsStore } from '@/features/rooms/room-modals.store';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { useBottomInset } from '@/ui/safe-insets';
import { toggleFollow } from '../handlers/follow-room';
import { useRoomInteractions } from '../handlers/use-room-interactions';
import { useRoomSeatActions } from '../handlers/use-seat-actions';
import { isMicClosed } from './derived/mic-toggle';
import { useRoomDerivedState } from './derived/use-room-derived-state';
import { useRoomMembers } from './loads/use-room-loads';
import { useSending } from './sending/use-sending';

const { setActiveLeaderboardResult, setActiveLuckyPocket, setSpeakerMuted, setSeatReaction } =
  useRoomStore.getState();

/** True when the message went out at once. */
export const sendToRoom = (message: object): boolean =>
  useRoomStore.getState().sendRoomMessage?.(message) ?? false;

interface RoomModelInput {
  room: RoomSnapshot;
  roomId: string;
  /** As the server sent it when the user came. */
  snapshot?: RoomSnapshot;
  isReady: boolean;
  refetchRoom: () => Promise<QueryObserverResult<RoomSnapshot>>;
}

export type RoomModel = ReturnType<typeof useRoomModel>;

export function useRoomModel({ room, roomId, snapshot, isReady, refetchRoom }: RoomModelInput) {
  const myUserId = useAuthStore((s) => s.userId);
  const insetsBottom = useBottomInset();
  const live = useRoomStore(
    useShallow((s) => ({
      isMicMuted: isMicClosed(s),
      isSpeakerMuted: s.isSpeakerMuted,
      activeLeaderboardResult: s.activeLeaderboardResult,
      activeLuckyPocket: s.activeLuckyPocket,
      roomOccupantIds: s.roomOccupantIds,
      roomOccupantCount: s.roomOccupantCount,
    })),
  );
  const sheets = useRoomModalsStore(
    useShallow((s) => ({
      rocketModalVisible: s.rocketModalVisible,
      membersModalVisible: s.membersModalVisible,
      preselectedRecipientId: s.preselectedRecipientId,
      selectedSeatIndex: s.selectedSeatIndex,
      selectedUser: s.selectedUser,
      emptySeatModalIndex: s.emptySeatModalIndex,
    })),
  );
  const enqueueEffect = useEffectsStore((s) => s.enqueue);
  const rocketPlaying = useEffectsStore((s) => s.current?.kind === 'rocket');
  const roomMembers = useRoomMembers(roomId, isReady, sheets.membersModalVisible);
  const [mentionDraft, setMentionDraft] = useState<string | null>(null);
  const [headerHeight, setHeaderHeight] = useState(0);

  const derived = useRoomDerivedState({
    room,
    myUserId,
    roomId,
    enqueueEffect,
    rocketPlaying,
    rocketModalVisible: sheets.rocketModalVisible,
    setRocketModalVisible: roomModalSetters.setRocketModalVisible,
    activeLeaderboardResult: live.activeLeaderboardResult,
    setActiveLeaderboardResult,
    activeLuckyPocket: live.activeLuckyPocket,
    setActiveLuckyPocket,
    setLuckyPocketGrabModalVisible: roomModalSetters.setLuckyPocketGrabModalVisible,
    initialPockets: snapshot?.luckyPockets,
    insetsBottom,
    isSpeakerMuted: live.isSpeakerMuted,
    send: sendToRoom,
    roomOccupantIds: live.roomOccupantIds,
    roomOccupantCount: live.roomOccupantCount,
    roomMembers,
    preselectedRecipientId: sheets.preselectedRecipientId,
  });
  const { identityByUserId, isMyAnonymous, mySeat, myIdentities } = derived;
  const common = {
    ...roomModalSetters,
    room,
    myUserId,
    mySeat,
    isMicMuted: live.isMicMuted,
    identityByUserId,
    isModerator: derived.isModerator,
    canSitOnLockedSeat: derived.canSitOnLockedSeat,
  };

  const seatActions = useRoomSeatActions({
    ...common,
    isAppAdmin: derived.isAppAdmin,
    isMyAnonymous,
    myIdentities,
    selectedSeatIndex: sheets.selectedSeatIndex,
    selectedUser: sheets.selectedUser,
    refetchRoom,
  });

  const ownEmojiReactionTimerRef = useRef<ReturnType<typeof setTimeout> | null>(null);
  useEffect(() => () => clearTimeout(ownEmojiReactionTimerRef.current ?? undefined), []);
  const interactions = useRoomInteractions({
    ...common,
    emptySeatModalIndex: sheets.emptySeatModalIndex,
    setHeaderHeight,
    handleToggleSubscribe: () => toggleFollow(roomId),
    setSpeakerMuted,
    setMentionDraft,
    setSeatReaction,
    ownEmojiReactionTimerRef,
    send: sendToRoom,
  });

  const sending = useSending(roomId, {
    userId: myUserId,
    known: myUserId ? identityByUserId[myUserId] : undefined,
    me: myIdentities?.[0],
    isAnonymous: isMyAnonymous,
  });

  return {
    room,
    roomId,
    myUserId,
    ...derived,
    ...live,
    isSubscribed: myUserId !== null && (room.subscribers ?? []).includes(myUserId),
    selectedUser: sheets.selectedUser,
    selectedSeatIndex: sheets.selectedSeatIndex,
    seatActions,
    interactions,
    sending,
    mentionDraft,
    headerHeight,
    refetchRoom,
  };
}
