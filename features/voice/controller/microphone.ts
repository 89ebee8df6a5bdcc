// Opens and closes the user's microphone. It is live only for a seated user who has switched it on.
import { ensureMicrophonePermission } from '@/lib/permissions';
import { useRoomStore } from '@/store/room.store';
import { syncMediaPermissions } from '../api';
import { computeMicIntentDetails, type MicIntentDetails } from '../audio-control';
import type { MediaRoom } from '../media/types';
import { microphoneExtras } from '../microphone-extras';
import { vLog, vWarn } from '../voice-debug';
import { publishVoiceDebugState } from './debug-state';
import type { VoiceCore } from './voice-core';

const MAX_RETRIES = 10;
const FIRST_RETRY_MS = 250;
const RETRY_GROWTH = 1.4;
const LONGEST_RETRY_MS = 2000;
const PERMISSION_SYNC_PAUSE_MS = 5000;

/** After an action of our own, the track may be muted for this long without being repaired. */
const OWN_ACTION_MS = 500;
/** The same after the user has muted themselves. */
const OWN_MUTE_MS = 2000;

export class Microphone {
  intent: 'on' | 'off' = 'off';
  ownActionUntilMs = 0;
  private retryCount = 0;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;
  private lastPermissionSyncMs = 0;
  /** The published track stays silent, whatever the user presses. */
  private needsNewTrack = false;
  /** The running operation. If the inputs change meanwhile, `update` runs again afterwards. */
  private running: { room: MediaRoom; isOutdated: boolean } | null = null;

  constructor(private readonly core: VoiceCore) {}

  /** An operation is running, or a retry is scheduled. */
  get isAtWork(): boolean {
    return this.retryTimer !== undefined || (this.running !== null && this.running.room === this.core.room);
  }

  /** Whether the microphone may be live, from the current state. */
  readIntent(): MicIntentDetails {
    const { inputs, output, isSpeakerOff, musicPlayingHere } = this.core;
    const { isMicMuted, isSeated } = useRoomStore.getState();
    return computeMicIntentDetails({
      selfMuted: output.isMicMuted || isMicMuted,
      forceMuted: inputs.isSeatMuted,
      seated: inputs.isSeated && isSeated,
      speakerOn: !isSpeakerOff,
      // Checked each time the microphone opens, because the user can change it in the phone's settings.
      permissionGranted: true,
      stateKnown: output.stateKnown,
      musicPlaying: musicPlayingHere,
    });
  }

  /** Switches the user's microphone button off, for example if the host mutes them or the phone can't open it. */
  switchOff(): void {
    this.core.set({ isMicMuted: true });
    useRoomStore.getState().setMicMuted(true);
  }

  /** Shows the microphone as off after the phone has refused it. The next press of the button tries again. */
  refused(): void {
    this.needsNewTrack = true;
    this.switchOff();
  }

  /** Applies the user's choice to mute or unmute. */
  applyMuteChoice(isMicMuted: boolean): void {
    this.core.set({ isMicMuted });
    if (!isMicMuted) return;
    this.intent = 'off';
    this.setVoiceDropped(true);
    this.cancelRetry();
  }

  /** Keeps the voice out of the microphone's track, which may still carry the user's music. */
  setVoiceDropped(isDropped: boolean): void {
    microphoneExtras.setMusicMixerDropVoice(isDropped);
  }

  cancelRetry(): void {
    clearTimeout(this.retryTimer);
    this.retryTimer = undefined;
  }

  forgetRetries(): void {
    this.cancelRetry();
    this.retryCount = 0;
  }

  /** Opens or closes the microphone to match the seat, the mutes and the right to publish. */
  async update(): Promise<void> {
    const { room, connectedRoom } = this.core;
    const running = this.running?.room === room ? this.running : null;
    if (running) running.isOutdated = true;
    if (connectedRoom && !running) await this.run(connectedRoom, () => this.applyInputs(connectedRoom));
    // Muting must not wait for a running operation or a reconnect: others may still hear the user.
    else if (room && !this.readIntent().trackLiveAllowed) await this.silence(room);
    publishVoiceDebugState(this.core);
  }

  /** Opens a microphone that should be live but isn't. Null if an operation is already running. */
  async reopen(room: MediaRoom, source: string): Promise<boolean | null> {
    return this.running?.room === room ? null : this.run(room, () => this.enable(source, true));
  }

  private async run<T>(room: MediaRoom, work: () => Promise<T>): Promise<T> {
    const run = { room, isOutdated: false };
    this.running = run;
    try {
      return await work();
    } finally {
      if (this.running === run) this.running = null;
      if (run.isOutdated) void this.update();
    }
  }

