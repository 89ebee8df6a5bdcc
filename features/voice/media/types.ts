/** The sound of a call on this phone: where it goes, and when it begins and ends. */
export interface AudioSession {
  /** Speech in both directions; a Bluetooth device before a headset before the loudspeaker. */
  configure: () => Promise<void>;
  start: () => Promise<void>;
  stop: () => Promise<void>;
  /** Names such as "speaker", "headset" and "bluetooth". */
  getOutputs: () => Promise<string[]>;
  selectOutput: (name: string) => Promise<void>;
  /** For voices that are yet to come, from 0 to 1. */
  setDefaultVolume: (volume: number) => Promise<void>;
}

/** One microphone that somebody else has published. */
export interface RemoteAudio {
  readonly id: string;
  readonly isMicrophone: boolean;
  readonly isMuted: boolean;
  /** This phone has asked for it. */
  readonly isWanted: boolean;
  /** Its sound arrives. */
  readonly isSubscribed: boolean;
  setSubscribed: (isSubscribed: boolean) => void;
  /** From 0 to 1. Nothing happens while no sound arrives. */
  setVolume: (volume: number) => void;
  setAudible: (isAudible: boolean) => void;
}

export interface RemoteSpeaker {
  readonly userId: string;
  readonly isSpeaking: boolean;
  /** From 0 to 1. */
  readonly audioLevel: number;
  /** Null while the server has not told. */
  readonly rights: { canPublish: boolean; canSubscribe: boolean } | null;
  readonly audio: readonly RemoteAudio[];
}

export interface LocalMicrophone {
  readonly canPublish: boolean;
  readonly isSpeaking: boolean;
  readonly audioLevel: number;
  /** As the voice client counts it: published and not muted. */
  readonly isEnabled: boolean;
  /** Null while nothing is published. */
  readonly track: { readonly id: string; readonly isMuted: boolean; readonly hasEnded: boolean } | null;
  /** Captures and publishes, or turns the published track on again. */
  enable: () => Promise<void>;
  unmute: () => Promise<void>;
  mute: () => Promise<void>;
  /** Lets go of the phone's microphone. */
  unpublish: () => Promise<void>;
}

export type MediaRoomEvent =
  | { type: 'activeSpeakersChanged' }
  | { type: 'localSpeakingChanged'; isSpeaking: boolean }
  /** Somebody came or went, or their tracks did. */
  | { type: 'participantsChanged' }
  /** The own right to publish came or went. */
  | { type: 'rightsChanged' }
  /** The system, or the server, has silenced or ended the microphone. */
  | { type: 'microphoneInterrupted' }
  | { type: 'audioPublished'; speaker: RemoteSpeaker; audio: RemoteAudio }
  | { type: 'audioSubscribed'; speaker: RemoteSpeaker; audio: RemoteAudio }
  | { type: 'audioUnsubscribed'; audioId: string }
  | { type: 'remoteMuteChanged'; userId: string; isMuted: boolean }
  /** Of the own link, as the server calls it. */
  | { type: 'qualityChanged'; quality: string }
  | { type: 'reconnecting' }
  | { type: 'reconnected' }
  | { type: 'disconnected'; reason: number | undefined; reasonName: string };

export interface MediaRoom {
  readonly state: 'connecting' | 'connected' | 'reconnecting' | 'disconnected';
  readonly userId: string;
  readonly microphone: LocalMicrophone;
  readonly speakers: readonly RemoteSpeaker[];
  readonly activeSpeakers: readonly { userId: string; audioLevel: number }[];
  /** Hears nobody until a microphone is subscribed. */
  connect: (url: string, token: string, transport: 'all' | 'relay') => Promise<void>;
  disconnect: () => Promise<void>;
  /** For the client's own resumes; the connection stays as it is. */
  renewToken: (token: string) => void;
  restartIce: () => Promise<void>;
  /** Of sound, since the connection began; null when unknown. */
  readReceivedBytes: () => Promise<number | null>;
}

export interface MediaClient {
  /** The library is large and loaded at the first call of this; rooms can be created afterwards. */
  load: () => Promise<void>;
  createRoom: (listener: (event: MediaRoomEvent) => void) => MediaRoom;
  audio: AudioSession;
}
