// Controls voice in the active room. `useRoomVoice` calls `update` with what the user and the room want.

import { onAppStateChange } from '@/lib/platform/app-state';
import { onNetworkChange } from '@/lib/platform/network';
import { registerActiveVoiceDisconnect } from '@/lib/room-teardown';
import { onMicrophoneRefused } from '@/modules/tavrio-voice-service';
import type { MediaToken } from '@/shared/wire/voice';
import { useRoomStore } from '@/store/room.store';
import { audioRouteManager } from '../audio-route-manager';
import type { MediaClient, MediaRoomEvent } from '../media/types';
import { classifyDisconnect } from '../policies/reconnect';
import { recordManualReconnectTap } from '../policies/recovery-metrics';
import { vLog, vWarn } from '../voice-debug';
import { Connection } from './connection';
import { ForegroundWatch } from './foreground-watch';
import { Microphone } from './microphone';
import { MicrophoneCare } from './microphone-care';
import { followRoomStore } from './room-changes';
import { ServerResync } from './server-resync';
import { Speakers } from './speakers';
import { Speaking } from './speaking';
import { DEFAULT_LIFETIME_S, TokenRenewal } from './token-renewal';
import { NO_INPUTS, VoiceCore, type VoiceInputs, type VoiceOutput } from './voice-core';
import { Watchdog } from './watchdog';

export type { VoiceInputs } from './voice-core';

/**
 * The link events are the ones `react` has no case for. Because its `default` branch passes what
 * is left to `linkChanged`, a new kind of event added to `MediaRoomEvent` will not compile until
 * it gets a case of its own or joins this type.
 */
type LinkEvent = Extract<MediaRoomEvent, { type: 'reconnecting' | 'reconnected' | 'disconnected' }>;

/**
 * The helpers share one `VoiceCore`, which holds the inputs, the output and the room. `update`
 * compares new inputs with the stored ones and acts on the differences, while media events come
 * back through `handle`. An empty `visit` means that no room is wanted, and most reactions then do
 * nothing.
 */
export class RoomVoiceController {
  private readonly core: VoiceCore;
  private readonly microphone: Microphone;
  private readonly speaking: Speaking;
  private readonly speakers: Speakers;
  private readonly care: MicrophoneCare;
  private readonly connection: Connection;
  private readonly renewal: TokenRenewal;
  private readonly serverResync: ServerResync;
  private readonly foreground: ForegroundWatch;
  private readonly watchdog: Watchdog;
  /**
   * `start` collects the unsubscribe functions here, and `stop` empties the list as it calls them,
   * so a second `stop` calls none of them twice.
   */
  private readonly stops: (() => void)[] = [];
  /** The current visit to a room. Entering the same room again is a new visit. */
  private visit = '';

  constructor(media: MediaClient) {
    const core = new VoiceCore(media);
    this.core = core;
    this.microphone = new Microphone(core);
    this.speaking = new Speaking(core, () => this.microphone.intent === 'on');
    this.speakers = new Speakers(core);
    // `connection` does not exist yet at this point, so it is reached through an arrow function
    // that looks it up when called. Passing `this.connection.connect` directly would fail here.
    this.care = new MicrophoneCare(core, this.microphone, () => void this.connection.connect());
    this.connection = new Connection(core, {
      onEvent: (event) => this.handle(event),
      onConnected: (mediaToken) => this.connected(mediaToken),
    });
    this.renewal = new TokenRenewal(core);
    this.serverResync = new ServerResync(core, this.speakers);
    this.foreground = new ForegroundWatch(core, this.speakers, this.speaking, this.care);
    this.watchdog = new Watchdog(core, this.connection, this.speakers, this.care);
  }

  getOutput = (): VoiceOutput => this.core.output;
  subscribe = (listener: () => void): (() => void) => this.core.subscribe(listener);

