import type {
  LocalTrackPublication,
  Participant,
  RemoteParticipant,
  RemoteTrack,
  RemoteTrackPublication,
  Room,
  RoomOptions,
} from 'livekit-client';
import { importLiveKit, playRemoteSound, resumeSoundOnTouch, stopRemoteSound } from './library';
import { LiveKitMicrophone } from './livekit-microphone';
import type { MediaRoom, MediaRoomEvent, RemoteAudio, RemoteUser } from './types';

let library: typeof import('livekit-client') | undefined;

export async function loadLiveKit(): Promise<void> {
  if (library) return;
  const loaded = await importLiveKit();
  loaded.setLogLevel(loaded.LogLevel.warn);
  library = loaded;
}

const OPTIONS: RoomOptions = {
  adaptiveStream: false,
  audioCaptureDefaults: {
    autoGainControl: true,
    echoCancellation: true,
    noiseSuppression: true,
    channelCount: 1,
    sampleRate: 48_000,
  },
  publishDefaults: { audioPreset: { maxBitrate: 32_000 }, dtx: false, red: false },
  // All versions of the server support two separate connections, one for sending and one for receiving.
  singlePeerConnection: false,
};

/**
 * The pauses between the library's attempts to restore a connection. Its own ones grow to ten seconds, which users would
 * notice when their line is back.
 */
const RETRY_DELAYS_MS = [0, 300, 1200, ...Array<number>(30).fill(1500)];

/** How long a break of the signalling goes unreported: audio usually survives a short one. */
const UNNOTICED_MS = 1000;

/** What the server last reported about a user. Each report is a new object. */
// biome-ignore lint/complexity/useLiteralKeys: the library has no public way
const recordOf = (user: Participant) => user['participantInfo'];

class LiveKitAudio implements RemoteAudio {
  constructor(private readonly publication: RemoteTrackPublication) {}

  get id() {
    return this.publication.trackSid;
  }
  get isMicrophone() {
    return this.publication.source === library!.Track.Source.Microphone;
  }
  get isMuted() {
    return this.publication.isMuted;
  }
  get isWanted() {
    return this.publication.isDesired;
  }
  get isSubscribed() {
    return this.publication.isSubscribed;
  }
  setSubscribed(isSubscribed: boolean) {
    this.publication.setSubscribed(isSubscribed);
  }
  setVolume(volume: number) {
    const { audioTrack } = this.publication;
    if (audioTrack && 'setVolume' in audioTrack)
      (audioTrack as { setVolume(v: number): void }).setVolume(volume);
  }
  setAudible(isAudible: boolean) {
    const track = this.publication.track?.mediaStreamTrack;
    if (track) track.enabled = isAudible;
  }
}

class LiveKitUser implements RemoteUser {
  constructor(private readonly participant: RemoteParticipant) {}

  get userId() {
    return this.participant.identity;
  }
  get isSpeaking() {
    return this.participant.isSpeaking;
  }
  get audioLevel() {
    return this.participant.audioLevel;
  }
  get rights() {
    return this.participant.permissions ?? null;
  }
  get audio() {
    return [...this.participant.audioTrackPublications.values()].map(
      (publication) => new LiveKitAudio(publication as RemoteTrackPublication),
    );
  }
}

class LiveKitRoom implements MediaRoom {
  readonly microphone: LiveKitMicrophone;
  /** The server's records of all users, from before the signalling broke. */
  private oldRecords = new Set<unknown>();

  constructor(
    private readonly room: Room,
    private readonly tell: (event: MediaRoomEvent) => void,
    private readonly mayRejoin: () => Promise<void>,
  ) {
    this.microphone = new LiveKitMicrophone(room, library!, () =>
      this.tell({ type: 'microphoneInterrupted' }),
    );
    this.follow();
  }

