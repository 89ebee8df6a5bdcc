/** "2h 5m". Invalid values count as 0. */
export function formatActivityMinutes(value?: number | null): string {
  // Rounding comes before the split into hours, so 59.6 becomes 60 and reads "1h 0m", not "60m".
  const minutes = Math.max(0, Math.round(Number(value) || 0));
  return minutes >= 60 ? `${Math.floor(minutes / 60)}h ${minutes % 60}m` : `${minutes}m`;
}

export function formatIstDateTime(value?: string | null): string {
  const time = value ? new Date(value) : null;
  // Catches missing and unreadable dates alike; `format` would throw a RangeError on an invalid
  // one.
  if (!time || Number.isNaN(time.getTime())) return '—';
  const text = new Intl.DateTimeFormat('en-IN', {
    timeZone: 'Asia/Kolkata',
    day: '2-digit',
    month: 'short',
    hour: '2-digit',
    minute: '2-digit',
    hour12: true,
  }).format(time);
  return `${text} IST`;
}
