// A clock that tests can move. Timers use this time, too, so moving it runs those that become due.

export interface Clock {
  now(): number;
  /** Sets the time and runs the timers that are due by then. */
  set(time: number): void;
  after(ms: number, run: () => void): () => void;
  every(ms: number, run: () => void): () => void;
  stop(): void;
}

interface Task {
  due: number;
  period: number | null;
  run: () => void;
}

const LONGEST_TIMER_MS = 2 ** 31 - 1;

export function createClock(): Clock {
  const tasks = new Set<Task>();
  let offset = 0;
  let timer: NodeJS.Timeout | undefined;
  let stopped = false;

  const now = () => Date.now() + offset;

  const schedule = () => {
    clearTimeout(timer);
    if (stopped || tasks.size === 0) return;
    const due = Math.min(...[...tasks].map((task) => task.due));
    timer = setTimeout(runDue, Math.min(Math.max(due - now(), 0), LONGEST_TIMER_MS));
    timer.unref();
  };

  const runDue = () => {
    const due = [...tasks].filter((task) => task.due <= now()).sort((a, b) => a.due - b.due);
    for (const task of due) {
      if (!tasks.has(task)) continue;
      if (task.period === null) tasks.delete(task);
      else task.due = now() + task.period;
      try {
        task.run();
      } catch (error) {
        console.error('A scheduled task of the sandbox failed:', error);
      }
    }
    schedule();
  };

  const add = (task: Task) => {
    tasks.add(task);
    schedule();
    return () => {
      tasks.delete(task);
      schedule();
    };
  };

  return {
    now,
    set(time) {
      offset = time - Date.now();
      // After the clock was moved back, a repeated timer must not wait longer than its period.
      for (const task of tasks) if (task.period) task.due = Math.min(task.due, time + task.period);
      runDue();
    },
    after: (ms, run) => add({ due: now() + ms, period: null, run }),
    every: (ms, run) => add({ due: now() + ms, period: ms, run }),
    stop() {
      stopped = true;
      tasks.clear();
      clearTimeout(timer);
    },
  };
}
