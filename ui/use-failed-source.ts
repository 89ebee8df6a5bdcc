import { useCallback, useEffect, useState } from 'react';
import { onReconnected } from '@/lib/event-buses';

/** A weak line loses single files, which may arrive at the next attempt. Each pause gets up to twice as long by chance. */
const RETRY_PAUSES_MS = [15_000, 60_000];
/** After an outage all clients reconnect, and must not load their pictures at the same time. */
const MAX_RECONNECT_DELAY_MS = 10_000;

interface Failure {
  source: unknown;
  count: number;
  isRetried: boolean;
}

/**
 * Whether a picture or another file couldn't be loaded, and a function that reports this. It becomes false again for two more
 * attempts, and for another one whenever the server is back. Otherwise a row that stays on screen would never get its picture.
 */
export function useFailedSource(source: unknown): [hasFailed: boolean, fail: () => void] {
  const [last, setLast] = useState<Failure | null>(null);
  // When a list reuses the row, the next picture must get its own attempts.
  if (last && last.source !== source) setLast(null);
  const hasFailed = last !== null && last.source === source && !last.isRetried;
  const count = last?.count ?? 0;

  useEffect(() => {
    if (!hasFailed) return;
    const retryIn = (ms: number) => setTimeout(() => setLast({ source, count, isRetried: true }), ms);
    const pause = RETRY_PAUSES_MS[count - 1];
    let timer = pause && retryIn(pause * (1 + Math.random()));
    const stop = onReconnected(() => {
      clearTimeout(timer);
      timer = retryIn(Math.random() * MAX_RECONNECT_DELAY_MS);
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [hasFailed, count, source]);

  const fail = useCallback(
    () => setLast((before) => ({ source, count: (before?.count ?? 0) + 1, isRetried: false })),
    [source],
  );
  return [hasFailed, fail];
}
