import { create } from 'zustand';
import { serverNow } from '@/lib/time/server-clock';
import type { ServerTime } from '@/shared/wire/table-games';

/** Seconds to accept, if the server sends no deadline. */
export const OFFER_SECONDS = 12;

interface DateOffer {
  /** Null if there is no offer. */
  sessionId: string | null;
  /** In milliseconds, by the server's clock. */
  deadline: number;
  isAccepted: boolean;
  /** The date that the user left last on this phone. The server may not know yet. */
  leftId: string | null;
  offer: (sessionId: string, acceptUntil?: ServerTime | null) => void;
  accept: () => void;
  close: () => void;
  /** Only notes which date the user has left. */
  leave: (sessionId: string) => void;
}

const NO_OFFER = { sessionId: null, deadline: 0, isAccepted: false };

/** The offered partner for a blind date. */
export const useDateOfferStore = create<DateOffer>((set) => ({
  ...NO_OFFER,
  leftId: null,
  offer: (sessionId, acceptUntil) =>
    set({
      sessionId,
      deadline: acceptUntil ? new Date(acceptUntil).getTime() : serverNow() + OFFER_SECONDS * 1000,
      isAccepted: false,
    }),
  accept: () => set({ isAccepted: true }),
  close: () => set(NO_OFFER),
  leave: (leftId) => set({ leftId }),
}));

/** Closes this offer, but not a newer one. */
export function closeOffer(sessionId: string): void {
  const offer = useDateOfferStore.getState();
  if (offer.sessionId === sessionId) offer.close();
}
