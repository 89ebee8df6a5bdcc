// The PIN typed on a room's card. It is kept out of the web page's URL, because people share copies of that.
import { session } from '@/lib/session';

let typed = { door: '', pin: '' };

const doorOf = (roomId: string) => `${session.userId()} ${roomId}`;

export const noteTypedPin = (roomId: string, pin: string | null): void => {
  typed = { door: doorOf(roomId), pin: pin ?? '' };
};

export const typedPinFor = (roomId: string): string | null =>
  (typed.door === doorOf(roomId) && typed.pin) || null;
