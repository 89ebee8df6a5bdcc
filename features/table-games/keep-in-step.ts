import { onAppForeground } from '@/lib/app-activity';
import { onReconnected } from '@/lib/event-buses';
import { serverNow } from '@/lib/time/server-clock';

/** How late an event may arrive before the match is loaded again. */
const PATIENCE_MS = 4_000;

/** Reloads a match when an expected event is late, on return to the foreground, and after a reconnect. */
export function keepInStep(reload: () => Promise<unknown>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let deadline: number | undefined;
  let isOver = false;
  const schedule = () => {
    clearTimeout(timer);
    if (!deadline || isOver) return;
    timer = setTimeout(
      () => void reload().finally(schedule),
      Math.max(0, deadline - serverNow()) + PATIENCE_MS,
    );
  };
  const unsubscribers = [onAppForeground, onReconnected].map((onReturn) => onReturn(() => void reload()));
  return {
    /** Sets the end of the current phase, in server time. Undefined if no phase is running. */
    setDeadline(next?: number): void {
      deadline = next;
      schedule();
    },
    end(): void {
      isOver = true;
      clearTimeout(timer);
      for (const unsubscribe of unsubscribers) unsubscribe();
    },
  };
}
