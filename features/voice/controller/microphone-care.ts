// Repairs a microphone that should be live but isn't, and closes one that is live but shouldn't be.
import { currentAppState } from '@/lib/platform/app-state';
import { useRoomStore } from '@/store/room.store';
import { syncMediaPermissions } from '../api';
import { computeMicRecoveryAction, shouldRunMicLivenessCheck } from '../audio-control';
import type { MediaRoom } from '../media/types';
import { recordAutoRepublish, recordSilentPublish } from '../policies/recovery-metrics';
import { computeSpeakerSelfHealAction, SPEAKING_LEVEL } from '../policies/self-heal';
import { useVoiceDebugStore, vLog, vWarn } from '../voice-debug';
import { publishVoiceDebugState } from './debug-state';
import type { Microphone } from './microphone';
import type { VoiceCore } from './voice-core';

const MAX_RECOVERIES = 3;
const RETRYING = 'Retrying mic...';

export class MicrophoneCare {
  private recoveryCount = 0;
  private isRecovering = false;
  private selfHealStep = 0;
  private selfHealLastActionMs = 0;

  constructor(
    private readonly core: VoiceCore,
    private readonly microphone: Microphone,
    private readonly reconnect: () => void,
  ) {}

  /** Called when the track was muted or has ended. */
  interrupted(): void {
    const { isMicMuted, isSeatMuted, isSeated } = this.core.inputs;
    const isMeantToBeOff =
      isMicMuted ||
      isSeatMuted ||
      !isSeated ||
      useRoomStore.getState().isMicMuted ||
      this.microphone.intent === 'off';
    if (isMeantToBeOff) vLog('[useRoomVoice] Ignoring track event because mic is intentionally muted');
    else if (Date.now() < this.microphone.ownActionUntilMs)
      vLog('[useRoomVoice] Ignoring track event caused by our own mute/unmute action');
    else void this.recover('track_event');
  }

  async recover(source: 'track_event' | 'liveness_watchdog' | 'app_resume'): Promise<void> {
    if (this.isRecovering) return;
    const room = this.core.connectedRoom;
    // Without the right to publish there is nothing to repair. The server reports when it is granted.
    const isDue = room?.microphone.canPublish && this.microphone.readIntent().voiceAllowed;
    if (room && isDue) await this.repair(room, source);
    else vLog(`[useRoomVoice] triggerMicRecovery (${source}) aborted: intent is off`);
    publishVoiceDebugState(this.core);
  }

  private async repair(room: MediaRoom, source: string): Promise<void> {
    const { track, isEnabled } = room.microphone;
    const action = computeMicRecoveryAction({
      // `recover` has already checked these four.
      micIntentOn: true,
      speakerOn: true,
      isSeated: true,
      isForceMuted: false,
      retryCount: this.recoveryCount,
      maxRetries: MAX_RECOVERIES,
      trackExists: track !== null,
      trackMuted: track?.isMuted ?? false,
      trackEnded: track?.hasEnded ?? false,
      micEnabledInRoom: isEnabled,
    });
    if (action === 'none') {
      this.recoveryCount = 0;
      return;
    }
    if (action === 'mark_failed') {
      vWarn(`[useRoomVoice] Mic recovery failed after ${this.recoveryCount} retries. Syncing mic to off.`);
      this.giveUp();
      return;
    }
    this.isRecovering = true;
    this.recoveryCount += 1;
    try {
      const isLive = await this.microphone.reopen(room, `recovery_${source}`);
      if (isLive !== false) this.recoveryCount = 0;
      await this.core.route('mic-recovery');
    } catch (error) {
      vWarn(`[useRoomVoice] Mic recovery attempt ${this.recoveryCount} failed:`, error);
      if (this.recoveryCount >= MAX_RECOVERIES && this.core.room === room) this.giveUp();
    } finally {
      this.isRecovering = false;
    }
  }

  private giveUp(): void {
    this.recoveryCount = 0;
    this.microphone.switchOff();
  }

  checkLiveness(): void {
    const { isMicMuted, isSeated, isSeatMuted, speakerMuted } = this.core.inputs;
    const isDue = shouldRunMicLivenessCheck({
      appActive: currentAppState() === 'active',
      roomConnected: this.core.connectedRoom !== null,
      micIntentOn: !isMicMuted,
      isSeated,
      speakerOn: !speakerMuted,
      isForceMuted: isSeatMuted,
      isRecoveringMic: this.isRecovering,
    });
    if (isDue) void this.recover('liveness_watchdog');
  }

