import { useEffect, useState } from 'react';
import type { HostTargetStatus } from '@/shared/wire/agency';
import { countdownText, daysLeft } from './standing';

/** The time to the end of the cycle, second by second, and the days to the end of the month. */
export function useCountdownText(status?: HostTargetStatus) {
  const [now, setNow] = useState(() => Date.now());
  const hasEnd = !!(status?.cycleEndIso ?? status?.monthEndIso);
  useEffect(() => {
    if (!hasEnd) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [hasEnd]);
  return { countdown: countdownText(status, now), days: daysLeft(status?.monthEndIso, now) };
}
