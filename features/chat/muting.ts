// Until when each chat is muted, as the server last said to this phone: the inbox tells only whether. Goes with a
// sign-out, as all keys that begin "chat:".
import { remember, storage } from '@/lib/mmkv';
import { useAuthStore } from '@/store/auth.store';
import { momentLabel } from './chat-times';

const FOREVER = 'always';
/** Muted on another phone, or before a sign-out: nobody here knows the end. */
const SOME_TIME = 'muted';

const keyOf = (chatKey: string) => `chat:${useAuthStore.getState().userId ?? 'anon'}:muted:${chatKey}`;

/** Null when the chat is heard; "always", "muted", or the end as an ISO time. `isMuted` is what the inbox says, if it does. */
export function muteOf(chatKey: string, now: number, isMuted?: boolean): string | null {
  const until = storage.getString(keyOf(chatKey));
  if (isMuted === false) return null;
  if (!until) return isMuted ? SOME_TIME : null;
  return until === FOREVER || Date.parse(until) > now ? until : null;
}

/** A full phone knows from the inbox alone that the chat is muted. */
export const rememberMute = (chatKey: string, until: string | null | undefined): boolean =>
  remember(keyOf(chatKey), until || FOREVER);

export const forgetMute = (chatKey: string): void => void storage.remove(keyOf(chatKey));

/** Once a mute is over, by its time or on another phone, what the inbox says next is about another one. */
export function forgetEndedMute(chatKey: string, now: number, isMuted: boolean): void {
  const until = storage.getString(keyOf(chatKey));
  if (until && (!isMuted || Date.parse(until) <= now)) forgetMute(chatKey);
}

/** `today` is any moment of the day on which it is read. */
export function muteText(until: string | null, today: number): string {
  if (until === null) return 'Off';
  if (until === SOME_TIME) return 'Muted';
  return until === FOREVER ? 'Muted until turned back on' : `Muted until ${momentLabel(until, today)}`;
}
