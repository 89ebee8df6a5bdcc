/** A random pause below a limit that doubles with every failed attempt, so that clients do not return all at once. */
export function computeBackoffDelay(attempt: number, baseMs = 300, capMs = 5000): number {
  return Math.floor(Math.random() * Math.min(capMs, baseMs * 2 ** attempt));
}