  get state() {
    // Audio continues while the signalling reconnects, but requests can't be sent.
    return this.room.state === 'signalReconnecting' ? 'reconnecting' : this.room.state;
  }
  get userId() {
    return this.room.localParticipant.identity;
  }
  get remoteUsers() {
    return [...this.room.remoteParticipants.values()].map((participant) => new LiveKitUser(participant));
  }
  get activeSpeakers() {
    return this.room.activeSpeakers.map(({ identity, audioLevel }) => ({ userId: identity, audioLevel }));
  }

  connect(url: string, token: string, transport: 'all' | 'relay') {
    const options = { autoSubscribe: false, rtcConfig: { iceTransportPolicy: transport } };
    this.guardJoins();
    return this.room.connect(url, token, options);
  }

  /**
   * A proxy may answer 404 while the voice server restarts. The library then calls `join` again from within `join`, without a
   * pause or an end. Here it fails instead, so that the next attempt waits and has a new token.
   *
   * The library does this for old servers that don't know the path `/rtc/v1`. With two connections, it never uses that path.
   *
   * After a lost connection, the library joins again by itself. That waits for `mayRejoin`.
   */
  private guardJoins() {
    const { engine } = this.room;
    if (!engine) return;
    const join = engine.join.bind(engine);
    let isJoining = false;
    engine.join = async (...request) => {
      if (isJoining) throw new Error('The voice server was not found');
      isJoining = true;
      try {
        if (this.room.state === 'reconnecting') await this.mayRejoin();
        return await join(...request);
      } finally {
        isJoining = false;
      }
    };
  }

  disconnect() {
    return this.room.disconnect();
  }

  renewToken(token: string) {
    // Does the same as when the server sends a new token.
    this.room.engine?.client.onTokenRefresh?.(token);
  }

  async restartIce() {
    await this.room.engine?.pcManager?.triggerIceRestart();
  }

  async readReceivedBytes() {
    const report = await this.room.engine?.pcManager?.subscriber?.getStats();
    if (!report) return null;
    let bytes = 0;
    report.forEach((entry) => {
      const kind = entry.kind ?? entry.mediaType;
      if (entry.type === 'inbound-rtp' && kind === 'audio') bytes += entry.bytesReceived ?? 0;
    });
    return bytes;
  }

  /** While the signalling is broken, the server's reports are lost. It never repeats who has left or fallen silent. */
  private doubtUsers() {
    const { activeSpeakers, localParticipant, remoteParticipants } = this.room;
    for (const speaker of activeSpeakers) speaker.audioLevel = 0;
    this.oldRecords = new Set([localParticipant, ...remoteParticipants.values()].map(recordOf));
  }

  /** Corrects the library's lists by what the server has reported since `doubtUsers`. */
  private forgetDoubted() {
    const { room, oldRecords } = this;
    // Whoever still speaks is reported soon.
    for (const speaker of room.activeSpeakers) if (speaker.audioLevel === 0) this.forgetSpeaker(speaker);
    // The server sends new records of all who are present, this user included. Without them, nobody is known to have left.
    if (oldRecords.has(recordOf(room.localParticipant))) return;
    for (const user of room.remoteParticipants.values()) {
      if (!oldRecords.has(recordOf(user))) continue;
      // biome-ignore lint/complexity/useLiteralKeys: the library has no public way
      room['handleParticipantDisconnected'](user.identity, user);
    }
  }

  /**
   * The server reports speakers only to those who receive their audio. So it won't tell this phone when this user stops
   * speaking.
   */
  private forgetSpeaker(user: Participant) {
    const { room } = this;
    if (!room.activeSpeakers.includes(user)) return;
    user.setIsSpeaking(false);
    user.audioLevel = 0;
    room.activeSpeakers = room.activeSpeakers.filter((one) => one !== user);
    this.tell({ type: 'activeSpeakersChanged' });
  }

