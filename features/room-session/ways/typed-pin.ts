// The PIN that somebody has typed on a room's card. In the web page's address it would be given away with every copy of that.
import { session } from '@/lib/session';

let typed = { door: '', pin: '' };

const doorOf = (roomId: string) => `${session.userId()} ${roomId}`;

export const noteTypedPin = (roomId: string, pin: string | null): void => {
  typed = { door: doorOf(roomId), pin: pin ?? '' };
};

export const typedPinFor = (roomId: string): string | null =>
  (typed.door === doorOf(roomId) && typed.pin) || null;
