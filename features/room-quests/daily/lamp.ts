import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

/** "Derized's lamp": gold for users who have done all daily tasks. */
export interface Lamp {
  /** How many of today's tasks the user has done. */
  completed: number;
  total: number;
  canClaim: boolean;
  isClaimed: boolean;
}

/** Shown until the server has answered. */
const NOTHING_DONE: DailyRoomTasks = { derizedLamp: { totalTasks: 13 } };

/** Anything that the server leaves out is computed from the tasks. */
export function lampOf({ tasks = [], derizedLamp: serverLamp = {} }: DailyRoomTasks = NOTHING_DONE): Lamp {
  const completed = serverLamp.completedCount ?? tasks.filter((task) => task.completed).length;
  const total = serverLamp.totalTasks ?? tasks.length;
  const isClaimed = serverLamp.isClaimed ?? false;
  // There is no lamp on a day without tasks.
  const canClaim = serverLamp.canClaim ?? (total > 0 && completed >= total && !isClaimed);
  return { completed, total, canClaim, isClaimed };
}