  /** Translates the library's events into those of `MediaRoomEvent`. */
  private follow() {
    const { RoomEvent, ParticipantEvent, Track, DisconnectReason } = library!;
    const { room } = this;
    const changed = () => this.tell({ type: 'participantsChanged' });
    const isAudio = (one: { kind: string }) => one.kind === Track.Kind.Audio;
    const userAndAudio = (publication: RemoteTrackPublication, participant: RemoteParticipant) => ({
      user: new LiveKitUser(participant),
      audio: new LiveKitAudio(publication),
    });

    room.localParticipant.on(ParticipantEvent.IsSpeakingChanged, (isSpeaking) =>
      this.tell({ type: 'localSpeakingChanged', isSpeaking }),
    );
    room
      .on(RoomEvent.ActiveSpeakersChanged, () => this.tell({ type: 'activeSpeakersChanged' }))
      .on(RoomEvent.ParticipantConnected, changed)
      .on(RoomEvent.ParticipantDisconnected, changed)
      .on(RoomEvent.TrackUnpublished, changed)
      .on(RoomEvent.TrackSubscriptionFailed, changed)
      .on(RoomEvent.ParticipantPermissionsChanged, (_before, participant) => {
        if (participant === room.localParticipant) this.tell({ type: 'rightsChanged' });
      })
      .on(RoomEvent.LocalTrackPublished, (publication: LocalTrackPublication) => {
        if (publication.track && isAudio(publication)) this.microphone.watch(publication.track);
      })
      .on(RoomEvent.TrackPublished, (publication, participant) => {
        if (isAudio(publication))
          this.tell({ type: 'audioPublished', ...userAndAudio(publication, participant) });
      })
      .on(RoomEvent.TrackSubscribed, (track: RemoteTrack, publication, participant) => {
        if (!isAudio(track)) return;
        playRemoteSound(track);
        this.tell({ type: 'audioSubscribed', ...userAndAudio(publication, participant) });
      })
      .on(RoomEvent.TrackUnsubscribed, (track: RemoteTrack, publication, participant) => {
        if (!isAudio(track)) return;
        stopRemoteSound(track);
        this.forgetSpeaker(participant);
        this.tell({ type: 'audioUnsubscribed', audioId: publication.trackSid });
      })
      .on(RoomEvent.TrackMuted, (publication, { identity, isLocal }) => {
        if (!isLocal && isAudio(publication))
          this.tell({ type: 'remoteMuteChanged', userId: identity, isMuted: true });
      })
      .on(RoomEvent.TrackUnmuted, (publication, { identity, isLocal }) => {
        if (!isLocal && isAudio(publication))
          this.tell({ type: 'remoteMuteChanged', userId: identity, isMuted: false });
      })
      .on(RoomEvent.ConnectionQualityChanged, (quality, participant) => {
        if (!participant || participant.isLocal) this.tell({ type: 'qualityChanged', quality });
      })
      .on(RoomEvent.AudioPlaybackStatusChanged, () => {
        if (!room.canPlaybackAudio) resumeSoundOnTouch(() => room.startAudio());
      })
      .on(RoomEvent.SignalReconnecting, () => {
        this.doubtUsers();
        setTimeout(() => {
          if (room.state === 'signalReconnecting') this.tell({ type: 'reconnecting' });
        }, UNNOTICED_MS);
      })
      .on(RoomEvent.Reconnecting, () => {
        this.doubtUsers();
        this.tell({ type: 'reconnecting' });
      })
      .on(RoomEvent.Reconnected, () => {
        this.forgetDoubted();
        this.tell({ type: 'reconnected' });
      })
      .on(RoomEvent.Disconnected, (reason) => {
        const reasonName = reason === undefined ? 'UNKNOWN' : (DisconnectReason[reason] ?? String(reason));
        this.tell({ type: 'disconnected', reason, reasonName });
      });
  }
}

/** Call `loadLiveKit` first. */
export function createLiveKitRoom(
  listener: (event: MediaRoomEvent) => void,
  mayRejoin = async () => {},
): MediaRoom {
  const reconnectPolicy = new library!.DefaultReconnectPolicy(RETRY_DELAYS_MS);
  return new LiveKitRoom(new library!.Room({ ...OPTIONS, reconnectPolicy }), listener, mayRejoin);
}
