import { useEffect, useRef, useState } from 'react';
import { claimSuperRocketBagApi } from '@/features/rooms/api';
import { invalidateWallet } from '@/hooks/use-wallet';

/** The application shows only one rain for each milestone. */
const RAIN_INDEX = 1;

/** Claims each caught bag with a request of its own, and adds up the gold. */
export function useBagClaims(roomId: string, milestone: number) {
  const [grabbed, setGrabbed] = useState(0);
  const [won, setWon] = useState(0);
  const running = useRef<Promise<void>[]>([]);
  const caught = useRef(new Set<number>());

  const claim = async (bagId: number) => {
    try {
      const { success, coinsWon, goldAwarded } = await claimSuperRocketBagApi(
        roomId,
        milestone,
        bagId,
        RAIN_INDEX,
      );
      if (success) setWon((sum) => sum + (coinsWon ?? goldAwarded ?? 0));
    } catch {
      // The bag has already burst on the screen. It counts as empty.
    }
  };
  /** Returns false if the bag was caught before. */
  const grab = (bagId: number): boolean => {
    if (caught.current.has(bagId)) return false;
    caught.current.add(bagId);
    setGrabbed(caught.current.size);
    running.current.push(claim(bagId));
    return true;
  };
  /** Refreshes the balance once all claims have been answered. */
  const settle = () => {
    const claims = running.current;
    running.current = [];
    if (claims.length > 0) void Promise.all(claims).then(() => invalidateWallet());
  };
  const settleAtEnd = useRef(settle);
  useEffect(() => {
    const end = settleAtEnd.current;
    return () => end();
  }, []);
  return { grabbed, won, grab, settle };
}
