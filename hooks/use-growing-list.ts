import { useEffect, useState } from 'react';
import { whenIdle } from '@/lib/when-idle';

const STEP = 10;

/**
 * Returns the beginning of a list, and more of it whenever the application is idle. Drawing all items at once would
 * block it.
 */
export function useGrowingList<T>(list: readonly T[], first = STEP): readonly T[] {
  const [count, setCount] = useState(first);
  const isWhole = count >= list.length;
  useEffect(() => {
    if (!isWhole) return whenIdle(() => setCount(count + STEP));
  }, [count, isWhole]);
  return isWhole ? list : list.slice(0, count);
}
