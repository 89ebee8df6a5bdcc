import type { DailyRoomTasks } from '@/shared/wire/room-tasks';

/** So many tasks a day has while none are known. */
const USUAL_TASKS = 13;

export interface Lamp {
  completed: number;
  total: number;
  canClaim: boolean;
  isClaimed: boolean;
}

/** What the server leaves out is counted from the tasks. */
export function lampOf(answer: DailyRoomTasks | undefined): Lamp {
  const { tasks = [], derizedLamp: told = {} } = answer ?? {};
  const completed = told.completedCount ?? tasks.filter((task) => task.completed).length;
  const total = told.totalTasks ?? (answer ? tasks.length : USUAL_TASKS);
  const isClaimed = told.isClaimed ?? false;
  // A day without tasks earns nobody a lamp.
  const canClaim = told.canClaim ?? (total > 0 && completed >= total && !isClaimed);
  return { completed, total, canClaim, isClaimed };
}
