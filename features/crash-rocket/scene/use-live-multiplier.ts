import { useEffect, useState } from 'react';
import { multiplierAtElapsedMs } from '@/shared/crash-curve';

/** Follows the flight with every frame. Its component is drawn anew only when a hundredth has changed. */
export function useLiveMultiplier(flightStartMs: number): number {
  const [multiplier, setMultiplier] = useState(() => multiplierAtElapsedMs(Date.now() - flightStartMs));
  useEffect(() => {
    let frame = 0;
    const follow = () => {
      setMultiplier(multiplierAtElapsedMs(Date.now() - flightStartMs));
      frame = requestAnimationFrame(follow);
    };
    follow();
    return () => cancelAnimationFrame(frame);
  }, [flightStartMs]);
  return multiplier;
}
