// One visit to a room: handles its events in order, and loads the whole room again if one is missing.
import { reportClientError } from '@/lib/client-errors';
import { logger } from '@/lib/logger';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { roomServices } from '@/lib/room-services';
import { session } from '@/lib/session';
import { createRepeatFilter } from '@/lib/socket/repeats';
import { sleep } from '@/lib/time/sleep';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomSnapshot } from '@/shared/wire/room';
import { type RoomState, useRoomStore } from '@/store/room.store';
import { loadRoomVideo } from '../load-room-video';
import { queriesKeptByEvents } from '../side-effects/activity-effects';
import { OrderGate } from './order-gate';

/** Maximum random delay after a gap. All clients in the room notice it at once, and must not send requests together. */
const MAX_SPREAD_MS = 2000;
const RETRY_MS = 5000;
/** The pause between retries doubles up to this limit, to spare a failing server. */
const LONGEST_RETRY_MS = 30_000;
/** A resync doesn't reload queries that are newer than this. */
const FRESH_MS = 3000;

const sequenceOf = (snapshot: RoomSnapshot) => snapshot.version ?? snapshot.currentSeq ?? 0;

export class RoomSession {
  private readonly gate = new OrderGate();
  private readonly isRepeated = createRepeatFilter();
  private isResyncing = false;
  /** The running request may return a snapshot that is too old. */
  private needsNewerSnapshot = false;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;
  private retryMs = RETRY_MS;
  private readonly userId = session.userId();

  constructor(
    readonly roomId: string,
    /** The store's `roomSessionId`. */
    readonly id: string,
    private readonly runSideEffects: (event: EventEnvelope, before: RoomState) => void,
  ) {}

  /** False once the user has signed out or left the room, even if they have entered it again since. */
  isCurrent(): boolean {
    return useRoomStore.getState().roomSessionId === this.id && session.userId() === this.userId;
  }

  end(): void {
    clearTimeout(this.retryTimer);
  }

  connected(): void {
    this.gate.reset();
    this.refresh();
  }

  /** Loads the current state. If a request is already running, another one follows, because its snapshot may be older. */
  refresh(): void {
    this.needsNewerSnapshot = this.isResyncing;
    void this.resync();
  }

  receive(frame: unknown): void {
    if (typeof frame !== 'object' || frame === null || !this.isCurrent()) return;
    const event = frame as EventEnvelope;
    if (event.type === 'PONG' || event.type === 'APP_BACKGROUND_ACK' || this.isRepeated(event)) return;
    // Events about other rooms are not part of this room's order.
    if (event.roomId && event.roomId !== this.roomId) this.dispatch(event);
    else if (this.offer(event)) void this.resync({ isSpread: true });
  }

  /** Handles the event, unless it has to wait for a snapshot. Returns true if an earlier event is missing. */
  private offer(event: EventEnvelope): boolean {
    const { passes, isGap } = this.gate.take(event, useRoomStore.getState().lastSeenSeq);
    if (passes) this.dispatch(event);
    return isGap;
  }

  private dispatch(event: EventEnvelope): void {
    try {
      const before = useRoomStore.getState();
      before.applyRoomEvent(event, this.userId);
      this.runSideEffects(event, before);
    } catch (error) {
      logger.warn('[WS:handleEvent] Guarded error in event handler:', event.type, error);
      reportClientError(error, `room-event ${event.type}`);
    }
  }

  /** Loads the whole room. Does nothing while it is already loading. */
  async resync({ isSpread = false } = {}): Promise<void> {
    if (this.isResyncing || !this.isCurrent()) return;
    this.isResyncing = true;
    clearTimeout(this.retryTimer);
    this.gate.hold();
    useRoomStore.getState().setIsResyncing(true);
    let isLoaded = false;
    try {
      if (isSpread) await sleep(Math.floor(Math.random() * MAX_SPREAD_MS));
      isLoaded = await this.load();
    } catch (error) {
      logger.warn('[WS:resync] Snapshot resync error:', error);
    }
    this.isResyncing = false;
    if (!this.isCurrent()) return;
    useRoomStore.getState().setIsResyncing(false);
    for (const event of this.gate.release()) this.offer(event);
    const { lastSeenSeq, setLastSeenSeq } = useRoomStore.getState();
    const lastComplete = lastSeenSeq && this.gate.lastBeforeGap(lastSeenSeq);
    setLastSeenSeq(lastComplete);
    if (isLoaded) this.retryMs = RETRY_MS;
    if (!isLoaded) {
      // Shortens the pause by up to a half, at random. Otherwise, all clients would retry together after a server failure.
      this.retryTimer = setTimeout(() => this.resync(), this.retryMs * (1 - Math.random() / 2));
      this.retryMs = Math.min(2 * this.retryMs, LONGEST_RETRY_MS);
    } else if (this.needsNewerSnapshot) void this.resync();
    else if (this.gate.hasGapAfter(lastComplete)) void this.resync({ isSpread: true });
  }

  private async load(): Promise<boolean> {
    if (!this.isCurrent()) return false;
    this.needsNewerSnapshot = false;
    // If the video fails to load, the next resync requests it again.
    loadRoomVideo(this.roomId).catch(() => {});
    const { lastSeenSeq, roomPassword } = useRoomStore.getState();
    const loadSnapshot = () => roomServices.resyncRoom(this.roomId, roomPassword);
    let snapshot = await loadSnapshot();
    // The response may be shared with an earlier request, and too old. If the second one is old, too, the
    // server has restarted its count.
    if (snapshot && sequenceOf(snapshot) < lastSeenSeq && this.isCurrent()) snapshot = await loadSnapshot();
    if (!snapshot || !this.isCurrent()) return false;
    if (sequenceOf(snapshot) < lastSeenSeq) this.gate.reset();
    const { setRoom, setLastSeenSeq } = useRoomStore.getState();
    // Numbered events have waited meanwhile, so the snapshot is the newest state, whatever number was seen last.
    setLastSeenSeq(0);
    setRoom(snapshot, this.userId);
    setLastSeenSeq(sequenceOf(snapshot));
    this.refreshActivities();
    return true;
  }

  private refreshActivities(): void {
    const { lamp, hunter } = APP_QUERY_KEYS.room;
    for (const queryKey of [lamp(this.roomId), hunter(this.roomId), ...queriesKeptByEvents(this.roomId)]) {
      const updatedAt = queryClient.getQueryState(queryKey)?.dataUpdatedAt ?? 0;
      if (Date.now() - updatedAt > FRESH_MS) void queryClient.invalidateQueries({ queryKey });
    }
  }
}
