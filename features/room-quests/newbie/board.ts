import type { DerizedBoard, DerizedTask } from '@/features/rooms/api';
import { listOf } from '@/lib/json';

/** What the sheet promises while no tasks are known. */
const USUAL_TASKS = 15;
const USUAL_GOLD = 200_000;

const goldOf = (tasks: DerizedTask[]) => tasks.reduce((sum, { rewardGold }) => sum + (rewardGold || 0), 0);

export function figuresOf(board: DerizedBoard | undefined) {
  const tasks = listOf(board?.tasks);
  const completed = tasks.filter((task) => task.completed).length;
  const total = tasks.length || USUAL_TASKS;
  return {
    completed,
    total,
    percent: Math.min(100, Math.round((completed / total) * 100)),
    isAllDone: board?.allCompleted ?? false,
    mayClaim: board?.isOwner ?? true,
    totalGold: goldOf(tasks) || USUAL_GOLD,
    claimedGold: goldOf(tasks.filter(({ claimed }) => claimed)),
  };
}

/** Rewards that wait, then what is under way, then what is done with. */
const rankOf = ({ completed, claimed }: DerizedTask) => (claimed ? 2 : completed ? 0 : 1);

export const inOrder = (tasks: DerizedTask[]): DerizedTask[] =>
  [...tasks].sort((a, b) => rankOf(a) - rankOf(b) || (a.target ?? 1) - (b.target ?? 1));
