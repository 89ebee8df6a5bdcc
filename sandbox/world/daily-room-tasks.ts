// Daily tasks in rooms, their rewards, and the lamp for completing all of them. Opening the lamp on enough days of a
// week also opens a chest.
import { LAMP_GOLD, WEEK_CHEST } from '@/shared/room-quests';
import type { DailyRoomTask, DailyRoomTasks, LampOpened } from '@/shared/wire/room-tasks';
import { refuse } from '../http/refusal';
import { dateKey, dayStart, weekStart } from './calendar';
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { seatedIds } from './room-seats';
import { pay } from './wallets';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;

/**
 * These metrics are measured in minutes by countTime. The type of countDailyTask excludes them, so
 * nobody can raise them by one like a plain count.
 */
const TIMED = ['micMinutes', 'hostMinutes', 'roomMinutes'] as const;
type Timed = (typeof TIMED)[number];
type Metric =
  Timed | 'chatMessages' | 'paidGifts' | 'follows' | 'roomVisits' | 'seats' | 'pocketShares' | 'tableGames';

/**
 * Tasks don't keep progress of their own. Those with the same metric read the same count, so a
 * fifth chat message completes chat_5 and is also the fifth of 20 for chat_20.
 */
interface Task {
  id: string;
  name: string;
  metric: Metric;
  target: number;
  gold: number;
}

/**
 * For a metric with several tasks, the higher target must come later: the demo diary below relies
 * on this order.
 */
const TASKS: Task[] = [
  { id: 'seat_1', name: 'Take a seat in a room', metric: 'seats', target: 1, gold: 1_000 },
  { id: 'chat_5', name: 'Send 5 messages in a room', metric: 'chatMessages', target: 5, gold: 1_000 },
  { id: 'mic_10', name: 'Stay on the mic for 10 minutes', metric: 'micMinutes', target: 10, gold: 2_000 },
  { id: 'gift_1', name: 'Send a gift in a room', metric: 'paidGifts', target: 1, gold: 2_000 },
  { id: 'follow_2', name: 'Follow 2 new people', metric: 'follows', target: 2, gold: 1_000 },
  { id: 'visit_3', name: 'Visit 3 rooms', metric: 'roomVisits', target: 3, gold: 1_000 },
  { id: 'pocket_1', name: 'Grab a share of a lucky pocket', metric: 'pocketShares', target: 1, gold: 1_000 },
  { id: 'game_1', name: 'Play a game or a quiz in a room', metric: 'tableGames', target: 1, gold: 2_000 },
  { id: 'stay_20', name: 'Spend 20 minutes in rooms', metric: 'roomMinutes', target: 20, gold: 2_000 },
  { id: 'chat_20', name: 'Send 20 messages in rooms', metric: 'chatMessages', target: 20, gold: 2_000 },
  { id: 'mic_30', name: 'Stay on the mic for 30 minutes', metric: 'micMinutes', target: 30, gold: 5_000 },
  { id: 'gift_5', name: 'Send 5 gifts in rooms', metric: 'paidGifts', target: 5, gold: 5_000 },
  {
    id: 'host_15',
    name: 'Host your own room for 15 minutes',
    metric: 'hostMinutes',
    target: 15,
    gold: 5_000,
  },
];

interface Day {
  /**
   * Minutes can be fractions here; progressOf rounds them down only when it reads them.
   */
  counts: Partial<Record<Metric, number>>;
  /**
   * Ids of the rooms entered today, so that going back to one doesn't count as another visit.
   */
  visited: Set<string>;
  claimed: Set<string>;
  isLampOpen: boolean;
}

const newDay = (counts: Day['counts'] = {}, claimed: string[] = []): Day => ({
  counts,
  visited: new Set(),
  claimed: new Set(claimed),
  isLampOpen: false,
});

/**
 * Only the date and the days change at midnight. Running activities and the weekly lamp count must
 * outlive the day.
 */
interface Diary {
  date: string;
  days: Map<string, Day>;
  /** Activities that are running, as "metric:user", and when they started. */
  since: Map<string, number>;
  /** By user: the week, and on how many of its days the lamp was opened. */
  lamps: Map<string, { week: number; days: number }>;
}

