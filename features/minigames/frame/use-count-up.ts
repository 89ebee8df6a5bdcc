import { useEffect, useState } from 'react';

const TICKS = 24;
const TICK_MS = 30;

/** A prize counted out before the winner's eyes. Each prize is counted by a component of its own. */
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
