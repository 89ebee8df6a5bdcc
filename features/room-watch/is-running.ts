import { serverNow } from '@/lib/time/server-clock';
import type { WatchState } from '@/shared/wire/room-activity';
import { expectedPosition, isAtEnd } from './player/position';

/** Whether the shared video still plays. Only the owner's phone reports its end, and the owner may have left. */
export const isRunning = (watch: WatchState | null): boolean =>
  !!watch?.isPlaying && !isAtEnd(expectedPosition(watch, serverNow()), watch.durationSec);
