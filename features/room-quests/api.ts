// The day's tasks belong to the user: they are the same in every room.
import { apiFetch, apiPath } from '@/lib/api-client';
import { postDeed } from '@/lib/deeds';
import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

interface GoldAwarded {
  goldAwarded?: number;
}

export const getDailyRoomTasks = () => apiFetch<DailyRoomTasks>('/economy/room-tasks');

export const claimDailyRoomTask = async (taskId: string) =>
  postDeed<GoldAwarded | undefined>(apiPath`/economy/room-tasks/${taskId}/claim`);

export const claimDerizedLamp = () => postDeed<GoldAwarded | undefined>('/economy/derized-lamp/claim');
