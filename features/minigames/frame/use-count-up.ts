import { useEffect, useState } from 'react';

const TICKS = 24;
const TICK_MS = 30;

/** Counts up from 0 to the amount, once. To count again for another prize, give the component another `key`. */
export function useCountUp(amount: number): number {
  const [tick, setTick] = useState(0);
  useEffect(() => {
    if (amount <= 0) return;
    let count = 0;
    const timer = setInterval(() => {
      count += 1;
      setTick(count);
      if (count === TICKS) clearInterval(timer);
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [amount]);
  return Math.round((amount * tick) / TICKS);
}
