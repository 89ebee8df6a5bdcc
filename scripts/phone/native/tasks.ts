// Timers, animation frames, and React's queue of tasks.
import { guard } from './errors';
import { type AnyFunction, defineGlobals, host, type NativeValue } from './lent';

/**
 * Without a function no timer starts and the result is 0. A delay that is missing or not a number
 * becomes 0.
 */
const timer = (work: AnyFunction, delay: number, args: NativeValue[], isRepeated = false): number =>
  typeof work === 'function'
    ? host.timer(() => guard('timer', () => work(...args)), Number(delay) || 0, isRepeated)
    : 0;

/** How long a task may wait for others, in ms, by its priority. */
const MAX_WAITS_MS = [0, 0, 250, 5000, 10_000, 300_000];
interface Task {
  work: AnyFunction | null;
  due: number;
}
const tasks: Task[] = [];
/**
 * True while a host timer for the queue is pending, so there is at most one.
 */
let isScheduled = false;
function scheduleNext() {
  if (isScheduled || tasks.length === 0) return;
  isScheduled = true;
  host.timer(() => {
    // Cleared before the task runs, so work that queues another task can start the next timer
    // itself.
    isScheduled = false;
    // The earliest deadline goes first. A task of priority 3 queued at 1000 is due at 6000, so one
    // of priority 2 queued at 2000, due at 2250, overtakes it. Equal deadlines keep their order.
    const task = tasks.sort((a, b) => a.due - b.due).shift();
    const { work } = task ?? {};
    const next = work && guard('task', () => work(host.now() > task!.due));
    // A returned function is the rest of the work. It keeps the old deadline, and so its place
    // before later ones.
    if (typeof next === 'function') tasks.push({ ...task!, work: next });
    scheduleNext();
  }, 0);
}

defineGlobals({
  nativeLoggingHook: (text: string, level: number) =>
    host.log(['debug', 'log', 'warn', 'error'][level] ?? 'log', text),
  nativePerformanceNow: host.now,
  setTimeout: (work: AnyFunction, delay: number, ...args: NativeValue[]) => timer(work, delay, args),
  setInterval: (work: AnyFunction, delay: number, ...args: NativeValue[]) => timer(work, delay, args, true),
  clearTimeout: host.clear,
  clearInterval: host.clear,
  requestAnimationFrame: (work: AnyFunction) => timer(() => work(host.now()), 16, []),
  cancelAnimationFrame: host.clear,
  nativeRuntimeScheduler: {
    unstable_scheduleCallback(priority: number, work: AnyFunction) {
      const task = { work, due: host.now() + MAX_WAITS_MS[priority]! };
      tasks.push(task);
      scheduleNext();
      return task;
    },
    unstable_cancelCallback(task: Task) {
      // The entry stays in the queue and is dropped without a call when its turn comes.
      task.work = null;
    },
    unstable_shouldYield: () => false,
    unstable_requestPaint() {},
    unstable_now: host.now,
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
  },
});
