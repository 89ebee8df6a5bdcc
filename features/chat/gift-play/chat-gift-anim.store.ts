// Queue of gift animations that the user replays in a chat.
import { create } from 'zustand';
import type { GiftAnimation } from '@/features/effects/effects.store';
import type { GiftCardPayload } from '@/shared/wire/gift';

/**
 * The gift that is playing doesn't count, so at most six are held at once: one in `current` and
 * five in `queue`.
 */
const MAX_WAITING = 5;

export function giftCardToAnimation(
  id: string,
  card: GiftCardPayload,
  viewerId: string | null,
): GiftAnimation {
  // Three recipients whose first is Ravi give "Ravi +2", a single one gives just the name, and a
  // missing or empty list gives an empty `receiverName`.
  const [first, ...others] = card.recipients ?? [];
  return {
    id,
    giftName: card.giftName || 'Gift',
    senderName: card.senderId === viewerId ? 'You' : (card.senderName ?? ''),
    receiverName: (first?.name ?? '') + (others.length > 0 ? ` +${others.length}` : ''),
    quantity: card.quantity,
    coinsSpent: card.currency === 'gold' ? card.totalCost : 0,
    animationAssetUrl: card.animationAssetUrl,
    animationFormat: card.animationFormat,
    iconUrl: card.iconUrl,
    category: card.category,
  };
}

interface ChatGiftAnimState {
  current: GiftAnimation | null;
  /** Oldest first. */
  queue: GiftAnimation[];
  enqueue: (messageId: string, card: GiftCardPayload, viewerId: string | null) => void;
  next: () => void;
  reset: () => void;
}

export const useChatGiftAnimStore = create<ChatGiftAnimState>((set) => ({
  current: null,
  queue: [],
  enqueue: (messageId, card, viewerId) =>
    set(({ current, queue }) => {
      // A unique id, so that the same gift can be replayed several times.
      const gift = giftCardToAnimation(`${messageId}#${Date.now()}`, card, viewerId);
      // With five gifts waiting, a sixth pushes out the oldest waiting one, never the one that is
      // playing. If nothing plays, the gift skips the queue.
      return current ? { queue: [...queue, gift].slice(-MAX_WAITING) } : { current: gift };
    }),
  // An empty queue makes `current` null, and so the next `enqueue` plays its gift at once.
  next: () => set(({ queue: [first = null, ...queue] }) => ({ current: first, queue })),
  reset: () => set({ current: null, queue: [] }),
}));
