// The queue of all animations over a room: gifts, rides, rockets and crowns. There are two lanes, so a full-screen
// effect and a small one can play at the same time.

import { create } from 'zustand';
import { useAppActiveStore } from '@/lib/app-activity';
import { randomText } from '@/lib/random-text';
import type { AssetRecord } from '@/shared/wire/asset';
import { useRoomStore } from '@/store/room.store';
import { useEffectsPrefs } from './effects-prefs.store';

export { type EffectsPrefs, useEffectsPrefs } from './effects-prefs.store';

/** A gift whose animation is played. */
export interface GiftAnimation {
  id: string;
  giftName: string;
  senderName: string;
  receiverName: string;
  quantity: number;
  coinsSpent: number;
  animationAssetUrl?: string | null;
  animationFormat?: string | null;
  iconUrl?: string | null;
  category?: string | null;
  /** The file to play, once it has loaded. */
  videoUri?: string | null;
  durationMs?: number | null;
}

export interface RideDetail {
  username: string;
  avatarUrl: string | null;
  avatarFrame: string | null;
  isAnonymous: boolean;
}

export interface RocketDetail {
  tier: number;
  tierName: string;
  icon: AssetRecord | null;
}

export interface CrownDetail {
  userId: string;
  username: string;
  displayName: string;
}

export interface EffectItem {
  /** From `newEffectId`. */
  id: string;
  kind: 'gift' | 'ride' | 'rocket' | 'crown';
  /** The server's sequence number. */
  seq: number | null;
  asset: AssetRecord | null;
  durationMs: number | null;
  gift?: GiftAnimation;
  ride?: RideDetail;
  rocket?: RocketDetail;
  crown?: CrownDetail;
  /**
   * Called when the effect has ended or was dropped, but not for duplicates or when the user leaves the room.
   */
  onDone?: () => void;
}

interface EffectsState {
  currentRoomId: string | null;
  queue: EffectItem[];
  currentFullScreen: EffectItem | null;
  currentSmall: EffectItem | null;
  /** The full-screen effect or, if there is none, the small one. */
  current: EffectItem | null;
  hasPlayedRideForRoom: boolean;
}

interface EffectsStore extends EffectsState {
  enqueue: (item: EffectItem) => void;
  startNext: () => void;
  finish: (id: string) => void;
  setRoomId: (roomId: string) => void;
  markOwnRidePlayed: () => void;
  /** Drops all waiting gifts. */
  trimMemory: () => void;
  clear: () => void;
}

const MAX_QUEUED_EFFECTS = 30;
const SEEN_SEQ_MEMORY = 1000;
const LARGE_GIFT_CATEGORIES = ['customization', 'luxury', 'broadcast'];
/** Marks the entrance of a royal court member. The application draws it itself, without a file. */
export const COURT_ENTRANCE_KEY = 'court_entrance_honor_aura';

const EMPTY: EffectsState = {
  currentRoomId: null,
  queue: [],
  currentFullScreen: null,
  currentSmall: null,
  current: null,
  hasPlayedRideForRoom: false,
};

/** Sequence numbers of known effects. Each effect is announced over two sockets, and again after some reconnects. */
const seenSeqs = new Set<number>();

function rememberSeq(seq: number | null): void {
  if (seq === null || seenSeqs.has(seq)) return;
  const [oldest] = seenSeqs;
  if (seenSeqs.size >= SEEN_SEQ_MEMORY && oldest !== undefined) seenSeqs.delete(oldest);
  seenSeqs.add(seq);
}

export const newEffectId = (prefix: string): string => `${prefix}-${Date.now()}-${randomText(6)}`;

export const isCourtEntrance = (item: EffectItem): boolean => item.id.includes(COURT_ENTRANCE_KEY);

/** Whether the effect plays in the full-screen lane or in the small one. */
export function isFullScreenEffect({ kind, asset, gift }: EffectItem): boolean {
  if (kind !== 'gift' || asset) return true;
  return Boolean(
    gift?.animationAssetUrl || gift?.videoUri || LARGE_GIFT_CATEGORIES.includes(gift?.category ?? ''),
  );
}

function isSwitchedOff({ kind }: EffectItem): boolean {
  const { giftEffects, vehicleEffects, rocketEffects } = useEffectsPrefs.getState();
  if (kind === 'ride') return !vehicleEffects;
  return kind === 'rocket' ? !rocketEffects : !giftEffects;
}

