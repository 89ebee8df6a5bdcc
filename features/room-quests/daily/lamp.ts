import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

/** "Derized's lamp": gold for users who have done all daily tasks. */
export interface Lamp {
  /** How many of today's tasks the user has done. */
  completed: number;
  total: number;
  canClaim: boolean;
  isClaimed: boolean;
}

/** Anything that the server leaves out is computed from the tasks. */
export function lampOf({ tasks = [], derizedLamp: serverLamp = {} }: DailyRoomTasks): Lamp {
  const completed = serverLamp.completedCount ?? tasks.filter((task) => task.completed).length;
  const total = serverLamp.totalTasks ?? tasks.length;
  const isClaimed = serverLamp.isClaimed ?? false;
  // There is no lamp on a day without tasks.
  const canClaim = serverLamp.canClaim ?? (total > 0 && completed >= total && !isClaimed);
  return { completed, total, canClaim, isClaimed };
}
