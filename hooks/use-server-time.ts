import { useEffect, useState } from 'react';
import { sharedTicker } from '@/lib/app-activity';
import { serverNow } from '@/lib/time/server-clock';

/** The server's time, updated every second while the application is in the foreground. */
export function useServerTime(): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => sharedTicker.subscribe(() => setNow(serverNow())), []);
  return now;
}
