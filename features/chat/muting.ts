// Stores when the mute of each chat ends, because the inbox only says whether a chat is muted. A sign-out
// deletes these times, like all keys that begin with "chat:".
import { remember, storage } from '@/lib/mmkv';
import { useAuthStore } from '@/store/auth.store';
import { momentLabel } from './chat-times';

const FOREVER = 'always';
/** The chat was muted on another phone, or before a sign-out, so this phone doesn't know the end. */
const UNKNOWN_END = 'muted';

const keyOf = (chatKey: string) => `chat:${useAuthStore.getState().userId ?? 'anon'}:muted:${chatKey}`;

/**
 * When the mute ends: an ISO time, "always" if it never does, or "muted" if the end is unknown. Null if the
 * chat is not muted. `isMuted` comes from the inbox.
 */
export function muteOf(chatKey: string, now: number, isMuted?: boolean): string | null {
  const until = storage.getString(keyOf(chatKey));
  if (isMuted === false) return null;
  if (!until) return isMuted ? UNKNOWN_END : null;
  return until === FOREVER || Date.parse(until) > now ? until : null;
}

/** Without `until`, the mute never ends. Returns false if the storage is full: then the end stays unknown. */
export const rememberMute = (chatKey: string, until: string | null | undefined): boolean =>
  remember(keyOf(chatKey), until || FOREVER);

export const forgetMute = (chatKey: string): void => void storage.remove(keyOf(chatKey));

/**
 * Forgets the end of a mute that is over. Otherwise it would be shown for the next mute. `isMuted` comes from an inbox
 * that was requested at `requestedAt`.
 */
export function forgetEndedMute(chatKey: string, requestedAt: number, isMuted: boolean): void {
  const until = storage.getString(keyOf(chatKey));
  if (until && (!isMuted || Date.parse(until) <= requestedAt)) forgetMute(chatKey);
}

/** `today` is any moment of the current day. */
export function muteText(until: string | null, today: number): string {
  if (until === null) return 'Off';
  if (until === UNKNOWN_END) return 'Muted';
  return until === FOREVER ? 'Muted until turned back on' : `Muted until ${momentLabel(until, today)}`;
}
