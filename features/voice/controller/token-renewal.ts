import { renewMediaToken } from '../api';
import { vLog, vWarn } from '../voice-debug';
import type { VoiceCore } from './voice-core';

export const DEFAULT_LIFETIME_S = 600;
const RENEW_BEFORE_END_S = 60;
const SHORTEST_WAIT_MS = 10_000;
const AFTER_FAILURE_MS = 30_000;
/** The longest possible timeout. `setTimeout` fires at once for a longer one. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;

/** Keeps a valid token in the voice library, which needs it to resume a broken connection. */
export class TokenRenewal {
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly core: VoiceCore) {}

  cancel(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  schedule(expiresInSeconds: number): void {
    const wait = Math.max(SHORTEST_WAIT_MS, (expiresInSeconds - RENEW_BEFORE_END_S) * 1000);
    this.wait(Math.min(wait, LONGEST_WAIT_MS), () => void this.renewOnTime());
  }

  private wait(ms: number, then: () => void): void {
    this.cancel();
    this.timer = setTimeout(() => {
      this.timer = undefined;
      then();
    }, ms);
  }

  private async renewOnTime(): Promise<void> {
    const { room } = this.core;
    if (!room || room.state === 'disconnected') return;
    try {
      await this.renew();
      vLog('[useRoomVoice] Media token renewed');
    } catch (error) {
      if (this.core.room !== room) return;
      vWarn('[useRoomVoice] Renewing the media token failed:', error);
      // `schedule` then waits for another SHORTEST_WAIT_MS.
      this.wait(AFTER_FAILURE_MS, () => this.schedule(RENEW_BEFORE_END_S));
    }
  }

  async renew(): Promise<void> {
    const { room, inputs } = this.core;
    const renewed = await renewMediaToken(inputs.roomId);
    // The user may have changed rooms meanwhile.
    if (!renewed?.token || !room || this.core.room !== room) return;
    room.renewToken(renewed.token);
    this.schedule(renewed.expiresIn || DEFAULT_LIFETIME_S);
  }
}
