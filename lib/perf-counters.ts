// Counts of what runs and renders, for diagnostics only.
const RENDER_WINDOW_MS = 1000;

let activeAnimations = 0;
let activeTimers = 0;
const renderTimes = new Map<string, number[]>();

/** Counts a running animation until the returned function is called. The label only documents the call. */
export function registerActiveAnimation(_label: string): () => void {
  activeAnimations += 1;
  return once(() => {
    activeAnimations = Math.max(0, activeAnimations - 1);
  });
}

/** Counts a running timer, like `registerActiveAnimation`. */
export function registerActiveTimer(_label: string): () => void {
  activeTimers += 1;
  return once(() => {
    activeTimers = Math.max(0, activeTimers - 1);
  });
}

/** Records a render of a component. Returns how many there were in the last second. */
export function recordRender(name: string): number {
  const now = Date.now();
  const times = renderTimes.get(name) ?? [];
  renderTimes.set(name, times);
  times.push(now);
  while (times[0]! < now - RENDER_WINDOW_MS) times.shift();
  return times.length;
}

export function getPerfCounters() {
  return {
    activeAnimations,
    activeTimers,
    getRendersPerSec: (name = 'RoomScreen'): number => {
      const since = Date.now() - RENDER_WINDOW_MS;
      return (renderTimes.get(name) ?? []).filter((time) => time >= since).length;
    },
  };
}

export function resetPerfCounters(): void {
  activeAnimations = 0;
  activeTimers = 0;
  renderTimes.clear();
}

function once(action: () => void): () => void {
  let done = false;
  return () => {
    if (done) return;
    done = true;
    action();
  };
}
