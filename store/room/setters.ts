import type { RoomSetters } from './actions';
import type { RoomState } from './state';

export function createSetters(change: (changes: Partial<RoomState>) => void): RoomSetters {
  const setterOf =
    <Field extends keyof RoomState>(field: Field) =>
    (value: RoomState[Field]): void =>
      change({ [field]: value });
  return {
    setRoomLevelUpEvent: setterOf('roomLevelUpEvent'),
    setWatchState: setterOf('watchState'),
    setShouldCloseAdminSheet: setterOf('shouldCloseAdminSheet'),
    setActiveCpLevelUp: setterOf('activeCpLevelUp'),
    setActiveSuperRocketRain: setterOf('activeSuperRocketRain'),
    setActivePrank: setterOf('activePrank'),
    setActiveTakeover: setterOf('activeTakeover'),
    setRoomPassword: setterOf('roomPassword'),
    setKickedOrLeftRoom: setterOf('kickedOrLeftRoom'),
    setExitedRoomId: setterOf('exitedRoomId'),
    setLastSeenSeq: setterOf('lastSeenSeq'),
    setIsResyncing: setterOf('isResyncing'),
    setVoiceState: setterOf('voiceState'),
    setVoiceError: setterOf('voiceError'),
    setVoiceQuality: setterOf('voiceQuality'),
    setActiveLeaderboardResult: setterOf('activeLeaderboardResult'),
    setRocketStatus: setterOf('rocketStatus'),
    setLampBalance: setterOf('lampBalance'),
    setActiveLuckyPocket: setterOf('activeLuckyPocket'),
    setSeatInvitation: setterOf('seatInvitation'),
    setRoomOccupantCount: setterOf('roomOccupantCount'),
    setRoomOccupantIds: setterOf('roomOccupantIds'),
    setPk: setterOf('pk'),
    setSendRoomMessage: setterOf('sendRoomMessage'),
    setSyncedMusic: setterOf('syncedMusic'),
    setMinimized: setterOf('isMinimized'),
    setIsInRoomScreen: setterOf('isInRoomScreen'),
  };
}
