// Stores until when each chat is muted, because the inbox only says whether it is. A sign-out deletes this,
// like all keys that begin with "chat:".
import { remember, storage } from '@/lib/mmkv';
import { useAuthStore } from '@/store/auth.store';
import { momentLabel } from './chat-times';

const FOREVER = 'always';
/** Muted on another phone, or before a sign-out: the end is unknown. */
const SOME_TIME = 'muted';

const keyOf = (chatKey: string) => `chat:${useAuthStore.getState().userId ?? 'anon'}:muted:${chatKey}`;

/** "always", "muted", an ISO time, or null if the chat is not muted. `isMuted` comes from the inbox. */
export function muteOf(chatKey: string, now: number, isMuted?: boolean): string | null {
  const until = storage.getString(keyOf(chatKey));
  if (isMuted === false) return null;
  if (!until) return isMuted ? SOME_TIME : null;
  return until === FOREVER || Date.parse(until) > now ? until : null;
}

/** With a full storage, only the inbox knows that the chat is muted. */
export const rememberMute = (chatKey: string, until: string | null | undefined): boolean =>
  remember(keyOf(chatKey), until || FOREVER);

export const forgetMute = (chatKey: string): void => void storage.remove(keyOf(chatKey));

/** Forgets a mute that has ended. Otherwise its time would be shown for the next one. */
export function forgetEndedMute(chatKey: string, now: number, isMuted: boolean): void {
  const until = storage.getString(keyOf(chatKey));
  if (until && (!isMuted || Date.parse(until) <= now)) forgetMute(chatKey);
}

/** `today` is any moment of the current day. */
export function muteText(until: string | null, today: number): string {
  if (until === null) return 'Off';
  if (until === SOME_TIME) return 'Muted';
  return until === FOREVER ? 'Muted until turned back on' : `Muted until ${momentLabel(until, today)}`;
}
