const INDIA_MS = 5.5 * 3_600_000;
const DAY_MS = 86_400_000;

const pad = (value: number) => String(value).padStart(2, '0');

/** "4d 13h 59m 59s" to the end of Sunday in India. */
export function getTimeUntilSundayIST(now = Date.now()): string {
  const wall = now + INDIA_MS;
  const daysLeft = (7 - new Date(wall).getUTCDay()) % 7;
  const end = (Math.floor(wall / DAY_MS) + daysLeft + 1) * DAY_MS - 1;
  const seconds = Math.floor((end - wall) / 1000);
  const [days, hours, minutes] = [86_400, 3_600, 60].map((unit) => Math.floor(seconds / unit)) as [
    number,
    number,
    number,
  ];
  return `${days}d ${pad(hours % 24)}h ${pad(minutes % 60)}m ${pad(seconds % 60)}s`;
}
