export const MUSIC_ERROR_WINDOW_MS = 10_000;

export const pruneOldErrorTimestamps = (
  times: number[],
  now = Date.now(),
  windowMs = MUSIC_ERROR_WINDOW_MS,
): number[] => times.filter((time) => now - time <= windowMs);

/** Whether playback has failed often enough to report it. A single error may be temporary. */
export const shouldReportPlaybackError = (times: number[], threshold = 2): boolean =>
  times.length >= threshold;
