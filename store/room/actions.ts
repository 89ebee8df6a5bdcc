// The actions of the room store.
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomSnapshot, Seat } from '@/shared/wire/room';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import type { LuckyPocketGrabbed } from './events/visit-events';
import type { BroadcastItem, HeldRoom, RoomState, SeatGift, SyncedMusic, WsStatus } from './state';

export interface EnteredRoom {
  activeRoomId: string;
  roomName: string;
  photoUrl?: string | null;
  theme?: string | null;
  isSeated?: boolean;
  seatIndex?: number | null;
  password?: string | null;
  syncedMusic?: SyncedMusic;
}

type Setter<Field extends keyof RoomState> = (value: RoomState[Field]) => void;

/** Each sets the field that it is named after. */
export interface RoomSetters {
  setRoomLevelUpEvent: Setter<'roomLevelUpEvent'>;
  setWatchState: Setter<'watchState'>;
  setShouldCloseAdminSheet: Setter<'shouldCloseAdminSheet'>;
  setActiveCpLevelUp: Setter<'activeCpLevelUp'>;
  setActiveSuperRocketRain: Setter<'activeSuperRocketRain'>;
  setActivePrank: Setter<'activePrank'>;
  setActiveTakeover: Setter<'activeTakeover'>;
  setRoomPassword: Setter<'roomPassword'>;
  setKickedOrLeftRoom: Setter<'kickedOrLeftRoom'>;
  setExitedRoomId: Setter<'exitedRoomId'>;
  setLastSeenSeq: Setter<'lastSeenSeq'>;
  setIsResyncing: Setter<'isResyncing'>;
  setVoiceState: Setter<'voiceState'>;
  setVoiceError: Setter<'voiceError'>;
  setVoiceQuality: Setter<'voiceQuality'>;
  setActiveLeaderboardResult: Setter<'activeLeaderboardResult'>;
  setRocketStatus: Setter<'rocketStatus'>;
  setLampBalance: Setter<'lampBalance'>;
  setActiveLuckyPocket: Setter<'activeLuckyPocket'>;
  setSeatInvitation: Setter<'seatInvitation'>;
  /** Nobody calls it yet. */
  setRoomOccupantCount: Setter<'roomOccupantCount'>;
  /** Nobody calls it yet. */
  setRoomOccupantIds: Setter<'roomOccupantIds'>;
  setPk: Setter<'pk'>;
  setSendRoomMessage: Setter<'sendRoomMessage'>;
  /** Nobody calls it yet. */
  setSyncedMusic: Setter<'syncedMusic'>;
  setMinimized: Setter<'isMinimized'>;
  setIsInRoomScreen: Setter<'isInRoomScreen'>;
}

export interface RoomActions extends RoomSetters {
  setActiveRoom: (room: EnteredRoom) => void;
  /** Merges a snapshot of the active room. Snapshots of other rooms are ignored. */
  setRoom: (snapshot: RoomSnapshot | null, userId?: string | null) => void;
  /** Changes only these fields of the room. `setRoom` also updates microphones and counters. */
  patchRoom: (changes: Partial<HeldRoom>) => void;
  updateActiveRoom: (changes: Partial<RoomState>) => void;
  applyRoomEvent: (event: EventEnvelope | null | undefined, myUserId?: string | null) => void;
  refetchMissingSeatedUsers: () => void;
  setWsStatus: (status: WsStatus) => void;
  triggerReconnect: () => void;
  markEntryPlayed: (key: string) => void;

  optimisticTakeSeat: (seatIndex: number, userId: string) => void;
  /** Undoes a change of seat that the server has refused. Uses only `seats`. */
  rollbackTakeSeat: (
    seats: Seat[],
    seatIndex: number | null,
    isSeated: boolean,
    isMicMuted?: boolean,
  ) => void;
  optimisticVacateSeat: (userId: string) => void;
  optimisticUpdateMaxSeats: (count: number) => void;
  rollbackMaxSeats: (count: number, seats: Seat[]) => void;
  setSeated: (isSeated: boolean, seatIndex?: number | null) => void;
  setMicMuted: (isMuted: boolean) => void;
  setSpeakerMuted: (isMuted: boolean) => void;
  setUserMicMuted: (userId: string, isMuted: boolean) => void;

  /** Adds a share to the active pocket, as the event LUCKY_POCKET_GRABBED does. Nobody calls it yet. */
  updateLuckyPocket: (grab: LuckyPocketGrabbed) => void;
  appendChatMessage: (line: RoomChatLine) => void;
  removeChatMessage: (id: string) => void;
  /** Replaces all lines with one that says who has cleared the chat. */
  clearChatMessages: (userName?: string) => void;
  enqueueBroadcast: (item: BroadcastItem) => void;
  dismissActiveBroadcast: () => void;
  onRocketLaunchPlayed: (key: string) => void;
  setSpeakingUser: (userId: string, isSpeaking: boolean) => void;
  triggerSeatGift: (userId: string, gift: Omit<SeatGift, 'id'>) => void;
  /** An empty key removes the reaction. */
  setSeatReaction: (userId: string, key: string) => void;

  /** Leaves the active room and its seat. Never rejects. With `skipSeatLeave` the caller frees the seat. */
  disconnectRoom: (skipSeatLeave?: boolean) => Promise<void>;
  /** Clears the state at once, without telling the server. */
  leaveRoom: () => void;
  /** For a sign-out: clears what is kept from one room to the next. */
  forgetUser: () => void;
}