  start(): void {
    registerActiveVoiceDisconnect(() => this.leave('disconnectActiveVoice called'));
    this.stops.push(
      this.core.subscribe((before) => {
        // The listener gets the output as it was before the change. Comparing the two means that
        // other changes, such as `ready` or `error`, do not touch the microphone or the audio
        // route.
        if (before.isMicMuted !== this.core.output.isMicMuted) this.microphoneSwitched();
      }),
      onAppStateChange((state) => this.appStateChanged(state)),
      onMicrophoneRefused(() => this.microphone.refused()),
      this.followNetwork(),
      followRoomStore(this.core, this.speakers),
    );
  }

  stop(): void {
    // After a crash, the application begins again on the home screen, and must not open the microphone there.
    this.microphone.switchOff();
    // This goes through the normal update path while the listeners from `start` are still
    // attached, so a change of the microphone output is still noticed. They are removed last.
    this.update(NO_INPUTS);
    registerActiveVoiceDisconnect(null);
    for (const stop of this.stops.splice(0)) stop();
  }

  /** Applies the latest inputs from the user and the room. */
  update(inputs: VoiceInputs): void {
    const before = this.core.inputs;
    // The new inputs are stored before any step runs, because the steps below, such as
    // `speakerSwitched`, read them from the core. `before` keeps the old ones for the comparisons.
    this.core.inputs = inputs;
    const hasSatDown = inputs.isSeated && !before.isSeated;
    // The user may have pressed the microphone button before taking a seat: that choice applies now.
    if (inputs.isMicMuted !== before.isMicMuted || hasSatDown)
      this.microphone.applyMuteChoice(inputs.isMicMuted);
    // When the host unmutes the seat, the microphone stays off until the user opens it.
    if (inputs.isSeatMuted && !inputs.isMicMuted) this.microphone.switchOff();

    // The key joins the session and the room. If the session id goes from 7 to 8 in room "abc",
    // the key goes from "7 abc" to "8 abc", so voice leaves and connects again although the room
    // is the same. The session id is read only here, so a new one takes effect at the next
    // `update`.
    const visit =
      inputs.enabled && inputs.roomId ? `${useRoomStore.getState().roomSessionId} ${inputs.roomId}` : '';
    if (visit !== this.visit) this.changeRoom(visit);
    if (inputs.isSeated !== before.isSeated || inputs.isSeatMuted !== before.isSeatMuted)
      void this.microphone.update();
    if (inputs.speakerMuted !== before.speakerMuted || inputs.speakerVolume !== before.speakerVolume)
      void this.speakerSwitched();
    // Joining the ids into text compares their content, not the array object: a new array with the
    // same ids counts as the same. Order matters, so "a,b" and "b,a" count as a change.
    const isSeatingSame =
      inputs.hostUserId === before.hostUserId &&
      String(inputs.seatedUserIds) === String(before.seatedUserIds);
    if (!isSeatingSame && this.core.room) {
      this.speakers.chooseSpeakers();
      void this.core.route('seat-change');
    }
  }

  /** Call it when the user's own music starts or stops using the microphone's track. */
  setMusicPlayingHere(isPlaying: boolean): void {
    if (this.core.musicPlayingHere === isPlaying) return;
    this.core.musicPlayingHere = isPlaying;
    void this.microphone.update();
  }

  /** The user has pressed "retry". This also works after a refusal. */
  retry = (): void => {
    // The tap is counted even when there is no visit and nothing to reconnect.
    recordManualReconnectTap();
    if (!this.visit) return;
    // The halt must be lifted as well as the ladder reset: while a reason is set, a returning
    // network or a resumed application does not reconnect.
    this.connection.ladder.haltReason = null;
    this.connection.ladder.reset();
    this.watchdog.start();
    void this.connection.connect();
  };

  private changeRoom(visit: string): void {
    // The result is not awaited, but the clean-up in `leave` runs before it returns. It must come
    // before the starts below, or it would stop the watchdog and the resync of the new visit.
    if (this.visit) void this.leave(`room or voice changed (enabled=${this.core.inputs.enabled})`);
    this.visit = visit;
    this.connection.ladder.haltReason = null;
    if (!visit) return;
    this.watchdog.start();
    this.serverResync.start();
    void this.connection.connect().then(({ ok, inProgress, retryable }) => {
      // A retry is scheduled only for a real failure that may be tried again. If another attempt
      // is in progress, this call leaves the ladder alone.
      if (!ok && !inProgress && retryable) this.connection.ladder.schedule();
    });
  }

