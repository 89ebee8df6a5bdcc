// Computes the state of the room's chest from the server's record and the current time.

/** The number of chests per day. */
export const CHEST_SLOTS = 10;
export const CHEST_MIN_SEATED = 5;

export interface ChestCountdown {
  state: 'off' | 'done' | 'waiting' | 'counting' | 'ready';
  /** 0 unless the state is "counting". */
  remainingMs: number;
  formatted: string | null;
  /** Occupied and required seats: "3/5". */
  seatProgress: string;
}

export interface ChestMoment {
  /** In milliseconds, by the server's clock. */
  endsAt?: number | null;
  /** The time that was left when the server sent the record. Used if `endsAt` is missing. */
  fallbackRemainingMs?: number | null;
  /** The server's clock minus the phone's, in milliseconds. */
  serverOffset?: number;
  now?: number;
  running?: boolean;
  enabled?: boolean;
  /** How many of today's chests have been opened. */
  slotIndex?: number;
  totalSlots?: number;
  seatedCount?: number;
  minSeated?: number;
}

const isPositive = (value: unknown): value is number => typeof value === 'number' && value > 0;

/** "1:02:03", "5:00", "0:59" */
export function formatChestRemainingTime(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  const [h, m, s] = [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60), seconds % 60];
  const two = (value: number) => String(value).padStart(2, '0');
  return h > 0 ? `${h}:${two(m)}:${two(s)}` : `${m}:${two(s)}`;
}

export function computeChestCountdown({
  endsAt,
  fallbackRemainingMs,
  serverOffset = 0,
  now = Date.now(),
  running = false,
  enabled = true,
  slotIndex = 0,
  totalSlots = CHEST_SLOTS,
  seatedCount = 0,
  minSeated = CHEST_MIN_SEATED,
}: ChestMoment): ChestCountdown {
  const seatProgress = `${seatedCount}/${minSeated}`;
  const withoutTime = (state: ChestCountdown['state']) => ({
    state,
    remainingMs: 0,
    formatted: null,
    seatProgress,
  });
  if (!enabled) return withoutTime('off');
  if (slotIndex >= totalSlots) return withoutTime('done');
  if (!running || seatedCount < minSeated) return withoutTime('waiting');
  const fallbackMs = isPositive(fallbackRemainingMs) ? fallbackRemainingMs : 0;
  const remainingMs = isPositive(endsAt) ? Math.max(0, endsAt - (now + serverOffset)) : fallbackMs;
  if (remainingMs === 0) return withoutTime('ready');
  return { state: 'counting', remainingMs, formatted: formatChestRemainingTime(remainingMs), seatProgress };
}

/** Which image of the chest fits the state. */
export function variantOf(state: ChestCountdown['state']): 'ready' | 'normal' | 'waiting' {
  if (state === 'ready') return 'ready';
  return state === 'counting' ? 'normal' : 'waiting';
}
