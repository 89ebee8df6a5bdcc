// Start times for new events, in the phone's time zone.
import { EVENT_DURATIONS } from '@/shared/room-event-types';

const MINUTE_MS = 60_000;
/** The server requires five minutes. Just below that, the form leaves the decision to the server. */
const SOONEST_MS = 4 * MINUTE_MS;
const FURTHEST_MS = 7 * 24 * 60 * MINUTE_MS;
const SUGGESTED_AHEAD_MS = 15 * MINUTE_MS;
const MINUTE_STEP = 5;

export const DURATIONS = EVENT_DURATIONS;
export const DAY_OFFSETS = [0, 1, 2, 3, 4, 5, 6] as const;
export const HOURS = [12, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11] as const;
export const MINUTES = [0, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 55] as const;
export const HALVES = ['AM', 'PM'] as const;

/** The values of the time picker. */
export interface PickedTime {
  /** Days after today. */
  dayOffset: number;
  hour12: number;
  minute: number;
  amPm: (typeof HALVES)[number];
}

interface ScheduleRequest extends PickedTime {
  baseDate?: Date;
  durationMinutes: number;
}

export function computeScheduledEventTime({
  baseDate = new Date(),
  dayOffset,
  hour12,
  minute,
  amPm,
  durationMinutes,
}: ScheduleRequest) {
  const hour = (hour12 % 12) + (amPm === 'PM' ? 12 : 0);
  const startsAt = new Date(
    baseDate.getFullYear(),
    baseDate.getMonth(),
    baseDate.getDate() + dayOffset,
    hour,
    minute,
  );
  const ahead = startsAt.getTime() - baseDate.getTime();
  return {
    startsAt,
    endsAt: new Date(startsAt.getTime() + durationMinutes * MINUTE_MS),
    isTooSoon: ahead < SOONEST_MS,
    isTooFarAhead: ahead > FURTHEST_MS,
  };
}

/** 15 minutes from now, rounded up to five minutes. */
export function suggestedTime(now: Date): PickedTime {
  const time = new Date(now.getTime() + SUGGESTED_AHEAD_MS);
  time.setMinutes(Math.ceil(time.getMinutes() / MINUTE_STEP) * MINUTE_STEP, 0, 0);
  const hour = time.getHours();
  return {
    dayOffset: time.getDate() === now.getDate() ? 0 : 1,
    hour12: hour % 12 || 12,
    minute: time.getMinutes(),
    amPm: hour >= 12 ? 'PM' : 'AM',
  };
}

export const durationLabel = (minutes: number) => (minutes < 60 ? `${minutes}m` : `${minutes / 60}h`);
