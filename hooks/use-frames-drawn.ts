import { useEffect, useState } from 'react';
import { afterFrame } from '@/lib/after-frame';

/**
 * How many frames a component has drawn, up to `most`. A heavy screen shows in each what people look at next, so that the
 * first comes at once.
 */
export function useFramesDrawn(most = 1): number {
  const [drawn, setDrawn] = useState(0);
  useEffect(() => {
    if (drawn < most) return afterFrame(() => setDrawn(drawn + 1));
  }, [drawn, most]);
  return drawn;
}
