// Until when each chat is muted, as the server last said: it is not told again when the chat opens. Goes with a sign-out,
// as all keys that begin "chat:".
import { storage } from '@/lib/mmkv';
import { useAuthStore } from '@/store/auth.store';

const FOREVER = 'always';

const keyOf = (chatKey: string) => `chat:${useAuthStore.getState().userId ?? 'anon'}:muted:${chatKey}`;

/** Null when the chat is heard; "always", or the end as an ISO time. */
export function muteOf(chatKey: string, now: number): string | null {
  const until = storage.getString(keyOf(chatKey));
  if (!until) return null;
  return until === FOREVER || Date.parse(until) > now ? until : null;
}

export function rememberMute(chatKey: string, until: string | null | undefined): void {
  storage.set(keyOf(chatKey), until || FOREVER);
}

export const forgetMute = (chatKey: string): void => void storage.remove(keyOf(chatKey));

const clock = new Intl.DateTimeFormat(undefined, { hour: '2-digit', minute: '2-digit' });

export function muteText(until: string | null): string {
  if (until === null) return 'Off';
  return until === FOREVER ? 'Muted until turned back on' : `Muted until ${clock.format(new Date(until))}`;
}
