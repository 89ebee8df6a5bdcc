import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

export interface Lamp {
  completed: number;
  total: number;
  canClaim: boolean;
  isClaimed: boolean;
}

/** What the server leaves out is counted from the tasks. */
export function lampOf({ tasks = [], derizedLamp: told = {} }: DailyRoomTasks): Lamp {
  const completed = told.completedCount ?? tasks.filter((task) => task.completed).length;
  const total = told.totalTasks ?? tasks.length;
  const isClaimed = told.isClaimed ?? false;
  // A day without tasks earns nobody a lamp.
  const canClaim = told.canClaim ?? (total > 0 && completed >= total && !isClaimed);
  return { completed, total, canClaim, isClaimed };
}
