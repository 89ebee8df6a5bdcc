/*
 * Takes a tap on a milestone to a running rain. Locked and claimed milestones end in an alert, and
 * others are started through `useDeed`, which gets `begin` as its `onDone`. A successful answer
 * then goes to this hook's own state while it is mounted, or else to the room store.
 */
import { useEffect, useRef, useState } from 'react';
import { startSuperRocketDropApi } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';
import type { MilestoneState } from './milestones';

interface Drop {
  milestone: number;
  totalRains: number;
}

/** Starts the lucky bag rain of a milestone. There is only one per day, so a started rain is always shown. */
export function useDrop(roomId: string) {
  const [pending, setPending] = useState<number | null>(null);
  const [drop, setDrop] = useState<Drop | null>(null);
  const isShown = useRef(true);
  // Set again on each mount, because React's Strict Mode runs the cleanup once and then the effect
  // again on the same ref.
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const begin = ({ success, totalRains }: { success: boolean; totalRains?: number }, milestone: number) => {
    if (!success) return;
    // A missing count and a count of 0 both become 1.
    const started = { milestone, totalRains: totalRains || 1 };
    if (isShown.current) return setDrop(started);
    // The sheet was closed meanwhile: show the rain over the room.
    const { activeRoomId, setActiveSuperRocketRain } = useRoomStore.getState();
    // If the user has moved to another room by now, the rain isn't put over that one.
    if (activeRoomId === roomId) setActiveSuperRocketRain(started);
  };

  const { busy, run } = useDeed(
    (milestone: number) => startSuperRocketDropApi(milestone, (answer) => begin(answer, milestone)),
    {
      changes: [APP_QUERY_KEYS.room.superRocket],
      failure: ['Drop Unavailable', 'Could not begin lucky bag drop.'],
      onDone: begin,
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

  // `pending` keeps the last milestone after the request, so it is passed on only while busy.
  return { drop, endDrop: () => setDrop(null), pending: busy ? pending : null, handleMilestoneClick };
}
