// The day's tasks belong to the user: they are the same in every room.
import { apiPath } from '@/lib/api-client';
import { getRecord } from '@/lib/api-methods';
import { claimOnce } from '@/lib/deeds';
import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

interface GoldAwarded {
  goldAwarded?: number;
}

export const getDailyRoomTasks = () =>
  getRecord<DailyRoomTasks>('/economy/room-tasks', { like: { tasks: [{ id: '' }], derizedLamp: {} } });

export const claimDailyRoomTask = async (taskId: string) =>
  claimOnce<GoldAwarded | undefined>(apiPath`/economy/room-tasks/${taskId}/claim`);

export const claimDerizedLamp = () => claimOnce<GoldAwarded | undefined>('/economy/derized-lamp/claim');
