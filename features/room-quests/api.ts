// REST calls for the daily tasks. Each user has one list of them, whatever room they are in.
import { apiPath } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { getRecord } from '@/lib/api/methods';
import type { DailyRoomTasks, LampOpened } from '@/shared/wire/room-tasks';

export const getDailyRoomTasks = () =>
  getRecord<DailyRoomTasks>('/economy/room-tasks', { like: { tasks: [{ id: '' }], derizedLamp: {} } });

export const claimDailyRoomTask = async (taskId: string) =>
  claimOnce<{ goldAwarded?: number } | undefined>(apiPath`/economy/room-tasks/${taskId}/claim`);

export const claimDerizedLamp = () => claimOnce<LampOpened | undefined>('/economy/derized-lamp/claim');