const diaries = worldState((world): Diary => {
  // In the demo world some tasks are done already: Asha has rewards to claim, and Ravi needs
  // one message for the lamp.
  const days = new Map<string, Day>();
  for (const { id, username } of world.people.values()) {
    if (username === 'asha')
      days.set(
        id,
        newDay({ seats: 1, chatMessages: 5, micMinutes: 4, follows: 1, roomMinutes: 8 }, ['seat_1']),
      );
    if (username !== 'ravi') continue;
    // When these pairs become an object, the last one for each metric wins. For chatMessages that
    // is 20, not 5, and the 19 below then replaces it.
    const done = TASKS.map(({ metric, target }): [Metric, number] => [metric, target]);
    // The reward of gift_1 stays open although the task is done, and chat_20 can't be claimed yet.
    const claimed = TASKS.filter(({ id: task }) => task !== 'gift_1' && task !== 'chat_20').map(
      (task) => task.id,
    );
    days.set(id, newDay({ ...Object.fromEntries(done), chatMessages: 19 }, claimed));
  }
  return { date: dateKey(world.now()), days, since: new Map(), lamps: new Map() };
});

function diaryOf(world: World): Diary {
  const diary = diaries(world);
  const date = dateKey(world.now());
  // Changes the stored diary in place, which keeps its since and lamps maps. Yesterday's counts
  // and unclaimed rewards are dropped on the first access of a new day.
  if (diary.date !== date) Object.assign(diary, { date, days: new Map() });
  return diary;
}

function dayOf(world: World, userId: string): Day {
  const { days } = diaryOf(world);
  const day = days.get(userId) ?? newDay();
  // Stores a new day at once, so that callers can change the returned object and the change lasts.
  days.set(userId, day);
  return day;
}

export function countDailyTask(world: World, userId: string, metric: Exclude<Metric, Timed>): void {
  const { counts } = dayOf(world, userId);
  counts[metric] = (counts[metric] ?? 0) + 1;
}

/** How many milliseconds of a running activity belong to today. */
const runningFor = (world: World, since: number | undefined) =>
  since === undefined ? 0 : world.now() - Math.max(since, dayStart(world.now()));

/** Starts or stops counting the time of an activity. */
function countTime(world: World, userId: string, metric: Timed, isOn: boolean): void {
  const { since } = diaryOf(world);
  const key = `${metric}:${userId}`;
  // Ignores a start while the timer runs, which keeps the earlier start time, and a stop without a
  // start. Callers may therefore repeat either.
  if (isOn === since.has(key)) return;
  if (isOn) {
    since.set(key, world.now());
    return;
  }
  const { counts } = dayOf(world, userId);
  // After midnight only today's part is added: an activity from 23:50 to 00:10 gives 10 minutes to
  // the new day.
  counts[metric] = (counts[metric] ?? 0) + runningFor(world, since.get(key)) / MINUTE_MS;
  since.delete(key);
}

function progressOf(world: World, userId: string, { metric, target }: Task): number {
  // Adds the time of an activity that is still going on, so progress grows without waiting for it
  // to stop.
  const running = runningFor(world, diaryOf(world).since.get(`${metric}:${userId}`)) / MINUTE_MS;
  // With 4.5 minutes stored and 6 running, the sum of 10.5 becomes 10. The cap keeps a count of 7
  // messages from showing as 7 of 5.
  return Math.min(target, Math.floor((dayOf(world, userId).counts[metric] ?? 0) + running));
}

function taskFor(world: World, userId: string, task: Task): DailyRoomTask {
  const progress = progressOf(world, userId, task);
  const claimed = dayOf(world, userId).claimed.has(task.id);
  return { ...task, progress, completed: progress >= task.target, claimed };
}

export function dailyTasksOf(world: World, { id }: Person) {
  // The lamp depends on completed tasks, not on claimed rewards, so it can be opened while rewards
  // are still waiting.
  const tasks = TASKS.map((task) => taskFor(world, id, task));
  const completedCount = tasks.filter(({ completed }) => completed).length;
  const isClaimed = dayOf(world, id).isLampOpen;
  return {
    tasks,
    derizedLamp: {
      completedCount,
      totalTasks: tasks.length,
      canClaim: completedCount === tasks.length && !isClaimed,
      isClaimed,
    },
  } satisfies DailyRoomTasks;
}

