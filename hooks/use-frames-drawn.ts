import { useEffect, useState } from 'react';
import { afterFrame } from '@/lib/after-frame';

/**
 * How many frames a component has drawn, up to `most`. A heavy screen can render its parts one frame after
 * another, so that the first one appears at once.
 */
export function useFramesDrawn(most = 1): number {
  const [drawn, setDrawn] = useState(0);
  useEffect(() => {
    if (drawn < most) return afterFrame(() => setDrawn(drawn + 1));
  }, [drawn, most]);
  return drawn;
}
