import { useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { useHunterStore } from '@/features/rooms/hunter';
import { roomModalSetters, useRoomModalsStore } from '@/features/rooms/room-modals.store';
import { useWallet } from '@/hooks/use-wallet';
import { useRoomStore } from '@/store/room.store';
import { RoomModals } from '../room-modals';
import { openGame } from './games';
import type { RoomModel } from './use-room-model';

interface RoomSheetsProps {
  model: RoomModel;
  onExit: () => void;
  onMinimize: () => void;
}

const actions = useRoomStore.getState();
const { setAnimationVisible: setHunterAnimationVisible } = useHunterStore.getState();
const dismissGameInvite = () => roomModalSetters.setIncomingGameInvite(null);

/** Gives the room's sheets all that they may need. */
export function RoomSheets({ model, onExit, onMinimize }: RoomSheetsProps) {
  const { room, selectedSeatIndex, interactions, seatActions, refetchRoom, ...people } = model;
  const wallet = useWallet();
  const live = useRoomStore(
    useShallow((s) => ({
      rocketStatus: s.rocketStatus,
      roomLevelUpEvent: s.roomLevelUpEvent,
      seatInvitation: s.seatInvitation,
      activeSuperRocketRain: s.activeSuperRocketRain,
      activeTakeover: s.activeTakeover,
    })),
  );
  const flags = useRoomModalsStore(
    useShallow((s) => ({
      emojiPickerVisible: s.emojiPickerVisible,
      emptySeatModalIndex: s.emptySeatModalIndex,
      exitOrMinimizeModalVisible: s.exitOrMinimizeModalVisible,
      giftDrawerVisible: s.giftDrawerVisible,
      membersModalVisible: s.membersModalVisible,
      musicModalVisible: s.musicModalVisible,
      rocketModalVisible: s.rocketModalVisible,
    })),
  );
  const isHunterAnimationVisible = useHunterStore((s) => s.isAnimationVisible);
  const [localSpeakerVolume, setLocalSpeakerVolume] = useState(100);
  const [localMicVolume, setLocalMicVolume] = useState(100);
  const [localMusicVolume, setLocalMusicVolume] = useState(80);

  return (
    <RoomModals
      {...people}
      {...live}
      {...flags}
      {...interactions}
      {...seatActions}
      room={room}
      refetchRoom={refetchRoom}
      selectedSeat={room.seatsArray?.find((seat) => seat.seatIndex === selectedSeatIndex) ?? null}
      wallet={wallet}
      isHunterAnimationVisible={isHunterAnimationVisible}
      handleExitRoom={onExit}
      handleMinimizeRoom={onMinimize}
      handleOpenGameFromCarousel={openGame}
      dismissGameInvite={dismissGameInvite}
      setActiveLeaderboardResult={actions.setActiveLeaderboardResult}
      setActiveSuperRocketRain={actions.setActiveSuperRocketRain}
      setActiveTakeover={actions.setActiveTakeover}
      setRoomLevelUpEvent={actions.setRoomLevelUpEvent}
      setSeatInvitation={actions.setSeatInvitation}
      setHunterAnimationVisible={setHunterAnimationVisible}
      setEmptySeatModalIndex={roomModalSetters.setEmptySeatModalIndex}
      setExitOrMinimizeModalVisible={roomModalSetters.setExitOrMinimizeModalVisible}
      setMembersModalVisible={roomModalSetters.setMembersModalVisible}
      setMusicModalVisible={roomModalSetters.setMusicModalVisible}
      setRocketModalVisible={roomModalSetters.setRocketModalVisible}
      setSelectedSeatIndex={roomModalSetters.setSelectedSeatIndex}
      setSelectedUser={roomModalSetters.setSelectedUser}
      localSpeakerVolume={localSpeakerVolume}
      localMicVolume={localMicVolume}
      localMusicVolume={localMusicVolume}
      setLocalSpeakerVolume={setLocalSpeakerVolume}
      setLocalMicVolume={setLocalMicVolume}
      setLocalMusicVolume={setLocalMusicVolume}
    />
  );
}
