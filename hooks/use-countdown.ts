import { useEffect, useState } from 'react';

/** Calls `tick` every second. Returns the function that stops it. */
export type Ticker = (tick: () => void) => () => void;

/**
 * Also counts while the application is in the background. Phones stop its timers there, so missed seconds follow later,
 * except those in which the phone slept.
 */
const ownTimer: Ticker = (tick) => {
  const begun = performance.now();
  let ticks = 0;
  const timer = setInterval(() => {
    const due = Math.round((performance.now() - begun) / 1000);
    for (; ticks < due; ticks++) tick();
  }, 1000);
  return () => clearInterval(timer);
};

/** Counts whole seconds down to 0. */
export function useCountdown(ticker: Ticker = ownTimer) {
  const [seconds, setSeconds] = useState(0);
  const isRunning = seconds > 0;

  useEffect(() => {
    if (isRunning) return ticker(() => setSeconds((left) => Math.max(0, left - 1)));
  }, [isRunning, ticker]);

  return {
    seconds,
    start: setSeconds,
    startUnlessRunning: (from: number) => setSeconds((left) => left || from),
  };
}
