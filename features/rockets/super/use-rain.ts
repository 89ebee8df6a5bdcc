import { useState } from 'react';
import { startSuperRocketDropApi } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { AppAlert } from '@/lib/alert';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';
import type { MilestoneState } from './milestones';

interface Rain {
  milestone: number;
  totalRains: number;
}

/**
 * Starts the rain of lucky bags for a milestone, which the server calls a drop. Each milestone has only one a day, so
 * a rain that has started is shown even if its response came late or the sheet was closed.
 */
export function useRain(roomId: string) {
  const [pending, setPending] = useState<number | null>(null);
  const [rain, setRain] = useState<Rain | null>(null);
  const isMounted = useIsMounted();
  const isInRoom = () => useRoomStore.getState().activeRoomId === roomId;

  const showRain = (
    { success, totalRains }: { success: boolean; totalRains?: number },
    milestone: number,
  ) => {
    if (!success) return;
    const started = { milestone, totalRains: totalRains || 1 };
    if (isMounted()) return setRain(started);
    // The sheet was closed meanwhile: show the rain over the room.
    if (isInRoom()) useRoomStore.getState().setActiveSuperRocketRain(started);
  };

  const { busy, run } = useDeed(
    (milestone: number) =>
      startSuperRocketDropApi(
        milestone,
        () => isMounted() || isInRoom(),
        (answer) => showRain(answer, milestone),
      ),
    {
      changes: [APP_QUERY_KEYS.room.superRocket],
      failure: ['Drop Unavailable', 'Could not begin lucky bag drop.'],
      onDone: showRain,
    },
  );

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
    setPending(milestone);
    void run(milestone);
  };

  return { rain, endRain: () => setRain(null), pending: busy ? pending : null, handleMilestoneClick };
}
