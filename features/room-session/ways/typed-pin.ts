// The PIN typed on a room's card. It is kept out of the web page's URL, because people share copies of that.
import { session } from '@/lib/session';

let typed = { key: '', pin: '' };

const keyOf = (roomId: string) => `${session.userId()} ${roomId}`;

export const noteTypedPin = (roomId: string, pin: string | null): void => {
  typed = { key: keyOf(roomId), pin: pin ?? '' };
};

export const typedPinFor = (roomId: string): string | null =>
  (typed.key === keyOf(roomId) && typed.pin) || null;