  private async applyInputs(room: MediaRoom): Promise<void> {
    const { inputs, output, musicPlayingHere } = this.core;
    if (!inputs.isSeated) {
      this.forgetRetries();
      this.setVoiceDropped(true);
      const closing = this.close(room);
      this.core.set({ isMicMuted: true });
      await closing;
      return;
    }
    if (inputs.isSeatMuted || (output.isMicMuted && !musicPlayingHere)) {
      this.forgetRetries();
      this.setVoiceDropped(true);
      const silencing = this.silence(room, inputs.isSeatMuted ? OWN_ACTION_MS : OWN_MUTE_MS);
      if (inputs.isSeatMuted) this.core.set({ isMicMuted: true });
      await silencing;
      return;
    }
    const { canPublish } = room.microphone;
    vLog(`[useRoomVoice] Checking canPublish permission: ${canPublish} (attempt ${this.retryCount})`);
    if (!canPublish) {
      this.awaitPublishRight();
      return;
    }
    try {
      await this.enable('updateMicState');
      this.forgetRetries();
    } catch (error) {
      vWarn('[useRoomVoice] Failed to enable microphone:', error);
      if (room !== this.core.room) return;
      if (this.retryCount >= MAX_RETRIES) this.switchOff();
      else this.retryLater();
    }
  }

  private awaitPublishRight(): void {
    vWarn(
      '[useRoomVoice] Local participant does not have canPublish permission yet. Triggering immediate permission sync...',
    );
    const { roomId } = this.core.inputs;
    const now = Date.now();
    if (roomId && this.retryCount === 0 && now - this.lastPermissionSyncMs > PERMISSION_SYNC_PAUSE_MS) {
      this.lastPermissionSyncMs = now;
      void syncMediaPermissions(roomId);
    }
    // After the last retry, the next `rightsChanged` event of the server starts again.
    if (this.retryCount < MAX_RETRIES) this.retryLater();
  }

  private retryLater(): void {
    if (this.retryTimer !== undefined) return;
    const delay = Math.min(LONGEST_RETRY_MS, FIRST_RETRY_MS * RETRY_GROWTH ** this.retryCount);
    this.retryCount += 1;
    this.retryTimer = setTimeout(() => {
      this.retryTimer = undefined;
      if (this.readIntent().trackLiveAllowed) void this.update();
      else vLog('[useRoomVoice] Mic retry skipped: trackLiveAllowed is false');
    }, delay);
  }

  async silence(room: MediaRoom, ownActionMs = OWN_ACTION_MS): Promise<void> {
    if (!room.microphone.track) return;
    this.ownActionUntilMs = Date.now() + ownActionMs;
    await room.microphone.mute().catch((error) => vWarn('[useRoomVoice] Muting failed:', error));
  }

  private async close(room: MediaRoom): Promise<void> {
    try {
      await room.microphone.unpublish();
      vLog('[useRoomVoice] Mic disabled (user is not seated)');
    } catch (error) {
      vWarn('[useRoomVoice] Error disabling mic on unseat:', error);
    }
  }

  /** Resolves to whether the microphone is live. `isFresh` opens a new track instead of unmuting. */
  private async enable(source: string, isFresh = false): Promise<boolean> {
    const decline = (why: string) => {
      vLog(`[useRoomVoice] enableMicrophone (${source}) aborted: ${why}`);
      return false;
    };
    if (!this.updateIntent().trackLiveAllowed) return decline('trackLiveAllowed is false');
    const room = this.core.connectedRoom;
    if (!room) return decline('room not connected');

    if (!(await ensureMicrophonePermission(false))) {
      this.switchOff();
      this.intent = 'off';
      this.setVoiceDropped(true);
      return decline('RECORD_AUDIO denied');
    }
    // The permission dialog may have been open for long.
    if (!this.updateIntent().trackLiveAllowed || this.core.connectedRoom !== room)
      return decline('intent turned off during permission check');

    this.ownActionUntilMs = Date.now() + OWN_ACTION_MS;
    this.setVoiceDropped(!this.readIntent().voiceAllowed);
    try {
      await this.core.startAudio();
      if (this.needsNewTrack) await this.close(room);
      this.needsNewTrack = false;
      const { track } = room.microphone;
      if (track && !track.hasEnded && !isFresh) await room.microphone.unmute();
      else await room.microphone.enable();
    } catch (error) {
      vWarn(`[useRoomVoice] enableMicrophone (${source}) failed:`, error);
      // A track that was opened for music may still carry the voice.
      if (!this.readIntent().voiceAllowed) await this.silence(room);
      throw error;
    }
    vLog(`[useRoomVoice] Microphone live (${source})`);
    return this.stillMayBeLive(room);
  }

  /** Closes the microphone again if the user has muted it or left the seat while it was opening. */
  private async stillMayBeLive(room: MediaRoom): Promise<boolean> {
    const { trackLiveAllowed, voiceAllowed } = this.updateIntent();
    this.setVoiceDropped(!voiceAllowed);
    const isSameRoom = this.core.room === room;
    if (trackLiveAllowed && isSameRoom) return true;
    if (isSameRoom && this.core.inputs.isSeated) await this.silence(room);
    else await this.close(room);
    return false;
  }

  private updateIntent(): MicIntentDetails {
    const details = this.readIntent();
    this.intent = details.intent;
    return details;
  }
}
