import { useState } from 'react';
import { useEvent } from '@/lib/use-event';

/** The way to a message that may lie far back. `find` loads it and gives whether it is there. */
export function useJump(find: (messageId: string) => Promise<boolean>) {
  const [wanted, setWanted] = useState<{ id: string } | null>(null);
  const jumpTo = useEvent(async (id: string) => {
    // The list lets go of its end before older pages move it.
    setWanted({ id: '' });
    setWanted((await find(id)) ? { id } : null);
  });
  return { wanted, jumpTo: (id: string) => void jumpTo(id), onArrived: useEvent(() => setWanted(null)) };
}
