export const twoDigits = (value: number): string => String(value).padStart(2, '0');

/** "4:07" for a length in seconds. */
export const shortClock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;

/** "04:07" for a length in milliseconds; minutes go on past an hour. */
export function minutesAndSeconds(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}
