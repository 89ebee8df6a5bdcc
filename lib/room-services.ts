// Functions of features that the active room calls. Features register them here; until then they do nothing.
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot } from '@/shared/wire/room';
import type { HunterOpenedEvent, HunterRecord } from '@/shared/wire/room-activity';

export interface VoiceNotice {
  roomId: string;
  roomName: string;
  isMuted: boolean;
}

export interface RoomVoiceInputs {
  roomId: string;
  userId: string;
  isSeated: boolean;
  isSeatMuted: boolean;
  isMicMuted: boolean;
  seatedUserIds: string[];
  enabled: boolean;
  forceRelay: boolean;
  speakerMuted: boolean;
  hostUserId?: string;
  onUserSpeaking: (userId: string, isSpeaking: boolean) => void;
  onRemoteMuteChanged: (userId: string, isMuted: boolean) => void;
}

export interface RoomVoice {
  ready: boolean;
  error: unknown;
  retry: () => void;
}

export interface RoomServices {
  // Rooms and users
  resyncRoom: (roomId: string, password?: string | null) => Promise<RoomSnapshot | undefined>;
  leaveSeat: (roomId: string) => Promise<unknown>;
  leaveRoom: (roomId: string, signal: AbortSignal) => Promise<unknown>;
  /** Loads the room's whole state again. Events wait until it is there. */
  requestResync: () => void;
  replaceUser: (user: Partial<UserIdentity>) => void;
  setUserLevel: (userId: string, track: string, level: number) => void;
  /** Loads the user's name and picture, unless that was done already or the user is anonymous. */
  enqueueMissingUser: (userId: string) => void;
  flushMissingUserQueue: () => Promise<void>;
  /** After a reconnect: users who couldn't be loaded may be requested again at once. */
  resetRoomNegativeCache: () => void;
  /** The hunter is the room's chest, which opens after enough people have had a seat for some time. */
  setHunterState: (record: HunterRecord | null) => void;
  setHunterOpenedEvent: (event: HunterOpenedEvent | null) => void;
  clearHunter: () => void;
  resetRoomModals: () => void;

  // Effects
  playRocketLaunch: (launch: Record<string, unknown>, onDone: () => void) => void;
  playCrown: (holder: { userId: string; username: string; displayName: string }) => void;
  clearEffects: () => void;

  // Voice and sounds
  /** A hook, so it must not change after the first render. */
  useRoomVoice: (inputs: RoomVoiceInputs) => RoomVoice;
  prewarmMediaToken: (roomId: string, userId: string) => void;
  startRoomForegroundService: (notice: VoiceNotice) => unknown;
  updateRoomForegroundService: (notice: VoiceNotice) => unknown;
  stopRoomForegroundService: () => unknown;
  resetVoiceChangerActivation: () => void;
  playRemoteSoundboardPad: (padId: string) => unknown;
  /** Marks the user who has pressed a soundboard's pad as speaking while it plays. */
  rippleSoundboardPlayer: (
    userId: string,
    padId: string,
    onSpeaking: (userId: string, isSpeaking: boolean) => void,
  ) => void;
  handleListenerMusicPlaybackError: (
    roomId: string,
    isController: boolean,
    userId: string,
    url?: string,
  ) => unknown;
}

const nothing = () => {};
const NO_VOICE: RoomVoice = { ready: false, error: null, retry: nothing };

export const roomServices: RoomServices = {
  resyncRoom: async () => undefined,
  leaveSeat: async () => {},
  leaveRoom: async () => {},
  requestResync: nothing,
  replaceUser: nothing,
  setUserLevel: nothing,
  enqueueMissingUser: nothing,
  flushMissingUserQueue: async () => {},
  resetRoomNegativeCache: nothing,
  setHunterState: nothing,
  setHunterOpenedEvent: nothing,
  clearHunter: nothing,
  resetRoomModals: nothing,
  // The caller waits for the end of the launch.
  playRocketLaunch: (_launch, onDone) => onDone(),
  playCrown: nothing,
  clearEffects: nothing,
  useRoomVoice: () => NO_VOICE,
  prewarmMediaToken: nothing,
  startRoomForegroundService: nothing,
  updateRoomForegroundService: nothing,
  stopRoomForegroundService: nothing,
  resetVoiceChangerActivation: nothing,
  playRemoteSoundboardPad: nothing,
  rippleSoundboardPlayer: nothing,
  handleListenerMusicPlaybackError: nothing,
};

export const provideRoomServices = (services: Partial<RoomServices>): void =>
  void Object.assign(roomServices, services);
