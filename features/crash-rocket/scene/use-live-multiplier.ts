import { useEffect, useState } from 'react';
import { multiplierAtElapsedMs } from '@/shared/crash-curve';
import type { RocketState } from '../round/rocket-state';

type FlightClock = Pick<RocketState, 'flightStartMs' | 'stalled'>;

/**
 * Follows the flight with every frame, until its burst is overdue: nobody earns on a rocket that is gone. Its component
 * is drawn anew only when a hundredth has changed.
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
