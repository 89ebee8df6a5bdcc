import { useEffect, useState } from 'react';

const MAX_RELOADS = 2;
const PAUSE_MS = 400;

interface Loading {
  address: string;
  /** Number of reloads so far. Use it in the picture's `key`, so that each reload starts afresh. */
  attempt: number;
  isWaiting: boolean;
  hasFailed: boolean;
}

const afresh = (address: string): Loading => ({ address, attempt: 0, isWaiting: false, hasFailed: false });

/** Retries a picture that fails to load, twice and with growing delays. */
export function useReloads(address: string) {
  const [held, setLoading] = useState(() => afresh(address));
  // The address changes when the list reuses the row for another picture.
  const loading = held.address === address ? held : afresh(address);
  if (loading !== held) setLoading(loading);
  const { attempt, isWaiting, hasFailed } = loading;

  useEffect(() => {
    if (!isWaiting) return;
    const again = () => setLoading({ ...afresh(address), attempt: attempt + 1 });
    const timer = setTimeout(again, (attempt + 1) * PAUSE_MS);
    return () => clearTimeout(timer);
  }, [address, attempt, isWaiting]);

  return {
    attempt,
    hasFailed: hasFailed || !address,
    fail: () =>
      setLoading({ ...loading, isWaiting: attempt < MAX_RELOADS, hasFailed: attempt >= MAX_RELOADS }),
    retry: () => setLoading(afresh(address)),
  };
}
