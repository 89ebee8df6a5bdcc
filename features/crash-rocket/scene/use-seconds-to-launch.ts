import { useEffect, useState } from 'react';

const secondsTo = (time: number) => Math.ceil(Math.max(0, time - Date.now()) / 1_000);

/** Whole seconds until `time`. Always computed from the clock, so that late ticks don't add up. */
export function useSecondsToLaunch(time: number): number {
  const [seconds, setSeconds] = useState(() => secondsTo(time));
  useEffect(() => {
    const read = () => setSeconds(secondsTo(time));
    read();
    const timer = setInterval(read, 250);
    return () => clearInterval(timer);
  }, [time]);
  return seconds;
}