  /** Closes a microphone that is live although the user, the host or the seat forbids it. */
  checkDrift(): void {
    const room = this.core.connectedRoom;
    if (!room) return;
    const { isMicMuted, isSeatMuted, isSeated, speakerMuted } = this.core.inputs;
    const { trackLiveAllowed, voiceAllowed } = this.microphone.readIntent();
    const { track } = room.microphone;
    const isMeantToBeOff = isMicMuted || isSeatMuted || !isSeated || speakerMuted;
    if (track && !track.isMuted && !trackLiveAllowed && isMeantToBeOff) {
      vWarn('[useRoomVoice] Drift detected: track is live while mic is deliberately off! Muting track.');
      void this.microphone.silence(room);
      this.microphone.switchOff();
    }
    this.microphone.setVoiceDropped(!voiceAllowed);
  }

  /** Acts if the user speaks but no audio is sent: first publishes again, then restarts ICE, then reconnects. */
  healSilentPublish(): void {
    const { inputs, output, connectedRoom: room } = this.core;
    // During a reconnect no audio is sent, and the microphone's state is outdated.
    if (!room) return;
    if (!inputs.isSeated || inputs.isSeatMuted || output.isMicMuted) {
      this.showHealth(false, false, 0);
      return;
    }
    const { track, canPublish, audioLevel: level, isSpeaking } = room.microphone;
    const isLocalSpeaking = isSpeaking || level > SPEAKING_LEVEL;
    const trackPublished = track !== null && !track.hasEnded;
    const trackMuted = track?.isMuted ?? true;
    const { action, nextStep } = computeSpeakerSelfHealAction({
      isSeated: true,
      isMicIntentOn: true,
      isForceMuted: false,
      localAudioLevel: level,
      isLocalSpeaking,
      trackPublished,
      trackMuted,
      canPublishPermission: canPublish,
      currentStep: this.selfHealStep,
      lastActionTimestampMs: this.selfHealLastActionMs,
      nowMs: Date.now(),
    });
    const isHealthy = trackPublished && !trackMuted && canPublish;
    this.showHealth(isHealthy, isLocalSpeaking, level);

    if (action === 'none' && trackPublished && !trackMuted) this.selfHealStep = 0;
    if (action === 'none' || action === 'cooldown') return;
    // `Microphone` is still retrying. It gives up by itself and then tells the user.
    if (action === 'republish' && this.microphone.isAtWork) return;
    recordSilentPublish({ roomId: inputs.roomId, level });
    this.selfHealLastActionMs = Date.now();
    this.selfHealStep = nextStep;
    if (action === 'republish') this.republish();
    else if (action === 'ice_restart') this.restartIce(room);
    else {
      recordAutoRepublish('speaker_full_reconnect');
      vWarn(
        '[SpeakerSelfHeal] Still silent after ICE restart. Escalating to Step 3: Full voice reconnect...',
      );
      this.reconnect();
    }
  }

  private showHealth(isHealthy: boolean, isSpeaking: boolean, localAudioLevel: number): void {
    const { voiceError, setVoiceError } = useRoomStore.getState();
    const { updateDebugState } = useVoiceDebugStore.getState();
    if (!isHealthy && isSpeaking) {
      setVoiceError(RETRYING);
      updateDebugState({ publishHealth: 'retrying mic', localAudioLevel });
      return;
    }
    if (voiceError === RETRYING) setVoiceError(null);
    updateDebugState({ publishHealth: isHealthy ? 'healthy' : 'idle', localAudioLevel });
  }

  private republish(): void {
    recordAutoRepublish('speaker_silent_publish');
    vWarn('[SpeakerSelfHeal] Silent publish detected. Step 1: Republishing mic...');
    this.microphone.forgetRetries();
    void this.microphone.update();
    const { roomId } = this.core.inputs;
    if (roomId) void syncMediaPermissions(roomId);
  }

  private restartIce(room: MediaRoom): void {
    recordAutoRepublish('speaker_ice_restart');
    vWarn('[SpeakerSelfHeal] Still silent after republish. Step 2: Restarting ICE...');
    room.restartIce().catch((error) => vWarn('[SpeakerSelfHeal] ICE restart failed:', error));
  }
}
