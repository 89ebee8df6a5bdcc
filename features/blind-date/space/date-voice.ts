// The voice connection of a date. Rooms have one of their own.
import { audioRouteManager } from '@/features/voice/audio-route-manager';
import { dateMicrophone } from '@/features/voice/date-microphone';
import { isNonRetryableDisconnectReason, mediaClient } from '@/features/voice/media-client';
import { repeatUntilAnswered } from '@/lib/api/deeds';
import { ensureBluetoothPermission, ensureMicrophonePermission } from '@/lib/permissions';
import { disconnectActiveVoice, recordVoiceTeardown, waitForVoiceTeardown } from '@/lib/room-teardown';
import { sleep } from '@/lib/time/sleep';
import { fetchBlindDateToken } from '../api';

type Room = ReturnType<typeof mediaClient.createRoom>;
type RoomEvent = Parameters<Parameters<typeof mediaClient.createRoom>[0]>[0];

export interface DateVoiceState {
  connected: boolean;
  /** Why there is no voice connection; null without an error. */
  error: string | null;
  /** Whether either of the two is speaking. */
  isSpeaking: boolean;
}

export const SILENT: DateVoiceState = { connected: false, error: null, isSpeaking: false };

export const MIC_PERMISSION_DENIED = 'mic_permission_denied';

/** The shortest pause before the connection is tried again. It doubles after each failure. */
const RESTORE_MS = 2_000;
const MAX_RESTORE_MS = 30_000;

export class DateVoice {
  private room: Room | null = null;
  private isOver = false;
  /** Why the server closed the connection. The error of a failed `connect` doesn't tell. */
  private endedBy: string | null = null;
  private hasConnected = false;
  private isRestoring = false;
  private hasAskedForBluetooth = false;
  /** The user has refused the microphone. Without it, the date has no voices. */
  private lacksPermission = false;
  /** The phone has refused to record. The published track stays silent, whatever the user presses. */
  private needsNewTrack = false;

  constructor(
    private readonly id: string,
    private isMuted: boolean,
    private readonly tell: (change: Partial<DateVoiceState>) => void,
  ) {}

  async connect(): Promise<void> {
    try {
      this.lacksPermission = !(await ensureMicrophonePermission());
      if (this.lacksPermission) return this.change({ error: MIC_PERMISSION_DENIED });
      if (this.isOver) return;
      const { wsUrl, token } = await fetchBlindDateToken(this.id);
      await mediaClient.load();
      if (this.isOver) return;
      await disconnectActiveVoice();
      await waitForVoiceTeardown();
      await this.prepareSound();
      if (this.isOver) return;
      const room = mediaClient.createRoom((event) => this.follow(event));
      this.room = room;
      await room.connect(wsUrl, token, 'all');
      if (this.isOver) return void recordVoiceTeardown(room.disconnect());
      this.hasConnected = true;
      // The phone may have skipped the first start, because the end of the previous connection was still running.
      mediaClient.audio.start().catch(() => {});
      for (const { audio } of room.remoteUsers) for (const one of audio) one.setSubscribed(true);
      await this.applyMute();
      if (room.state !== 'disconnected') this.change({ connected: room.state === 'connected', error: null });
    } catch (error) {
      if (this.isOver) return;
      console.warn('[useBlindDateVoice] connect failed:', error);
      this.change({ error: this.endedBy || (error as Error)?.message || 'voice_connect_failed' });
      void this.restore();
    }
  }

  /**
   * Connects again after the first attempt has failed, or the voice library has given up, as it does after a minute without a
   * network. The server refuses the token if the date has ended meanwhile.
   */
  private async restore(): Promise<void> {
    if (this.isRestoring) return;
    this.isRestoring = true;
    let isRunning = true;
    let pause = RESTORE_MS;
    while (isRunning && !this.lacksPermission && (!this.room || this.room.state === 'disconnected')) {
      await sleep(pause * (1 + Math.random()));
      pause = Math.min(2 * pause, MAX_RESTORE_MS);
      isRunning = false;
      await repeatUntilAnswered(`voice of date ${this.id}`, async () => {
        if (!this.isOver) await fetchBlindDateToken(this.id);
        isRunning = !this.isOver;
      });
      if (isRunning) await this.connect();
    }
    this.isRestoring = false;
  }

  /** Prepares the phone's sound. Errors are ignored, because a date also works without a headset. */
  private async prepareSound(): Promise<void> {
    const { audio } = mediaClient;
    try {
      // Only once: at a reconnect, the voices would wait for the answer.
      if (!this.hasAskedForBluetooth) {
        this.hasAskedForBluetooth = true;
        await ensureBluetoothPermission();
      }
      if (this.isOver) return;
      await audio.configure();
      await audio.start();
      // `end` was called while the sound was starting, and couldn't stop it yet.
      if (this.isOver) return void recordVoiceTeardown(audio.stop());
      await audio.setDefaultVolume(1);
      await audioRouteManager.reconcileRoute('blind-date-connect');
    } catch {
      // The date continues with the phone's default sound.
    }
  }

  private follow(event: RoomEvent): void {
    if (event.type === 'audioPublished') event.audio.setSubscribed(true);
    else if (event.type === 'reconnecting') this.change({ connected: false, isSpeaking: false });
    else if (event.type === 'reconnected') {
      this.change({ connected: true });
      void this.applyMute();
    } else if (event.type === 'activeSpeakersChanged')
      this.change({ isSpeaking: (this.room?.activeSpeakers.length ?? 0) > 0 });
    else if (event.type === 'disconnected') {
      this.endedBy = event.reasonName;
      this.change({ connected: false, isSpeaking: false, error: event.reasonName });
      // Reconnecting after the user has opened the date on another phone would end its voice there.
      if (this.hasConnected && !isNonRetryableDisconnectReason(event.reason)) void this.restore();
    }
  }

  private change(change: Partial<DateVoiceState>): void {
    if (!this.isOver) this.tell(change);
  }

  setMuted(isMuted: boolean): void {
    this.isMuted = isMuted;
    if (isMuted || !this.lacksPermission) return void this.applyMute();
    this.lacksPermission = false;
    void this.connect();
  }

  /** Call it when the phone has refused to record. The next unmuting opens a new track. */
  refused(): void {
    this.needsNewTrack = true;
  }

  private async applyMute(): Promise<void> {
    const { isMuted, room } = this;
    if (room) dateMicrophone.state = isMuted ? 'muted' : 'live';
    try {
      // Muting doesn't wait for a reconnect, because the partner may still hear the user.
      if (isMuted) await room?.microphone.mute();
      else if (room?.state === 'connected') {
        if (this.needsNewTrack) await room.microphone.unpublish();
        this.needsNewTrack = false;
        await room.microphone.enable();
      }
    } catch {
      // Without a microphone, the user can still hear the partner.
    }
    // While the microphone was opening, muting it had no effect.
    if (isMuted !== this.isMuted) await this.applyMute();
  }

  /** Closes the connection. The next voice connection waits until this one has released the phone's sound. */
  end(): void {
    if (this.isOver) return;
    this.isOver = true;
    const { room } = this;
    this.room = null;
    dateMicrophone.state = 'none';
    const letGo = async () => {
      await room?.disconnect().catch(() => {});
      await mediaClient.audio.stop();
    };
    recordVoiceTeardown(letGo());
    audioRouteManager.reset();
  }
}
