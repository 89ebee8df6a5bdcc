import { useCallback, useEffect, useState } from 'react';
import { onConnected } from '@/lib/event-buses';

/** A weak line loses single files, which may arrive at the next attempt. Phones make each pause up to twice as long. */
const RETRY_PAUSES_MS = [15_000, 60_000];
/** After an outage all clients reconnect, and must not load their pictures at the same time. */
const MAX_RECONNECT_DELAY_MS = 10_000;
/** Each phone waits differently, but all places that show the same file try again together, and so share one request. */
const OWN_DELAY = Math.random();

type Progress = 'fine' | 'failed' | 'retrying';

interface Failure {
  source: unknown;
  count: number;
  progress: Progress;
}

/**
 * Says whether a picture or another file has failed to load. Report the end of each attempt to the returned function. After a
 * failure there are two more attempts, and another one whenever the server is back, because a row may stay on screen for long.
 */
export function useFailedSource(source: unknown): [Progress, (hasLoaded: boolean) => void] {
  const [last, setLast] = useState<Failure | null>(null);
  // When a list reuses the row, the next picture must get its own attempts.
  if (last && last.source !== source) setLast(null);
  const failure = last?.source === source ? last : null;
  const progress = failure?.progress ?? 'fine';
  const count = failure?.count ?? 0;

  useEffect(() => {
    if (progress !== 'failed') return;
    const retryIn = (ms: number) => setTimeout(() => setLast({ source, count, progress: 'retrying' }), ms);
    const pause = RETRY_PAUSES_MS[count - 1];
    let timer = pause && retryIn(pause * (1 + OWN_DELAY));
    const stop = onConnected(() => {
      clearTimeout(timer);
      timer = retryIn(OWN_DELAY * MAX_RECONNECT_DELAY_MS);
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [progress, count, source]);

  const report = useCallback(
    (hasLoaded: boolean) =>
      setLast((before) => {
        const count = before?.count ?? 0;
        // A success keeps the count. Otherwise a picture that loads in the small view only would be tried for ever.
        return hasLoaded
          ? { source, count, progress: 'fine' }
          : { source, count: count + 1, progress: 'failed' };
      }),
    [source],
  );
  return [progress, report];
}
