import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

export interface Lamp {
  completed: number;
  total: number;
  canClaim: boolean;
  isClaimed: boolean;
}

/** Anything that the server leaves out is computed from the tasks. */
export function lampOf({ tasks = [], derizedLamp: told = {} }: DailyRoomTasks): Lamp {
  const completed = told.completedCount ?? tasks.filter((task) => task.completed).length;
  const total = told.totalTasks ?? tasks.length;
  const isClaimed = told.isClaimed ?? false;
  // There is no lamp on a day without tasks.
  const canClaim = told.canClaim ?? (total > 0 && completed >= total && !isClaimed);
  return { completed, total, canClaim, isClaimed };
}
