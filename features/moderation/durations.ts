// Durations of bans and mutes in the whole application.

export interface MuteDuration {
  label: string;
  minutes: number;
  isDefault?: true;
}

export interface BanDuration extends MuteDuration {
  days: number;
}

/** Ten years stand for a permanent ban. */
const ROWS: MuteDuration[] = [
  { label: '5 Mins', minutes: 5 },
  { label: '15 Mins', minutes: 15 },
  { label: '30 Mins', minutes: 30 },
  { label: '1 Hour', minutes: 60, isDefault: true },
  { label: '6 Hours', minutes: 360 },
  { label: '12 Hours', minutes: 720 },
  { label: '1 Day', minutes: 1_440 },
  { label: '10 Days', minutes: 14_400 },
  { label: '30 Days', minutes: 43_200 },
  { label: '1 Year', minutes: 525_600 },
  { label: 'Permanent', minutes: 5_256_000 },
];

export const BAN_DURATION_OPTIONS: readonly BanDuration[] = ROWS.map((row) => ({
  ...row,
  days: row.minutes / 1_440,
}));

export const MUTE_DURATION_OPTIONS: readonly MuteDuration[] = ROWS.slice(0, -1);

/** Bans of this length or longer are permanent. */
export const PERMANENT_BAN_DAYS = 999;

/** How long a requested ban lasts: "3 days", "1 hour", "90 mins". Null for a permanent one. */
export function lengthOf(request: { durationDays?: number; durationMinutes?: number }): string | null {
  const days = request.durationDays || 1;
  if (days >= PERMANENT_BAN_DAYS) return null;
  // Requests from a country's console have only days. A server may send 0 minutes for them.
  const minutes = request.durationMinutes || Math.round(days * 1_440);
  const [unitMinutes, unit] = [[1_440, 'day'] as const, [60, 'hour'] as const].find(
    ([length]) => minutes % length === 0,
  ) ?? [1, 'min'];
  return `${minutes / unitMinutes} ${unit}${minutes === unitMinutes ? '' : 's'}`;
}
