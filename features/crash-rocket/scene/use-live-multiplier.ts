import { useEffect, useState } from 'react';
import { multiplierAtElapsedMs } from '@/shared/crash-curve';
import type { RocketState } from '../round/rocket-state';

type FlightClock = Pick<RocketState, 'flightStartMs' | 'stalled'>;

/**
 * The rising multiplier, updated every frame. It stops when the burst is overdue, as the rocket is probably
 * gone. React only renders again when the rounded value changes.
 */
export function useLiveMultiplier({ flightStartMs, stalled }: FlightClock): number {
  const [multiplier, setMultiplier] = useState(() => multiplierAtElapsedMs(Date.now() - flightStartMs));
  useEffect(() => {
    if (stalled) return;
    let frame = 0;
    const follow = () => {
      setMultiplier(multiplierAtElapsedMs(Date.now() - flightStartMs));
      frame = requestAnimationFrame(follow);
    };
    follow();
    return () => cancelAnimationFrame(frame);
  }, [flightStartMs, stalled]);
  return multiplier;
}
