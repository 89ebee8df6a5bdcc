// A voice client for tests. The test sets its behaviour and reads what was called.
import type {
  LocalMicrophone,
  MediaClient,
  MediaRoom,
  MediaRoomEvent,
  RemoteAudio,
  RemoteUser,
} from './types';

/**
 * Repeats the fields without `readonly`, so that a test can change them. `volume` and `isAudible`
 * keep what the setters last received.
 */
export interface ScriptedAudio extends RemoteAudio {
  isMuted: boolean;
  isWanted: boolean;
  isSubscribed: boolean;
  volume: number;
  isAudible: boolean;
}

export interface ScriptedUser extends RemoteUser {
  isSpeaking: boolean;
  audio: ScriptedAudio[];
}

type LocalTrack = { id: string; isMuted: boolean; hasEnded: boolean };

/**
 * Its methods change only these fields and send no events. A test that needs
 * `microphoneInterrupted` sends it through the room's `tell`.
 */
class ScriptedMicrophone implements LocalMicrophone {
  canPublish = true;
  isSpeaking = false;
  audioLevel = 0;
  track: LocalTrack | null = null;
  /** Awaited before the microphone opens. A rejection makes publishing fail. */
  opening: () => Promise<void> = async () => {};
  openCount = 0;

  get isEnabled() {
    return this.isLive;
  }
  /** Whether others can hear the microphone. */
  get isLive() {
    return this.track !== null && !this.track.isMuted && !this.track.hasEnded;
  }
  enable = async () => {
    // Counted before the wait, so failed attempts count too. If the first opening rejects and the
    // second succeeds, the track is `mic-2`. A rejection leaves `track` as it was.
    this.openCount += 1;
    await this.opening();
    this.track = { id: `mic-${this.openCount}`, isMuted: false, hasEnded: false };
  };
  unmute = async () => {
    if (this.track) this.track.isMuted = false;
  };
  mute = async () => {
    if (this.track) this.track.isMuted = true;
  };
  unpublish = async () => {
    this.track = null;
  };
}

/**
 * Keeps the state of one connection in plain fields. Tests write to them directly, and send events
 * through `tell`, except for those that `addUser` and `drop` send themselves.
 */
class ScriptedRoom implements MediaRoom {
  state: MediaRoom['state'] = 'disconnected';
  userId = 'me';
  microphone = new ScriptedMicrophone();
  remoteUsers: ScriptedUser[] = [];
  activeSpeakers: { userId: string; audioLevel: number }[] = [];
  receivedBytes: number | null = 0;
  token = '';
  transport = '';
  iceRestarts = 0;

  constructor(
    private readonly client: ScriptedClient,
    readonly tell: (event: MediaRoomEvent) => void,
  ) {}

  async connect(_url: string, token: string, transport: 'all' | 'relay') {
    // Set before the wait, so a test can hold `connecting` open and look at the state, token and
    // transport meanwhile.
    Object.assign(this, { state: 'connecting', token, transport });
    await this.client.connecting();
    // `disconnect` or `drop` may have run during the wait. The check keeps a late success from
    // turning `disconnected` back into `connected`.
    if (this.state === 'connecting') this.state = 'connected';
  }
  disconnect = async () => {
    // Changes at once, even if `disconnecting` is still pending or rejects. Unlike `drop`, this
    // sends no `disconnected` event.
    this.state = 'disconnected';
    await this.client.disconnecting();
  };
  renewToken = (token: string) => {
    this.token = token;
  };
  restartIce = async () => {
    this.iceRestarts += 1;
  };
  readReceivedBytes = async () => this.receivedBytes;

  /** Adds a participant with an open microphone. */
  addUser(userId: string): ScriptedUser {
    const audio: ScriptedAudio = {
      id: `track-${userId}`,
      isMicrophone: true,
      isMuted: false,
      isWanted: false,
      isSubscribed: false,
      volume: 1,
      isAudible: true,
      // Both flags change together, as if the audio arrived at once, and no `audioSubscribed`
      // event follows. Using `audio` inside its own definition works because the setters run only
      // later.
      setSubscribed: (isSubscribed) => Object.assign(audio, { isWanted: isSubscribed, isSubscribed }),
      setVolume: (volume) => Object.assign(audio, { volume }),
      setAudible: (isAudible) => Object.assign(audio, { isAudible }),
    };
    const rights = { canPublish: true, canSubscribe: true };
    const speaker: ScriptedUser = { userId, isSpeaking: false, audioLevel: 0, rights, audio: [audio] };
    // Added before the event is sent, so a listener that reads `remoteUsers` already finds the new
    // user.
    this.remoteUsers.push(speaker);
    this.tell({ type: 'audioPublished', user: speaker, audio });
    return speaker;
  }
  /** Ends the connection from the server's side. */
  drop(reason?: number, reasonName = 'UNKNOWN') {
    // Updated before the event, so the listener sees a disconnected room without speakers.
    // `remoteUsers` and the microphone's track stay as they were.
    Object.assign(this, { state: 'disconnected', activeSpeakers: [] });
    this.tell({ type: 'disconnected', reason, reasonName });
  }
}

export class ScriptedClient implements MediaClient {
  rooms: ScriptedRoom[] = [];
  /** Awaited while a room connects. A rejection makes the attempt fail. */
  connecting: () => Promise<void> = async () => {};
  /** Awaited while a room disconnects. */
  disconnecting: () => Promise<void> = async () => {};
  audioSession: string[] = [];

  /**
   * The newest room. Earlier ones remain in `rooms`, so a test can compare attempts. Before the
   * first `createRoom` there is none, despite the `!`.
   */
  get room(): ScriptedRoom {
    return this.rooms.at(-1)!;
  }
  load = async () => {};
  /**
   * Takes no `mayRejoin`, because a scripted room never rejoins by itself.
   */
  createRoom = (listener: (event: MediaRoomEvent) => void) => {
    this.rooms.push(new ScriptedRoom(this, listener));
    return this.room;
  };
  /**
   * Only `start` and `stop` are recorded, in the order of the calls: one call's audio leaves
   * `['start', 'stop']` in `audioSession`.
   */
  audio = {
    configure: async () => {},
    start: async () => void this.audioSession.push('start'),
    stop: async () => void this.audioSession.push('stop'),
    getOutputs: async () => ['speaker'],
    selectOutput: async () => {},
    setDefaultVolume: async () => {},
  };
}
