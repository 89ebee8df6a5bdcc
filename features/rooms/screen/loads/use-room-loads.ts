// What a room shows besides its seats and its chat. It loads after the room has settled; a failure leaves a gap.
import { skipToken, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { loadRoomVideo } from '@/features/room-session/load-room-video';
import { getRoomHunter, getRoomLamp, getRoomMembers, getRoomRocketStatus } from '@/features/rooms/api';
import { useHunterStore } from '@/features/rooms/hunter';
import { loadUsers } from '@/features/users/identity-cache.store';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { RoomMember } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';

const MEMBERS_AFTER_MS = 2000;
const NOBODY: RoomMember[] = [];

/** Loaded anew when people come or go: at once for somebody who looks at the list, else when it has calmed down. */
export function useRoomMembers(roomId: string, isReady: boolean, isListOpen: boolean): RoomMember[] {
  const count = useRoomStore((s) => s.roomOccupantCount);
  // As many as before may be others: somebody has become anonymous, or one left as another one came.
  const presentIds = useRoomStore((s) => s.roomOccupantIds);
  const [members, setMembers] = useState(NOBODY);
  // biome-ignore lint/correctness/useExhaustiveDependencies: who is there now is the reason to ask again
  useEffect(() => {
    if (!isReady && !isListOpen) return;
    let isCurrent = true;
    const load = async () => {
      const answer = await loadUsers(getRoomMembers(roomId)).catch(() => null);
      if (isCurrent && answer) setMembers(answer);
    };
    const timer = setTimeout(load, isListOpen ? 0 : MEMBERS_AFTER_MS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [roomId, isReady, isListOpen, count, presentIds]);
  return members;
}

/** Events tell of it as well: an answer that one of them has overtaken is asked for again. */
async function loadTold<Answer>(told: 'rocketStatus' | 'lampBalance', load: () => Promise<Answer>) {
  let isOvertaken = false;
  const stop = useRoomStore.subscribe((state, before) => {
    isOvertaken ||= state[told] !== before[told];
  });
  try {
    const answer = await load();
    // Where events come that often, the next one puts right what overtakes this.
    return isOvertaken ? await load() : answer;
  } finally {
    stop();
  }
}

export function useActivityLoads(roomId: string, hasSettled: boolean): void {
  // Who stands at a closed door has no business with what is inside.
  const isReady = useRoomStore((s) => s.room?._id === roomId) && hasSettled;
  useEffect(() => {
    if (isReady) loadRoomVideo(roomId).catch(() => {});
  }, [roomId, isReady]);

  const rocket = useQuery({
    queryKey: APP_QUERY_KEYS.room.rocket(roomId),
    queryFn: isReady ? () => loadTold('rocketStatus', () => getRoomRocketStatus(roomId)) : skipToken,
    ...QUERY_TIERS.liveRoom,
  });
  const lamp = useQuery({
    queryKey: APP_QUERY_KEYS.room.lamp(roomId),
    queryFn: isReady ? () => loadTold('lampBalance', () => getRoomLamp(roomId)) : skipToken,
    ...QUERY_TIERS.liveRoom,
  });
  const hunter = useQuery({
    queryKey: APP_QUERY_KEYS.room.hunter(roomId),
    queryFn: isReady ? () => getRoomHunter(roomId) : skipToken,
    ...QUERY_TIERS.liveRoom,
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: an answer like the one before counts, after what events told
  useEffect(() => {
    if (isReady && rocket.data) useRoomStore.getState().setRocketStatus(rocket.data);
  }, [rocket.data, rocket.dataUpdatedAt, isReady]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same
  useEffect(() => {
    if (isReady && lamp.data?.balance !== undefined)
      useRoomStore.getState().setLampBalance(lamp.data.balance);
  }, [lamp.data, lamp.dataUpdatedAt, isReady]);
  useEffect(() => {
    if (isReady && hunter.data) useHunterStore.getState().setHunterState(hunter.data);
  }, [hunter.data, isReady]);
}