/**
 * A minimised room plays nothing, so everything that happens meanwhile would play on return, for minutes. In the
 * background, effects could only be heard, and the stage, which draws nothing there, would count as broken. Only rockets
 * wait, because their winners are shown after them.
 */
const isUnseen = ({ kind }: EffectItem): boolean =>
  kind !== 'rocket' && (useRoomStore.getState().isMinimized || !useAppActiveStore.getState().active);

/** Whether this entrance is playing or queued already: the server and the room screen both announce it. */
function isRidingAlready({ kind, ride }: EffectItem, { currentFullScreen, queue }: EffectsState): boolean {
  if (kind !== 'ride' || !ride?.username) return false;
  return [currentFullScreen, ...queue].some(
    (other) => other?.kind === 'ride' && other.ride?.username === ride.username,
  );
}

/** Only one gift may wait for a busy lane. Otherwise a wave of gifts would play for minutes. */
function isOverBudget(item: EffectItem, { currentFullScreen, currentSmall, queue }: EffectsState): boolean {
  if (item.kind !== 'gift') return false;
  const isLarge = isFullScreenEffect(item);
  const isBusy = (isLarge ? currentFullScreen : currentSmall) !== null;
  return isBusy && queue.some((other) => other.kind === 'gift' && isFullScreenEffect(other) === isLarge);
}

/** Effects with a sequence number are kept in the server's order. Others go to the end. */
function placed(item: EffectItem, queue: EffectItem[]): EffectItem[] {
  const { seq } = item;
  const next = seq === null ? -1 : queue.findIndex((other) => other.seq !== null && other.seq > seq);
  return next < 0 ? [...queue, item] : [...queue.slice(0, next), item, ...queue.slice(next)];
}

/** Drops the oldest gifts until the queue is short enough. Other effects are never dropped. */
function shortened(queue: EffectItem[]): { queue: EffectItem[]; dropped: EffectItem[] } {
  let excess = queue.length - MAX_QUEUED_EFFECTS;
  const dropped = queue.filter((item) => item.kind === 'gift' && excess-- > 0);
  return { queue: queue.filter((item) => !dropped.includes(item)), dropped };
}

export const useEffectsStore = create<EffectsStore>()((set, get) => ({
  ...EMPTY,

  enqueue(item) {
    if (isSwitchedOff(item) || isUnseen(item)) {
      rememberSeq(item.seq);
      item.onDone?.();
      return;
    }
    if (item.seq !== null && seenSeqs.has(item.seq)) return;
    rememberSeq(item.seq);

    const state = get();
    if (isRidingAlready(item, state) || isOverBudget(item, state)) {
      item.onDone?.();
      return;
    }
    const { queue, dropped } = shortened(placed(item, state.queue));
    set({ queue });
    for (const { onDone } of dropped) onDone?.();
  },

  startNext() {
    const { queue, currentFullScreen, currentSmall } = get();
    const large = currentFullScreen ? undefined : queue.find(isFullScreenEffect);
    const small = currentSmall ? undefined : queue.find((item) => !isFullScreenEffect(item));
    if (!large && !small) return;
    const playing = {
      currentFullScreen: large ?? currentFullScreen,
      currentSmall: small ?? currentSmall,
    };
    set({
      ...playing,
      current: playing.currentFullScreen ?? playing.currentSmall,
      queue: queue.filter((item) => item !== large && item !== small),
    });
  },

  finish(id) {
    const { currentFullScreen, currentSmall } = get();
    if (currentFullScreen?.id === id) {
      set({ currentFullScreen: null, current: currentSmall });
      currentFullScreen.onDone?.();
    } else if (currentSmall?.id === id) {
      set({ currentSmall: null, current: currentFullScreen });
      currentSmall.onDone?.();
    }
  },

  setRoomId(roomId) {
    if (roomId === get().currentRoomId) return;
    seenSeqs.clear();
    set({ ...EMPTY, currentRoomId: roomId });
  },

  markOwnRidePlayed: () => set({ hasPlayedRideForRoom: true }),

  trimMemory() {
    const { queue } = get();
    const gifts = queue.filter((item) => item.kind === 'gift');
    if (gifts.length === 0) return;
    set({ queue: queue.filter((item) => item.kind !== 'gift') });
    for (const { onDone } of gifts) onDone?.();
  },

  clear() {
    seenSeqs.clear();
    set(EMPTY);
  },
}));
