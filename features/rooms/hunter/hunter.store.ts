// The room's treasure chest, which the server calls "hunter". The end of its countdown is kept in server time, so that
// all phones count down alike.
import { create } from 'zustand';
import type { HunterOpenedEvent, HunterRecord } from '@/shared/wire/room-activity';

interface HunterValues {
  hunterState: HunterRecord | null;
  /** Server time minus this phone's time, when the record arrived. */
  serverOffset: number;
  receivedAt: number;
  /** In server time. The time left is this minus (now + `serverOffset`). */
  anchoredEndsAt: number | null;
  hunterOpenedEvent: HunterOpenedEvent | null;
  isStatusSheetVisible: boolean;
  isAnimationVisible: boolean;
}

interface HunterStore extends HunterValues {
  setHunterState(record: HunterRecord | null): void;
  setHunterOpenedEvent(event: HunterOpenedEvent | null): void;
  setStatusSheetVisible(isVisible: boolean): void;
  setAnimationVisible(isVisible: boolean): void;
  clear(): void;
}

const NO_CHEST = { hunterState: null, serverOffset: 0, receivedAt: 0, anchoredEndsAt: null };
const INITIAL: HunterValues = {
  ...NO_CHEST,
  hunterOpenedEvent: null,
  isStatusSheetVisible: false,
  isAnimationVisible: false,
};

const isPositive = (value: unknown): value is number => typeof value === 'number' && value > 0;

/** The socket, a resync and the query deliver the same record. The countdown must not jump each time. */
const isRepeated = (held: HunterRecord, next: HunterRecord) =>
  held.endsAt === next.endsAt &&
  held.serverTime === next.serverTime &&
  held.running === next.running &&
  held.remainingMs === next.remainingMs;

const isOlder = ({ serverTime }: HunterRecord, than: HunterRecord) =>
  (serverTime ?? Number.POSITIVE_INFINITY) < (than.serverTime ?? 0);

function anchorOf(record: HunterRecord, serverNow: number): number | null {
  if (isPositive(record.endsAt)) return record.endsAt;
  return record.running && isPositive(record.remainingMs) ? serverNow + record.remainingMs : null;
}

export const useHunterStore = create<HunterStore>()((set, get) => ({
  ...INITIAL,

  setHunterState(record) {
    const { hunterState, anchoredEndsAt } = get();
    if (!record) return set(NO_CHEST);
    // A slow response must not undo a newer event.
    if (hunterState && isOlder(record, hunterState)) return;
    if (hunterState && anchoredEndsAt !== null && isRepeated(hunterState, record))
      return set({ hunterState: record });
    const receivedAt = Date.now();
    const serverOffset = typeof record.serverTime === 'number' ? record.serverTime - receivedAt : 0;
    set({
      hunterState: record,
      receivedAt,
      serverOffset,
      anchoredEndsAt: anchorOf(record, receivedAt + serverOffset),
    });
  },

  setHunterOpenedEvent: (event) => set({ hunterOpenedEvent: event, isAnimationVisible: event !== null }),
  setStatusSheetVisible: (isStatusSheetVisible) => set({ isStatusSheetVisible }),
  setAnimationVisible: (isAnimationVisible) => set({ isAnimationVisible }),
  clear: () => set(INITIAL),
}));
