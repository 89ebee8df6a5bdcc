import type { DerizedBoard, DerizedTask } from '@/features/rooms/api';
import { listOf } from '@/lib/api/json';
import { SETUP_GOLD, SETUP_QUESTS } from '@/shared/room-quests';

const goldOf = (tasks: DerizedTask[]) => tasks.reduce((sum, { rewardGold }) => sum + (rewardGold || 0), 0);

/** How far the owner has come with all tasks together. Without a list, none of the usual tasks are done. */
export function figuresOf(board?: DerizedBoard) {
  const tasks = listOf(board?.tasks);
  const completed = tasks.filter((task) => task.completed).length;
  const total = tasks.length || SETUP_QUESTS.length;
  return {
    completed,
    total,
    percent: Math.min(100, Math.round((completed / total) * 100)),
    isAllDone: board?.allCompleted ?? false,
    totalGold: goldOf(tasks) || SETUP_GOLD,
    claimedGold: goldOf(tasks.filter(({ claimed }) => claimed)),
  };
}

/** Sorts unclaimed rewards first, then open tasks, then claimed ones. */
const rankOf = ({ completed, claimed }: DerizedTask) => (claimed ? 2 : completed ? 0 : 1);

export const inOrder = (tasks: DerizedTask[]): DerizedTask[] =>
  [...tasks].sort((a, b) => rankOf(a) - rankOf(b) || (a.target ?? 1) - (b.target ?? 1));
