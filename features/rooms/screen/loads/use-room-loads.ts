// Loads what a room shows besides seats and chat, once it has settled. What fails to load is left out.
import { skipToken, useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { loadRoomVideo } from '@/features/room-session/load-room-video';
import { getRoomHunter, getRoomLamp, getRoomMembers, getRoomRocketStatus } from '@/features/rooms/api';
import { useHunterStore } from '@/features/rooms/hunter';
import { loadUsers } from '@/features/users/identity-cache.store';
import { useNewDays } from '@/hooks/use-new-days';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useEvent } from '@/lib/use-event';
import type { RoomMember } from '@/shared/wire/room';
import { maxJitterInRoom, useRoomStore } from '@/store/room.store';

const MEMBERS_AFTER_MS = 2000;
/** Average pause between the requests of all clients. Longer than for other data, because the list is large. */
const PAUSE_MS = 100;
const NOBODY = { members: [] as RoomMember[], presentIds: [] as string[] };

/** The room's members. Loads them again when somebody new arrives: at once if the list is open, otherwise later. */
export function useRoomMembers(roomId: string, isReady: boolean, isListOpen: boolean): RoomMember[] {
  const count = useRoomStore((s) => s.roomOccupantCount);
  // The count alone is not enough: one person may leave as another arrives, or somebody may become anonymous.
  const presentIds = useRoomStore((s) => s.roomOccupantIds);
  const [listed, setListed] = useState(NOBODY);
  const nextLoadAt = useRef(0);
  const hasNobodyNew = useEvent(() => {
    const known = new Set(listed.members.map(({ userId }) => userId));
    return presentIds.length > 0 && presentIds.every((userId) => known.has(userId));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: some servers report only the count
  useEffect(() => {
    if (!isListOpen && (!isReady || hasNobodyNew())) return;
    const load = async (mayRepeat = isListOpen) => {
      const members = await loadUsers(getRoomMembers(roomId)).catch(() => null);
      if (!members) return;
      // The response may contain people who have come since the request.
      const { roomOccupantIds } = useRoomStore.getState();
      setListed({ members, presentIds: [...presentIds, ...roomOccupantIds] });
      // The response may also lack newcomers. The open list would show them as "Member", so it is loaded once more.
      const loadedIds = new Set(members.map(({ userId }) => userId));
      if (mayRepeat && roomOccupantIds.some((userId) => !loadedIds.has(userId))) await load(false);
    };
    const now = performance.now();
    // The first load needs no random delay: people enter at different times.
    const spread = nextLoadAt.current === 0 ? 0 : Math.random() * maxJitterInRoom(PAUSE_MS);
    // Further arrivals don't postpone the request. Otherwise, a popular room would never load its list.
    if (nextLoadAt.current <= now) nextLoadAt.current = now + MEMBERS_AFTER_MS + spread;
    const timer = setTimeout(load, isListOpen ? 0 : nextLoadAt.current - now);
    return () => clearTimeout(timer);
  }, [roomId, isReady, isListOpen, count, presentIds]);
  // People who have left are removed without waiting for the next list.
  const left = new Set(listed.presentIds);
  for (const userId of presentIds) left.delete(userId);
  return left.size > 0 ? listed.members.filter(({ userId }) => !left.has(userId)) : listed.members;
}

/** Loads a value that events update, too. If an event arrives during the request, the response may be out of date. */
async function loadLiveField<Answer>(field: 'rocketStatus' | 'lampBalance', load: () => Promise<Answer>) {
  let isOvertaken = false;
  const stop = useRoomStore.subscribe((state, before) => {
    isOvertaken ||= state[field] !== before[field];
  });
  try {
    const answer = await load();
    // One retry is enough: if events are that frequent, the next one corrects the value.
    return isOvertaken ? await load() : answer;
  } finally {
    stop();
  }
}

export function useActivityLoads(roomId: string, hasSettled: boolean): void {
  // The activities are only loaded for users who were let into the room.
  const isReady = useRoomStore((s) => s.room?._id === roomId) && hasSettled;
  useEffect(() => {
    if (isReady) loadRoomVideo(roomId).catch(() => {});
  }, [roomId, isReady]);

  const rocket = useQuery({
    queryKey: APP_QUERY_KEYS.room.rocket(roomId),
    queryFn: isReady ? () => loadLiveField('rocketStatus', () => getRoomRocketStatus(roomId)) : skipToken,
    ...QUERY_TIERS.liveRoom,
  });
  // The rocket starts again without an event. Until the next gift, people would pay for the last percent of yesterday's.
  useNewDays(APP_QUERY_KEYS.room.rocket(roomId));
  const lamp = useQuery({
    queryKey: APP_QUERY_KEYS.room.lamp(roomId),
    queryFn: isReady ? () => loadLiveField('lampBalance', () => getRoomLamp(roomId)) : skipToken,
    ...QUERY_TIERS.liveRoom,
  });
  const hunter = useQuery({
    queryKey: APP_QUERY_KEYS.room.hunter(roomId),
    queryFn: isReady ? () => getRoomHunter(roomId) : skipToken,
    ...QUERY_TIERS.liveRoom,
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: an unchanged response must replace values from events, too
  useEffect(() => {
    if (isReady && rocket.data) useRoomStore.getState().setRocketStatus(rocket.data);
  }, [rocket.data, rocket.dataUpdatedAt, isReady]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    if (isReady && lamp.data?.balance !== undefined)
      useRoomStore.getState().setLampBalance(lamp.data.balance);
  }, [lamp.data, lamp.dataUpdatedAt, isReady]);
  useEffect(() => {
    if (isReady && hunter.data) useHunterStore.getState().setHunterState(hunter.data);
  }, [hunter.data, isReady]);
}