  /**
   * Begins the release, then stops all that belongs to the room without waiting for it. The
   * promise lets a caller wait for the release to end. `visit` stays as it is, so after a call
   * from the room teardown, `update` connects again only when the key changes.
   */
  private leave(reason: string): Promise<void> {
    const leaving = this.connection.release(reason);
    this.renewal.cancel();
    this.microphone.forgetRetries();
    this.foreground.stop();
    this.watchdog.stop();
    this.serverResync.stop();
    this.speakers.forgetRoom();
    audioRouteManager.reset();
    this.core.set({ ready: false, error: null });
    return leaving;
  }

  private connected({ expiresIn }: MediaToken): void {
    this.watchdog.connectionChanged();
    this.watchdog.connectedAtMs = Date.now();
    this.core.set({ stateKnown: true, ready: true });
    useRoomStore.getState().setVoiceState('connected');
    this.applyEverything();
    this.foreground.start();
    // A lifetime of 0 or a missing one falls back to the default.
    this.renewal.schedule(expiresIn || DEFAULT_LIFETIME_S);
  }

  /** Applies volume and microphone again, after a reconnect or an interruption by the phone. */
  private applyEverything(): void {
    // A user who has muted the room may be playing audio from another application.
    if (!this.core.isSpeakerOff) void this.core.startAudio();
    this.speakers.applyVolume(this.core.isSpeakerOff);
    void this.microphone.update();
  }

  private microphoneSwitched(): void {
    if (!this.visit) return;
    this.speakers.applyVolume();
    void this.core.route('mic-toggle');
    this.watchdog.start();
    void this.microphone.update();
  }

  private async speakerSwitched(): Promise<void> {
    // The choice is read once, so the route reason after the wait still matches the change that
    // began this call. A change of volume alone also comes through here, and with the sound on it
    // ends as "speaker-unmute".
    const { speakerMuted } = this.core.inputs;
    this.speakers.applyVolume(speakerMuted);
    if (!this.core.room) return;
    if (!speakerMuted) {
      await this.core.startAudio();
      // While the room's sound was off, the user's music has kept the microphone open, but without the voice.
      void this.microphone.update();
    }
    await this.core.route(speakerMuted ? 'speaker-mute' : 'speaker-unmute');
  }

  /**
   * Keeps an error in one reaction from reaching the code that delivers events. Only errors thrown
   * directly are caught: work started with `void` fails outside this block.
   */
  private handle(event: MediaRoomEvent): void {
    try {
      this.react(event);
    } catch (error) {
      vWarn(`[useRoomVoice] ${event.type} handler failed:`, error);
    }
  }

  private react(event: MediaRoomEvent): void {
    const { speakers, speaking, microphone } = this;
    switch (event.type) {
      case 'activeSpeakersChanged':
        speakers.chooseSpeakers();
        speaking.update();
        break;
      case 'localSpeakingChanged':
        speaking.ownChanged(event.isSpeaking);
        break;
      case 'participantsChanged':
        speakers.chooseSpeakers();
        break;
      case 'rightsChanged':
        // Retries counted under the old rights are dropped first, so the update starts afresh with
        // the new ones.
        microphone.forgetRetries();
        void microphone.update();
        break;
      case 'microphoneInterrupted':
        this.care.interrupted();
        break;
      case 'audioPublished':
        speakers.published(event.audio);
        break;
      case 'audioSubscribed':
        speakers.heard(event.audio);
        break;
      case 'audioUnsubscribed':
        speakers.lost(event.audioId);
        break;
      case 'remoteMuteChanged':
        speaking.remoteMuteChanged(event.userId, event.isMuted);
        speakers.chooseSpeakers();
        break;
      case 'qualityChanged':
        speakers.qualityChanged(event.quality);
        break;
      default:
        // While connecting, only the result of the attempt counts.
        if (!this.connection.isConnecting) this.linkChanged(event);
    }
  }