export function claimDailyTask(world: World, user: Person, taskId: string) {
  const task = TASKS.find(({ id }) => id === taskId);
  if (!task) throw refuse(404, 'NOT_FOUND', 'There is no such task.');
  const { completed, claimed } = taskFor(world, user.id, task);
  if (!completed) throw refuse(409, 'TASK_NOT_COMPLETED', 'This task is not done yet.');
  if (claimed) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  // Marked before paying, so that a second claim is refused by the check above.
  dayOf(world, user.id).claimed.add(taskId);
  pay(world, user.id, 'goldCoins', task.gold, 'room_task', { title: task.name });
  return { goldAwarded: task.gold };
}

export function claimLamp(world: World, user: Person): LampOpened {
  const { canClaim, isClaimed } = dailyTasksOf(world, user).derizedLamp;
  // Checked first because canClaim is false for an opened lamp too, and the user would get the
  // wrong message.
  if (isClaimed) throw refuse(409, 'ALREADY_CLAIMED', 'You have already opened the lamp today.');
  if (!canClaim) throw refuse(409, 'TASK_NOT_COMPLETED', 'Complete all tasks of the day first.');
  dayOf(world, user.id).isLampOpen = true;
  pay(world, user.id, 'goldCoins', LAMP_GOLD, 'derized_lamp');

  const { lamps } = diaryOf(world);
  const week = weekStart(world.now());
  const before = lamps.get(user.id);
  // A stored count from another week is ignored: after 4 days last week, the first lamp of this
  // week gives 1 again.
  const days = before?.week === week ? before.days + 1 : 1;
  lamps.set(user.id, { week, days });
  // Equality pays the chest once a week. The lamp opens once a day, so the count rises in steps of
  // one and meets the required number a single time.
  const chestGold = days === WEEK_CHEST.days ? WEEK_CHEST.gold : 0;
  if (chestGold) pay(world, user.id, 'goldCoins', chestGold, 'weekly_task_chest');
  return { goldAwarded: LAMP_GOLD, chestGold };
}

onRoom('said', (world, _room, user) => countDailyTask(world, user.id, 'chatMessages'));
onRoom('gifted', (world, _room, { sender, coins }) => {
  // Gifts that cost nothing don't count.
  if (coins > 0) countDailyTask(world, sender.id, 'paidGifts');
});
onRoom('grabbed', (world, _room, user) => countDailyTask(world, user.id, 'pocketShares'));
onRoom('played', (world, _room, user) => countDailyTask(world, user.id, 'tableGames'));

onRoom('entered', (world, room, { id }) => {
  const { visited } = dayOf(world, id);
  // Check the set before adding the room to it, or no visit would ever count.
  if (!visited.has(room.id)) countDailyTask(world, id, 'roomVisits');
  visited.add(room.id);
  // The timer belongs to the user, not to the room, since its key holds only the metric and the
  // user id.
  countTime(world, id, 'roomMinutes', true);
});
onRoom('left', (world, _room, userId) => countTime(world, userId, 'roomMinutes', false));

/** By room: who had a seat before the last change. */
const seatedBefore = worldState(() => new WeakMap<Room, string[]>());
// The event doesn't say who sat down or stood up, so the handler compares the seats with those of
// the previous change. Somebody who only moves to another seat is in both lists: they earn no new
// seat count and their timers run on.
onRoom('seated', (world, room) => {
  const before = seatedBefore(world).get(room) ?? [];
  const now = seatedIds(room);
  // Remembered for the next change; without it everybody seated would count as newly seated each
  // time.
  seatedBefore(world).set(room, now);
  for (const userId of before) {
    if (now.includes(userId)) continue;
    countTime(world, userId, 'micMinutes', false);
    // Needs no check for the owner, because stopping a timer that isn't running does nothing.
    countTime(world, userId, 'hostMinutes', false);
  }
  for (const userId of now) {
    if (before.includes(userId)) continue;
    countDailyTask(world, userId, 'seats');
    countTime(world, userId, 'micMinutes', true);
    // Host time runs only for the owner of the room. For others this passes false, which starts
    // nothing.
    countTime(world, userId, 'hostMinutes', userId === room.ownerId);
  }
});
