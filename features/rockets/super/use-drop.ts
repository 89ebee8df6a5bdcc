import { useEffect, useRef, useState } from 'react';
import { startSuperRocketDropApi } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { useRoomStore } from '@/store/room.store';
import type { MilestoneState } from './milestones';

interface Drop {
  milestone: number;
  totalRains: number;
}

/** Starts the rain of a milestone. The server gives it once a day: none that was started may be lost. */
export function useDrop(roomId: string) {
  const { busy, run } = useOneAtATime();
  const [pending, setPending] = useState<number | null>(null);
  const [drop, setDrop] = useState<Drop | null>(null);
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const begin = (started: Drop) => {
    if (isShown.current) return setDrop(started);
    // The sheet was closed meanwhile: the rain falls over the room.
    const { activeRoomId, setActiveSuperRocketRain } = useRoomStore.getState();
    if (activeRoomId === roomId) setActiveSuperRocketRain({ ...started });
  };

  const start = async (milestone: number) => {
    setPending(milestone);
    try {
      const { success, totalRains } = await startSuperRocketDropApi(milestone);
      if (success) begin({ milestone, totalRains: totalRains || 1 });
    } catch (error) {
      const words = error instanceof Error ? error.message : '';
      if (isShown.current) AppAlert.alert('Drop Unavailable', words || 'Could not begin lucky bag drop.');
    }
    setPending(null);
  };

  const handleMilestoneClick = ({ row: { milestone, label }, isUnlocked, isClaimed }: MilestoneState) => {
    if (!isUnlocked)
      return AppAlert.alert(
        'Milestone Locked',
        `Gifting across rooms fuels the Super Rocket. Need ${label} to unlock this lucky drop!`,
      );
    if (isClaimed)
      return AppAlert.alert(
        'Already Claimed',
        `You have already claimed your lucky bag drop for ${label} today!`,
      );
    void run(() => start(milestone));
  };

  return { drop, endDrop: () => setDrop(null), pending: busy ? pending : null, handleMilestoneClick };
}
