import { onAppForeground } from '@/lib/app-activity';
import { onReconnected } from '@/lib/event-buses';
import { serverNow } from '@/lib/time/server-clock';

/** How late an event may arrive before the match is loaded again. */
const PATIENCE_MS = 4_000;

/** Reloads a match when an expected event is late, on return to the foreground, and after a reconnect. */
export function keepInStep(read: () => Promise<unknown>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let deadline: number | undefined;
  let isOver = false;
  const wait = () => {
    clearTimeout(timer);
    if (!deadline || isOver) return;
    timer = setTimeout(() => void read().finally(wait), Math.max(0, deadline - serverNow()) + PATIENCE_MS);
  };
  const ends = [onAppForeground, onReconnected].map((onReturn) => onReturn(() => void read()));
  return {
    /** Sets the end of the current phase, in server time. Undefined if no phase is running. */
    expect(next?: number): void {
      deadline = next;
      wait();
    },
    end(): void {
      isOver = true;
      clearTimeout(timer);
      for (const end of ends) end();
    },
  };
}
