import { create } from 'zustand';
import { serverNow } from '@/lib/time/server-clock';
import type { ServerTime } from '@/shared/wire/table-games';

/** Seconds to accept, where the server names no time. */
export const OFFER_SECONDS = 12;

interface DateOffer {
  /** Null while nobody is offered. */
  sessionId: string | null;
  /** By the server's clock. */
  deadline: number;
  isAccepted: boolean;
  /** The date that this phone has left last: the server may not have heard of it yet. */
  leftId: string | null;
  offer: (sessionId: string, acceptUntil?: ServerTime | null) => void;
  accept: () => void;
  close: () => void;
  leave: (sessionId: string) => void;
}

const NOBODY = { sessionId: null, deadline: 0, isAccepted: false };

/** The partner whom the server has found for a blind date. */
export const useDateOfferStore = create<DateOffer>((set) => ({
  ...NOBODY,
  leftId: null,
  offer: (sessionId, acceptUntil) =>
    set({
      sessionId,
      deadline: acceptUntil ? new Date(acceptUntil).getTime() : serverNow() + OFFER_SECONDS * 1000,
      isAccepted: false,
    }),
  accept: () => set({ isAccepted: true }),
  close: () => set(NOBODY),
  leave: (leftId) => set({ leftId }),
}));

/** Closes this offer, unless another one has taken its place. */
export function closeOffer(sessionId: string): void {
  const offer = useDateOfferStore.getState();
  if (offer.sessionId === sessionId) offer.close();
}
