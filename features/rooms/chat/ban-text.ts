const MINUTE = 60_000;

/** How long a chat ban still lasts, as "12m left"; null when it has no end, or one that has passed. */
export function banTimeLeft(until: string | null | undefined, now: number): string | null {
  const left = Date.parse(until ?? '') - now;
  if (!(left > 0)) return null;
  const minutes = Math.ceil(left / MINUTE);
  if (minutes < 60) return `${minutes}m left`;
  const hours = Math.ceil(minutes / 60);
  return hours < 24 ? `${hours}h left` : `${Math.ceil(hours / 24)}d left`;
}
