// Detects that others are talking while no audio arrives. The voice library doesn't report this.
import { vWarn } from '../voice-debug';
import type { VoiceCore } from './voice-core';

/** After connecting, the first audio may take this long. */
const GRACE_MS = 8000;
const TALKING_LEVEL = 0.05;
/** Repairs begin after this many checks in a row without new audio. */
const MAX_STALLED_CHECKS = 4;
const REPAIR_PAUSE_MS = 6000;

export class DeafDetector {
  private stalledChecks = 0;
  private ladderStep = 0;
  private lastActionMs = 0;
  private lastReceivedBytes = 0;

  constructor(
    private readonly core: VoiceCore,
    private readonly chooseSpeakers: () => void,
  ) {}

  reset(): void {
    this.stalledChecks = 0;
    this.ladderStep = 0;
  }

  async check(connectedAtMs: number): Promise<void> {
    const room = this.core.connectedRoom;
    if (!room) return;
    const isSomebodyTalking = room.activeSpeakers.some(
      ({ userId, audioLevel }) => userId !== room.userId && audioLevel > TALKING_LEVEL,
    );
    const unmutedTracks = room.remoteUsers.flatMap(({ audio }) => audio).filter(({ isMuted }) => !isMuted);
    if (Date.now() - connectedAtMs < GRACE_MS || !isSomebodyTalking || unmutedTracks.length === 0)
      return this.reset();

    const bytes = await room.readReceivedBytes().catch(() => null);
    if (this.core.room !== room) return;
    if (bytes !== null && bytes > this.lastReceivedBytes) {
      this.lastReceivedBytes = bytes;
      return this.reset();
    }
    const isStalled =
      bytes === null
        ? !unmutedTracks.some(({ isSubscribed }) => isSubscribed)
        : bytes > 0 && bytes === this.lastReceivedBytes;
    if (bytes !== null) this.lastReceivedBytes = bytes;
    this.stalledChecks = isStalled ? this.stalledChecks + 1 : 0;
    if (this.stalledChecks >= MAX_STALLED_CHECKS && Date.now() - this.lastActionMs >= REPAIR_PAUSE_MS)
      await this.repair();
  }

  /** Subscribes to the audio again. If that has failed twice, looks for a new network path (ICE). Then begins anew. */
  private async repair(): Promise<void> {
    const { room } = this.core;
    if (!room) return;
    this.lastActionMs = Date.now();
    this.ladderStep += 1;
    vWarn(
      `[DeafDetector] Stall confirmed with active remote speech (ticks=${this.stalledChecks}), climbing recovery ladder: Step ${this.ladderStep}`,
    );
    if (this.ladderStep <= 2) {
      this.chooseSpeakers();
      if (this.core.isSpeakerOff) return;
      for (const { audio } of room.remoteUsers)
        for (const one of audio)
          if (one.isWanted && !one.isMuted && !one.isSubscribed) one.setSubscribed(true);
    } else if (this.ladderStep === 3) {
      await room.restartIce().catch((error) => vWarn('[DeafDetector] Gentle ICE restart failed:', error));
    } else this.reset();
  }
}
