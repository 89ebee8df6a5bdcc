import { useEffect, useState } from 'react';

/** Calls back every second; gives the function that ends it. */
export type Ticker = (tick: () => void) => () => void;

/** Also counts while nobody looks at the application. */
const ownTimer: Ticker = (tick) => {
  const timer = setInterval(tick, 1000);
  return () => clearInterval(timer);
};

/** Whole seconds, down to 0. */
export function useCountdown(ticker: Ticker = ownTimer) {
  const [seconds, setSeconds] = useState(0);
  const isRunning = seconds > 0;

  useEffect(() => {
    if (isRunning) return ticker(() => setSeconds((left) => Math.max(0, left - 1)));
  }, [isRunning, ticker]);

  return {
    seconds,
    start: setSeconds,
    /** Leaves a countdown alone that is under way. */
    startUnlessRunning: (from: number) => setSeconds((left) => left || from),
  };
}
