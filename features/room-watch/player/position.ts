// Computes the position of a shared video.
import type { WatchState } from '@/shared/wire/room-activity';

const MAX_DRIFT_SEC = 3;
const NEAR_END_SEC = 5;

/** Position in seconds. `serverNow` is a time of the server's clock. */
export function expectedPosition(watch: WatchState | null, serverNow: number): number {
  if (!watch) return 0;
  const { positionSec, isPlaying, updatedAtServerMs, rate, durationSec } = watch;
  if (!isPlaying) return positionSec;
  const elapsedSec = Math.max(0, (serverNow - updatedAtServerMs) / 1000);
  const position = positionSec + elapsedSec * (rate || 1);
  return durationSec && durationSec > 0 ? Math.min(position, durationSec) : position;
}

export const isDrifted = (position: number, expected: number): boolean =>
  Math.abs(position - expected) > MAX_DRIFT_SEC;

/** Whether a video has really ended. Players also report an end when they give up early, far from the last second. */
export const isAtEnd = (position: number, durationSec = 0): boolean =>
  durationSec > 0 && position >= durationSec - NEAR_END_SEC;
