/** The phone's audio session for calls, and its outputs. */
export interface AudioSession {
  /** Sets up two-way speech. Prefers Bluetooth, then a headset, then the loudspeaker. */
  configure: () => Promise<void>;
  start: () => Promise<void>;
  stop: () => Promise<void>;
  /** Names such as "speaker", "headset" and "bluetooth". */
  getOutputs: () => Promise<string[]>;
  selectOutput: (name: string) => Promise<void>;
  /** Volume of tracks that arrive later, from 0 to 1. */
  setDefaultVolume: (volume: number) => Promise<void>;
}

/** An audio track that another participant has published. */
export interface RemoteAudio {
  readonly id: string;
  readonly isMicrophone: boolean;
  readonly isMuted: boolean;
  /** This phone has requested it. */
  readonly isWanted: boolean;
  /** Its audio is arriving. */
  readonly isSubscribed: boolean;
  setSubscribed: (isSubscribed: boolean) => void;
  /** From 0 to 1. Has no effect while no audio arrives. */
  setVolume: (volume: number) => void;
  setAudible: (isAudible: boolean) => void;
}

/** Somebody else in the voice room, speaking or not. */
export interface RemoteUser {
  readonly userId: string;
  readonly isSpeaking: boolean;
  /** From 0 to 1. */
  readonly audioLevel: number;
  /** Null until the server has reported them. */
  readonly rights: { canPublish: boolean; canSubscribe: boolean } | null;
  readonly audio: readonly RemoteAudio[];
}

export interface LocalMicrophone {
  readonly canPublish: boolean;
  readonly isSpeaking: boolean;
  readonly audioLevel: number;
  /** By the voice library's definition: published and not muted. */
  readonly isEnabled: boolean;
  /** Null while nothing is published. */
  readonly track: { readonly id: string; readonly isMuted: boolean; readonly hasEnded: boolean } | null;
  /** Captures and publishes a track, or unmutes the published one. */
  enable: () => Promise<void>;
  unmute: () => Promise<void>;
  mute: () => Promise<void>;
  /** Releases the phone's microphone. */
  unpublish: () => Promise<void>;
}

export type MediaRoomEvent =
  | { type: 'activeSpeakersChanged' }
  | { type: 'localSpeakingChanged'; isSpeaking: boolean }
  /** A participant, or one of their tracks, was added or removed. */
  | { type: 'participantsChanged' }
  /** The user's right to publish was granted or revoked. */
  | { type: 'rightsChanged' }
  /** The system or the server has muted or ended the microphone's track. */
  | { type: 'microphoneInterrupted' }
  | { type: 'audioPublished'; user: RemoteUser; audio: RemoteAudio }
  | { type: 'audioSubscribed'; user: RemoteUser; audio: RemoteAudio }
  | { type: 'audioUnsubscribed'; audioId: string }
  | { type: 'remoteMuteChanged'; userId: string; isMuted: boolean }
  /** Quality of the user's own connection, as the server names it. */
  | { type: 'qualityChanged'; quality: string }
  | { type: 'reconnecting' }
  | { type: 'reconnected' }
  | { type: 'disconnected'; reason: number | undefined; reasonName: string };

export interface MediaRoom {
  readonly state: 'connecting' | 'connected' | 'reconnecting' | 'disconnected';
  readonly userId: string;
  readonly microphone: LocalMicrophone;
  readonly remoteUsers: readonly RemoteUser[];
  /** Everybody who is speaking now, including the user. */
  readonly activeSpeakers: readonly { userId: string; audioLevel: number }[];
  /** Receives no audio until a track is subscribed. */
  connect: (url: string, token: string, transport: 'all' | 'relay') => Promise<void>;
  disconnect: () => Promise<void>;
  /** Used when the library resumes a connection. Does not reconnect. */
  renewToken: (token: string) => void;
  /** Looks for a new network path for the audio, without reconnecting. */
  restartIce: () => Promise<void>;
  /** Bytes of audio received since the connection was opened, or null if unknown. */
  readReceivedBytes: () => Promise<number | null>;
}

export interface MediaClient {
  /** Loads the library, which is large. Call it before `createRoom`. */
  load: () => Promise<void>;
  /** The library joins the room again by itself after a lost connection. It waits for `mayRejoin` first. */
  createRoom: (listener: (event: MediaRoomEvent) => void, mayRejoin?: () => Promise<void>) => MediaRoom;
  audio: AudioSession;
}
