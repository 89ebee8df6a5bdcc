// Checks every second, also in the background, for problems that the voice library doesn't report.
import { vWarn } from '../voice-debug';
import type { Connection } from './connection';
import { DeafDetector } from './deaf-detector';
import type { MicrophoneCare } from './microphone-care';
import type { Speakers } from './speakers';
import type { VoiceCore } from './voice-core';

const TICK_MS = 1000;
/** Every fifth check is thorough: it also looks for a lost connection and for audio that doesn't flow. */
const TICKS_PER_THOROUGH_CHECK = 5;
/** How long the voice library may try to reconnect by itself. */
const STUCK_MS = 8000;

export class Watchdog {
  connectedAtMs = 0;
  /** When the voice library began to reconnect by itself; null otherwise. */
  reconnectingSinceMs: number | null = null;
  private timer: ReturnType<typeof setInterval> | undefined;
  private tick = 0;
  private readonly deafDetector: DeafDetector;

  constructor(
    private readonly core: VoiceCore,
    private readonly connection: Connection,
    private readonly speakers: Speakers,
    private readonly care: MicrophoneCare,
  ) {
    this.deafDetector = new DeafDetector(core, () => speakers.chooseSpeakers());
  }

  start(): void {
    clearInterval(this.timer);
    this.timer = setInterval(() => this.check(), TICK_MS);
  }

  stop(): void {
    clearInterval(this.timer);
    this.connectionChanged();
  }

  /** Resets what was measured on the previous connection. */
  connectionChanged(): void {
    this.reconnectingSinceMs = null;
    this.deafDetector.reset();
  }

  private check(): void {
    this.speakers.chooseSpeakers();
    const now = Date.now();
    const isStuck = this.reconnectingSinceMs !== null && now - this.reconnectingSinceMs > STUCK_MS;
    const { ladder, isConnecting } = this.connection;
    // Once the ladder has taken over, it decides when to try again. The server may have asked for a long wait.
    if (isStuck && !isConnecting && !ladder.isPending) {
      vWarn('[useRoomVoice] Stuck in Reconnecting state for > 8s. Forcing fresh reconnect...');
      this.reconnectingSinceMs = now;
      void this.connection.connect();
    }
    this.tick = (this.tick + 1) % TICKS_PER_THOROUGH_CHECK;
    if (this.tick === 0) this.checkThoroughly();
  }

  private checkThoroughly(): void {
    const { ladder, isConnecting } = this.connection;
    if (ladder.isIntentional || ladder.haltReason) return;
    const { room } = this.core;
    if (room?.state === 'disconnected') {
      vWarn('[Watchdog] LiveKit room is Disconnected while voice is enabled. Healing connection...');
      this.core.set({ ready: false });
      ladder.schedule();
      return;
    }
    if (!room) {
      if (isConnecting || ladder.isPending) return;
      vWarn('[Watchdog] No active LiveKit room instance while voice enabled. Initiating reconnect...');
      ladder.schedule();
      return;
    }
    this.care.healSilentPublish();
    if (this.core.isSpeakerOff) {
      this.deafDetector.reset();
      return;
    }
    this.speakers.repair();
    this.speakers.applyVolume(false);
    // A headset may also be connected while the phone is locked.
    void this.core.route('watchdog', 'default');
    if (!isConnecting && !ladder.isPending && this.reconnectingSinceMs === null)
      this.deafDetector.check(this.connectedAtMs).catch((error) => vWarn('[DeafDetector] failed:', error));
  }
}
