// Puts the events of a room into the server's order. What is missing shows as a gap in their numbers; from then on until
// a snapshot has come, events that change the room wait. Chat lines and the like never wait: no snapshot has them.
import { eventSequence } from '@/shared/events';
import type { EventEnvelope } from '@/shared/wire/event';
import { isToldBySnapshots } from '@/store/room/reduce';

/** More than are ever on the way at once. */
const REMEMBERED = 1000;
const MAX_HELD = 500;

export interface Passage {
  /** To be handled now. */
  passes: boolean;
  /** Something is missing: a snapshot is needed. */
  isGap: boolean;
}

/** These go to one user alone, and so without a number, but a snapshot that is on its way may be older. */
const CHAT_BANS = ['CHAT_BAN_CHANGED', 'chat_ban_changed'];

const REPEATED: Passage = { passes: false, isGap: false };

export class OrderGate {
  private readonly delivered = new Set<number>();
  private newest = 0;
  private held: EventEnvelope[] = [];
  private isHolding = false;

  /** `lastSeenSeq` is the number up to which the held room is complete, 0 when unknown. */
  take(event: EventEnvelope, lastSeenSeq: number): Passage {
    const seq = eventSequence(event);
    if (seq === null) {
      const waits = this.isHolding && CHAT_BANS.includes(event.type);
      if (waits) this.held.push(event);
      return { passes: !waits, isGap: false };
    }
    if (this.delivered.has(seq)) return REPEATED;

    const isGap = !this.isHolding && lastSeenSeq > 0 && seq > this.completeFrom(lastSeenSeq) + 1;
    if (isToldBySnapshots(event.type) && (this.isHolding || isGap)) {
      this.held.push(event);
      // The snapshot that is due includes the oldest.
      if (this.held.length > MAX_HELD) this.held.shift();
      return { passes: false, isGap };
    }
    this.remember(seq);
    return { passes: true, isGap };
  }

  /** From now on events that change the room wait for `release`. */
  hold(): void {
    this.isHolding = true;
  }

  /** Ends the waiting, and gives what has waited in the server's order. Offer it again: there may be another gap. */
  release(): EventEnvelope[] {
    this.isHolding = false;
    const events = this.held.sort((a, b) => (eventSequence(a) ?? 0) - (eventSequence(b) ?? 0));
    this.held = [];
    return events;
  }

  /** Up to where the room is complete when its state is that of `seq`. */
  completeFrom(seq: number): number {
    let last = seq;
    while (this.delivered.has(last + 1)) last += 1;
    return last;
  }

  /** Whether anything has come that stands beyond a gap. */
  hasGapAfter(lastSeenSeq: number): boolean {
    return lastSeenSeq > 0 && (this.held.length > 0 || this.newest > lastSeenSeq);
  }

  /** A new connection, perhaps to a server that counts anew. */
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
