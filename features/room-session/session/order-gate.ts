// Puts a room's events into the server's order. After a gap in their numbers, events that change the room
// wait until a snapshot has loaded. Chat lines and the like never wait, because snapshots don't contain them.
import { eventSequence } from '@/shared/events';
import type { EventEnvelope } from '@/shared/wire/event';
import { isInSnapshots } from '@/store/room/reduce';

/** How many event numbers are remembered, to recognise repeated events. */
const REMEMBERED = 1000;
const MAX_HELD = 500;

export interface Passage {
  /** The event can be handled now. */
  passes: boolean;
  /** An event is missing, so a snapshot is needed. */
  isGap: boolean;
}

/** These events have no number, because only one user gets them. They wait nevertheless: the snapshot may be older. */
const CHAT_BANS = ['CHAT_BAN_CHANGED', 'chat_ban_changed'];

const REPEATED: Passage = { passes: false, isGap: false };

export class OrderGate {
  private readonly delivered = new Set<number>();
  private newest = 0;
  private held: EventEnvelope[] = [];
  private isHolding = false;

  /** `lastSeenSeq` is the number of the last event that the stored room includes, or 0 if unknown. */
  take(event: EventEnvelope, lastSeenSeq: number): Passage {
    const seq = eventSequence(event);
    if (seq === null) {
      const waits = this.isHolding && CHAT_BANS.includes(event.type);
      if (waits) this.held.push(event);
      return { passes: !waits, isGap: false };
    }
    if (this.delivered.has(seq)) return REPEATED;

    const isGap = !this.isHolding && lastSeenSeq > 0 && seq > this.lastBeforeGap(lastSeenSeq) + 1;
    if (isInSnapshots(event.type) && (this.isHolding || isGap)) {
      this.held.push(event);
      // The oldest event can be dropped, because the snapshot will include it.
      if (this.held.length > MAX_HELD) this.held.shift();
      return { passes: false, isGap };
    }
    this.remember(seq);
    return { passes: true, isGap };
  }

  /** From now on, events that change the room wait for `release`. */
  hold(): void {
    this.isHolding = true;
  }

  /** Ends the waiting, and returns the events in order. Pass them to `take` again, to find further gaps. */
  release(): EventEnvelope[] {
    this.isHolding = false;
    const events = this.held.sort((a, b) => (eventSequence(a) ?? 0) - (eventSequence(b) ?? 0));
    this.held = [];
    return events;
  }

  /** If the stored room includes all events up to `seq`, returns the number of the last event before the next gap. */
  lastBeforeGap(seq: number): number {
    let last = seq;
    while (this.delivered.has(last + 1)) last += 1;
    return last;
  }

  /** Whether events from beyond a gap have arrived. */
  hasGapAfter(lastSeenSeq: number): boolean {
    return lastSeenSeq > 0 && (this.held.length > 0 || this.newest > lastSeenSeq);
  }

  /** Call it for each new connection. The server may have restarted, and count from the beginning. */
  reset(): void {
    this.delivered.clear();
    this.newest = 0;
  }

  private remember(seq: number): void {
    const [oldest] = this.delivered;
    if (this.delivered.size >= REMEMBERED && oldest !== undefined) this.delivered.delete(oldest);
    this.delivered.add(seq);
    this.newest = Math.max(this.newest, seq);
  }
}
