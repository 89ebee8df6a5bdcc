// Days, weeks and months begin at midnight in India, wherever the sandbox runs.

const DAY_MS = 86_400_000;
const IST_OFFSET_MS = 5.5 * 3_600_000;

export const iso = (time: number) => new Date(time).toISOString();

/** The last midnight before or at a time. */
export const dayStart = (time: number) =>
  Math.floor((time + IST_OFFSET_MS) / DAY_MS) * DAY_MS - IST_OFFSET_MS;

/** "2026-12-24". */
export const dateKey = (time: number) => iso(time + IST_OFFSET_MS).slice(0, 10);

/** "2026-12". */
export const monthKey = (time: number) => dateKey(time).slice(0, 7);

/** The start of the week: Monday's midnight. */
export function weekStart(time: number): number {
  const day = dayStart(time);
  const weekday = new Date(day + IST_OFFSET_MS).getUTCDay();
  return day - ((weekday + 6) % 7) * DAY_MS;
}

/** The start of the month. */
export function monthStart(time: number): number {
  const day = new Date(dayStart(time) + IST_OFFSET_MS);
  return day.setUTCDate(1) - IST_OFFSET_MS;
}

/** The start of the next month. No month has 32 days, so that many days after its start the next one has begun. */
export const monthEnd = (time: number) => monthStart(monthStart(time) + 32 * DAY_MS);

export const dayEnd = (time: number) => dayStart(time) + DAY_MS;

export const weekEnd = (time: number) => weekStart(time) + 7 * DAY_MS;
