import { onAppForeground } from '@/lib/app-activity';
import { onReconnected } from '@/lib/event-buses';
import { serverNow } from '@/lib/time/server-clock';

/** So late an event may come. */
const PATIENCE_MS = 4_000;

/** Reads a match again when it should have moved on and nobody has told, and when the phone was away or cut off. */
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
    /** When the phase that runs now is over; nothing while nothing runs. */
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