  private linkChanged(event: LinkEvent): void {
    const { setVoiceState } = useRoomStore.getState();
    if (event.type === 'reconnected') {
      this.resumed();
      return;
    }
    this.core.set({ ready: false });
    this.foreground.stop();
    setVoiceState('reconnecting');
    if (event.type === 'reconnecting') {
      // Keeps the time of the first event. If reconnecting is reported at 1000 and again at 4000,
      // the value stays 1000, so the whole interruption is measured.
      this.watchdog.reconnectingSinceMs ??= Date.now();
      this.core.set({ reconnecting: true });
      return;
    }
    const { ladder } = this.connection;
    const { reason, reasonName } = event;
    const initiator = ladder.isIntentional ? 'client_intentional' : 'server_or_network';
    vLog(
      `[useRoomVoice] LiveKit room disconnected: initiator=${initiator}, reason=${reasonName} (${reason})`,
    );
    this.watchdog.connectionChanged();
    this.speaking.update();
    const verdict = classifyDisconnect(reason, ladder.isIntentional);
    // The store already says "reconnecting" from above, which is right for this case. The other
    // two verdicts replace it with "idle" or "failed".
    if (verdict.action === 'reconnect') ladder.schedule();
    else if (verdict.action === 'ignore') setVoiceState('idle');
    else {
      ladder.halt(verdict.reasonName);
      setVoiceState('failed');
      if (verdict.message) this.core.set({ error: verdict.message });
    }
  }

  /** The voice library has restored the connection by itself. */
  private resumed(): void {
    this.connection.iceFailureCount = 0;
    this.connection.ladder.succeeded();
    this.watchdog.connectionChanged();
    this.watchdog.connectedAtMs = Date.now();
    this.core.set({ stateKnown: true, ready: true });
    useRoomStore.getState().setVoiceState('connected');
    this.applyEverything();
    this.foreground.start();
    void this.core.route('livekit-reconnected');
    // Unlike `connected`, this event brings no new token, so one is requested at once. A failure
    // is only logged and leaves the restored connection alone.
    this.renewal.renew().catch((error) => vWarn('[useRoomVoice] Renewing the media token failed:', error));
  }

  private followNetwork(): () => void {
    let wasOnline: boolean | undefined;
    return onNetworkChange(({ isConnected, isInternetReachable }) => {
      // Only an explicit `false` counts as unreachable. While reachability is still unknown, a
      // connected phone is treated as online.
      const isOnline = isConnected && isInternetReachable !== false;
      // The first report never counts as a return, since `wasOnline` is still undefined. Going
      // from false to true does, while true followed by true does nothing.
      const isBack = wasOnline === false && isOnline;
      wasOnline = isOnline;
      if (isBack && this.visit && !this.connection.ladder.haltReason) this.networkReturned();
    });
  }

  private networkReturned(): void {
    const { room, connectedRoom } = this.core;
    // A connection that survived only needs its sound and microphone applied again. One that the
    // library is already restoring is left alone. In every other case, including no room at all,
    // the ladder is hurried.
    if (connectedRoom) this.applyEverything();
    else if (room?.state !== 'reconnecting') {
      vWarn('[useRoomVoice] Network connectivity restored. Triggering voice reconnect...');
      this.connection.ladder.hurry();
    }
  }

  private appStateChanged(state: string): void {
    const { ladder } = this.connection;
    // Every state other than "active" stops the foreground watch, even outside a visit. It starts
    // again below only if the room is still connected; otherwise `connected` or `resumed` starts
    // it.
    if (state !== 'active') this.foreground.stop();
    if (state !== 'active' || !this.visit) return;
    vLog(`[useRoomVoice] App became active. Checking transport health... (halted: ${ladder.haltReason})`);
    if (ladder.haltReason) return;
    const { room, connectedRoom } = this.core;
    if (connectedRoom) {
      void this.core.route('app-resume', 'default');
      void this.care.recover('app_resume');
      this.applyEverything();
      this.foreground.start();
    } else if (room?.state !== 'reconnecting') ladder.hurry();
  }
}
