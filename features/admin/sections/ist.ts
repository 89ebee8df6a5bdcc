// Dates as administrators type them: "2026-11-05 18:30", in Indian time wherever the phone is.

const IST_OFFSET_MS = 19_800_000;
const TYPED = /^(\d{4}-\d\d-\d\d)[ T](\d\d:\d\d)$/;

/** Empty if the instant is missing or invalid. */
export function toIstText(instant: number | string): string {
  const time = new Date(instant).getTime();
  if (Number.isNaN(time)) return '';
  return new Date(time + IST_OFFSET_MS).toISOString().slice(0, 16).replace('T', ' ');
}

/** The time as ISO text. Null for invalid dates, including 30 February. */
export function parseIstText(text: string): string | null {
  const [, date, time] = TYPED.exec(text.trim()) ?? [];
  const instant = new Date(`${date}T${time}:00+05:30`);
  if (!date || Number.isNaN(instant.getTime())) return null;
  return toIstText(instant.getTime()) === `${date} ${time}` ? instant.toISOString() : null;
}
